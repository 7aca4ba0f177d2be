import {makeAutoObservable, observableRef, runInAction} from 'mobx';
import type {LiveBan, LiveChatMessage, LiveNews, RoomNow} from '../../../service/learning/live/news.ts';
import {ask, Refused} from '../../ground/network/ask.ts';
import type {Reply} from '../../ground/network/contract.ts';
import {IO} from '../../ground/network/socket/IO.ts';
import {DataEvent} from '../../ground/network/socket/Socket.ts';
import {emitter, ListenerManager} from '../../ground/shell/ListenerManager.ts';
import {Config} from './Config.ts';
import {BanStatus, LiveState} from './states.ts';

export type {LiveChatMessage};
export type ActiveRoom = Reply<'liveRoom', 'getActiveRoom'>['room'];

/** Nobody scrolls further back, and a long broadcast must not fill the phone. */
const MOST_LINES = 200;
/** So long a gift stands out. */
const GIFT_TIME = 5000;
/** Milliseconds, after which a room that couldn't be entered again is tried once more. */
const PAUSE = 2000;

/** The room in which the user is now, as anchor or as viewer: its state, its people and its chat. */
class PLiveMessageManager {
  liverRoomId = 0;
  room: ActiveRoom | undefined = undefined;
  /** Addresses of the courseware's pages. */
  pages: readonly string[] = [];
  /** Newest first. */
  liverMessageList: readonly LiveChatMessage[] = [];
  /** The one that stands above the chat; the next ones wait for their turn. */
  gift: LiveChatMessage | undefined = undefined;
  isBanUser = false;
  liveBan: LiveBan | null = null;
  userCount = 0;
  /** Until when a broadcast that has broken off is waited for, by this phone's clock. */
  lostUntil = 0;
  private onKickout: ((words: string) => void) | undefined;
  private banTimer: ReturnType<typeof setTimeout> | undefined;
  private gifts: LiveChatMessage[] = [];
  private isListening = false;
  /** The time of the last line that went out, in whatever room. */
  private sentAt = 0;
  /** The last line up to which nothing is missing; below 0 before the first one could be. */
  private heard = -1;
  /** Counts the news of how the room stands. */
  private told = 0;

  constructor() {
    makeAutoObservable<this, 'onKickout' | 'banTimer' | 'gifts' | 'isListening' | 'sentAt' | 'heard' | 'told'>(this, {
      room: observableRef,
      pages: observableRef,
      liverMessageList: observableRef,
      gift: observableRef,
      liveBan: observableRef,
      onKickout: false,
      banTimer: false,
      gifts: false,
      pause: false,
      isListening: false,
      sentAt: false,
      heard: false,
      told: false,
    });
  }

  /** Those who are there, and those whom the service adds. */
  get users() {
    return this.userCount + (this.room?.vUsers ?? 0);
  }

  /** Comes into a room, and out of the one before. Answers it; fails where there is none. */
  async enter(roomId: number, onKickout: (words: string) => void) {
    if (this.liverRoomId && this.liverRoomId !== roomId) this.leave();
    this.listen();
    this.liverRoomId = roomId;
    this.onKickout = onKickout;
    const room = await this.join();
    runInAction(() => {
      if (this.liverRoomId === roomId && !this.liverMessageList.some(({type}) => type === 'localEnter'))
        this.liverMessageList = [...this.liverMessageList, noticeIn(roomId)];
    });
    return room;
  }

  private async join(): Promise<ActiveRoom> {
    const roomId = this.liverRoomId;
    const {heard, told} = this;
    const reply = await ask('liveRoom', 'getActiveRoom', {roomId, heard}, {now: true});
    const {room, ban, isBanUser, pages, missed} = reply;
    if (roomId !== this.liverRoomId) return room;
    // A request without a known line brings no earlier ones. If an answer has come meanwhile, its line stays, so that the next
    // request fetches what lies between.
    if (heard >= 0 || this.heard < 0) this.heard = Math.max(this.heard, reply.heard);
    runInAction(() => missed.forEach(message => this.pushLiverMessage(message)));
    // News take another way than answers: nobody knows which of the two is older.
    if (told !== this.told) return this.join();
    runInAction(() => {
      Object.assign(this, {isBanUser, pages, userCount: room.count});
      this.setLiveBan(ban);
      this.take(room, room);
    });
    if (ban?.status === BanStatus.KICK) this.onKickout?.(ban.reason);
    return room;
  }

  /** Until the service has heard of it, no news come. */
  private async rejoin() {
    const roomId = this.liverRoomId;
    while (roomId === this.liverRoomId) {
      try {
        return void (await this.join());
      } catch (failure) {
        if (!(failure instanceof Refused && failure.isUnanswered)) return;
        await new Promise(resolve => setTimeout(resolve, PAUSE));
      }
    }
  }

  /** A phone that loses the connection has left the room without knowing. */
  private listen() {
    if (this.isListening) return;
    this.isListening = true;
    IO.socket().on(DataEvent.FIRST_HEART_BEAT, () => {
      if (this.liverRoomId) void this.rejoin();
    });
    emitter.addListener(ListenerManager.NAME.login, isLogged => {
      if (!isLogged) this.onKickout?.('您已退出登录');
    });
    emitter.addListener(ListenerManager.NAME.socketNews, item => {
      const news = item as unknown as LiveNews;
      if (news.pageName === 'live' && news.roomId === this.liverRoomId) runInAction(() => this.receive(news));
    });
  }

  private take(room: ActiveRoom, now: RoomNow) {
    this.room = {...room, ...now};
    this.lostUntil = now.waits ? Date.now() + now.waits : 0;
  }

  private follow(before: ActiveRoom, now: RoomNow) {
    this.take(before, now);
    // A new broadcast has another title, shape, courseware and price.
    const hasBegun = now.state === LiveState.STARTED && before.state !== now.state;
    const isAnother = before.activeRecordId !== now.activeRecordId || before.pages !== now.pages;
    if (hasBegun || isAnother) void this.rejoin();
  }

  /** The service doesn't tell when the time of a ban is over. */
  private setLiveBan(ban: LiveBan | null) {
    clearTimeout(this.banTimer);
    this.liveBan = ban;
    if (ban?.lasts) this.banTimer = setTimeout(() => runInAction(() => this.setLiveBan(null)), ban.lasts);
  }

  private receive(news: LiveNews) {
    if (news.kind === 'room') this.told++;
    if (news.kind === 'barrage') {
      for (const message of news.messages) {
        this.heard = Math.max(this.heard, Number(message.id));
        this.pushLiverMessage(message);
      }
    }
    if (news.kind === 'removed') this.liverMessageList = this.liverMessageList.filter(({id}) => !news.ids.includes(id));
    if (news.kind === 'count') this.userCount = news.count;
    if (news.kind === 'room' && this.room) this.follow(this.room, news.room);
    if (news.kind === 'kickout') this.onKickout?.(news.custom_kickout_message);
    if (news.kind !== 'command') return;
    if (news.command.type === 0) this.isBanUser = news.command.isBanUser;
    else this.setLiveBan(news.command.liveBan);
  }

  private pushLiverMessage(message: LiveChatMessage) {
    // One's own words come back with everybody else's.
    if (message.id && this.liverMessageList.some(({id}) => id === message.id)) return;
    this.liverMessageList = [message, ...this.liverMessageList].slice(0, MOST_LINES);
    if (message.type !== 'gift') return;
    this.gifts.push(message);
    if (!this.gift) this.nextGift();
  }

  private nextGift() {
    this.gift = this.gifts.shift();
    if (this.gift) setTimeout(() => runInAction(() => this.nextGift()), GIFT_TIME);
  }

  /** Milliseconds until the user may write again. */
  readonly pause = () => Math.max(0, this.sentAt + Config.roomConfig.interval - Date.now());

  /** Says something to everybody. Refused words don't count as said. */
  async sendMessage(written: string) {
    const content = written.trim();
    const line = {roomId: this.liverRoomId, content};
    const {data} = await ask('liveBarrage', 'insertBarrage', line, {pressed: true});
    this.sentAt = Date.now();
    // It comes with everybody else's, too, unless the socket is just away.
    if (data.liveRoomId === String(this.liverRoomId)) runInAction(() => this.pushLiverMessage(data));
  }

  leave() {
    const roomId = this.liverRoomId;
    if (!roomId) return;
    this.onKickout = undefined;
    this.gifts = [];
    this.heard = -1;
    this.setLiveBan(null);
    Object.assign(this, {
      liverRoomId: 0,
      room: undefined,
      pages: [],
      liverMessageList: [],
      gift: undefined,
      isBanUser: false,
      userCount: 0,
      lostUntil: 0,
    });
    ask('liveRoom', 'leaveRoom', {roomId}).catch(() => {});
  }
}

/** The notice that everybody is told first, and nobody else sees. */
const noticeIn = (roomId: number): LiveChatMessage => ({
  id: '',
  time: Date.now(),
  content: '',
  sendUser: {userId: 0, nickName: '', avatar: ''},
  liveRoomId: String(roomId),
  duration: 5000,
  type: 'localEnter',
  desc: '',
});

export const LiveMessageManager = new PLiveMessageManager();
