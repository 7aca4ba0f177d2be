/*
 * Keeps in one shared MobX store what the service says about the logged user's WeChat notices, and
 * whether they have opened the page about them. `load` brings both together, the page's own entry
 * clears the second, and `clean` resets everything for the next user.
 */
import {makeAutoObservable} from 'mobx';
import {ask} from '../../ground/network/ask.ts';
import {currentLogin} from '../../ground/shell/login.ts';
import {get, put} from '../../ground/shell/storage.ts';
import {Config} from './Config.ts';

const KEY = 'first_enter_key';

/** How the logged user stands to notices on WeChat. */
class Store {
  isOpenNotice = false;
  isNeverOpened = false;
  /** Whether they follow our official account. */
  isFollow = false;
  /** They haven't read yet what it is about. */
  isNotEnterNoticePage = false;

  constructor() {
    makeAutoObservable(this);
  }

  setOpenNotice(isOpen: boolean) {
    this.isOpenNotice = isOpen;
  }

  setNeverOpened(isNeverOpened: boolean) {
    this.isNeverOpened = isNeverOpened;
  }

  setFirstEnter(isFirst: boolean) {
    this.isNotEnterNoticePage = isFirst;
  }

  setFollow(isFollow: boolean) {
    this.isFollow = isFollow;
  }

  async load() {
    const userId = currentLogin.userId();
    if (!userId || !this.isOffered()) return;
    // The next user must not read the former one's.
    const isSame = () => currentLogin.userId() === userId;
    // Runs beside the request below. A failed read counts as a first visit.
    const entered = get<{firstEnter: boolean}>(KEY, userId).then(
      ({firstEnter}) => isSame() && this.setFirstEnter(firstEnter),
      () => isSame() && this.setFirstEnter(true),
    );
    const info = await ask('weChatNotice', 'noticeInfo').catch(() => undefined);
    // Callers that await `load` can rely on the dot being settled.
    await entered;
    if (!isSame()) return;
    this.setOpenNotice(info?.isOpenNotice ?? false);
    // If the request failed, the switch shows off, while the other two flags keep their former
    // values.
    if (!info) return;
    this.setNeverOpened(info.isNeverOpened);
    this.setFollow(info.isFollow);
  }

  enterWeChatNoticePage() {
    const userId = currentLogin.userId();
    // The mark is stored under the user's id, so another user on the same phone is still invited.
    if (userId) put(KEY, userId, {firstEnter: false});
    this.setFirstEnter(false);
  }

  isOffered() {
    return Config.weChatNoticeEnable;
  }

  /** Invites each user once. */
  isShowDot() {
    return this.isOffered() && this.isNotEnterNoticePage && !this.isOpenNotice;
  }

  clean() {
    this.setOpenNotice(false);
    this.setNeverOpened(false);
    this.setFirstEnter(false);
    this.setFollow(false);
  }
}

export const WeChatNoticeCommon = new Store();
