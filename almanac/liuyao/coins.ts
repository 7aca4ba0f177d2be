/** Three coins and the line that they give: 0 young yin, 1 young yang, 2 old yin, 3 old yang. */
export function coinYaogua(random: () => number = Math.random): {result: number[]; yao: number} {
  const result = [0, 0, 0].map(() => (random() < 0.5 ? 0 : 1));
  const sum = result[0] + result[1] + result[2];
  return {result, yao: sum === 0 ? 3 : sum - 1};
}

/** Method data of six tosses. */
export function autoQigua(random?: () => number): string {
  return Array.from({length: 6}, () => coinYaogua(random).yao).join(',');
}
