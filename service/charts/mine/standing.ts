import type {Database} from '../../ground/database.ts';

/**
 * How many answers each question has, and to how many the asker has said how things turned out. `isVerification` is what they said
 * of the whole: 3 it has shown, 2 it has yet to show.
 */
export function standingsOf(db: Database, ids: readonly number[]) {
  const rows = db.each<{id: number; answers: number; judged: number; told: number | null}>(
    'id',
    `SELECT id, (SELECT count(*) FROM answer WHERE chartId = chart.id AND isRemoved = 0) AS answers,
       (SELECT count(DISTINCT answerId) FROM remark JOIN answer ON answer.id = answerId
        WHERE remark.chartId = chart.id AND remark.userId = chart.userId AND evaluation > 0 AND answer.isRemoved = 0) AS judged,
       (SELECT isVerification FROM unifyFb WHERE chartId = chart.id ORDER BY unifyFb.id DESC LIMIT 1) AS told
     FROM chart WHERE id IN (SELECT value FROM json_each(?))`,
    ids,
  );
  return (id: number) => {
    const [{answers, judged, told}] = rows(id);
    return {replyNum: answers, totalreplynum: answers, feedbackreplynum: judged, isVerification: told ?? 0};
  };
}
