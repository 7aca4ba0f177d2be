import {makeAutoObservable, runInAction} from 'mobx';
import {ask} from '../../ground/network/ask.ts';
import {Config} from './Config.ts';
import {get, put} from '../../ground/shell/storage.ts';

export const Identity = {OLD_USER: 1, NEW_USER: 2, DEFAULT_USER: 3} as const;
export type Identity = (typeof Identity)[keyof typeof Identity];

/** Whether the user says of themselves that they are new to charts or know them. `DEFAULT_USER` has not said yet. */
class IdentityStore {
  identity: Identity = Identity.DEFAULT_USER;

  constructor() {
    makeAutoObservable(this);
  }

  async load() {
    if (!Config.BzIdentity.switch) return;
    const kept = await get('identity', 1).catch(() => undefined);
    const identity = kept ? (kept as {identity: Identity}).identity : await fromServer();
    // A user who has answered meanwhile knows better than the service.
    if (this.identity === Identity.DEFAULT_USER) runInAction(() => (this.identity = identity));
  }

  /** A user who skips the question counts as new, or they would be asked again. */
  updateIdentity(chosen: Identity) {
    ask('identityAction', 'insertIdentityChoiceHistory', {identity: chosen}).catch(() => {});
    const identity = chosen === Identity.DEFAULT_USER ? Identity.NEW_USER : chosen;
    put('identity', 1, {identity});
    this.identity = identity;
  }

  isNewUser() {
    return Config.BzIdentity.switch && this.identity === Identity.NEW_USER;
  }
}

export const IdentityVm = new IdentityStore();

async function fromServer() {
  try {
    const {registered} = await ask('identityAction', 'getIdentity');
    return registered ? Identity.OLD_USER : Identity.DEFAULT_USER;
  } catch {
    return Identity.DEFAULT_USER;
  }
}
