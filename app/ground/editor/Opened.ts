import type {Attached} from './attached.ts';
import {htmlToCode} from './htmlToCode.ts';

/** An article of the service as this phone opened it, to know later what was changed, and where. */
export type Opened = {
  subject: string;
  html: string;
  revision?: number;
  /** Another phone may have taken some of them out since. */
  pictures?: readonly Attached[];
};

/** The editor writes the same text in more than one way. */
export const isUnchanged = ({subject, html}: Opened, own: Pick<Opened, 'subject' | 'html'>) =>
  subject === own.subject && (html === own.html || htmlToCode(html) === htmlToCode(own.html));
