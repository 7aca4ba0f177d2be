import {typeNames} from '../../../almanac/liuyao/typeData.ts';
import {openAction, refuse, whole} from '../../ground/action.ts';
import {pageOf, pageStart} from '../../ground/paging.ts';
import {IS_PUBLIC, MOST_OPEN_LEVEL} from '../../charts/paipan/index.ts';
import {appointmentsOpen, canBeAppointed, LEAST_HONEST, readings} from '../levels/index.ts';
import {vipInUse} from '../vip/index.ts';
import {faceOf, levelOf, standingOf, userOf} from '../../ground/account/index.ts';
import {type Figures, figuresOf, LEAST_CHARTS, placeOf, strongPoints, sumOf} from '../rankings/index.ts';
import {profileOf} from './masterProfile.ts';

const LIUYAO = 0;
/** How many strong points and reasons for thanks a page has room for. */
const MOST = 6;

/** What people have thanked somebody for: the question's category, and how often. */
const labelsOf = (figures: readonly Figures[]) =>
  figures
    .filter(({thanks}) => thanks > 0)
    .sort((a, b) => b.thanks - a.thanks)
    .slice(0, MOST)
    .map(({type1, thanks}) => ({id: type1, name: typeNames(type1, 0).type1Name, thanks}));

const goodAt = (figures: readonly Figures[]) =>
  strongPoints(figures)
    .slice(0, MOST)
    .map(({type1, charts, judged, accurate}) => ({
      id: type1,
      name: typeNames(type1, 0).type1Name,
      repPanNum: charts,
      accRate: accurate / judged,
    }));

/** Somebody's page, for every viewer. Nothing in it is only for its owner but what they have just proposed. */
export const getUserData = openAction({userId: whole()}, ({userId: id}, {db, push, userId}) => {
  const user = userOf(db, id) ?? refuse('没有找到这位用户');
  const standing = standingOf(db, id)!;
  const figures = figuresOf(db, [id], LIUYAO)(id);
  const all = sumOf(figures);
  const count = (sql: string) => db.get<{n: number}>(`SELECT count(*) AS n FROM ${sql}`, id)!.n;
  return {
    userData: {
      id,
      /** They have deleted their account. */
      invalid: user.userName === null,
      name: user.nickName,
      avatar: user.avatar,
      gender: user.gender,
      biography: user.biography,
      isOnLine: push.isOnline(id),
      fans: count('attention WHERE followedId = ?'),
      attentions: count('attention WHERE userId = ?'),
      honestPoint: standing.honestPoint,
      userLevel: {masterLevel: levelOf(standing.masterLevel)},
      userVip: {type: vipInUse(db, id)?.type},
      emblem: faceOf(db, id).emblem,
      accuracy: all.judged && all.charts >= LEAST_CHARTS ? standing.accuracyRate : undefined,
      feedbackRate: standing.feedbackRate,
      zun: all.thanks,
      repPanNum: all.charts,
      replyWords: all.words,
      passTime: user.createdAt,
      questions: count(`chart WHERE ${IS_PUBLIC} AND paipanState <> 2 AND userId = ?`),
      rank: placeOf(db, id),
      // Praise stands on nobody's page who can't be relied on.
      userLabel: standing.honestPoint < LEAST_HONEST ? [] : labelsOf(figures),
      userAdvantage: goodAt(figures),
      /** Whether they take orders, and what the least costs, in yuan. */
      userAppoint: {isOpenApt: appointmentsOpen(db, id) && canBeAppointed(standing), money: readings[0].money},
      ...profileOf(db, id, userId === id),
    },
  };
});

type ReplyRow = {
  id: number;
  paipanId: number;
  paiPanName: string;
  type1: number;
  repText: string;
  repTime: number;
  evaluation: number | null;
  guaZhuName: string;
};

export const userData = {
  /**
   * Somebody's answers, newest first. While a reward is open, its answers are read below the question alone: a master who has
   * seen them can't add one.
   */
  getUserReplys: openAction({userId: whole(), ...pageStart()}, ({userId: id, ...asked}, {db, userId}) => {
    const page = pageOf(asked);
    return {
      repData: db
        .all<ReplyRow>(
          `SELECT answer.id, chartId AS paipanId, chart.desc AS paiPanName, type1, content AS repText, answer.at AS repTime,
             nickName AS guaZhuName,
             (SELECT evaluation FROM remark WHERE answerId = answer.id AND remark.userId = chart.userId AND evaluation > 0
              ORDER BY remark.id DESC LIMIT 1) AS evaluation
           FROM answer JOIN chart ON chart.id = chartId JOIN user ON user.id = chart.userId
           WHERE answer.userId = ?1 AND answer.isRemoved = 0 AND ${IS_PUBLIC} AND paipanState <> 2
             AND (?2 OR (coalesce(offerStopTime, 0) <= ?3 AND priceLevel <= ${MOST_OPEN_LEVEL}))
           ORDER BY answer.at DESC LIMIT ?4 OFFSET ?5`,
          id,
          userId === id,
          Date.now(),
          ...page.values,
        )
        .map(({type1, ...row}) => ({...row, type1Name: typeNames(type1, 0).type1Name})),
    };
  }),
};
