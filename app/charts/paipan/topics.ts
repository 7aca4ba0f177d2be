/** First level, second level where it has one, the page that opens, and the tag of the entry. */
type Topic = {title: string; name: string; type1Id: number; type2Id?: number; pageName?: string; tag?: number};

const ask = (title: string, type1Id: number, tag?: number): Topic => ({
  title,
  name: title,
  type1Id,
  pageName: 'shanceYaoGuaPage',
  ...(tag && {tag}),
});
/** Picture readings and number predictions open pages of their own. */
const special = (title: string, type1Id: number, more: Pick<Topic, 'type2Id' | 'tag'> = {}): Topic => ({
  title,
  name: title,
  type1Id,
  ...more,
});

/** The built-in menu of what people ask about, on three pages. */
export const divinationTopics = {
  version_number: 2021011307,
  redDot: true,
  data: [
    [
      ask('感情婚姻', 28, 1.1),
      special('手相预测', 20001, {type2Id: 20001, tag: 1.2}),
      special('面相预测', 20001, {type2Id: 20003, tag: 1.2}),
      ask('财运生意', 4, 1.1),
      special('号码预测', 25),
      ask('事业官运', 1),
      ask('周运短期运', 10, 1.2),
      ask('终生运年运', 9),
    ],
    [
      ask('学业考试', 6),
      ask('求职应聘', 15),
      ask('疾病医药', 7),
      ask('股票货期', 26),
      ask('怀孕备孕', 5),
      ask('官司诉讼', 11),
      ask('家宅风水', 18),
      ask('寻找失物', 13),
    ],
    [
      ask('出行平安', 12),
      ask('姓名预测', 27),
      ask('天气预测', 8),
      ask('消息联络', 17),
      ask('行人归来', 16),
      special('看户型图', 20001, {type2Id: 20007}),
      ask('其他杂卜', 28),
    ],
  ],
};
