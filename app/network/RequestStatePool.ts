/*
 * Keeps the last state set for each request name in one observable map, so MobX observers that
 * read a state follow its changes. A name never set gives undefined, not `ready`.
 */
import {observable} from 'mobx';

export const RQ_STATE = {ready: 'ready', onRequest: 'onRequest', success: 'success', fail: 'fail'} as const;
type State = (typeof RQ_STATE)[keyof typeof RQ_STATE];

const states = observable.map<string, State>();

/** Where the named requests stand. */
export const RequestStatePool = {
  setState: (requestName: string, state: State) => void states.set(requestName, state),
  getState: (requestName: string) => states.get(requestName),
};
