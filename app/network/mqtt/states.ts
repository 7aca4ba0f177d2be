/** Each maps names to numbers, and numbers back to names. */

export const QoS = both({AT_MOST_ONCE: 0, AT_LEAST_ONCE: 1, EXACTLY_ONCE: 2});
/**
 * Shares its name with the constant above: one serves as a type, the other as a value.
 */
export type QoS = 0 | 1 | 2;

export const State = both({
  NOT_INIT: 0,
  NOT_CONNECT: 1,
  GET_TOKEN_FAIL: 2,
  CONNECT_FAIL: 3,
  CONNECT_ERROR: 4,
  CONNECT_SUCCESS: 5,
  DISCONNECT: 6,
  CLOSE: 7,
  NOT_LOGIN: 8,
});

export const ActionType = both({UNSUBSCRIBE: 0, PUBLISH: 1, SUBSCRIBE: 2, DISCONNECT: 3, CONNECT: 4, RECONNECT: 5});

/**
 * State.CLOSE gives 7 and State[7] gives 'CLOSE'. Values must be unique within a map, or the last
 * name with that number replaces the others in the way back.
 */
function both<const Names extends Record<string, number>>(names: Names) {
  const back = Object.fromEntries(Object.entries(names).map(([name, value]) => [value, name]));
  return {...back, ...names} as Names & Record<number, keyof Names & string>;
}
