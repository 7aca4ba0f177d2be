import {stopped, userOf} from '../../ground/account/index.ts';
import {action, type Teller} from '../../ground/action.ts';
import {IS_PUBLIC} from '../../charts/paipan/index.ts';
import type {Database} from '../../ground/database.ts';
import {type Kinds, whoIs} from '../../ground/desk/index.ts';
import type {Feature} from '../../ground/feature.ts';
import {noteReached, reachedIn} from '../../ground/jobs.ts';
import {some} from '../../ground/some.ts';
import {DAY, HOUR} from '../../ground/limits.ts';
import {notify, quoted, withQuotes} from '../../ground/messages/index.ts';

const FULL = 100;
/** So long an occasion counts. */
const MEMORY = 180 * DAY;
/** So long an asker may leave those who answered without a word. */
const PATIENCE = 14 * DAY;
const SILENCE = -2;
const QUESTION = quoted('chart', 'chart.id');

type Occasion = {
  /** Names the occasion: it counts once, however often it is told. */
  key: string;
  userId: number;
  /** Below 0 for what costs honesty. */
  points: number;
  reason: string;
};

/**
 * Takes honesty points from somebody; nothing else does: `noteHonesty(db, {key, userId, points: -10, reason})`. Everybody begins
 * with all points, and a loss is forgotten after half a year.
 */
export function noteHonesty(db: Database, {key, userId, points, reason}: Occasion) {
  const sql = 'INSERT OR IGNORE INTO honesty (key, userId, points, reason, at) VALUES (?, ?, ?, ?, ?)';
  if (db.run(sql, key, userId, points, reason, Date.now())) countHonesty(db, userId);
}

/** It has turned out otherwise: the occasion never was one, and who has lost points by it hears that. */
export function forgetOccasion(context: Teller, key: string, userId: number) {
  const {db} = context;
  const lost = db.get<{points: number}>('SELECT points FROM honesty WHERE key = ? AND userId = ?', key, userId);
  if (!lost) return;
  db.run('DELETE FROM honesty WHERE key = ?', key);
  countHonesty(db, userId);
  if (lost.points)
    notify(context, {to: userId, subject: `诚信分已恢复 ${-lost.points} 分`, text: '之前的举报重新处理了。'});
}

/** Gives back what the user has lost so far. The occasions stay known, and cost nothing again. */
function restoreHonesty(db: Database, userId: number) {
  db.run('UPDATE honesty SET points = 0 WHERE userId = ?', userId);
  countHonesty(db, userId);
}

function countHonesty(db: Database, userId: number) {
  db.run(
    `UPDATE standing SET honestPoint = max(0, min(${FULL}, ${FULL} + coalesce(
       (SELECT sum(points) FROM honesty WHERE honesty.userId = standing.userId AND at > ?), 0)))
     WHERE userId = ?`,
    Date.now() - MEMORY,
    userId,
  );
}

/** So many rows a run looks at. */
const MOST = 500;

/**
 * Finds questions that were answered, but whose asker has said nothing since: a word is all that masters ask for, and be it that
 * there is no outcome yet. Who is kept out can say none.
 */
function noteSilence(db: Database) {
  const answers = db.all<{chartId: number; at: number}>(
    `SELECT chartId, at FROM answer WHERE at > ? AND at <= ? ORDER BY at LIMIT ${MOST}`,
    reachedIn(db, 'silence', Date.now() - MEMORY),
    Date.now() - PATIENCE,
  );
  return some(answers, MOST, ({chartId, at}) => {
    const {userId} = db.get<{userId: number}>('SELECT userId FROM chart WHERE id = ?', chartId)!;
    const isNew = db.run(
      `INSERT OR IGNORE INTO honesty (key, userId, points, reason, at)
       SELECT 'silent ' || chart.id, user.id, ${SILENCE}, '提问得到解读，14 天内没有反馈：' || ${QUESTION}, ?1 + ${PATIENCE}
       FROM chart JOIN user ON user.id = chart.userId
       WHERE chart.id = ?2 AND userName IS NOT NULL AND ${IS_PUBLIC} AND NOT ${stopped('user.id')}
         AND NOT EXISTS (SELECT 1 FROM answer WHERE chartId = ?2 AND at > ?1)
         AND EXISTS (SELECT 1 FROM answer WHERE chartId = ?2 AND verdict IS NOT NULL AND isRemoved = 0)
         AND NOT EXISTS (SELECT 1 FROM remark
           WHERE remark.userId = chart.userId AND chartId = ?2 AND answerId IS NOT NULL AND evaluation > 0)
         AND NOT EXISTS (SELECT 1 FROM unifyFb WHERE chartId = ?2)
         AND NOT EXISTS (SELECT 1 FROM feedbackReminder WHERE chartId = ?2)`,
      at,
      chartId,
    );
    if (isNew) countHonesty(db, userId);
    noteReached(db, 'silence', at);
  });
}

/** Gives the points back to an asker who tells how things stand, or when they will. */
export function forgiveSilenceOn(db: Database, chartId: number, userId: number) {
  if (db.run('DELETE FROM honesty WHERE key = ? AND userId = ?', `silent ${chartId}`, userId)) countHonesty(db, userId);
}

/** The same for who judges an answer after all. */
function forgiveSilence(db: Database) {
  const judgements = db.all<{id: number; chartId: number; userId: number}>(
    `SELECT id, chartId, userId FROM remark WHERE id > ? ORDER BY id LIMIT ${MOST}`,
    reachedIn(db, 'forgiven'),
  );
  return some(judgements, MOST, ({id, chartId, userId}) => {
    const isMended = db.run(
      `DELETE FROM honesty WHERE key = ?1 AND userId = ?2
       AND EXISTS (SELECT 1 FROM remark WHERE userId = ?2 AND chartId = ?3 AND answerId IS NOT NULL AND evaluation > 0)`,
      `silent ${chartId}`,
      userId,
      chartId,
    );
    if (isMended) countHonesty(db, userId);
    noteReached(db, 'forgiven', id);
  });
}

/** What has just become too old to count. */
function forgetOld(db: Database) {
  const occasions = db.all<{userId: number; at: number}>(
    `SELECT userId, at FROM honesty WHERE at > ? AND at <= ? ORDER BY at LIMIT ${MOST}`,
    reachedIn(db, 'oldFaults'),
    Date.now() - MEMORY,
  );
  return some(occasions, MOST, ({userId, at}) => {
    countHonesty(db, userId);
    noteReached(db, 'oldFaults', at);
  });
}

type Lost = {key: string; userId: number; points: number; reason: string};

const desk: Kinds = {
  honesty: {
    title: '扣过的诚信分',
    done: `SELECT userId || '-' || at AS id, key, userId, points, reason, at AS since FROM honesty WHERE points <> 0
      ORDER BY at DESC`,
    answers: {
      restore: {
        does: '还给本人',
        adds: '原因，本人会看到',
        undo: ({userId, points, reason}: Lost, {db}) =>
          `people-${userId} deduct ${-points} ${withQuotes(db, [reason], userId)(reason)}`,
      },
    },
    describe: ({userId, points, reason}: Lost, {db}) =>
      `${whoIs(db, userId)} ${points}：${withQuotes(db, [reason], userId)(reason)}`,
    settle({key, userId, points, reason}: Lost, _answer, note, context) {
      const {db} = context;
      // It stays known, and costs nothing again.
      db.run('UPDATE honesty SET points = 0 WHERE key = ?', key);
      countHonesty(db, userId);
      notify(context, {to: userId, subject: `诚信分已恢复 ${-points} 分`, text: note || reason});
    },
  },
};

export const honesty: Feature = {
  desk,
  tables: [
    `CREATE TABLE honesty (
      key TEXT PRIMARY KEY,
      userId INTEGER NOT NULL REFERENCES user,
      points INTEGER NOT NULL,
      reason TEXT NOT NULL,
      at INTEGER NOT NULL
    ) STRICT, WITHOUT ROWID;
    CREATE INDEX honestyOfUser ON honesty (userId, at)`,
    'CREATE INDEX honestyByTime ON honesty (at)',
    `-- They had copies of the questions.
    UPDATE honesty SET reason = '提问得到解读，14 天内没有反馈：' || ${QUESTION} FROM chart WHERE key = 'silent ' || chart.id`,
    `-- Points of those who had said that there is no outcome yet, or when they want to be asked again.
    CREATE TEMP TABLE forgiven AS SELECT key, userId FROM honesty WHERE key GLOB 'silent *'
      AND cast(substr(key, 8) AS INTEGER) IN (SELECT chartId FROM unifyFb UNION SELECT chartId FROM feedbackReminder);
    DELETE FROM honesty WHERE key IN (SELECT key FROM forgiven);
    UPDATE standing SET honestPoint = max(0, min(100, 100 + coalesce((SELECT sum(points) FROM honesty
        WHERE honesty.userId = standing.userId AND at > (unixepoch() - 180 * 86400) * 1000), 0)))
      WHERE userId IN (SELECT userId FROM forgiven);
    DROP TABLE forgiven`,
  ],
  leave: ({db, userId}) => void db.run('DELETE FROM honesty WHERE userId = ?', userId),
  routines: {
    noteSilence: {every: HOUR, run: ({db}) => noteSilence(db)},
    forgiveSilence: {every: HOUR, run: ({db}) => forgiveSilence(db)},
    forgetOldFaults: {every: HOUR, run: ({db}) => forgetOld(db)},
  },
};

export const honestPoint = {
  /** The caller's points, and what has cost them some. */
  getHonestPoint: action({}, (_, {db, userId}) => {
    const records = db.all<{reason: string; points: number; at: number}>(
      'SELECT reason, points, at FROM honesty WHERE userId = ? AND at > ? AND points <> 0 ORDER BY at DESC LIMIT 100',
      userId,
      Date.now() - MEMORY,
    );
    const read = withQuotes(
      db,
      records.map(({reason}) => reason),
      userId,
    );
    return {
      honestPoint: db.get<{honestPoint: number}>('SELECT honestPoint FROM standing WHERE userId = ?', userId)!
        .honestPoint,
      records: records.map(record => ({...record, reason: read(record.reason)})),
    };
  }),
};

export const recoverPoint = {
  /** Once for each account: a thank-you for binding a phone number, no way out of a bad record. */
  updateHonestPoint: action({}, (_, {db, userId}) => {
    const isFirst = 'UPDATE standing SET honestRestored = 1 WHERE userId = ? AND honestRestored = 0';
    if (userOf(db, userId)!.phoneNum && db.run(isFirst, userId)) restoreHonesty(db, userId);
    return {};
  }),
};
