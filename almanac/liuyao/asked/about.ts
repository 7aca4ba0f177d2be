import type {Liuqing} from '../branches.ts';
import type {Subject} from './Subject.ts';

const MEANT: Record<Liuqing, string> = {
  父母: '您问的是长辈，看父母爻',
  兄弟: '您问的是平辈，看兄弟爻',
  子孙: '您问的是晚辈，看子孙爻',
  妻财: '您问的是女方，看妻财爻',
  官鬼: '您问的是男方，看官鬼爻',
};

/** The same asked of somebody else, whose line stands for it. */
export const about = (subject: Subject, person: Liuqing | undefined): Subject =>
  person
    ? {
        ...subject,
        name: subject.name === '自身' ? '本人' : subject.name,
        line: person,
        meant: MEANT[person],
        isTheirs: true,
      }
    : subject;
