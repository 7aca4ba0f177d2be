import {makeAutoObservable, observableRef, runInAction} from 'mobx';
import {Platform} from 'react-native';
import {ask} from '../network/ask.ts';
import {vault} from '../platform/vault';
import {currentLogin} from '../shell/login.ts';
import {LoginContext} from './LoginContext.ts';
import {type LoginInfo, tourist} from './loginStore.ts';

const KEY = 'Tourist';

/**
 * Apple's store has to sell to people who have no account. Their purchases are kept for their phone, and go to the account with
 * which they log in there.
 */
class TouristStore {
  user: LoginInfo = tourist;
  private loaded: Promise<boolean> | undefined;
  private isHanding = false;

  constructor() {
    makeAutoObservable<this, 'loaded' | 'isHanding'>(this, {user: observableRef, loaded: false, isHanding: false});
  }

  /** Whether people can buy here without an account. */
  get isOpen() {
    return Platform.OS === 'ios' && !LoginContext.isLogged();
  }

  getUserIdentity() {
    return this.user.userIdentity;
  }

  /** In tenths. */
  getUserBalance() {
    return this.user.userInfo.point4 ?? 0;
  }

  /** Reads the phone's copy. While the phone is locked, as when a message starts the app, it tells nobody: false. */
  loadUser(): Promise<boolean> {
    if (Platform.OS !== 'ios') return Promise.resolve(true);
    return (this.loaded ??= vault.read(KEY).then(
      text => {
        if (text) runInAction(() => (this.user = JSON.parse(text)));
        return true;
      },
      () => {
        this.loaded = undefined;
        return false;
      },
    ));
  }

  /** Opens the phone's purse before something is bought, and brings its balance. */
  async updateUser() {
    if (!this.isOpen) return;
    // A login that only waits for the network buys for its account.
    if (!(await currentLogin.settled())) throw new Error('The kept login has no answer');
    if (!this.isOpen) return;
    // A new purse would take the place of the one that is there, with its coins.
    if (!(await this.loadUser())) throw new Error('The phone does not tell its purse');
    const {user} = await ask('loginAction', 'iosAutoLogin');
    // Before anything is paid for: the coins are nobody's whose phone forgets this.
    await vault.write(KEY, JSON.stringify(user));
    runInAction(() => (this.user = user as LoginInfo));
  }

  /** Answers whether the account has got something. A failed try is repeated at the next login or start. */
  async handOver() {
    if (!(await this.loadUser())) return false;
    const {uid, autoLoginToken: token} = this.user.userIdentity.loginData;
    if (this.isHanding || LoginContext.isGuest(uid)) return false;
    this.isHanding = true;
    try {
      const {amount} = await ask('loginAction', 'takeOverPurse', {token});
      await vault.remove(KEY);
      runInAction(() => (this.user = tourist));
      return amount > 0;
    } catch {
      return false;
    } finally {
      this.isHanding = false;
    }
  }
}

export const touristStore = new TouristStore();
