import {refuse} from '../../ground/action.ts';
import type {AnswerRow} from './AnswerRow.ts';
import {isUnLocked, type Scene} from './scene.ts';

/** So many answers lie open to everybody. */
export const FIRST_PAGE = 10;

/**
 * One answer, which a message or a link leads to. Asking for locked answers one by one doesn't get round the lock, but somebody
 * who has written there may see what became of it.
 */
export function readableAnswer(scene: Scene, id: number): AnswerRow {
  const {db, chart, viewer = 0} = scene;
  const row = db.get<AnswerRow>('SELECT * FROM answer WHERE id = ? AND chartId = ?', id, chart.id);
  if (!row) refuse('没有找到这条回答');
  if (row.userId === viewer || isUnLocked(scene)) return row;
  const {n} = db.get<{n: number}>('SELECT count(*) AS n FROM answer WHERE chartId = ?', chart.id)!;
  const hasWritten = db.get(
    `SELECT 1 FROM remark LEFT JOIN subRemark ON remarkId = remark.id
     WHERE answerId = ? AND ? IN (remark.userId, subRemark.userId)`,
    id,
    viewer,
  );
  if (n > FIRST_PAGE && !hasWritten) refuse('解锁后可查看全部回答');
  return row;
}
