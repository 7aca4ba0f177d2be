import {leftAmong} from '../../ground/account/index.ts';
import {giversTo, peopleIn, rewardsOf, shownReward} from '../../money/rewards/index.ts';
import {judgementsOf, labelsOf} from '../judgements/index.ts';
import {fateAdviceOf} from './fateAdvice.ts';
import {mastersOf, peopleOf} from './people.ts';
import {remarksBelow} from './remarks.ts';
import type {Scene} from './scene.ts';
import type {AnswerRow} from './AnswerRow.ts';

/** Shows that something is sealed, and nothing of it. */
const SEALED = '******';
/** So much of an inference may somebody read before they buy it. */
const TASTE = 6;

/** Answers as floors, with what is said below them. What they show is read for all of them at once. */
export function masterReplysOf(scene: Scene, rows: AnswerRow[]) {
  const {db, isAsker, viewer} = scene;
  const ids = rows.map(({id}) => id);
  const writers = rows.map(({userId}) => userId);
  const answers = answersOf(scene, rows);
  const advice = fateAdviceOf(scene, rows);
  const masters = mastersOf(db, writers);
  const remarks = remarksBelow(scene, 'answerId', ids);
  const thanks = rewardsOf(db, ids.map(thanked));
  const who = peopleOf(scene, [...writers, ...remarks.people, ...ids.flatMap(id => peopleIn(thanks(thanked(id))))]);
  const chosen = chosenFor(scene);
  // For the asker, who alone gives thanks here.
  const left = isAsker ? leftAmong(db, writers) : undefined;
  const givers = isAsker ? giversTo(db, writers) : undefined;
  return rows.map(row => {
    const {id, userId} = row;
    const answer = answers(row);
    return {
      ...answer,
      isInviteMaster: chosen.has(userId),
      ...advice(row),
      ...masters(userId),
      /** Then nobody is there to be thanked. */
      hasLeft: left?.has(userId) ?? false,
      ...remarks.of(id, who),
      user: who(userId),
      labels: labelsOf(answer.judgements),
      rewards: thanks(thanked(id)).map(reward => shownReward(reward, who, ANSWER, viewer)),
      rewardMyUserCount: givers?.(userId) ?? 0,
    };
  });
}

/** The app's number for what was thanked for. */
const ANSWER = 2;
const thanked = (id: number) => `answer ${id}`;

/** Masters whom the asker has appointed, or called. */
const chosenFor = ({db, chart}: Scene) =>
  new Set(
    db
      .all<{masterId: number}>(
        `SELECT masterId FROM offerPlace WHERE chartId = ?1 AND isAppointed
         UNION ALL SELECT masterId FROM masterInvite WHERE chartId = ?1`,
        chart.id,
      )
      .map(({masterId}) => masterId),
  );

type Figures = {id: number; floorNum: number; buyers: number; isBought: number};

/** The records of answers, without their surroundings. Each keeps the floor that it came in with, in every order. */
function answersOf({db, viewer}: Scene, rows: AnswerRow[]) {
  const ids = rows.map(({id}) => id);
  const judgements = judgementsOf(db, ids);
  const figures = db.each<Figures>(
    'id',
    `SELECT id,
       (SELECT count(*) FROM answer AS upTo
        WHERE upTo.chartId = answer.chartId AND (upTo.at, upTo.id) <= (answer.at, answer.id)) AS floorNum,
       (SELECT count(*) FROM inferBought WHERE answerId = answer.id) AS buyers,
       EXISTS (SELECT 1 FROM inferBought WHERE answerId = answer.id AND userId = ?2) AS isBought
     FROM answer WHERE id IN (SELECT value FROM json_each(?1))`,
    ids,
    viewer,
  );
  return (row: AnswerRow) => {
    const isOwn = row.userId === viewer;
    const [{floorNum, buyers, isBought}] = figures(row.id);
    const isOpen = isOwn || row.inferPrice <= 0 || Boolean(isBought);
    return {
      id: row.id,
      dataType: 2 as const,
      paipanId: row.chartId,
      userId: row.userId,
      replyContent: row.content,
      /** Its author can't write anything in its place. */
      isRemoved: Boolean(row.isRemoved),
      judgements: judgements(row.id),
      replyTime: row.at,
      floorNum,
      browseNumber: row.browseNumber,
      decrypt: isOwn ? row.decrypt : row.decrypt && SEALED,
      isInferOpen: isOpen,
      infer: isOpen ? row.infer : [...row.infer].slice(0, TASTE).join(''),
      inferPrice: row.inferPrice,
      inferBuyNum: buyers,
    };
  };
}

export const answerOf = (scene: Scene, row: AnswerRow) => answersOf(scene, [row])(row);
