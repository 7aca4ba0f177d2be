// Values of columns as SQL over the row's number `i`.

export const FIRST = 100_000;
/** The one who has the most of everything. */
export const busiest = FIRST;

/** A value of row `i`, between 0 and 1: the same in each run, and different for each `salt`. */
export const any = (salt: number) => `((i * ${2_654_435_761 + salt * 40_504} + ${salt}) % 4294967291 / 4294967291.0)`;
export const whole = (salt: number, most: number) => `CAST(${any(salt)} * ${most} AS INTEGER)`;
/** Few have much, and most have little. */
export const someone = (salt: number, people: number) =>
  `${FIRST} + 1 + CAST(pow(${any(salt)}, 2) * ${people - 1} AS INTEGER)`;
export const some = (text: string, salt: number, most: number) =>
  `substr('${text}', 1 + ${whole(salt, text.length - most)}, ${Math.ceil(most / 4)} + ${whole(salt + 1, (most * 3) / 4)})`;
/** Every so many rows one is the busiest person's. */
export const busyOr = (other: string, rows: number, own: number) =>
  `iif(i % ${Math.max(1, Math.floor(rows / own))} = 0, ${busiest}, ${other})`;
