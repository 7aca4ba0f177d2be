import {stands} from '../../ground/desk/index.ts';
import {Evaluation} from './kinds.ts';
import {levelOf} from '../../ground/account/index.ts';
import {peopleOf} from './people.ts';
import type {Scene} from './scene.ts';

const ESSENCE = 1;
const DIVINE = 2;
const MOST = 6;

type Row = {
  authorId: number;
  masterLevel: number | null;
  answer: string;
  answeredAt: number;
  content: string;
  at: number;
  isThanked: number;
};

/**
 * The answers worth reading first: those that came true, each with how it went. If the asker also thanked the master, it was more
 * than a good guess. Nothing is pinned while a reward is open.
 */
export function pinnedOf(scene: Scene) {
  const {db, chart, isOffering} = scene;
  if (isOffering) return [];
  const rows = db.all<Row>(
    `SELECT answer.userId AS authorId, masterLevel, answer.content AS answer, answer.at AS answeredAt,
       iif(${stands('remark.content')}, remark.content, '') AS content, remark.at,
       EXISTS (SELECT 1 FROM subRemark JOIN remark AS talk ON talk.id = remarkId
         WHERE talk.answerId = answer.id AND isThanks AND subRemark.userId = ?) AS isThanked
     FROM remark JOIN answer ON answer.id = answerId JOIN standing ON standing.userId = answer.userId
     WHERE remark.chartId = ? AND evaluation = ${Evaluation.accurate} AND answer.isRemoved = 0
       AND remark.id = (SELECT max(id) FROM remark AS later WHERE later.answerId = answer.id AND evaluation > 0)
     ORDER BY isThanked DESC, remark.id LIMIT ${MOST}`,
    chart.userId,
    chart.id,
  );
  const who = peopleOf(scene, [chart.userId, ...rows.map(({authorId}) => authorId)]);
  return rows.flatMap(({authorId, masterLevel, answer, answeredAt, content, at, isThanked}) => {
    const stickyizeLevel = isThanked ? DIVINE : ESSENCE;
    const master = {...who(authorId), masterLevel: levelOf(masterLevel)};
    const asker = {...who(chart.userId), masterLevel: undefined};
    return [
      {user: master, contentText: answer, showTime: answeredAt, stickyizeLevel},
      ...(content ? [{user: asker, contentText: content, showTime: at, stickyizeLevel}] : []),
    ];
  });
}
