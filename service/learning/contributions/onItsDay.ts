import {isStopped} from '../../ground/account/index.ts';
import type {Database} from '../../ground/database.ts';

type Planned = {
  userId: number;
  /** It still waits as the operator has let it through: whatever is done to it since ends that. */
  isPassed: boolean;
  /** The operator has taken it back with something else, and may still restore that. */
  isHeld?: boolean;
};

/**
 * For jobs that publish something on the day that its author has chosen. Answers false while it has to wait, as long as its author is
 * kept out or it is held.
 */
export function onItsDay(db: Database, {userId, isPassed, isHeld}: Planned, publish: () => void) {
  if (isHeld || (isPassed && isStopped(db, userId))) return false;
  if (isPassed) publish();
}
