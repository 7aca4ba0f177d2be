import type {Teller} from '../../ground/action.ts';
import type {Database} from '../../ground/database.ts';
import {schedule} from '../../ground/jobs.ts';
import {HOUR, MINUTE} from '../../ground/limits.ts';
import type {JobContext} from '../../ground/jobs.ts';
import {type Chart, PaipanType} from '../../charts/paipan/index.ts';
import {
  appointedUntil,
  noteAnswer,
  offerOf,
  type Place,
  placesOf,
  rewardLate,
  takePlace,
  tellOfSeats,
} from '../offers/index.ts';
import {tell} from '../../ground/messages/index.ts';

/** So long a master has who has taken a place. */
const TIME_TO_ANSWER = 2 * HOUR;
const REMINDER = 30 * MINUTE;

type Held = Pick<Place, 'chartId' | 'masterId' | 'takenAt'>;

/** Until when the master has to answer, or others can have the place; 0 where they have answered. */
export function answerBy(db: Database, {paipantype, offerStopTime}: Chart, place: Place) {
  const {isAppointed, answeredAt, takenAt, chartId} = place;
  if (answeredAt !== null) return 0;
  const end = offerStopTime ?? 0;
  if (paipantype === PaipanType.TO_ONE_MASTER) return end;
  const until = isAppointed
    ? appointedUntil(placesOf(db, chartId).filter(each => each.isAppointed))
    : takenAt + TIME_TO_ANSWER;
  return Math.min(until, end);
}

/** Takes one of the places for a master, for a time. Answers whether there was one. */
export function grabPlace(db: Database, {id}: Chart, masterId: number) {
  if (!takePlace(db, id, masterId)) return false;
  const held = db.get<Held>(
    'SELECT chartId, masterId, takenAt FROM offerPlace WHERE chartId = ? AND masterId = ?',
    id,
    masterId,
  )!;
  const until = held.takenAt + TIME_TO_ANSWER;
  schedule(db, 'placeReminder', nameOf(held), until - REMINDER, held);
  schedule(db, 'placeLapses', nameOf(held), until, held);
  return true;
}

const nameOf = ({chartId, masterId}: Held) => `${chartId} ${masterId}`;

/** Gives the place to others. Nobody can hold one for good by taking it again and again. */
export function leavePlace(db: Database, chartId: number, masterId: number) {
  const isLeft = db.run(
    'DELETE FROM offerPlace WHERE chartId = ? AND masterId = ? AND answeredAt IS NULL',
    chartId,
    masterId,
  );
  if (isLeft)
    db.run('INSERT OR IGNORE INTO placeLeft (chartId, masterId, at) VALUES (?, ?, ?)', chartId, masterId, Date.now());
  return isLeft === 1;
}

/** Empty for masters who haven't given back or lost a place. */
export const whyNotAgain = (db: Database, chartId: number, masterId: number) =>
  db.get('SELECT 1 FROM placeLeft WHERE chartId = ? AND masterId = ?', chartId, masterId)
    ? '您的名额已让给别的大师，不能再回答'
    : '';

/** Gives the place of a master whose answer was removed to others. */
export function losePlace(db: Database, chartId: number, masterId: number) {
  const place = placesOf(db, chartId).find(each => each.masterId === masterId);
  if (!place) return false;
  const {answeredAt, isAppointed} = place;
  db.run('UPDATE offerPlace SET answeredAt = NULL WHERE chartId = ? AND masterId = ?', chartId, masterId);
  leavePlace(db, chartId, masterId);
  const sql = 'UPDATE placeLeft SET lostAnswerAt = ?, isAppointed = ? WHERE chartId = ? AND masterId = ?';
  db.run(sql, answeredAt, isAppointed, chartId, masterId);
  return true;
}

/** The answer has come back. What its master would have earned comes from the house if there is no place for them any more. */
export function regainPlace(context: Teller, chartId: number, masterId: number) {
  const {db} = context;
  const where = 'WHERE chartId = ? AND masterId = ? AND lostAnswerAt IS NOT NULL';
  const lost = db.get<{isAppointed: number}>(`SELECT isAppointed FROM placeLeft ${where}`, chartId, masterId);
  if (!lost) return;
  if (!offerOf(db, chartId)!.isSettled && takePlace(db, chartId, masterId, Boolean(lost.isAppointed))) {
    noteAnswer(db, chartId, masterId);
    db.run(`DELETE FROM placeLeft ${where}`, chartId, masterId);
    return tellOfSeats(context, chartId);
  }
  db.run(`UPDATE placeLeft SET lostAnswerAt = NULL ${where}`, chartId, masterId);
  rewardLate(context, chartId, masterId);
}

/** The same place, not one that the master was given since. */
const openPlace = (db: Database, {chartId, masterId, takenAt}: Held) =>
  db.get<Pick<Chart, 'isRemoved'>>(
    `SELECT isRemoved FROM offerPlace JOIN chart ON chart.id = chartId
     WHERE chartId = ? AND masterId = ? AND takenAt = ? AND answeredAt IS NULL AND offerStopTime > ?`,
    chartId,
    masterId,
    takenAt,
    Date.now(),
  );

export const placeJobs = {
  placeReminder(held: Held, context: JobContext) {
    if (openPlace(context.db, held)?.isRemoved === 0)
      tell(context, 'answerDue', {to: held.masterId, paipanId: held.chartId, minutes: REMINDER / MINUTE});
  },

  placeLapses(held: Held, context: JobContext) {
    const {db} = context;
    const place = openPlace(db, held);
    if (!place) return;
    leavePlace(db, held.chartId, held.masterId);
    // They couldn't answer it, and may take it again when it is back.
    if (place.isRemoved) {
      db.run('DELETE FROM placeLeft WHERE chartId = ? AND masterId = ?', held.chartId, held.masterId);
      return;
    }
    tellOfSeats(context, held.chartId);
    tell(context, 'placeLapsed', {to: held.masterId, paipanId: held.chartId});
  },
};
