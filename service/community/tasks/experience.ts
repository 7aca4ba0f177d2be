import type {Database} from '../../ground/database.ts';
import {circleLevelOf} from '../../ground/account/index.ts';

const HIGHEST = 12;

/** The experience with which a level begins: each takes 50 more than the one before. */
const startOf = (level: number) => 25 * level * (level + 1);

function levelAt(points: number) {
  let level = 0;
  while (level < HIGHEST && points >= startOf(level + 1)) level++;
  return level;
}

const standingLevel = (db: Database, userId: number) =>
  db.get<{zyCircleLevel: number | null}>('SELECT zyCircleLevel FROM standing WHERE userId = ?', userId)
    ?.zyCircleLevel ?? 0;

export function experienceOf(db: Database, userId: number) {
  const level = standingLevel(db, userId);
  const known = db.get<{points: number}>('SELECT points FROM circleExperience WHERE userId = ?', userId);
  return {
    ...circleLevelOf(level),
    experience: known?.points ?? startOf(level),
    levelObj: {maxExperience: level < HIGHEST ? startOf(level + 1) : startOf(HIGHEST)},
  };
}

/** Answers whether somebody has reached a new level. Nobody falls from one that they were given. */
export function addExperience(db: Database, userId: number, points: number) {
  const {level, experience} = experienceOf(db, userId);
  const sum = experience + points;
  db.run('INSERT INTO circleExperience VALUES (?, ?) ON CONFLICT DO UPDATE SET points = excluded.points', userId, sum);
  const reached = levelAt(sum);
  if (reached <= level) return false;
  db.run('UPDATE standing SET zyCircleLevel = ? WHERE userId = ?', reached, userId);
  return true;
}
