import {ANIMALS, BRANCHES} from '../calendar/names.ts';
import {DIRECTIONS, ELEMENTS, elementOf, friendsOf} from './branches.ts';

/** What almanacs say goes well with a branch, in words. */
export type Favourable = {
  favorableDirection: string;
  favorableZodiac: string;
  favorableColor: string;
  favorableNumber: string;
  favorableFiveLines: string;
  favorableFood: string;
  favorableIndustry: string;
  resolve: string;
};

type OfElement = Pick<
  Favourable,
  'favorableColor' | 'favorableNumber' | 'favorableFood' | 'favorableIndustry' | 'resolve'
>;

/** In the order of ELEMENTS. The numbers are those of the river chart. */
const OF_ELEMENT: OfElement[] = [
  {
    favorableColor: '黑、蓝',
    favorableNumber: '1、6',
    favorableFood: '黑豆、海带、鱼',
    favorableIndustry: '物流、旅行、水产、传媒',
    resolve: '水主流动与智慧：多走动，多问一个懂行的人。',
  },
  {
    favorableColor: '青、绿',
    favorableNumber: '3、8',
    favorableFood: '绿叶菜、青梅、豆芽',
    favorableIndustry: '教育、出版、园艺、家具',
    resolve: '木主生发：从小处开始，每天往前一点。',
  },
  {
    favorableColor: '红、紫',
    favorableNumber: '2、7',
    favorableFood: '红枣、番茄、苦瓜',
    favorableIndustry: '餐饮、电子、照明、演艺',
    resolve: '火主光明：话说在明处，要紧的事放在白天谈。',
  },
  {
    favorableColor: '黄、棕',
    favorableNumber: '5、10',
    favorableFood: '小米、南瓜、山药',
    favorableIndustry: '房产、农业、陶瓷、仓储',
    resolve: '土主诚信与安稳：先守住已有的，不急着换地方。',
  },
  {
    favorableColor: '白、金',
    favorableNumber: '4、9',
    favorableFood: '梨、百合、白萝卜',
    favorableIndustry: '金融、机械、珠宝、法律',
    resolve: '金主决断：定下期限和底线，写在纸上。',
  },
];

/** For the branch of what a chart is asked about; nothing for what is no branch. */
export function favourableTo(zhi: string): Favourable | undefined {
  const branch = BRANCHES.indexOf(zhi);
  if (branch < 0) return undefined;
  const element = elementOf(branch);
  const friends = friendsOf(branch).toSorted((a, b) => a - b);
  return {
    favorableDirection: DIRECTIONS[branch],
    favorableZodiac: friends.map(friend => ANIMALS[friend]).join('、'),
    favorableFiveLines: ELEMENTS[element],
    ...OF_ELEMENT[element],
  };
}
