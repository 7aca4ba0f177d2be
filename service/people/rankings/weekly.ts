import {dayOf, weekStart} from '../../ground/beijing.ts';
import type {Database} from '../../ground/database.ts';
import {DAY} from '../../ground/limits.ts';
import {facesOf, levelOf} from '../../ground/account/index.ts';

const WEEK = 7 * DAY;
const PLACES = 50;
/** Masters with fewer answers in the week take no part, or one lucky guess would lead the list. */
export const LEAST_ANSWERS = 5;

/** The values are those that the app's settings name its tabs by. */
export const RankType = {THANKS: 1, ACCURACY: 2, ANSWERS: 3} as const;

const LISTS: Record<number, {name: string; value: string; least: string}> = {
  [RankType.THANKS]: {name: '感谢榜', value: 'sum(thanks)', least: 'sum(thanks) > 0'},
  [RankType.ACCURACY]: {
    name: '准确榜',
    value: 'round(100.0 * sum(verdict = 1) / sum(verdict > 0), 1)',
    least: `sum(verdict > 0) >= ${LEAST_ANSWERS}`,
  },
  [RankType.ANSWERS]: {name: '解读榜', value: 'count(DISTINCT chartId)', least: `count(*) >= ${LEAST_ANSWERS}`},
};

/** Draws up the lists of the week that has just ended. A service that was away on Monday does it when it is back. */
export function drawRankings(db: Database, now = Date.now()) {
  const week = weekStart(now);
  const drawn = db.get<{upTo: number}>("SELECT upTo FROM counted WHERE what = 'week'")?.upTo ?? 0;
  if (drawn === week) return;
  // Those of weeks to come are from a clock that was ahead.
  db.run('DELETE FROM ranking WHERE week >= ?', week);
  for (const [rankType, {value, least}] of Object.entries(LISTS)) {
    db.run(
      `INSERT INTO ranking
       SELECT ?1, ?2, row_number() OVER (ORDER BY value DESC, answers DESC, userId), userId, value FROM (
         SELECT userId, ${value} AS value, count(*) AS answers FROM (
           SELECT userId, chartId, verdict, thanks FROM answer JOIN user ON user.id = userId
           WHERE userName IS NOT NULL AND verdict IS NOT NULL AND isRemoved = 0 AND answer.at >= ?2 - ${WEEK} AND answer.at < ?2)
         GROUP BY userId HAVING ${least})
       ORDER BY value DESC, answers DESC, userId LIMIT ${PLACES}`,
      Number(rankType),
      week,
    );
  }
  db.run("INSERT OR REPLACE INTO counted VALUES ('week', ?)", week);
}

type Ranked = {
  userId: number;
  nickName: string;
  avatar: string;
  masterLevel: number | null;
  value: number;
  week: number;
};

/** The latest list of this kind, first place first. */
export function rankingOf(db: Database, rankType: number) {
  const rows = db.all<Ranked>(
    `SELECT ranking.userId, nickName, avatar, masterLevel, value, week
     FROM ranking JOIN user ON user.id = ranking.userId JOIN standing ON standing.userId = ranking.userId
     WHERE rankType = ?1 AND week = (SELECT max(week) FROM ranking WHERE rankType = ?1) ORDER BY place`,
    rankType,
  );
  const faces = facesOf(
    db,
    rows.map(({userId}) => userId),
  );
  return rows.map(({masterLevel, week, ...row}) => ({
    ...row,
    emblem: faces(row.userId).emblem,
    masterLevel: levelOf(masterLevel),
    // The app reads from it which seven days were counted.
    rankTime: `${dayOf(week).replace(/-0/g, '-')} 0:05:00`,
  }));
}

/** The best place that somebody holds this week. */
export function placeOf(db: Database, userId: number) {
  // A master who has left since leaves no gap.
  const row = db.get<{rankType: number; place: number}>(
    `SELECT rankType, (SELECT count(*) FROM ranking AS above
       WHERE above.rankType = ranking.rankType AND above.week = ranking.week AND above.place <= ranking.place) AS place
     FROM ranking WHERE userId = ? AND week = (SELECT max(week) FROM ranking) ORDER BY place, rankType LIMIT 1`,
    userId,
  );
  return row && {rank: {rankType: row.rankType, rankTypeName: LISTS[row.rankType].name}, rankNum: row.place};
}
