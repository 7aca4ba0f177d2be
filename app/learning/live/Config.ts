/** What live rooms go by. */
export const Config = {
  /** Milliseconds between two lines of one viewer. */
  roomConfig: {interval: 4000},
  /** What may be asked for a broadcast, in yuan. */
  prices: [0, 20, 50],
  /** Milliseconds. The money for a shorter one goes back. */
  shortest: 600_000,
  cover: {width: 1280, height: 720},
  courseware: {bytes: 20 * 1024 * 1024, nameLength: 50},
  /** The help topic with the rules for those who broadcast. */
  agreement: 5994030,
};
