/*
 * Holds the state behind a person's page: the user, the last failure and the paged answers. The
 * page calls load for the user alone and refresh for both; views that observe the store redraw
 * when user or failure changes.
 */
import {makeAutoObservable, runInAction} from 'mobx';
import {ask} from '../../ground/network/ask.ts';
import type {Reply} from '../../ground/network/contract.ts';
import {PagedList} from '../../ground/kit/PagedList.ts';

export type UserData = Reply<'privateUser', 'getUserData'>['userData'];
export type UserReply = Reply<'userData', 'getUserReplys'>['repData'][number];

/** Somebody's page: who they are, and what they have answered. */
export class UserPageStore {
  readonly userId: number;
  user: UserData | undefined;
  failure: string | undefined;
  readonly replies: PagedList<UserReply>;

  constructor(userId: number) {
    this.userId = userId;
    this.replies = new PagedList(
      async ({start, limit}) => (await ask('userData', 'getUserReplys', {userId, start, limit})).repData,
      {id: ({id}) => id},
    );
    // Left out of MobX's wrapping: userId never changes, and replies is a list object that is
    // never replaced.
    makeAutoObservable(this, {userId: false, replies: false});
  }

  /** What is there stays while it is asked for again. */
  async load() {
    this.failure = undefined;
    try {
      const {userData} = await ask('privateUser', 'getUserData', {userId: this.userId});
      // Code after an await is no longer inside the action, so the change needs one of its own.
      runInAction(() => (this.user = userData));
    } catch (error) {
      runInAction(() => (this.failure = (error as Error).message || '主页没有打开，请检查网络'));
    }
  }

  refresh() {
    return Promise.all([this.load(), this.replies.refresh()]);
  }

  /**
   * False as well while no user is loaded, since the chain then ends in undefined. A level of 0
   * would still count.
   */
  get isMaster() {
    return this.user?.userLevel.masterLevel !== undefined;
  }
}
