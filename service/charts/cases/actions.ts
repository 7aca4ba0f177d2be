import {action, openAction, text, whole, reading} from '../../ground/action.ts';
import type {Database} from '../../ground/database.ts';
import {MINUTE} from '../../ground/limits.ts';
import {FOUR_PILLARS, LIUYAO} from '../paipan/index.ts';
import {findBirths} from './births.ts';
import {findCases, goodCases, termsOf} from './findCases.ts';
import {foundCharts} from './foundCharts.ts';
import {provenAnswer} from './provenAnswer.ts';
import type {Search} from './Search.ts';

const OFTEN = {most: 120, span: MINUTE};

export const paipanFeaturesAction = {
  getCountPaiPan: openAction(
    {},
    (_, {db}) => ({
      countPaiPan: db.get<{totalPaiPanNum: number; totalReplyNum: number}>(
        'SELECT count(*) AS totalPaiPanNum, coalesce(sum(answers), 0) AS totalReplyNum FROM caseChart WHERE opensAt <= ?',
        Date.now(),
      )!,
    }),
    OFTEN,
  ),

  /** Shows an asker what an answer is worth. */
  getProvenAnswer: action(
    {type1: whole(), paipanId: whole(0)},
    // Any will do: one that has come in the last seconds needn't be among them.
    ({type1, paipanId}, {db}) => ({proven: provenAnswer(db, type1, paipanId)}),
    OFTEN,
  ),

  /**
   * Cases with these features; without a category good ones of every kind. `isLoadMore` comes from older apps: `start` says as much.
   */
  similarPaipan: reading(
    openAction(
      {
        features: text(),
        selectedType1: whole(0),
        selectedType2: whole(-1),
        kind: whole(0),
        paipanId: whole(0),
        paipanTypeId: whole(0),
        start: whole(0),
        limit: whole(10),
        isLoadMore: whole(0),
      },
      ({paipanTypeId, ...search}, {db, files}) => {
        const found = find(db, paipanTypeId, search);
        return {
          resultData: {
            similarPaipanList: foundCharts(
              {db, files},
              found.map(({chartId}) => chartId),
              search.features,
            ),
            totalSimilarPaipan: found[0]?.total ?? 0,
          },
        };
      },
      OFTEN,
    ),
  ),
};

function find(db: Database, paipanTypeId: number, search: Search) {
  if (paipanTypeId === FOUR_PILLARS) return findBirths(db, termsOf(search.features), search);
  if (paipanTypeId !== LIUYAO) return [];
  return search.selectedType1 || search.kind ? findCases(db, search) : goodCases(db, search);
}
