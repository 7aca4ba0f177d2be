import {twoWay} from '../../ground/shell/twoWay.ts';

/** Lists that people sort into groups. The number is also the name of the event that tells of changes to its groups. */
export const GroupType = twoWay({MY_PAI_PAN: 1, MY_LUN_GUA: 2, MY_COLLECT: 3});
export type GroupType = 1 | 2 | 3;

declare module '../../ground/platform/emitter.ts' {
  interface Events extends Record<`${GroupType}`, boolean> {}
}

export const changesOf = (kind: GroupType) => String(kind) as `${GroupType}`;

type Kind = {
  title: string;
  /** In a row of names for all lists. */
  short: string;
  empty: string;
  /** From an empty list on. */
  wayOn: readonly [action: string, page: string];
  set: 'selectPaiPanGroup' | 'selectParticipationPaiPan' | 'selectMyCollect';
  more: 'selectPaiPanByGroup' | 'selectParticipationByGroup' | 'selectMyCollectByGroup';
  search: 'searchMyPaiPan' | 'searchMyParticipation' | 'searchMyCollection';
};

export const kinds: Record<GroupType, Kind> = {
  1: {
    title: '我的排盘',
    short: '我的排盘',
    empty: '还没有排盘。起一卦，它就会留在这里',
    wayOn: ['起一卦', 'lyQiGua'],
    set: 'selectPaiPanGroup',
    more: 'selectPaiPanByGroup',
    search: 'searchMyPaiPan',
  },
  2: {
    title: '我的回答',
    short: '回答',
    empty: '回答过的占问会留在这里',
    wayOn: ['看看悬赏', 'offerPaipanPage'],
    set: 'selectParticipationPaiPan',
    more: 'selectParticipationByGroup',
    search: 'searchMyParticipation',
  },
  3: {
    title: '我的收藏',
    short: '收藏',
    empty: '还没有收藏。在排盘右上角点关注，就能在这里找到它',
    wayOn: ['看看案例', 'chooseFeatures'],
    set: 'selectMyCollect',
    more: 'selectMyCollectByGroup',
    search: 'searchMyCollection',
  },
};
