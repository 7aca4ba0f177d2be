import {runInAction} from 'mobx';
import {ask} from '../../ground/network/ask.ts';
import {emitter, ListenerManager} from '../../ground/shell/ListenerManager.ts';
import {t} from '../../ground/shell/I18n.ts';
import {currentLogin} from '../../ground/shell/login.ts';
import {logEvent} from '../../ground/shell/statistics.ts';
import {Toast} from '../../ground/shell/Toast.ts';
import {userZyDataStore} from '../../ground/account/index.ts';

/** How the logged user stands to somebody. */
const AttentionStatus = {NO_ATTENTION: 0, ATTENTION: 1, MUTUAL_CONCERN: 2} as const;
export const {NO_ATTENTION, ATTENTION, MUTUAL_CONCERN} = AttentionStatus;

/** Read from the lists that all buttons share: they change together, on all pages that are open. */
export function attentionStatus(userId: number) {
  if (!userZyDataStore.isAttention(userId)) return NO_ATTENTION;
  return userZyDataStore.isFans(userId) ? MUTUAL_CONCERN : ATTENTION;
}

const reason = '登录后关注';

/** Counts what has changed the lists: an answer that was asked for before may not know of it. */
let changes = 0;

async function changeTo(follows: boolean, toUserId: number) {
  const asked = {fromUserId: currentLogin.userId() ?? 0, toUserId};
  const {isMutualConcern} = follows
    ? await ask('attention', 'addAttention', asked, {tells: true, reason})
    : await ask('attention', 'appUnfollow', asked, {tells: true, reason});
  changes++;
  // A user who has logged out meanwhile leaves no lists behind.
  if (!currentLogin.isLogged()) return;
  runInAction(() => {
    const others = userZyDataStore.userAttentionId.filter(id => id !== toUserId);
    userZyDataStore.setUserAttentionId(follows ? [toUserId, ...others] : others);
    setFan(toUserId, isMutualConcern);
  });
  ListenerManager.sendListener(ListenerManager.NAME.attention);
  logEvent('attentionPersonal', t('bus.attentionButton.attentionPersonal'), {
    attentionType: t(`bus.attentionButton.${follows ? 'unAttention' : 'attention'}`),
  });
}

/** Takes the service's latest word on somebody: they may have come or gone since the lists were loaded. */
export function setFan(userId: number, isFan: boolean) {
  if (isFan === userZyDataStore.isFans(userId)) return;
  const others = userZyDataStore.userFansId.filter(id => id !== userId);
  userZyDataStore.setUserFansId(isFan ? [userId, ...others] : others);
}

/** Follows people, and keeps the lists of the logged user. */
export const AttentionButtonController = {
  attention: (toUserId: number) => changeTo(true, toUserId),

  async cancelAttention(toUserId: number) {
    await changeTo(false, toUserId);
    Toast.show(t('bus.attentionButton.cancel'));
  },

  async loadUserAttentionId(): Promise<void> {
    const userId = currentLogin.userId();
    if (!userId) return;
    const before = changes;
    const lists = await ask('attention', 'getAttetionIdList', {fromUserId: userId}).catch(() => undefined);
    // The answer to a former user is not this one's.
    if (!lists || currentLogin.userId() !== userId) return;
    // A guest who presses 关注 follows right after the login, while the lists are still on their way.
    if (before !== changes) return AttentionButtonController.loadUserAttentionId();
    runInAction(() => {
      userZyDataStore.setUserAttentionId(lists.userIdList);
      userZyDataStore.setUserFansId(lists.fansIdList);
    });
  },

  removeUserAttentionId() {
    userZyDataStore.setUserAttentionId([]);
    userZyDataStore.setUserFansId([]);
  },

  listen() {
    emitter.addListener(ListenerManager.NAME.login, isLogged =>
      isLogged
        ? void AttentionButtonController.loadUserAttentionId()
        : AttentionButtonController.removeUserAttentionId(),
    );
  },
};
