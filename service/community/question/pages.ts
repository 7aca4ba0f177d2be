import {pageOf} from '../../ground/paging.ts';
import {type AnswerRow, masterReplysOf} from './answers.ts';
import {Evaluation, ORDER} from './kinds.ts';
import {moment} from './moment.ts';
import {personOf} from './people.ts';
import {isUnLocked, type Scene} from './scene.ts';

const SORTED: Record<number, string> = {
  [ORDER.accuracyRate]: 'accuracyRate DESC,',
  [ORDER.honestScore]: 'honestPoint DESC,',
};

const AVATARS = 5;

export type Asked = {
  limit: number;
  pageNum?: number;
  order?: number;
  /** The writer whose answers alone are wanted. */
  userId?: number;
  /** The moment that the first page told. */
  maxDate?: number;
  device?: string;
};

/**
 * One page of a chart's answers. All pages are read as of the moment of the first one, judgements too: whatever is written
 * meanwhile, none comes twice and none is left out. The viewer's own answers stand apart from the others.
 */
export function answerPage(
  scene: Scene,
  {limit, pageNum = 1, order = ORDER.time, userId = 0, maxDate = 0, device}: Asked,
) {
  const {db, chart, viewer} = scene;
  const asOf = pageNum > 1 && maxDate > 0 ? maxDate : moment();
  const looksAt = order === ORDER.lookOnly && userId > 0 ? userId : 0;
  const page = pageOf({limit, pageNum});
  const unjudged = `AND NOT EXISTS (SELECT 1 FROM remark
    WHERE answerId = answer.id AND evaluation > ${Evaluation.none} AND remark.at <= ?1)`;
  const shown = (isOwn: boolean) => `FROM answer JOIN standing ON standing.userId = answer.userId
    WHERE answer.at <= ?1 AND chartId = ?2 AND answer.userId ${isOwn ? '=' : '<>'} ?3 AND ?4 IN (0, answer.userId)
    ${order === ORDER.noFeedback ? unjudged : ''}`;
  const values = [asOf, chart.id, viewer ?? 0, looksAt] as const;
  const others = db.all<AnswerRow>(
    `SELECT answer.* ${shown(false)} ORDER BY ${SORTED[order] ?? ''} answer.at DESC LIMIT ?5 OFFSET ?6`,
    ...values,
    ...page.values,
  );
  const own = db.all<AnswerRow>(`SELECT answer.* ${shown(true)} ORDER BY answer.at DESC`, ...values);
  return {
    paipanReplys: masterReplysOf(scene, others),
    loginPaipanReplys: masterReplysOf(scene, own),
    masterReps: masterReplysOf(scene, []),
    total: db.get<{n: number}>(`SELECT count(*) AS n ${shown(false)}`, ...values)!.n,
    ...answerers(scene),
    isUnLocked: isUnLocked(scene, device),
    maxDate: asOf,
  };
}

/** Who has answered, and how many ms after the question the first one did. */
function answerers(scene: Scene) {
  const {db, chart} = scene;
  const writers = db.all<{userId: number; at: number}>(
    'SELECT userId, min(at) AS at FROM answer WHERE chartId = ? GROUP BY userId ORDER BY at',
    chart.id,
  );
  return {
    avatars: writers.slice(0, AVATARS).map(({userId}) => personOf(scene, userId).headPhotoSource),
    fastReplyTime: writers.length ? Math.max(writers[0].at - (chart.offerStartTime ?? chart.saveTime), 0) : 0,
    replyUserNum: writers.length,
  };
}
