import {makeAutoObservable, observableRef, runInAction} from 'mobx';
import {PagedList} from '../../ground/kit/PagedList.ts';
import {Toast} from '../../ground/kit/Toast.tsx';
import {ask, Refused} from '../../ground/network/ask.ts';
import type {Reply} from '../../ground/network/contract.ts';
import {now} from '../../ground/shell/clock.ts';
import {emitter} from '../../ground/shell/ListenerManager.ts';
import {currentLogin} from '../../ground/shell/login.ts';
import {enoughCoins, purse, userZyDataStore} from '../../ground/account/index.ts';
import {soldMarkup} from './markup.ts';
import {noteTopic} from './readTopics.ts';
import {type Post, type Topic, TOPICS_CHANGED} from './records.ts';

const SHORT_OF_COINS = 4001;
/** The number by which favourites tell topics from people. */
const FAVOURITE_TOPIC = 2;

type Answer = Reply<'easyTopicAction', 'getTopicWithNext'>;

type Written = {
  text: string;
  isAnonymous?: boolean;
  floor?: Post;
  to?: Post;
  /** In tenths of a coin: for all of it, or for what was written as `paid`. */
  price?: number;
  paid?: string;
  /** Where the text lies until it is sent. */
  draft?: readonly [name: string, id: number];
};

/** One open topic, with its floors. */
export class TopicStore {
  readonly topicId: number;
  readonly floors: PagedList<Post>;
  topic: Topic | undefined = undefined;
  next: {topicId: number; firstPost: {subject: string}} | undefined = undefined;
  hot: readonly Topic[] = [];
  /** The floors of a long talk that most have liked. */
  highlights: readonly Post[] = [];
  /** A reader who comes back to a long talk begins with its end. */
  isNewestFirst = false;
  /** The people who have voted for it last. */
  voters: Answer['upUser'] = [];

  constructor(topicId: number) {
    this.topicId = topicId;
    this.floors = new PagedList<Post>(
      async ({start, limit}) => {
        const asked = {topicId, start: start + 1, limit, isNewestFirst: this.isNewestFirst};
        const onStored = ({posts: known}: {posts: Post[]}) =>
          runInAction(() => void (this.floors.page || this.floors.rows.replace(known)));
        const {posts, highlightPosts} = await ask(
          'easyPostAction',
          'getPosts',
          asked,
          this.floors.page ? undefined : {onStored},
        );
        if (!start) runInAction(() => (this.highlights = highlightPosts));
        return posts;
      },
      {id: ({id}) => id},
    );
    makeAutoObservable(this, {
      topicId: false,
      floors: false,
      topic: observableRef,
      next: observableRef,
      hot: observableRef,
      voters: observableRef,
      sought: observableRef,
      highlights: observableRef,
    });
  }

  /** The floor that a message leads to, or that the user has just written; it stands above the others. */
  sought: Post | undefined = undefined;
  /** The word that the message is about, if it stands within the floor. */
  soughtWord = 0;

  async seek(postId: number) {
    const {post} = await ask('easyPostAction', 'getUnReadSubPost', {postId});
    if (!post) return;
    runInAction(() => {
      this.sought = post;
      this.soughtWord = post.id === postId ? 0 : postId;
    });
  }

  /** Begins with the first floor, or with the last. */
  order(isNewestFirst: boolean) {
    this.isNewestFirst = isNewestFirst;
    void this.floors.refresh();
  }

  /** The stored copy stands there at once: `onStored` says so. */
  async load(onStored?: () => void) {
    const asked = {topicId: this.topicId, again: this.topic !== undefined};
    const recall = (known: Answer) => {
      this.take(known);
      onStored?.();
    };
    const known = this.topic?.totalReplies ?? Infinity;
    this.take(await ask('easyTopicAction', 'getTopicWithNext', asked, onStored && {onStored: recall}));
    // Their number would tell of replies that aren't there. Further pages get them by themselves.
    if (this.topic!.totalReplies > known && this.floors.page === 1) void this.floors.refresh();
    return this;
  }

  private take({topic, nextTopic, hotTopics, upUser}: Answer) {
    runInAction(() => {
      this.keep(topic);
      this.next = nextTopic;
      this.hot = hotTopics;
      this.voters = upUser;
    });
  }

  private keep(topic: Topic) {
    this.topic = topic;
    noteTopic(topic);
  }

  /** Tells how long it was read, for the reader's tasks. */
  tellReading(seconds: number) {
    if (seconds < 1 || !currentLogin.isLogged()) return;
    const read = {browseDuration: Math.round(seconds), topicId: this.topicId, isVideoPost: false};
    void ask('userTask', 'zyCircleBrowse', read).catch(() => {});
  }

  /** Counts for the reader's tasks as well. */
  tellSharing() {
    if (currentLogin.isLogged()) void ask('userTask', 'zyCircleShare', {topicId: this.topicId}).catch(() => {});
  }

  /** The text and the replies are for buyers. */
  get isNeedBuy() {
    return this.topic !== undefined && this.topic.isAllSell && !this.topic.isBuy;
  }

  /** Others' floors are closed to who hasn't opened them, and opening them costs the right to write one. */
  get isNeedUnlock() {
    return this.topic !== undefined && now('second') < this.topic.writeReadEndTime && !this.topic.isUnlock;
  }

  get mayWriteFloor() {
    return !this.topic || now('second') >= this.topic.writeReadEndTime || !this.topic.isUnlock;
  }

  async unlock() {
    await ask('easyTopicAction', 'unlockTopic', {paiPanId: this.topicId}, {busy: true, reason: '登录后查看回复'});
    await Promise.all([this.load(), this.floors.refresh()]);
  }

  async write({text, isAnonymous = false, floor, to, price = 0, paid = '', draft}: Written) {
    const asked = {
      topicId: this.topicId,
      content: soldMarkup(text, price ? paid : ''),
      isAnonymous,
      price,
      floor_post_id: floor?.id ?? 0,
      postId: to?.id ?? floor?.id ?? 0,
    };
    const options = {busy: true, reason: '登录后回复', draft: draft && {place: draft}};
    const {post} = await ask('easyPostAction', 'addPost', asked, options);
    runInAction(() => {
      if (floor) this.change({...floor, subPostsSum: floor.subPostsSum + 1});
      else if (this.isNewestFirst) this.floors.rows.unshift(post);
      // If later floors are still to come, it shows up with them.
      else if (this.floors.state === 'end') this.floors.rows.push(post);
      if (this.topic) this.keep({...this.topic, totalReplies: this.topic.totalReplies + 1});
    });
    if (!floor) runInAction(() => (this.sought = post));
    return post;
  }

  async like(post: Pick<Post, 'id' | 'isUp'>) {
    if (post.isUp) return Toast.show('已经赞过了');
    const isTopic = post.id === this.topicId;
    const asked = {busId: post.id, busType: isTopic ? 0 : 1};
    await ask('easyPostAction', 'updateUpDown', asked, {busy: true, reason: '登录后点赞'});
    if (isTopic) return void (await this.load());
    const floors = [this.sought, ...this.highlights, ...this.floors.rows];
    const floor = floors.find(each => each?.id === post.id);
    if (floor && !floor.isUp) this.change({...floor, isUp: true, upSum: floor.upSum + 1});
  }

  get isFavourite() {
    return userZyDataStore.isFavourites(this.topicId, FAVOURITE_TOPIC);
  }

  async toggleFavourite() {
    const {topicId} = this;
    const busy = {busy: true, reason: '登录后收藏'};
    const {isFavourite} = await ask('easyTopicAction', 'attentionTopic', {topicId}, busy);
    userZyDataStore.updateUserFavourites({relationId: topicId, relationType: FAVOURITE_TOPIC}, isFavourite);
    return isFavourite;
  }

  /** Pays for a text. A user who lacks coins is led to more of them. */
  async buy(post: Pick<Post, 'id' | 'price'>, again: () => void) {
    const asked = {topicId: this.topicId, postId: post.id === this.topicId ? 0 : post.id};
    try {
      const reply = await ask('easyGoldAction', 'buyPost', asked, {busy: true, reason: '登录后购买'});
      if (post.id === this.topicId) await Promise.all([this.load(), this.floors.refresh()]);
      else this.change(reply.post);
      emitter.emit(TOPICS_CHANGED, this.topicId);
    } catch (failure) {
      if ((failure as Refused).code !== SHORT_OF_COINS) throw failure;
      await purse.look();
      if (await enoughCoins(post.price)) again();
    }
  }

  change(post: Post) {
    const at = this.floors.rows.findIndex(({id}) => id === post.id);
    runInAction(() => {
      if (at >= 0) this.floors.rows[at] = post;
      if (this.sought?.id === post.id) this.sought = post;
      this.highlights = this.highlights.map(each => (each.id === post.id ? post : each));
    });
  }
}
