import type {Database} from '../../ground/database.ts';
import {memberId, missing} from '../../ground/account/index.ts';
import type {Judgement} from './judgementsOf.ts';
import {keepJudgements, textOf} from './keepJudgements.ts';

const shop: Judgement[] = [
  {
    id: '132',
    name: '财运方面',
    assertion: '生意会变大，花费集中在头几个月，装修最容易超支。',
    inference: '财爻独动化亥水，辰土克亥，是你去管它，不是它拖累你。',
    suggestion: '预算多留两成，分期付。',
  },
  {
    id: '136',
    name: '事业工作',
    assertion: '办证、消防这些手续会绊你一下，过了就顺。',
    inference: '五爻官鬼酉金与世爻辰土相合，合住的是官面上的事。',
    suggestion: '签约前先去问清楚要办哪些证。',
  },
];

/** One master of the first community speaks of single sides of the matter. */
export function seedJudgements(db: Database) {
  const answer = db.get<{id: number}>(
    `SELECT answer.id FROM answer JOIN chart ON chart.id = chartId WHERE desc LIKE '茶馆隔壁%' AND answer.userId = ?`,
    memberId(db, '陆怀舟'),
  );
  if (!answer) missing('the answer that was judged');
  db.update('answer', answer.id, {content: textOf(shop)});
  keepJudgements(db, answer.id, shop);
}
