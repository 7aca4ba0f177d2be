/**
 * Says that the process that writes has to do it: it alone changes the data, and has the sockets. A reader throws this, and passes the
 * whole request on.
 */
export class Elsewhere extends Error {}

export function elsewhere(): never {
  throw new Elsewhere('Only the process that writes can do this');
}

/** SQLite's number for an attempt to write where that isn't possible; its finer numbers add a multiple of 256. */
const READ_ONLY = 8;

export const isElsewhere = (error: unknown) =>
  error instanceof Elsewhere || ((error as {errcode?: number}).errcode ?? 0) % 256 === READ_ONLY;
