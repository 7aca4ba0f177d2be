/*
 * Checks the features read from one known chart, then the vocabulary against many charts. The
 * first two tests share the chart cast at the top and only read it.
 */
import {expect, test} from 'vitest';
import {castLiuyao} from './castLiuyao.ts';
import {FEATURES, featuresOf, mainFeaturesOf} from './features.ts';

// 风山渐 to 水山蹇 on a 丙申 day of a 亥 month, about a woman's love: 官鬼 stands for what is asked.
const {guaxiang} = castLiuyao({qigua: 2, qiguaData: '3,1,0,1,0,0', inputTime: '2026-12-06 10:00', type1: 3});

test('a chart has the features that a reader finds in it', () => {
  expect([guaxiang.zhugua.name, guaxiang.biangua.name]).toEqual(['风山渐', '水山蹇']);
  const found = featuresOf(guaxiang);
  const wanted = [
    '上爻官鬼',
    '上爻卯木',
    '上爻发动',
    '上爻阳动',
    '官鬼动化生',
    '上爻持应',
    '三爻持世',
    '子孙持世',
    '子孙安静',
  ];
  // 官鬼 is wood and the world line, a 子孙 in an earth palace, is metal: three steps on in the
  // generating order, which is 耗. 风山渐 closes its palace, hence 归魂卦.
  const more = ['官鬼耗世', '官鬼不临世', '归魂卦'];
  // Comparing what is left with an empty list makes a failure name the missing features.
  expect([...wanted, ...more].filter(feature => !found.has(feature))).toEqual([]);
  for (const wrong of ['官鬼持世', '官鬼安静', '子孙不临世', '三爻发动', '六冲卦'])
    expect(found.has(wrong), wrong).toBe(false);
});

test('what stands for the question is named first', () => {
  expect(mainFeaturesOf(guaxiang).slice(0, 3)).toEqual(['官鬼持应', '官鬼发动', '子孙持世']);
  expect(mainFeaturesOf(guaxiang).slice(-2)).toEqual(['主卦风山渐', '变卦水山蹇']);
});

test('every feature of any chart has its place in the vocabulary, and none has two', () => {
  expect(new Set(FEATURES).size).toBe(FEATURES.length);
  const known = new Set(FEATURES);
  const unknown = new Set<string>();
  // Two bits for each line run through all 4096 combinations of tosses, while month and day vary
  // with the index.
  for (let index = 0; index < 4096; index++) {
    const qiguaData = [0, 2, 4, 6, 8, 10].map(shift => (index >> shift) & 3).join();
    const inputTime = `2024-${10 + (index % 3)}-${10 + (index % 20)} 10:30`;
    const chart = castLiuyao({qigua: 2, qiguaData, inputTime}).guaxiang;
    // Gathered in a set, so that one failure shows every unknown feature once.
    for (const feature of featuresOf(chart)) if (!known.has(feature)) unknown.add(feature);
  }
  expect([...unknown]).toEqual([]);
});
