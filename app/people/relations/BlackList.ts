import {runInAction} from 'mobx';
import {ask} from '../../ground/network/ask.ts';
import {confirm} from '../../ground/kit/Confirm.tsx';
import {Toast} from '../../ground/shell/Toast.ts';
import {userZyDataStore} from '../../ground/account/index.ts';

const busy = {busy: true, reason: '登录后管理黑名单'};
const BLOCKED = 4003;

/** People whom the user has blocked. Pages read it from `userZyDataStore.isBlack`. */
export const BlackList = {
  async addBlackUser(blackUserId: number) {
    const {succText} = await ask('addBlack', 'addBlackUser', {blackUserId}, busy);
    runInAction(() => {
      const without = (ids: number[]) => ids.filter(id => id !== blackUserId);
      userZyDataStore.setUserAttentionId(without(userZyDataStore.userAttentionId));
      userZyDataStore.setUserFansId(without(userZyDataStore.userFansId));
      userZyDataStore.updateLocalBlackList(blackUserId, true);
    });
    Toast.show(succText);
  },

  async cancelBlackUser(blackUserId: number) {
    const {succText} = await ask('addBlack', 'cancelBlackUser', {blackUserId}, busy);
    userZyDataStore.updateLocalBlackList(blackUserId, false);
    Toast.show(succText);
  },

  /** Whether somebody has blocked the user. While nobody can say, nobody is accused of it. */
  isBlackUser: (toUid: number) =>
    ask('addBlack', 'isBlackUser', {toUid}).then(
      () => false,
      ({code}) => code === BLOCKED,
    ),

  /** Blocks after a question, or takes the block back. Answers whether anything has changed. */
  async toggle(userId: number, name: string) {
    const isBlack = userZyDataStore.isBlack(userId);
    const question = {
      title: `拉黑 ${name}？`,
      content: '对方不能再给您留言、回复和关注您，您也不再关注对方。可在黑名单里撤销。',
      action: '拉黑',
      danger: true,
    };
    if (!isBlack && !(await confirm(question))) return false;
    const change = isBlack ? BlackList.cancelBlackUser(userId) : BlackList.addBlackUser(userId);
    return change.then(
      () => true,
      // They have read why.
      () => false,
    );
  },
};
