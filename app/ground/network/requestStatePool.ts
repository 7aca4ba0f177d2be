import {observable} from 'mobx';

export const RQ_STATE = {fail: -1, ready: 0, onRequest: 1, success: 2} as const;
export type RqState = (typeof RQ_STATE)[keyof typeof RQ_STATE];

const states = observable.map<string, RqState>();

/** Where the named requests stand. A name that was never set has no state. */
export const requestStatePool = {
  setState: (requestName: string, state: RqState) => void states.set(requestName, state),
  getState: (requestName: string) => states.get(requestName),
  isRequesting: (requestName: string) => states.get(requestName) === RQ_STATE.onRequest,
};
