const OK = 200;

/** The shop's own envelope: it may run on a host of its own. */
export const reply = <T>(data: T) => ({statusCode: OK, reason: '', data});
