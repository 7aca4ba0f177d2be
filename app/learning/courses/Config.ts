import {addSettings} from '../../ground/shell/Config.ts';

export const Config = addSettings({
  /** The gallery stands in the circle for everybody, whatever the service says of single groups. */
  isShowCourse: true,
});
