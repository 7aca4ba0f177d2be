import {randomInt} from 'node:crypto';
import {refuse} from '../action.ts';
import type {Database} from '../database.ts';
import {MINUTE} from '../limits.ts';
import {HEIGHT, paintPuzzle, PIECE, WIDTH} from './puzzlePicture.ts';

const VALID = 5 * MINUTE;
/** How far off a thumb may be. */
const TOLERANCE = 6;

/** A landscape with a gap, and the piece that fills it. Only the device's latest puzzle can be solved. */
export async function createPuzzle(db: Database, device: string) {
  // Far enough from the start that a bare tap never solves it.
  const locationX = randomInt(70, WIDTH - PIECE - 8);
  const locationY = randomInt(12, HEIGHT - PIECE - 12);
  const pictures = await paintPuzzle(locationX, locationY);
  db.run('DELETE FROM puzzle WHERE device = ? OR at < ?', device, Date.now() - VALID);
  db.insert('puzzle', {device, locationX, at: Date.now()});
  return {...pictures, locationY};
}

/** On this code the app shows a puzzle, and sends its request again with the place where the piece was dropped. */
export const UNSOLVED = 706;

/** Each puzzle takes one try, or all 230 places could be tried in turn. The place may come as a form writes it. */
export function solvePuzzle(db: Database, device: string, locationX: unknown) {
  if (locationX === undefined) refuse('请先完成拼图', {code: UNSOLVED});
  const puzzle = db.get<{locationX: number}>(
    'SELECT locationX FROM puzzle WHERE device = ? AND at > ?',
    device,
    Date.now() - VALID,
  );
  dropPuzzle(db, device);
  if (!puzzle) refuse('请重新完成拼图', {code: UNSOLVED});
  if (!(Math.abs(puzzle.locationX - Number(locationX)) <= TOLERANCE))
    refuse('拼图位置不对，请再试一次', {isSucc: -2, code: UNSOLVED});
}

export const dropPuzzle = (db: Database, device: string) => db.run('DELETE FROM puzzle WHERE device = ?', device);
