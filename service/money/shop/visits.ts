import {openAction, whole} from '../../ground/action.ts';
import {dayOf} from '../../ground/beijing.ts';
import type {Database} from '../../ground/database.ts';
import {HOUR} from '../../ground/limits.ts';

/** The part of a master's page that somebody looks at: the page itself, or all that they recommend. */
const VisitType = {HOM_PAGE: 1, GOODS_WINDOW: 2} as const;

const DAYS = 30;

/** Counts the visits of a day, and keeps nothing about the visitors. */
export const insertVisitRecord = openAction(
  {userId: whole(), visitType: whole()},
  ({userId: masterId, visitType}, {db, userId}) => {
    const isKnown = visitType === VisitType.HOM_PAGE || visitType === VisitType.GOODS_WINDOW;
    if (!isKnown || masterId === userId) return {};
    db.run(
      `INSERT INTO masterVisit SELECT userId, ?, ?, 1 FROM standing WHERE userId = ? AND masterLevel IS NOT NULL
       ON CONFLICT DO UPDATE SET count = count + 1`,
      visitType,
      dayOf(Date.now()),
      masterId,
    );
    return {};
  },
  {most: 200, span: HOUR},
);

/** How often others have come lately. */
export function visitsOf(db: Database, userId: number) {
  const since = dayOf(Date.now() - DAYS * 24 * HOUR);
  const count = (visitType: number) =>
    db.get<{n: number}>(
      'SELECT coalesce(sum(count), 0) AS n FROM masterVisit WHERE userId = ? AND visitType = ? AND day > ?',
      userId,
      visitType,
      since,
    )!.n;
  return {page: count(VisitType.HOM_PAGE), goods: count(VisitType.GOODS_WINDOW)};
}
