/**
 * Holds one method, `socket`, whose empty body returns undefined.
 */
export const IO = {socket() {}};
