import {action, refuse} from '../../ground/action.ts';
import {dayOf} from '../../ground/beijing.ts';
import {clearing} from '../../ground/clearing.ts';
import {DAY} from '../../ground/limits.ts';
import type {Database} from '../../ground/database.ts';
import type {Feature} from '../../ground/feature.ts';
import {BillKind, book, purseOf} from '../../ground/ledger/index.ts';

/** What each day of a streak brings, in tenths of a coin. After the last one it begins anew. */
const REWARDS = [1, 1, 2, 1, 1, 2, 5];

export const signIn: Feature = {
  tables: [
    `CREATE TABLE signIn (
      userId INTEGER NOT NULL REFERENCES user,
      -- In Beijing, as "2026-12-23".
      day TEXT NOT NULL,
      -- Its place in the streak, from 1.
      streak INTEGER NOT NULL,
      PRIMARY KEY (userId, day)
    ) STRICT, WITHOUT ROWID`,
    'CREATE INDEX signInsByDay ON signIn (day)',
  ],
  // A streak asks for yesterday alone.
  routines: {clearSignIns: clearing('signIn', 'day', 7 * DAY)},
  leave: ({db, userId}) => void db.run('DELETE FROM signIn WHERE userId = ?', userId),
};

function standingOf(db: Database, userId: number) {
  const streakOn = (time: number) =>
    db.get<{streak: number}>('SELECT streak FROM signIn WHERE userId = ? AND day = ?', userId, dayOf(time))?.streak;
  const today = streakOn(Date.now());
  return {isSign: today !== undefined, continueDay: today ?? (streakOn(Date.now() - DAY) ?? 0) % REWARDS.length};
}

export const signAction = {
  getSignInfo: action({}, (_, {db, userId}) => ({
    ...standingOf(db, userId),
    dayRewards: Object.fromEntries(
      REWARDS.map((reward, index) => [
        `day${index + 1}`,
        {dailyRewardArr: [{rewardNum: reward / 10, rewardName: '易币'}]},
      ]),
    ),
  })),

  /** Pays once a day. */
  signIn: action({}, (_, {db, userId}) => {
    const {isSign, continueDay} = standingOf(db, userId);
    if (isSign) refuse('今天已经签到过了，明天再来');
    const day = dayOf(Date.now());
    const streak = continueDay + 1;
    const amount = REWARDS[continueDay];
    db.insert('signIn', {userId, day, streak});
    book(db, {
      key: `sign in ${userId} ${day}`,
      from: 'house',
      to: purseOf(userId),
      amount,
      kind: {to: BillKind.SIGNIN},
      about: {desc: `每日签到，连续第 ${streak} 天`},
    });
    return {succText: `签到成功，得到 ${amount / 10} 易币`};
  }),
};
