import type {Push} from '../ground/push/push.ts';

/** Pushes for a test without phones: nobody is online, and `hear` gets what they would. */
export const pushTo = (hear: (...pushed: Parameters<Push>) => void = () => {}): Push =>
  Object.assign(hear, {
    toRoom() {},
    enter() {},
    leave() {},
    peopleIn: () => new Set<number>(),
    isOnline: () => false,
  });
