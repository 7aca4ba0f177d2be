let latest = 0;

/**
 * Now, and later than every moment before. Pages of answers are read as of one moment: what is written in the same millisecond
 * must not slip in between them.
 */
export const moment = () => (latest = Math.max(Date.now(), latest + 1));
