/*
 * Gives names to the three MQTT delivery guarantees and to the numbered stages that a connection
 * goes through.
 */
import {twoWay} from '../../shell/twoWay.ts';

export const QoS = twoWay({AT_MOST_ONCE: 0, AT_LEAST_ONCE: 1, EXACTLY_ONCE: 2});
export type QoS = 0 | 1 | 2;

export const State = twoWay({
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
