import {z} from 'zod';
import {aspectsFor} from '../../../almanac/liuyao/aspects.ts';
import {action, json, refuse, whole} from '../../ground/action.ts';
import {HOUR} from '../../ground/limits.ts';
import {keepJudgements, textOf} from '../judgements/index.ts';
import {openScene} from './scene.ts';
import {answerChart, correctAnswer, savedAnswer} from './writeAnswer.ts';

const MOST = 200;
const words = z
  .string()
  .trim()
  .refine(text => text.length <= MOST, `最多写${MOST}字`)
  .default('');

const given = z.array(
  z.object({id: z.string(), replyId: z.string().default(''), assertion: words, inference: words, suggestion: words}),
);

export const addAssertion = {
  /**
   * A master's judgements on single sides of the asker's life. Together they are an answer, which comes back as it stands below
   * the chart. With the `replyId` of an own answer they take the place of its text.
   */
  addAssertion: action(
    {paiPanId: whole(), assertionObjArray: json(given)},
    ({paiPanId, assertionObjArray}, context) => {
      const {db, userId} = context;
      const scene = openScene(db, paiPanId, userId);
      const {type1, type2} = scene.chart;
      const judgements = aspectsFor(type1, type2).flatMap(aspect => {
        const said = assertionObjArray.findLast(({id}) => id === aspect.id);
        return said?.assertion ? [{...said, ...aspect}] : [];
      });
      if (!judgements.length) refuse('请先写下至少一个方面的断语');
      const groundless = judgements.find(({inference}) => !inference);
      if (groundless) refuse(`请写出“${groundless.name}”的依据`);

      const text = {text: textOf(judgements), pasted: 0};
      const replyId = Number(assertionObjArray[0].replyId);
      if (replyId) {
        const row = correctAnswer(scene, replyId, text);
        keepJudgements(db, replyId, judgements);
        return {datas: [savedAnswer(scene, row)], succText: '已修改'};
      }
      return {
        datas: [answerChart(context, paiPanId, text, id => keepJudgements(db, id, judgements))],
        succText: '回答成功',
      };
    },
    {most: 120, span: HOUR},
  ),
};
