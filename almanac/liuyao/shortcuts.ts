import {typeData} from './typeData.ts';

/**
 * What people ask most, by category, in two rows. Love stands there twice: another relation speaks for the one who is asked
 * about when a woman asks than when a man does.
 */
const topics = [
  {女问感情: 3, 男问感情: 2, 财运生意: 4, 事业官运: 1, 学业考试: 6},
  {求职应聘: 15, 找寻失物: 13, 出行平安: 12, 家宅风水: 18, 疾病医药: 7},
];

export function shortcut([title, type1Id]: [title: string, type1Id: number], place = 0) {
  const {name, values} = typeData.find(({value}) => value === type1Id)!;
  const second = values[place];
  return {
    title,
    /** The name under which the app draws the topic. */
    backImg: `topic${type1Id}`,
    // Everybody may look at what there is to ask; casting the coins for it takes an account.
    pageName: 'quiCeFormPage',
    pageData: {type1Id, type1Name: name, type2Id: second.value, type2Name: second.name, title},
  };
}

/** They stand in the app as well, for a first start without a network. */
export const shortcuts = {
  title: '快速求测',
  shanCeArray: topics.map(row => Object.entries(row).map(entry => shortcut(entry))),
};
