import {refuse, type UserContext} from '../../ground/action.ts';

/** Coins lie ready for an answer, and somebody writes it or waits for it. */
export function checkNobodyWaits({db, userId}: UserContext) {
  const now = Date.now();
  if (db.get('SELECT 1 FROM chart WHERE userId = ? AND paipanState <> 2 AND offerStopTime > ?', userId, now))
    refuse('您还有悬赏没有结束，结束后再注销');
  const place = `SELECT 1 FROM offerPlace JOIN chart ON chart.id = chartId
    WHERE masterId = ? AND answeredAt IS NULL AND offerStopTime > ?`;
  if (db.get(place, userId, now)) refuse('还有人在等您解答，答完或放弃后再注销');
}
