/** Delivers an item to the user's phones that are connected now; what must not be lost is stored by its feature as well. */
export type Push = {
  (userId: number, item: object): void;
  /** To everybody in a room, such as of a discussion or a live broadcast. */
  toRoom(room: string, item: object): void;
  /** The feature decides who may enter. After a lost connection a phone has to enter again. */
  enter(room: string, sessionId: number): void;
  leave(room: string, sessionId: number): void;
  /** Their user ids. */
  peopleIn(room: string): ReadonlySet<number>;
  /** Whether the user has the app open. */
  isOnline(userId: number): boolean;
};
