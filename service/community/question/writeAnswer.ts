import {action, refuse, type UserContext, whole} from '../../ground/action.ts';
import type {Database} from '../../ground/database.ts';
import {HOUR, MINUTE} from '../../ground/limits.ts';
import {quote, tell} from '../../ground/messages/index.ts';
import {offerStateOf} from '../../charts/paipan/index.ts';
import {whyNoGrab} from '../hall/index.ts';
import {judgementsOf, labelsOf} from '../judgements/index.ts';
import {noteAnswer, offerOf, placesOf, takePlace, tellOfSeats} from '../offers/index.ts';
import {answerOf} from './answers.ts';
import type {AnswerRow} from './AnswerRow.ts';
import {answeringOf, lengthOf, promisedWordsOf} from './mayAnswer.ts';
import {moment} from './moment.ts';
import {mastersOf, personOf} from './people.ts';
import {isUnLocked, openScene, type Scene} from './scene.ts';
import {textOf, untagged, written} from './written.ts';

/** So long an answer can be corrected. */
const EDIT_TIME = 10 * MINUTE;
/** A text that comes again within this time is the first one: its writer never heard that it had arrived. */
export const SAME_WORD = HOUR;

const OFTEN = {most: 120, span: HOUR};

export const writeAnswer = {
  /** A master's answer. It comes back as it stands below the chart. */
  saveLunGua: action(
    {paiPanId: whole(), toUserId: whole(0), content: written()},
    ({paiPanId, content}, context) => ({data: answerChart(context, paiPanId, read(content)), succText: '回答成功'}),
    OFTEN,
  ),

  /** A correction by the author, soon after the answer. */
  assertionEdit: action(
    {paiPanId: whole(), paipanReplyId: whole(), content: written()},
    ({paiPanId, paipanReplyId, content}, {db, userId}) => {
      const scene = openScene(db, paiPanId, userId);
      if (judgementsOf(db, [paipanReplyId])(paipanReplyId).length) refuse('请在各个方面里修改');
      const row = correctAnswer(scene, paipanReplyId, read(content));
      return {data: {pr: answerOf(scene, row)}, succText: '已修改'};
    },
    OFTEN,
  ),

  /**
   * The author seals an answer now, and can show later that they knew it. Nobody who has read the others' answers can do so any
   * more.
   */
  secretSubmitGuessDetail: action(
    {paiPanId: whole(), paipanReplyId: whole(), decrypt: written(), content: written()},
    ({paiPanId, paipanReplyId, decrypt, content}, {db, userId}) => {
      const scene = openScene(db, paiPanId, userId);
      const row = ownAnswer(scene, paipanReplyId);
      if (isUnLocked(scene)) refuse('已查看全部回答，不能再提交隐藏推断');
      const text = textOf(decrypt || content);
      db.update('answer', row.id, {decrypt: text});
      return {decrypt: text, succText: '已提交，仅您自己可见'};
    },
    OFTEN,
  ),
};

type Text = {text: string; pasted: number};

function read(content: string): Text {
  const {text, pasted} = untagged(content);
  return {text: textOf(text), pasted};
}

/** `belongs` keeps what else there is to the answer, before it goes back to its author. */
export function answerChart(
  context: UserContext,
  paiPanId: number,
  {text, pasted}: Text,
  belongs?: (id: number) => void,
) {
  const {db, userId} = context;
  const scene = openScene(db, paiPanId, userId);
  mustMayAnswer(scene, text);
  mustHavePlace(scene, userId);
  const {row, isNew} = keepAnswer(db, {chartId: paiPanId, userId, content: text, pasted});
  noteAnswer(db, paiPanId, userId);
  tellOfSeats(context, paiPanId);
  if (isNew) {
    const text = quote(`answer ${row.id}`);
    tell(context, 'answered', {paipanId: paiPanId, from: userId, text, about: {paipanReplyId: row.id}});
  }
  belongs?.(row.id);
  return savedAnswer(scene, row);
}

export function correctAnswer(scene: Scene, id: number, {text, pasted}: Text): AnswerRow {
  const row = ownAnswer(scene, id);
  if (Date.now() > row.at + EDIT_TIME) refuse(`回答发出${EDIT_TIME / MINUTE}分钟后不能再修改`);
  // The judgement counts for what the asker has read.
  const judged = scene.db.get('SELECT 1 FROM remark WHERE answerId = ? AND evaluation > 0', row.id);
  if (judged) refuse('求测人已经评价过，不能再修改');
  // Money was promised for so many signs, not for their first ten minutes.
  const least = Math.min(promisedWordsOf(scene), lengthOf(row.content));
  if (lengthOf(text) < least) refuse(`这个悬赏至少要写 ${least} 字`);
  scene.db.update('answer', row.id, {content: text, pasted});
  return {...row, content: text};
}

function mustMayAnswer(scene: Scene, text: string) {
  const {whyNoAnswer, leastWords: least} = answeringOf(scene, isUnLocked(scene));
  if (whyNoAnswer) refuse(whyNoAnswer);
  const length = lengthOf(text);
  if (length < least) refuse(`这个悬赏至少要写 ${least} 字，还差 ${least - length} 字`);
}

/** Gives a master without a place one, under the same conditions as in the hall. */
function mustHavePlace({db, chart}: Scene, userId: number) {
  const isOffer = offerStateOf(chart) === 1 && offerOf(db, chart.id);
  if (!isOffer || placesOf(db, chart.id).some(({masterId}) => masterId === userId)) return;
  const reason = whyNoGrab(db, chart, userId);
  if (reason) refuse(reason);
  if (!takePlace(db, chart.id, userId)) refuse('名额刚刚被抢完了');
}

export function ownAnswer({db, viewer, chart}: Scene, id: number) {
  const row = db.get<AnswerRow>(
    'SELECT * FROM answer WHERE id = ? AND chartId = ? AND userId = ?',
    id,
    chart.id,
    viewer,
  );
  if (!row) refuse('只能修改自己的回答');
  if (row.isRemoved) refuse('这条回答违反行为规范，不能修改');
  return row;
}

function keepAnswer(db: Database, answer: {chartId: number; userId: number; content: string; pasted: number}) {
  const {chartId, userId, content} = answer;
  const select = 'SELECT * FROM answer WHERE chartId = ? AND userId = ? AND content = ? AND at > ?';
  const same = db.get<AnswerRow>(select, chartId, userId, content, Date.now() - SAME_WORD);
  if (same) return {row: same, isNew: false};
  const id = db.insert('answer', {...answer, at: moment()});
  return {row: db.get<AnswerRow>('SELECT * FROM answer WHERE id = ?', id)!, isNew: true};
}

export function savedAnswer(scene: Scene, row: AnswerRow) {
  const pr = answerOf(scene, row);
  return {
    pr,
    user: personOf(scene, row.userId),
    labels: labelsOf(pr.judgements),
    paiPanTypeId: scene.chart.paiPanTypeId,
    ...mastersOf(scene.db, [row.userId])(row.userId),
  };
}
