import type {Database} from '../../ground/database.ts';
import {hasLeft} from '../../ground/account/index.ts';
import {giversTo, rewardsOf} from '../../money/rewards/index.ts';
import {judgementsOf, labelsOf} from '../judgements/index.ts';
import {placesOf} from '../offers/index.ts';
import {fateAdviceOf} from './fateAdvice.ts';
import {masterOf, personOf} from './people.ts';
import {remarksBelow} from './remarks.ts';
import type {Scene} from './scene.ts';
import type {AnswerRow} from './AnswerRow.ts';

/** Shows that something is sealed, and nothing of it. */
const SEALED = '******';
/** So much of an inference may somebody read before they buy it. */
const TASTE = 6;

/** Answers as floors, with what is said below them. */
export function masterReplysOf(scene: Scene, rows: AnswerRow[]) {
  const remarks = remarksBelow(
    scene,
    'answerId',
    rows.map(({id}) => id),
  );
  const chosen = chosenFor(scene);
  return rows.map(row => ({
    ...answerOf(scene, row),
    isInviteMaster: chosen.includes(row.userId),
    ...fateAdviceOf(scene, row),
    ...masterOf(scene.db, row.userId),
    /** Then nobody is there to be thanked. */
    hasLeft: scene.isAsker && hasLeft(scene.db, row.userId),
    ...(remarks.get(row.id) ?? {exprReplys: [], moreReplyData: false}),
    user: personOf(scene, row.userId),
    labels: labelsOf(judgementsOf(scene.db, row.id)),
    rewards: rewardsOf(scene.db, `answer ${row.id}`, id => personOf(scene, id)),
    /** For the asker, who alone gives thanks here. */
    rewardMyUserCount: scene.isAsker ? giversTo(scene.db, row.userId) : 0,
  }));
}

/** Masters whom the asker has appointed, or called. */
const chosenFor = ({db, chart}: Scene) => [
  ...placesOf(db, chart.id).flatMap(({masterId, isAppointed}) => (isAppointed ? masterId : [])),
  ...db
    .all<{masterId: number}>('SELECT masterId FROM masterInvite WHERE chartId = ?', chart.id)
    .map(({masterId}) => masterId),
];

/** An answer's own record, without its surroundings. */
export function answerOf({db, viewer}: Scene, row: AnswerRow) {
  const isOwn = row.userId === viewer;
  const buyers = db.get<{n: number; isBought: number | null}>(
    'SELECT count(*) AS n, max(userId = ?) AS isBought FROM inferBought WHERE answerId = ?',
    viewer,
    row.id,
  )!;
  const isOpen = isOwn || row.inferPrice <= 0 || Boolean(buyers.isBought);
  return {
    id: row.id,
    dataType: 2 as const,
    paipanId: row.chartId,
    userId: row.userId,
    replyContent: row.content,
    judgements: judgementsOf(db, row.id),
    replyTime: row.at,
    floorNum: floorOf(db, row),
    browseNumber: row.browseNumber,
    decrypt: isOwn ? row.decrypt : row.decrypt && SEALED,
    isInferOpen: isOpen,
    infer: isOpen ? row.infer : [...row.infer].slice(0, TASTE).join(''),
    inferPrice: row.inferPrice,
    inferBuyNum: buyers.n,
  };
}

/** Each answer keeps the number that it came in with, in every order. */
const floorOf = (db: Database, {chartId, at, id}: AnswerRow) =>
  db.get<{n: number}>('SELECT count(*) AS n FROM answer WHERE chartId = ? AND (at, id) <= (?, ?)', chartId, at, id)!.n;
