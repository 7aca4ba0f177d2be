import type {EmblemKind} from '../../ground/kit/person/Emblem.tsx';
import type {Reply} from '../../ground/network/contract.ts';

declare module '../../ground/platform/emitter.ts' {
  interface Events {
    /** Messages are asked for anew. */
    selectNewsList: void;
    allNewsRead: void;
    /** The circle has news for the user. */
    topicNews: void;
    /** A message that has come while the app was open, and stands in its lists. */
    newsArrived: Pick<PushedItem, 'msgId' | 'paipanId' | 'paipanReplyId'>;
  }
}

/** The newest message of a conversation, or of the system's of one kind, with how many are unread. */
export type News = Omit<Reply<'news', 'selectNewsList'>['news'][number], 'extendJson'> & {
  extendJson: {name?: string; emblem?: EmblemKind; releaseMode?: number; paipantype?: number; vipType?: number};
};

/** A message of the system. `type` is 1 until it has been read. */
export type SystemNews = Reply<'news', 'selectSystemNewsList'>['newsList'][number];

/** An item that the service pushes. */
export type PushedItem = Omit<SystemNews, 'pmId' | 'toUserId' | 'type'> & {
  msgId: number;
  pageName?: string;
  /** Why the session was ended; said where the app's own words don't do. */
  message?: string;
  releaseMode?: number | null;
  vipType?: number | null;
};

export function formatServerPmToNews(item: PushedItem): News {
  const {releaseMode, paipantype, vipType} = item;
  return {
    pmId: item.msgId,
    toUserId: item.toUserObject.id || 0,
    fromUserId: item.fromUserObject.id || 0,
    appId: item.appId,
    awakeningType: item.awakeningType,
    awakeningType2: item.awakeningType2,
    subject: item.privmsgsSubject,
    content: item.privmsgsText,
    avatar: item.fromUserObject.avatar,
    lastNewsTimeLong: item.newsTimeLong,
    busId: item.paipanId,
    unReadSum: 1,
    extendJson: {
      name: item.fromUserObject.nickName,
      emblem: item.fromUserObject.emblem,
      ...('releaseMode' in item && {releaseMode: releaseMode!, paipantype}),
      ...(vipType != null && {vipType}),
    },
  };
}

export const formatServerPmToSystemNews = ({msgId, ...item}: PushedItem): SystemNews => ({
  ...item,
  pmId: msgId,
  toUserId: item.toUserObject.id || 0,
  type: 1,
});

export const formatNews = (
  pmId = 0,
  fromUserId = 0,
  awakeningType = 0,
  awakeningType2 = 0,
  busId = 0,
  unReadSum = 0,
): News => ({
  pmId,
  fromUserId,
  awakeningType,
  awakeningType2,
  busId,
  unReadSum,
  toUserId: 0,
  appId: 0,
  subject: '',
  content: '',
  avatar: '',
  lastNewsTimeLong: 0,
  extendJson: {},
});

/** One person about one chart is one conversation. */
export const isEq = (a: News, b: News) =>
  a.fromUserId === b.fromUserId && a.busId === b.busId && a.awakeningType === b.awakeningType && a.appId === b.appId;

/**
 * A conversation that goes on, with the unread messages of both. Older messages have been counted already: one can be pushed and
 * asked for.
 */
export function mergeNews(held: News | undefined, incoming: News): News {
  if (!held) return incoming;
  if (held.pmId >= incoming.pmId) return held;
  return {...incoming, unReadSum: held.unReadSum + incoming.unReadSum};
}
