import {typeNames} from '../../../almanac/liuyao/typeData.ts';
import {LEAST_CHARTS} from '../../ground/account/index.ts';
import {action, openAction, whole} from '../../ground/action.ts';
import {type Figures, figuresOf, sumOf} from './figures.ts';
import {LEAST_ANSWERS, placeOf, rankingOf} from './weekly.ts';

const entryOf = (typeName: string, {charts, answers, judged, accurate}: Figures) => ({
  typeName,
  accRate: judged ? accurate / judged : 0,
  repPanNum: charts,
  repNum: answers,
  accuracyNum: accurate,
  judgedNum: judged,
});

/** The categories in which somebody is good: more often right than wrong, and not by luck. The best comes first. */
export const strongPoints = (figures: readonly Figures[]) =>
  figures
    .filter(({charts, judged, accurate}) => charts >= LEAST_CHARTS && accurate * 2 > judged)
    .sort((a, b) => b.accurate / b.judged - a.accurate / a.judged);

/** The app shows the names of strong points without their last character. */
const named = (figures: Figures) => entryOf(`${typeNames(figures.type1, 0).type1Name}类`, figures);

export const typeAccRateAction = {
  /** How often the caller was right: all in all, and then by what was asked about. */
  getData: action({paipanTypeId: whole(0), userId: whole(0)}, ({paipanTypeId}, {db, userId}) => {
    const figures = figuresOf(db, [userId], paipanTypeId)(userId);
    return {minRepNum: LEAST_CHARTS, data: [entryOf('全部', sumOf(figures)), ...figures.map(named)]};
  }),

  /** What somebody is good at, behind an entry for all. */
  getAdvantageData: openAction({paiPanTypeId: whole(0), userId: whole()}, ({paiPanTypeId, userId}, {db}) => {
    const figures = figuresOf(db, [userId], paiPanTypeId)(userId);
    return {data: [entryOf('全部', sumOf(figures)), ...strongPoints(figures).map(named)]};
  }),
};

export const rank = {
  getRankList: openAction({rankType: whole(), userDataType: whole(0)}, ({rankType}, {db}) => ({
    userList: rankingOf(db, rankType),
  })),

  /** What the page says that explains the lists. */
  getRankExplain: openAction({}, () => ({
    questionDetail: {
      firstPost: {
        text: `<h3>怎么算</h3>
<p>每周一 0 点 5 分，按上一个周一到周日的解读排一次榜，一周内不变。</p>
<p><b>感谢榜</b>：一周内收到的感谢，多的在前。</p>
<p><b>准确榜</b>：求测人评为“准”的解读，占评过“准”和“不准”的解读的比例。“不确定”的不计。一周内至少有 ${LEAST_ANSWERS} 条解读被评过，才上榜。</p>
<p><b>解读榜</b>：一周内解读了多少卦，至少 ${LEAST_ANSWERS} 条解读。</p>
<h3>公平</h3>
<p>解读自己的卦不计数。同分时，解读多的在前。</p>`,
      },
    },
  })),
};

export const getProfileRank = openAction({userId: whole()}, ({userId}, {db}) => ({rank: placeOf(db, userId)}));
