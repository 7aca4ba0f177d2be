import {action, list, refuse, text, whole} from '../../ground/action.ts';
import type {Database} from '../../ground/database.ts';
import {erase} from '../../ground/desk/index.ts';
import {HOUR} from '../../ground/limits.ts';
import {coinsOf} from '../../ground/ledger/index.ts';
import {
  type Chart,
  chartPage,
  chartRow,
  DELETED,
  forgetNeed,
  IS_PUBLIC,
  isOwn,
  offerStateOf,
  ownChart,
  isPublic,
  readableChart,
} from '../paipan/index.ts';
import {chartsOf, chartsWith, countOf, GroupType, rowsOf, searchShape} from './lists.ts';

export {PaiPanGroupAction} from './groups.ts';

const chartIds = () => list(whole());
const MOST_IN_POST = 10;
const PATIENCE = HOUR;

/** A flat list: of a category, or of the charts in which some words stand. */
const search = (list: GroupType) =>
  action(searchShape, ({type1, searchText, start, type}, {db, userId}) => {
    const wanted = {list, userId, type, type1};
    if (!searchText.trim()) return {data: chartsOf(db, wanted, {start})};
    return {data: chartsWith(db, wanted, searchText, {start})};
  });

function deleteChart(db: Database, id: number, userId: number) {
  // Their other phone was first.
  if (db.get('SELECT 1 FROM chart WHERE id = ? AND userId = ? AND paipanState = ?', id, userId, DELETED)) return;
  const chart = ownChart(db, id, userId);
  // People are answering it, and its coins are set aside.
  if (offerStateOf(chart) === 1) refuse('悬赏还没有结束，不能删除');
  db.update('chart', id, {paipanState: DELETED});
  erase(db, `chart ${id}`);
  forgetNeed(db, id);
}

export const userAbstract = {
  /** How long the caller's own lists are, and what is in their purse. */
  getUserAbstractData: action({userId: whole(0), type: whole(0)}, ({type}, {db, userId}) => {
    const total = (list: GroupType) => countOf(db, {list, userId, type});
    const userAbstractData = {
      paipanTotal: total(GroupType.MY_PAI_PAN),
      participationPaipansTotal: total(GroupType.MY_LUN_GUA),
      attentionTotal: total(GroupType.MY_COLLECT),
      fansTotal: db.get<{n: number}>('SELECT count(*) AS n FROM attention WHERE followedId = ?', userId)!.n,
    };
    return {info: {userAbstractData}, point4: coinsOf(db, userId)};
  }),
};

/** The calls for the lists of one's own charts, beside those for any chart. */
export const ofCharts = {
  searchMyPaiPan: search(GroupType.MY_PAI_PAN),
  searchMyParticipation: search(GroupType.MY_LUN_GUA),
  searchMyCollection: search(GroupType.MY_COLLECT),

  /** One row of these lists, as it stands now: its chart was open meanwhile. */
  getOwnRow: action({paiPanId: whole()}, ({paiPanId}, {db, userId}) => ({
    row: rowsOf(db, [readableChart(db, paiPanId, userId)], userId)[0],
  })),

  /** The caller's questions whose reward has run for a while without an answer. */
  getUnReplyPaiPan: action({appId: whole(0)}, (_, {db, userId}) => ({
    unReplyPaiPans: db
      .all<Chart>(
        `SELECT * FROM chart WHERE userId = ? AND ${IS_PUBLIC} AND paipanState <> ${DELETED}
           AND offerStartTime < ? AND offerStopTime > ? AND NOT EXISTS (SELECT 1 FROM answer WHERE chartId = chart.id AND answer.isRemoved = 0)
         ORDER BY offerStopTime`,
        userId,
        Date.now() - PATIENCE,
        Date.now(),
      )
      .map(chartRow),
  })),

  /**
   * Charts as everybody may see them, for a post of the caller's: their own and published ones. Nothing in them opens more than
   * the post shows.
   */
  getGuaXiangs: action({paiPanIds: text(200)}, ({paiPanIds}, {db, userId}) => {
    const ids = [...new Set(paiPanIds.split(',').filter(Boolean).map(Number))].slice(0, MOST_IN_POST);
    const guaXiangArray = ids.map(id => {
      const chart = readableChart(db, id, userId);
      if (!isOwn(chart, userId) && !isPublic(chart)) refuse('别人没有公开的排盘不能放进帖子');
      const page = chartPage(db, chart, undefined);
      return {...page, paipan: {...page.paipan, shareKey: ''}};
    });
    return {guaXiangArray};
  }),

  deletePaipan: action({pid: whole()}, ({pid}, {db, userId}) => {
    deleteChart(db, pid, userId);
    return {};
  }),

  deletePaiPanByIds: action({paiPanIds: chartIds()}, ({paiPanIds}, {db, userId}) => {
    for (const id of paiPanIds) deleteChart(db, id, userId);
    return {succText: `已删除 ${paiPanIds.length} 个排盘`};
  }),
};

export const ofFavourites = {
  cancelAttentionByIds: action({paiPanIds: chartIds(), paiPanTypeId: whole(0)}, ({paiPanIds}, {db, userId}) => {
    for (const id of paiPanIds) db.run('DELETE FROM chartAttention WHERE userId = ? AND chartId = ?', userId, id);
    return {succText: `已取消收藏 ${paiPanIds.length} 个排盘`};
  }),
};
