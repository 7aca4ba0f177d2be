/*
 * Keeps what the page of one user shows: profile, figures and four paged lists. `load` asks for
 * the profile and the figures separately, while each list asks the server itself for the stretch
 * given by `start` and `limit`. `refresh` runs `load` beside the refresh of one list.
 */
import {makeAutoObservable, runInAction} from 'mobx';
import {ask} from '../../ground/network/ask.ts';
import type {Said, Topic} from '../forum/index.ts';
import type {Reply} from '../../ground/network/contract.ts';
import {PagedList} from '../../ground/kit/PagedList.ts';

export type UserData = Reply<'privateUser', 'getUserData'>['userData'];
export type UserReply = Reply<'userData', 'getUserReplys'>['repData'][number];

type Counts = Reply<'easyPostAction', 'getUserTopicCount'>;
const topicId = (topic: Topic) => topic.topicId;

/** Somebody's page: their profile, their answers, and what they do in the circle. */
export class UserPageStore {
  readonly userId: number;
  user: UserData | undefined;
  failure: string | undefined;
  circle: Counts | undefined;
  readonly replies: PagedList<UserReply>;
  readonly topics: PagedList<Topic>;
  readonly said: PagedList<Said>;
  readonly kept: PagedList<Topic>;

  constructor(userId: number) {
    this.userId = userId;
    this.replies = new PagedList(
      async ({start, limit}) => (await ask('userData', 'getUserReplys', {userId, start, limit})).repData,
      {id: ({id}) => id},
    );
    this.topics = new PagedList(
      async ({start, limit}) => (await ask('easyTopicAction', 'getTopicByUser', {userId, start, limit})).topicList,
      {id: topicId},
    );
    this.said = new PagedList(
      async ({start, limit}) => (await ask('easyPostAction', 'selectByUserByLimit', {userId, start, limit})).posts,
      {id: ({id}) => id},
    );
    this.kept = new PagedList(
      async ({start, limit}) => (await ask('easyPostAction', 'getUserFavourites', {userId, start, limit})).topicList,
      {id: topicId},
    );
    // The fields marked `false` are set once above and not assigned again in this class, so MobX
    // needn't watch the references.
    makeAutoObservable(this, {userId: false, replies: false, topics: false, said: false, kept: false});
  }

  /** The present data stay while they are asked for again. */
  async load() {
    // An old message goes before the new attempt. What follows an `await` or `then` is outside the
    // MobX action, hence `runInAction` for those changes.
    this.failure = undefined;
    // The page is whole without these figures.
    ask('easyPostAction', 'getUserTopicCount', {userId: this.userId}).then(
      circle => runInAction(() => (this.circle = circle)),
      () => {},
    );
    try {
      const {userData} = await ask('privateUser', 'getUserData', {userId: this.userId});
      runInAction(() => (this.user = userData));
    } catch (error) {
      // A failed profile ends as text in `failure`, not as a rejection, so in `refresh` it can't
      // cut the list short.
      runInAction(() => (this.failure = (error as Error).message || '主页没有打开，请检查网络'));
    }
  }

  refresh(list: PagedList<any>) {
    return Promise.all([this.load(), list.refresh()]);
  }

  /**
   * Level 0 counts as a master too, since only a missing level gives false. Until the profile is
   * there the answer is also false.
   */
  get isMaster() {
    return this.user?.userLevel.masterLevel !== undefined;
  }
}
