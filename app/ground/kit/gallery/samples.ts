/** A coloured card of the given shape, so that the gallery needs no network. */
export const sample = (width: number, height: number, hue: number) =>
  `data:image/svg+xml,${encodeURIComponent(
    `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}"><rect width="100%" height="100%" fill="hsl(${hue} 60% 75%)"/></svg>`,
  )}`;

export const LONG = '这一行写得很长，长到一行放不下，看看它怎样换行';
export const topics = '求职应聘 感情婚姻 财运生意 学业考试 健康疾病 出行搬迁 寻人寻物 官司诉讼 合作签约 其他'.split(
  ' ',
);
