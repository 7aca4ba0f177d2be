import {userOf} from '../../ground/account/index.ts';
import {action} from '../../ground/action.ts';
import type {Database} from '../../ground/database.ts';
import type {Feature} from '../../ground/feature.ts';
import {HOUR} from '../../ground/limits.ts';

const DAY = 24 * HOUR;
const FULL = 100;
/** So long an occasion counts. */
const MEMORY = 180 * DAY;
/** So long an asker may leave those who answered without a word. */
const PATIENCE = 14 * DAY;
const SILENCE = -2;

type Occasion = {
  /** Names the occasion: it counts once, however often it is told. */
  key: string;
  userId: number;
  /** Below 0 for what costs honesty. */
  points: number;
  reason: string;
};

/** Whoever joins has all points. What costs some is written down here, and forgotten after half a year. */
export function noteHonesty(db: Database, {key, userId, points, reason}: Occasion) {
  const sql = 'INSERT OR IGNORE INTO honesty (key, userId, points, reason, at) VALUES (?, ?, ?, ?, ?)';
  if (db.run(sql, key, userId, points, reason, Date.now())) countHonesty(db, userId);
}

/** Gives back what the user has lost so far. The occasions stay known, and cost nothing again. */
function restoreHonesty(db: Database, userId: number) {
  db.run('UPDATE honesty SET points = 0 WHERE userId = ?', userId);
  countHonesty(db, userId);
}

/** The points of one user, or of all who have lost some. */
function countHonesty(db: Database, userId = 0) {
  const since = Date.now() - MEMORY;
  db.run(
    `UPDATE standing SET honestPoint = max(0, min(${FULL}, ${FULL} + coalesce(
       (SELECT sum(points) FROM honesty WHERE honesty.userId = standing.userId AND at > ?), 0)))
     WHERE userId = ? OR (? = 0 AND (honestPoint < ${FULL} OR userId IN (SELECT userId FROM honesty)))`,
    since,
    userId,
    userId,
  );
}

/** Questions that were answered, and whose asker has judged no answer: a word is all that masters ask for. */
function noteSilence(db: Database) {
  const judged = `EXISTS (SELECT 1 FROM answer JOIN remark ON answerId = answer.id
    WHERE answer.chartId = chart.id AND remark.userId = chart.userId AND evaluation > 0)`;
  db.run(`DELETE FROM honesty WHERE key IN (SELECT 'silent ' || chart.id FROM chart WHERE ${judged})`);
  db.run(
    `INSERT OR IGNORE INTO honesty (key, userId, points, reason, at)
     SELECT 'silent ' || chart.id, chart.userId, ${SILENCE}, '提问得到解读，14 天内没有反馈：' || chart.desc, last + ${PATIENCE}
     FROM (SELECT chartId, max(at) AS last FROM answer GROUP BY chartId) JOIN chart ON chart.id = chartId
       JOIN user ON user.id = chart.userId
     WHERE userName IS NOT NULL AND paipantype = 0 AND last BETWEEN ? AND ? AND NOT ${judged}
       AND EXISTS (SELECT 1 FROM answer WHERE answer.chartId = chart.id AND answer.userId <> chart.userId)`,
    Date.now() - MEMORY,
    Date.now() - PATIENCE,
  );
}

export const honesty: Feature = {
  tables: [
    `CREATE TABLE honesty (
      key TEXT PRIMARY KEY,
      userId INTEGER NOT NULL REFERENCES user,
      points INTEGER NOT NULL,
      reason TEXT NOT NULL,
      at INTEGER NOT NULL
    ) STRICT, WITHOUT ROWID;
    CREATE INDEX honestyOfUser ON honesty (userId, at)`,
  ],
  // The reasons quote their questions.
  leave: ({db, userId}) => void db.run('DELETE FROM honesty WHERE userId = ?', userId),
  routines: {
    honestyCount: {
      every: HOUR,
      run({db}) {
        noteSilence(db);
        countHonesty(db);
      },
    },
  },
};

export const honestPoint = {
  /** The caller's points, and what has cost them some. */
  getHonestPoint: action({}, (_, {db, userId}) => ({
    honestPoint: db.get<{honestPoint: number}>('SELECT honestPoint FROM standing WHERE userId = ?', userId)!
      .honestPoint,
    records: db.all<{reason: string; points: number; at: number}>(
      'SELECT reason, points, at FROM honesty WHERE userId = ? AND at > ? AND points <> 0 ORDER BY at DESC LIMIT 100',
      userId,
      Date.now() - MEMORY,
    ),
  })),
};

export const recoverPoint = {
  /** Once for each account: a thank-you for binding a phone number, no way out of a bad record. */
  updateHonestPoint: action({}, (_, {db, userId}) => {
    const isFirst = 'UPDATE standing SET honestRestored = 1 WHERE userId = ? AND honestRestored = 0';
    if (userOf(db, userId)!.phoneNum && db.run(isFirst, userId)) restoreHonesty(db, userId);
    return {};
  }),
};
