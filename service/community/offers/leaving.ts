import type {UserContext} from '../../ground/action.ts';

/** Coins lie ready for an answer, and somebody writes it or waits for it. */
export function offerTies({db, userId}: Pick<UserContext, 'db' | 'userId'>) {
  const now = Date.now();
  // Once all answers have come that were paid for, nothing is left but to share the reward out, which takes no asker.
  const asked = `SELECT id FROM chart WHERE userId = ? AND paipanState <> 2 AND offerStopTime > ? AND NOT EXISTS (
    SELECT 1 FROM offer WHERE chartId = chart.id
      AND places = (SELECT count(*) FROM offerPlace WHERE offerPlace.chartId = offer.chartId AND answeredAt IS NOT NULL))`;
  const promised = `SELECT chartId AS id FROM offerPlace JOIN chart ON chart.id = chartId
    WHERE masterId = ? AND answeredAt IS NULL AND offerStopTime > ? AND isRemoved = 0`;
  const tie = (sql: string, text: string) => {
    const chart = db.get<{id: number}>(sql, userId, now);
    return chart && {text, page: 'publicResultPage', pageData: {paipan: {id: chart.id}}};
  };
  return [tie(asked, '您还有悬赏没有结束，结束后再注销'), tie(promised, '还有人在等您解答，答完或放弃后再注销')];
}
