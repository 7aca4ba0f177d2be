import {makeAutoObservable, observableRef, runInAction} from 'mobx';
import {loginManager} from '../../ground/account/index.ts';
import {ask} from '../../ground/network/ask.ts';
import {IO} from '../../ground/network/socket/IO.ts';
import {DataEvent} from '../../ground/network/socket/Socket.ts';
import {connectionNow, onConnectionChange} from '../../ground/platform/connection';
import {isInForeground} from '../../ground/platform/foreground.ts';
import {launchNotice, onNoticePress, setBadge, showNotice} from '../../ground/platform/notifications';
import {emitter, ListenerManager} from '../../ground/shell/ListenerManager.ts';
import {currentLogin} from '../../ground/shell/login.ts';
import {leadTo} from '../../ground/shell/powers.ts';
import {navigationReady} from '../../ground/shell/router.ts';
import {get, put} from '../../ground/shell/storage.ts';
import {Config} from './Config.ts';
import {
  getSystemNewsAwakeningType2,
  isCanReceiveApp,
  isCanReceiveType,
  isSystemPm,
  stateOf,
  SYSTEM_NEWS_STATE,
  type SystemNewsState,
} from './kinds.ts';
import {listenToBroker} from './listenToBroker.ts';
import {deleteSystemType, goPage, NEWS_TYPE, readSystemType, updateNewsListType} from './NewsCommon.ts';
import {NewsDao, PAGE} from './NewsDao.ts';
import {
  formatNews,
  formatServerPmToNews,
  formatServerPmToSystemNews,
  isEq,
  mergeNews,
  type News,
  type PushedItem,
  type SystemNews,
} from './records.ts';
import {ring} from './ring.ts';

const READ_MARKS = 'readPmIds';
/** When the service last answered, by its own clock. */
const ANSWERED = 'newsAnswered';
const states = Object.keys(SYSTEM_NEWS_STATE) as SystemNewsState[];
const nothing = () => ({system: [], invite: [], reward: []}) as Record<SystemNewsState, SystemNews[]>;

/**
 * The logged user's messages: conversations, and what the system says. They stand in the phone's tables, of which this shows the
 * first rows; the service adds what has come since.
 */
export class NewsManager {
  /** Conversations, newest first. */
  newsList: News[] = [];
  /** The newest message of the system, of each kind. */
  summaries: Partial<Record<SystemNewsState, News>> = {};
  systemLists = nothing();
  /** Invitations that the user has acted on. */
  readPmIds: number[] = [];
  isRefreshing = false;
  isConnected = true;
  hasFailed = false;
  /** The service has said what there is for this user, since the app was started. */
  isHeard = false;
  /** All that has been stored stands in `newsList`. */
  isComplete = false;
  /** The user whose messages these are. Replies for a former user are dropped. */
  private userId: number | undefined = undefined;
  /** Pushed items and refreshes take effect one after another. */
  private last: Promise<unknown> = Promise.resolve();
  private isRefreshWaiting = false;
  /** It waits for the login that the phone keeps. */
  private launchedBy: PushedItem | undefined = undefined;

  constructor() {
    makeAutoObservable<this, 'userId' | 'last' | 'isRefreshWaiting' | 'launchedBy'>(this, {
      newsList: observableRef,
      summaries: observableRef,
      systemLists: observableRef,
      readPmIds: observableRef,
      userId: false,
      last: false,
      isRefreshWaiting: false,
      launchedBy: false,
    });
  }

  get allUnReadNewsSum() {
    const counted = [...this.newsList, ...Object.values(this.summaries)];
    return counted.reduce((sum, news) => sum + (news?.unReadSum ?? 0), 0);
  }

  getSystemPm = () => this.summaries.system;
  getInvitePm = () => this.summaries.invite ?? this.emptySummary('invite');
  getRewardPm = () => this.summaries.reward ?? this.emptySummary('reward');
  getSystemNewsList = (state: SystemNewsState) => this.systemLists[state];
  isContainReadPmID = (pmId: number) => this.readPmIds.includes(pmId);

  private emptySummary = (state: SystemNewsState) =>
    formatNews(0, 0, Config.newsConfig.systemType1, getSystemNewsAwakeningType2(state)[0]);

  /** Runs once, when the app starts. */
  initListen() {
    const {login, socketNews, pushOpened} = ListenerManager.NAME;
    emitter.addListener(login, isLogged => void (isLogged ? this.enter() : this.clean()));
    emitter.addListener('accountDeleted', userId => void NewsDao.forgetUser(userId).catch(() => {}));
    emitter.addListener(socketNews, item => {
      // A message that comes while the app is open needs no notice, even if the user leaves the app before its turn.
      const isSeen = isInForeground();
      void this.inTurn(() => this.receive(item as PushedItem, isSeen));
    });
    // Messages that came while the way was closed come before those that are pushed from now on.
    const catchUp = () => {
      void this.refresh();
      emitter.emit(pushOpened);
    };
    if (Config.newsConfig.mqttEnable) void listenToBroker(catchUp);
    else IO.socket().on(DataEvent.FIRST_HEART_BEAT, catchUp);
    const setConnected = (isConnected: boolean) => runInAction(() => (this.isConnected = isConnected));
    void connectionNow().then(now => setConnected(now.isConnected ?? true));
    onConnectionChange(setConnected);
    onNoticePress(item => void this.notificationOnPress(item));
    this.launchedBy = launchNotice();
    if (currentLogin.isLogged()) void this.enter();
  }

  /** Shows at once what the phone has stored of this user, and then what the service knows. */
  private async enter() {
    const userId = currentLogin.userId();
    if (userId === this.userId) return;
    this.clean();
    this.userId = userId;
    // What can't be read on the phone comes from the service.
    await this.inTurn(() => this.readTables()).catch(() => {});
    const item = this.launchedBy;
    this.launchedBy = undefined;
    if (item) void navigationReady.then(() => this.notificationOnPress(item));
    await this.refresh();
  }

  clean() {
    this.userId = undefined;
    this.newsList = [];
    this.summaries = {};
    this.systemLists = nothing();
    this.readPmIds = [];
    this.isComplete = this.isRefreshing = this.hasFailed = this.isHeard = this.isRefreshWaiting = false;
    setBadge(0);
  }

  private inTurn<T>(work: () => Promise<T>) {
    const owner = this.userId;
    const done = this.last.then(() => (owner === this.userId && owner !== undefined ? work() : undefined));
    // One message that can't be dealt with holds up no other.
    this.last = done.catch(error => console.error('A message was dropped:', error));
    return done;
  }

  /** The first rows of the tables, as many as are shown already. */
  private async readTables() {
    const owner = this.userId;
    const rows = Math.max(PAGE, this.newsList.length);
    const [newsList, readPmIds, ...summaries] = await Promise.all([
      NewsDao.selectNewsList(0, rows),
      get<number[]>(READ_MARKS, owner ?? 0).catch(() => []),
      ...states.map(state => NewsDao.selectSystemPm(getSystemNewsAwakeningType2(state))),
    ]);
    const lists = await Promise.all(
      states.map(state =>
        NewsDao.selectSystemNewsList(
          getSystemNewsAwakeningType2(state),
          0,
          Math.max(PAGE, this.systemLists[state].length),
        ),
      ),
    );
    if (owner !== this.userId) return;
    runInAction(() => {
      this.newsList = newsList;
      this.isComplete = newsList.length < rows;
      this.readPmIds = readPmIds ?? [];
      this.summaries = Object.fromEntries(states.map((state, index) => [state, summaries[index]]));
      this.systemLists = Object.fromEntries(
        states.map((state, index) => [state, lists[index]]),
      ) as typeof this.systemLists;
    });
    setBadge(this.allUnReadNewsSum);
  }

  /** Asks the service for what has come since. While it answers, pushed items wait. */
  async refresh() {
    // One that hasn't begun yet will bring all that there is.
    if (this.isRefreshWaiting || this.userId === undefined) return;
    const owner = this.userId;
    this.isRefreshWaiting = this.isRefreshing = true;
    ListenerManager.sendListener('selectNewsList');
    const work = async () => {
      this.isRefreshWaiting = false;
      await this.fetchNew();
    };
    const done = await this.inTurn(work).then(
      () => true,
      () => false,
    );
    // Nothing is known of whoever has logged in meanwhile.
    if (owner !== this.userId) return;
    runInAction(() => {
      this.isRefreshing = this.isRefreshWaiting;
      this.hasFailed = !done;
      this.isHeard ||= done;
    });
  }

  private async fetchNew() {
    const owner = this.userId!;
    const {appIds, newsList, invitePmType2, rewardPmType2} = Config.newsConfig;
    const answer = await ask('news', 'selectNewsList', {
      startPmId: await NewsDao.selectStartPmId(),
      since: (await get<number>(ANSWERED, owner).catch(() => 0)) ?? 0,
      appIds,
      awakeningTypes: JSON.stringify(newsList),
      inviteAwakeningType2: invitePmType2.join(),
      rewardAwakeningType2: rewardPmType2.join(),
    });
    const system = await ask('news', 'selectSystemNewsList', {
      startPmId: await NewsDao.selectStartSystemPmId(),
      appIds,
      awakeningTypes: JSON.stringify([{2: [0]}]),
    });
    // Somebody else may be logged in by now.
    if (owner !== this.userId) return;
    await this.updateNewsList(answer.news as News[]);
    for (const summary of [answer.systemPm, answer.invitePm, answer.rewardPm])
      if (summary) await this.updateSystemPm(summary as News);
    await NewsDao.insertSystemNewsList(system.newsList);
    if (answer.changed) await NewsDao.change(answer.changed);
    put(ANSWERED, owner, answer.time);
    await this.readTables();
  }

  private async receive(item: PushedItem, isSeen: boolean) {
    if (item.pageName === 'logOut') return loginManager.logoutHint(item.message);
    // These are for those who look at what has changed.
    if (['purse', 'live', 'seats'].includes(item.pageName ?? '')) return;
    // The user has read or deleted something, maybe on another phone.
    if (item.pageName === 'newsChanged') return void this.refresh();
    if (!isCanReceiveApp(item.appId) || !isCanReceiveType(item.awakeningType, item.awakeningType2)) return;
    // The circle counts its notices itself.
    if (item.pageName === 'topic') {
      ListenerManager.sendListener('topicNews');
      return this.announce(item, isSeen);
    }
    const news = formatServerPmToNews(item);
    if (isSystemPm(news.awakeningType)) {
      await this.updateSystemPm(news);
      await NewsDao.insertSystemNewsList([formatServerPmToSystemNews(item)]);
    } else await this.updateNewsList([news]);
    await this.readTables();
    ListenerManager.sendListener('newsArrived', item);
    await this.announce(item, isSeen);
  }

  private async announce(item: PushedItem, isSeen: boolean) {
    void ring();
    if (!isSeen) await showNotice({title: item.privmsgsSubject, message: item.privmsgsText, userInfo: item});
  }

  /** Conversations go on where they stand in the table, whether they are shown or not. */
  private async updateNewsList(records: readonly News[]) {
    const merged = await Promise.all(records.map(async record => mergeNews(await NewsDao.selectTalk(record), record)));
    if (merged.length) await NewsDao.insertNewsList(merged);
  }

  private async updateSystemPm(record: News) {
    const kinds = getSystemNewsAwakeningType2(stateOf(record.awakeningType2));
    await NewsDao.insertSystemPm(mergeNews(await NewsDao.selectSystemPm(kinds), record), kinds);
  }

  async loadMoreNewsList() {
    if (this.isComplete) return;
    await this.inTurn(async () => {
      const more = await NewsDao.selectNewsList(this.newsList.length);
      runInAction(() => {
        this.newsList = [...this.newsList, ...more];
        this.isComplete = more.length < PAGE;
      });
    });
  }

  async loadMoreSystemNewsList(state: SystemNewsState) {
    // A list that ends within a page has no more.
    if (this.systemLists[state].length % PAGE) return;
    await this.inTurn(async () => {
      const shown = this.systemLists[state];
      const more = await NewsDao.selectSystemNewsList(getSystemNewsAwakeningType2(state), shown.length);
      runInAction(() => (this.systemLists = {...this.systemLists, [state]: [...shown, ...more]}));
    });
  }

  /** Opens what it is about, and counts it as read here, in the table and on the user's other devices. */
  onPressNewsItem(record: News) {
    void goPage(record);
    this.read(record);
  }

  private read(record: News) {
    if (!record.unReadSum) return;
    const isRead = (news: News | undefined) => (news?.pmId === record.pmId ? {...news, unReadSum: 0} : news);
    this.newsList = this.newsList.map(news => isRead(news)!);
    this.summaries = Object.fromEntries(states.map(state => [state, isRead(this.summaries[state])]));
    void NewsDao.readNews([record.pmId]);
    if (!isSystemPm(record.awakeningType)) updateNewsListType(record, NEWS_TYPE.read);
    setBadge(this.allUnReadNewsSum);
  }

  /** The user was looking at what a message is about when it came. A newer one in the same conversation stays unread. */
  witness(msgId: number) {
    const talk = this.newsList.find(({pmId}) => pmId === msgId);
    if (talk) this.read(talk);
  }

  /** The user has seen a list of system messages. */
  readSystemNews(state: SystemNewsState) {
    readSystemType(state);
    const list = this.systemLists[state].map(news => ({...news, type: 0}));
    this.systemLists = {...this.systemLists, [state]: list};
  }

  async notificationOnPress(item: PushedItem | undefined) {
    if (!item?.msgId) return;
    if (item.pageName === 'topic') {
      const {topicId, postId} = item;
      // A topic that was sent back to its author stands in no board.
      return topicId ? leadTo('topicPage', {topicId, postId}) : leadTo('zyCirclenewsList');
    }
    const news = formatServerPmToNews(item);
    const target = isSystemPm(news.awakeningType)
      ? this.summaries[stateOf(news.awakeningType2)]
      : this.newsList.find(known => isEq(known, news));
    this.onPressNewsItem(target ?? news);
  }

  async deleteNews(record: News) {
    if (isSystemPm(record.awakeningType)) deleteSystemType(record);
    else {
      updateNewsListType(record, NEWS_TYPE.delete);
      void NewsDao.deleteNewsList([record.pmId]);
    }
    await this.inTurn(() => this.readTables());
  }

  /** All but invitations and rewards, which wait for an answer. */
  async clearAllUnReadMessages() {
    const {appIds, invitePmType2, rewardPmType2, systemPmType2} = Config.newsConfig;
    const excludeAwakeningType2 = [...invitePmType2, ...rewardPmType2].join();
    const request = {appIds: appIds.join(), gids: '', os: Config.system, excludeAwakeningType2};
    await ask('news', 'readAllUnReadMessage', request, {tells: true});
    ListenerManager.sendListener('allNewsRead');
    await this.inTurn(async () => {
      await NewsDao.readNews();
      const summary = await NewsDao.selectSystemPm(systemPmType2);
      if (summary) await NewsDao.insertSystemPm({...summary, unReadSum: 0}, systemPmType2);
      await NewsDao.updateSystemType(systemPmType2);
      await this.readTables();
    });
  }

  /** The user has followed an invitation. */
  markActedOn(pmId: number) {
    if (this.isContainReadPmID(pmId)) return;
    this.readPmIds = [...this.readPmIds, pmId];
    put(READ_MARKS, this.userId ?? 0, this.readPmIds);
  }
}

let manager: NewsManager | undefined;
/** The app's one. */
export const newsManager = () => (manager ??= new NewsManager());
