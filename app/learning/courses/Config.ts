import {addSettings} from '../../ground/shell/Config.ts';

export const Config = addSettings({
  /** The gallery stands in the circle for everybody, whatever the service says of single groups. */
  isShowCourse: true,
  course: {
    /** The group whose forums and campaigns are those of courses. */
    gid: 125,
    /** The limits for films that masters send in. */
    contribution: {
      /** For titles and names of files. */
      filterTitle: '^([0-9a-zA-Z_\\u4e00-\\u9fa5]*)$',
      /** A description with one of these signs is refused. */
      filterNot: '[`~!@#$%^+*&/?|:.<>{}()\';="\\[]',
    },
  },
});
