import type {Database} from '../../ground/database.ts';
import type {Chart} from '../paipan/index.ts';

/**
 * How many answers a question has, and to how many the asker has said how things turned out. `isVerification` is what they said
 * of the whole: 3 it has shown, 2 it has yet to show.
 */
export function standingOf(db: Database, {id, userId}: Pick<Chart, 'id' | 'userId'>) {
  const {answers, judged} = db.get<{answers: number; judged: number}>(
    `SELECT count(*) AS answers, count(judgement.answerId) AS judged FROM answer LEFT JOIN
     (SELECT DISTINCT answerId FROM remark WHERE chartId = ? AND userId = ? AND evaluation > 0) AS judgement
     ON judgement.answerId = answer.id WHERE chartId = ?`,
    id,
    userId,
    id,
  )!;
  const told = db.get<{isVerification: number}>(
    'SELECT isVerification FROM unifyFb WHERE chartId = ? ORDER BY id DESC LIMIT 1',
    id,
  );
  return {
    replyNum: answers,
    totalreplynum: answers,
    feedbackreplynum: judged,
    isVerification: told?.isVerification ?? 0,
  };
}
