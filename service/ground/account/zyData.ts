import {action} from '../action.ts';
import {DAY} from '../limits.ts';
import {circleLevelOf, levelOf} from './levels.ts';
import {standingOf} from './users.ts';

const MONTH = 30 * DAY;

/** Below this a rate says more about luck than about the master. */
export const LEAST_CHARTS = 10;

export const userZyData = {
  /** How the caller stands in the community, with the lists that pages look into while they draw. */
  getUserZyData: action({}, (_, {db, userId}) => {
    const standing = standingOf(db, userId)!;
    const {masterLevel, zyCircleLevel, isNewEnterState, honestPoint, applyStatus, feedbackRate, bzFeedbackRate} =
      standing;
    /** 0 until it says something, as on their page. */
    const rate = (paiPanTypeId: number, accuracy: number) =>
      db.get<{n: number}>(
        'SELECT total(charts) AS n FROM figures WHERE userId = ? AND paiPanTypeId = ?',
        userId,
        paiPanTypeId,
      )!.n < LEAST_CHARTS
        ? '0.0'
        : accuracy.toFixed(1);
    const {createdAt} = db.get<{createdAt: number}>('SELECT createdAt FROM user WHERE id = ?', userId)!;
    return {
      userZyData: {
        isNewEnterState,
        levels: {masterLevel: levelOf(masterLevel), zyCircleLevel: circleLevelOf(zyCircleLevel ?? 0)},
        honestPoint,
        bzAccuracyRate: rate(1, standing.bzAccuracyRate),
        applyStatus,
        isNewUser: createdAt > Date.now() - MONTH,
        identityLabelInfo: `${rate(0, standing.accuracyRate)}%`,
        userBlackIds: db
          .all<{blackId: number}>('SELECT blackId FROM blacklist WHERE userId = ?', userId)
          .map(({blackId}) => blackId),
        userFavourites: db.all<{relationId: number; relationType: number}>(
          'SELECT relationId, relationType FROM favourite WHERE userId = ?',
          userId,
        ),
        feedbackRate,
        bzFeedbackRate,
      },
    };
  }),
};

export const privateUser = {
  /** Fans gained since the caller last looked at them. */
  selectNewFansNum: action({}, (_, {db, userId}) => ({
    newFansNum: db.get<{n: number}>(
      `SELECT count(*) AS n FROM attention
       WHERE followedId = ? AND at > (SELECT fansSeenAt FROM standing WHERE userId = followedId)`,
      userId,
    )!.n,
  })),

  /** They have been looked at. */
  updateLastQueryFansTime: action({}, (_, {db, userId}) => {
    db.run('UPDATE standing SET fansSeenAt = ? WHERE userId = ?', Date.now(), userId);
    return {};
  }),
};
