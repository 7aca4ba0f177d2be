import {shortcut, shortcuts} from '../../../almanac/liuyao/shortcuts.ts';
import {typeData} from '../../../almanac/liuyao/typeData.ts';

/**
 * Questions that are asked in a way of their own: the form takes its words from here. A year's luck shares the category of a
 * whole life.
 */
const special = [
  {
    type1Id: 25,
    type2Id: 2501,
    title: '手机号码预测',
    subject: '这个号码适合我吗？',
    reminder: [{value: '用号码起卦，看它合不合您。别人看到的是打了星号的号码。'}],
  },
  {
    type1Id: 10,
    type2Id: 1002,
    title: '每日运势',
    subject: '这一天的运势',
    reminder: [{value: '选一天，看看那天怎么过更顺。'}],
  },
  {
    type1Id: 9.1,
    type2Id: 901,
    title: '今年运势',
    subject: '今年的运势',
    reminder: [{value: '静下心来摇六次铜钱，看这一年的起伏。'}],
  },
  {
    type1Id: 9,
    type2Id: 903,
    title: '终身运势',
    subject: '一生的运势',
    reminder: [{value: '以出生的日子起卦，看一生的大势。'}],
  },
];

/** The guided questions of the casting tab. */
export const shance = () => ({
  ...shortcuts,
  qigua: {
    data: [
      ...special.map(pageData => ({pageName: 'page_shanchePage', pageData})),
      ...shortcuts.shanCeArray.flat().map(({pageName, pageData}) => ({pageName, pageData})),
    ],
  },
});

/** Leads somebody who reads another person's question to ask one of the same kind. Phones keep it until the version changes. */
export function guideMeasure() {
  const guideData = typeData
    .filter(({values}) => values.length)
    .map(({name, value, values}) => {
      const guide = values.map((_, place) => {
        const {pageName, pageData} = shortcut([name, value], place);
        return {pageName, pageData};
      });
      return {typeID: String(value), guide};
    });
  return {title: '我也要问', version_number: 3, guideData};
}

export const chartDocuments = {
  '/guide/sx/guideMeasure.json': guideMeasure,
  '/guide/sx/guideMeasureIos.json': guideMeasure,
  '/shance/sx/shance.json': shance,
  '/shance/sx/shanceIos.json': shance,
  '/data/sx/typeData.json': () => ({typeData}),
};
