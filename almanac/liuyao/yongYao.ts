import type {Liuqing} from './guaxiang.ts';

/**
 * The relation that stands for what is asked, by question category (`type1`). Other questions are about the asker, whom the
 * world line stands for.
 */
const BY_CATEGORY = new Map<number, Liuqing>([
  [1, '官鬼'], // career
  [2, '妻财'], // a man's love
  [3, '官鬼'], // a woman's love
  [4, '妻财'], // money and trade
  [5, '子孙'], // children
  [6, '父母'], // study and exams
  [8, '父母'], // weather: rain
  [11, '官鬼'], // lawsuits
  [13, '妻财'], // lost things
  [15, '官鬼'], // applying for a post
  [17, '父母'], // news
  [18, '父母'], // house and home
  [26, '妻财'], // shares and futures
]);

export function yongYaoOf(category: number): {liuqing: Liuqing} | undefined {
  const liuqing = BY_CATEGORY.get(category);
  return liuqing && {liuqing};
}
