import {randomId} from '../../ground/platform/randomId';

/** A film that its author has chosen, with what they have written about it. */
export type ContributionVideo = {
  /** The service knows the film by this, however often it is sent. */
  key: string;
  /** The service's number of it, 0 until it has one. */
  id: number;
  /** The service has taken what is written about it, and waits for its files. */
  isSent?: boolean;
  /** Its place on this device; empty if the service has the film already. */
  path: string;
  mime: string;
  videoName: string;
  videoSize: number;
  /** In ms. */
  duration: number;
  title: string;
  desc: string;
  /** A picture that is kept on this device, or the address of one that the service has. */
  cover: string;
  forumId: number;
  charged: boolean;
  /** In yuan. */
  price: number;
  originalFlag: boolean;
  timingPublishFlag: boolean;
  /** "YYYY-MM-DD HH:mm" in Beijing. */
  publishTime: string;
  courseWareName: string;
  courseWarePath: string;
  courseWareSize: number;
  /** Its place in a course of several lessons. */
  section?: number;
  /** A lesson bears a name that its author has given it, and not one by its place. */
  changingName?: boolean;
  /** A course of several lessons that comes back corrected, in its words alone. */
  hasLessons?: boolean;
  /** Why it was refused, where it comes back corrected. */
  reason?: string;
};

const EMPTY = {
  id: 0,
  path: '',
  mime: 'video/mp4',
  videoName: '',
  videoSize: 0,
  duration: 0,
  title: '',
  desc: '',
  cover: '',
  forumId: 0,
  charged: false,
  price: 0,
  originalFlag: true,
  timingPublishFlag: false,
  publishTime: '',
  courseWareName: '',
  courseWarePath: '',
  courseWareSize: 0,
} satisfies Omit<ContributionVideo, 'key'>;

export const newVideo = (given: Partial<ContributionVideo>): ContributionVideo => ({
  ...EMPTY,
  key: randomId(),
  ...given,
});

/** The bytes that have to travel. */
export const bytesOf = ({videoSize, courseWareSize}: ContributionVideo) => videoSize + courseWareSize;

/** The files that are kept for it. */
export const filesOf = ({path, cover, courseWarePath}: ContributionVideo) =>
  [path, cover, courseWarePath].filter(file => file.startsWith('kept:'));
