import type {Teller} from './action.ts';
import type {Push} from './push/push.ts';

/** A push that waits: what a refused action pushed has never happened. */
export function laterPush(push: Push) {
  const due: (() => void)[] = [];
  const later: Push = Object.assign((userId: number, item: object) => void due.push(() => push(userId, item)), {
    toRoom: (room: string, item: object) => void due.push(() => push.toRoom(room, item)),
    enter: push.enter,
    leave: push.leave,
    peopleIn: push.peopleIn,
    isOnline: push.isOnline,
  });
  return {push: later, send: () => due.splice(0).forEach(deliver => deliver())};
}

/** One transaction, whose pushes go out once it has succeeded. */
export function transact<T>({db, push}: Teller, work: (push: Push) => T extends Promise<unknown> ? never : T): T {
  return db.transaction<T>(() => {
    // Anew each time: a transaction may start over.
    const later = laterPush(push);
    const result = work(later.push);
    db.afterwards(later.send);
    return result;
  });
}
