import {typeData} from '../../almanac/liuyao/typeData.ts';

/** Questions that one toss of the coins on the screen answers, two rows of shortcuts in this order. */
const topics = [
  ['感情婚姻', '财运生意', '事业官运', '学业考试', '求职应聘'],
  ['寻找失物', '出行平安', '家宅风水', '疾病医药', '近期运势'],
];
const categories: Record<string, number> = {
  感情婚姻: 3,
  财运生意: 4,
  事业官运: 1,
  学业考试: 6,
  求职应聘: 15,
  寻找失物: 13,
  出行平安: 12,
  家宅风水: 18,
  疾病医药: 7,
  近期运势: 10,
};

function shortcut(title: string) {
  const type1Id = categories[title];
  const {name, values} = typeData.find(({value}) => value === type1Id)!;
  const [second] = values;
  return {
    title,
    /** The name under which the app draws the topic. */
    backImg: `topic${type1Id}`,
    pageName: 'page_yaoGua',
    /** The question is a proposal: whoever asks something else writes it in its place. */
    pageData: {
      type1Id,
      type1Name: name,
      type2Id: second.value,
      type2Name: second.name,
      desc: second.name,
      text: '',
      title,
    },
  };
}

/** The guided questions of the casting tab. */
export function shance() {
  const shanCeArray = topics.map(row => row.map(shortcut));
  return {
    title: '快速求测',
    shanCeArray,
    qigua: {data: shanCeArray.flat().map(({pageName, pageData}) => ({pageName, pageData}))},
  };
}

export const chartDocuments = {
  '/shance/sx/shance.json': shance,
  '/shance/sx/shanceIos.json': shance,
  '/data/sx/typeData.json': () => ({typeData}),
};
