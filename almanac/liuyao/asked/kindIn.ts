/**
 * Most people choose no category, or "anything else". Where their words name a matter, that is what they want to know about. The
 * first that fits is taken, so those that mention others stand above them: "离婚官司" is a lawsuit.
 */
const KINDS: readonly [type2: number, words: RegExp][] = [
  [1303, /(?:猫|狗|宠物|鹦鹉|兔子|乌龟)[^，。]*(?:走失|走丢|丢了|不见了|跑了|跑出去|去哪|哪里去)/],
  [1301, /丢在|丢哪|弄丢|丢了(?!工作|饭碗|人|脸)|放哪|找不到了|不见了/],
  [1101, /官司|起诉|上诉|法院|仲裁|拘留|判(?:几|多|刑|缓)/],
  [603, /公务员|省考|国考|考编|事业编|教师编|选调/],
  [602, /考研|高考|中考|升学(?!宴)/],
  [604, /科目?[一二三四]|驾照|[四六]级|考证|资格证/],
  [605, /留学/],
  [601, /考试|考得|考上|期末|模拟考|月考/],
  [1203, /签证/],
  [1501, /面试|录用|应聘|简历/],
  [1502, /找(?:得?到)?(?:个|份)?工作|失业/],
  [102, /升职|晋升|提拔|竞聘|当上|当选/],
  [103, /调动|调岗|调回/],
  [104, /辞职|跳槽|裁员|离职|续签|转正|公司[^，。]*倒闭/],
  [404, /诈骗|被骗|讨债|要债|还钱|追回|欠(?:了)?我|借了?我|借给|拖欠|工钱|押金|借得?到|贷款/],
  [1802, /首付|[买卖][^，。]{0,6}房|房[^，。]{0,6}[买卖]/],
  [1803, /租房|房东/],
  [1804, /搬家|装修/],
  [501, /怀孕(?!了)|怀上|怀个|怀没怀|备孕|试管|二胎/],
  [801, /下雨/],
  [802, /放晴|天晴/],
  [401, /财运|发财|彩票|攒[^，。]{0,2}钱|房租|手头|奖金|年终奖|还清/],
  [402, /生意|开[^，。]{0,6}店|创业|赚钱|签单|订单|转让/],
  [1201, /旅游|旅行|自驾|坐飞机|一路平安/],
];

/** Within the categories of love, which are the same for men and women. */
const LOVE: readonly [place: number, words: RegExp][] = [
  [3, /复合|复婚|和好|前任|前男友|前女友/],
  [4, /离婚|婚姻/],
  [6, /相亲/],
  [5, /脱单|正缘|桃花|姻缘|结婚/],
  [1, /在一起|彩礼|八字合|分手|表白|缘分|冷静一段/],
  [2, /喜欢我|爱我|爱不爱|对我(?:有意思|有感觉|是真心)|心里有/],
];

/** For their family, people ask about the one whom a son or a daughter will marry. */
const LOVES_WOMAN = /儿子|弟弟|哥哥|老婆|妻子|女朋友|女友|女生|女孩|前妻|她/;
const LOVES_MAN = /女儿|闺女|妹妹|姐姐|闺蜜|老公|丈夫|男朋友|男友|男生|男孩|前夫|他/;

const ATTITUDE =
  /同意|答应|记仇|生气|原谅|翻脸|怎么看我|对我有意见|肯不肯|愿不愿|会不会信|怎么(?:跟|和)[他她]说|会不会给我/;
const OTHERS = 2803;
const CHOICE = /还是(?:不|留|去|存|选|回)|要不要|该不该/;
const CHOICES = 2802;

/** The second-level category that the words of a question belong to. */
export function kindIn(desc: string): number | undefined {
  const love = LOVE.find(([, words]) => words.test(desc));
  const known = KINDS.find(([, words]) => words.test(desc));
  if (known) return known[0];
  if (love) {
    const [woman, man] = [LOVES_WOMAN, LOVES_MAN].map(words => desc.search(words));
    if (woman >= 0 && (man < 0 || woman < man)) return 200 + love[0];
    if (man >= 0) return 300 + love[0];
  }
  if (CHOICE.test(desc)) return CHOICES;
  return ATTITUDE.test(desc) ? OTHERS : undefined;
}
