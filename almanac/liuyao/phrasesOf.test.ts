import {expect, test} from 'vitest';
import {castLiuyao} from './castLiuyao.ts';
import {phrasesOf} from './phrasesOf.ts';

const phrases = (qiguaData: string) =>
  phrasesOf(castLiuyao({qigua: 2, qiguaData, inputTime: '2024-02-04 17:00', type1: 15}).guaxiang);

test('phrases say of a chart what its lines say', () => {
  // 雷火丰 to 泽雷随 on 戊戌, when 辰 and 巳 are void: 申 holds the world, 丑 the response.
  expect(phrases('0,2,1,3,0,1')).toEqual(
    expect.arrayContaining(['父母申金持世', '应爻生世爻', '以官鬼为用神', '父母申金化进神', '兄弟亥水化空']),
  );
  expect(phrases('1,0,0,1,1,0')).toEqual(expect.arrayContaining(['六爻安静']));
});
