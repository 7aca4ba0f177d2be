import {personIn, PETS} from './people.ts';
import {askingIn} from './plainWords.ts';
import {deedIn} from './subjects/others.ts';

/**
 * Most people choose no category, or "anything else". Where their words name a matter, that is what they want to know about. The
 * first that fits is taken, so those that mention others stand above them: "离婚官司" is a lawsuit. `typeData.ts` has the numbers.
 */
const KINDS: readonly [type2: number, words: RegExp][] = [
  [1702, /听说[^。]*(?:真|假)|真的假的/],
  [
    1303,
    new RegExp(`${PETS}[^，。]*(?:走失|走丢|丢了|不见了|跑了|跑出去|去哪|哪里去|找(?:得)?[回到]|(?<!我)回[来家])`),
  ],
  [1302, /(?:钥匙|手机|钱包|耳机|戒指|身份证)(?:到底|现在)?在哪/],
  [
    1301,
    /[丢掉]在|[丢掉]哪|弄丢|[丢掉]的[^，。]*找|丢了(?!工作|饭碗|人|脸)|放哪|找不到了|不见了|找(?:得)?回来|(?:快递|包裹)[^。]*没(?:拿|收)到|(?:落|忘)在[^，。]{1,6}(?:[上里店]|能找)/,
  ],
  [1101, /官司|案子|开庭|起诉|上诉|法院|仲裁|拘留|[会要]坐牢|判(?:几|多|刑|缓)/],
  [603, /公务员|省考|国考|考编|事业编|教师编|选调/],
  [602, /考研|高考|中考|升学(?!宴)|高三|初三|[一二]本(?!书)|重点(?:高中|大学|中学|班)/],
  [
    604,
    /科目?[一二三四]|考级|[一二三四五六七八九十]级|(?:考|过|拿|学)[^，。]{0,3}驾照|驾照[^，。]{0,4}(?:考|能过)|学车|[四六]级|考证|资格证/,
  ],
  [605, /留学/],
  [601, /考试|考得|考上|期末|模拟考|月考/],
  [1203, /签证/],
  [1501, /面试|录用|应聘|简历/],
  [1502, /找(?:得?到)?(?:个|份)?工作|失业/],
  [102, /升职|晋升|提拔|竞聘|当(?:上|选|班长|组长|队长|课代表)/],
  [103, /调动|调岗|调回/],
  [104, /辞职|跳槽|裁(?!缝|判)|离职|被(?:开除|辞退)|工作[^，。]{0,3}保得?住|续签|续约|转正|公司[^，。]*倒闭/],
  [
    404,
    /诈骗|被骗|讨债|要债|借钱|还不还|钱[^。]*会还(?!是)|还(?:我)?的?钱|追回|欠(?:了)?我|[要讨]得?回来|扣了[^，。]{0,4}(?:钱|工资)|[尾货]款|拆迁款|补偿款|借了?我|(?<!驾照|[证卡车])借给|拖欠|工钱|发(?:工资|薪|奖金)|押金|借得?到|贷款/,
  ],
  [1103, /(?:楼[上下]|邻居|隔壁|对门)[^。]*(?:吵|闹|装修|漏|占)|物业|投诉|维权|赔(?:偿|[^，。]{0,2}钱|我)|索赔/],
  [2601, /股票|炒股|[AB美港个]股|大盘|涨停|基金(?!会)|期货|外汇|比特币|币圈/],
  [1802, /首付|期房|烂尾|交房|[买卖][^，。]{0,6}房|房[^，。]{0,6}[买卖]/],
  [1803, /(?<!公)租房|房东/],
  [1804, /搬家|装修|翻[新建修]|动工|盖[^，。]{0,2}房/],
  [502, /这一?胎|怀着|预产期|顺产|胎[位动儿]|保胎|会[^，。]{0,2}[流早]产|先兆流产|孕期/],
  [501, /怀孕(?!了)|怀上|怀个|怀没怀|备孕|试管|二胎/],
  [801, /下雨/],
  [802, /放晴|天晴|天气|出太阳/],
  [401, /财运|发财(?!树)|彩票|攒[^，。]{0,2}钱|房租|手头|奖金|年终奖|还清/],
  [
    402,
    /生意|开[^，。]{0,6}店|创业|赚钱|有人买|签单|订单|大单|签下|转让|收成|养殖|承包|谈得?(?:下来|拢|成|进去)|[竞中投招]标/,
  ],
  [1201, /^(?!.*[他她]).*能不能回(?:老)?家|旅游|旅行|自驾|坐飞机|一路平安/],
  [1002, /今[天日][^，。]{0,4}运[势气程]/],
  [1001, /(?:[本这]周|最近|近期|近来)[^，。]{0,4}运[势气程]/],
  [901, /今年[^，。]{0,4}运[势气程]/],
  [902, /明年[^，。]{0,4}运[势气程]/],
  [2804, new RegExp(PETS)],
];

/** Within the categories of love, which are the same for men and women. */
const LOVE: readonly [place: number, words: RegExp][] = [
  [3, /复合|复婚|和好|前任|前男友|前女友|还会[^，。]{0,4}(?:找|联系|理)我/],
  [4, /离婚|婚姻/],
  [6, /相亲/],
  [1, /(?:我们|[和跟][他她我]|我[和跟]).*(?:结婚|成家)/],
  [5, /脱单|正缘|桃花|姻缘|结婚/],
  [1, /婚事|婚期|(?:会|肯|愿意|打算)(?:娶|嫁给)我|订婚|领证|在一起|彩礼|八字合|分手|表白|缘分|冷静一段/],
  [2, /喜欢我|爱我|爱不爱|对我(?:有意思|有感觉|冷淡|忽冷忽热)|心里有|真心(?!话)/],
];

/** For their family, people ask about the one whom a son or a daughter will marry. */
const LOVES_WOMAN = /儿子|弟(?!子)|哥(?!们)|老婆|妻子|女朋友|女友|女生|女孩|前妻|她/;
const LOVES_MAN = /女儿|闺女|妹|姐|闺蜜|老公|丈夫|男朋友|男友|男生|男孩|前夫|他/;

const ATTITUDE = /怎么看我|会不会信|处得?[好来]|处不来|合得来|合不来|相处|怎么(?:跟|和)[他她]说|会不会给我/;
const OTHERS = 2803;
/** Two ways that it can turn out, not two to go. */
const OUTCOMES =
  /(?:赚|涨|好|吉|真|赢|红)[^，。]{0,3}还是(?:赔|亏|跌|坏|凶|假|输|绿)|(?:赔|亏|跌|坏|凶|假|输|绿)[^，。]{0,3}还是(?:赚|涨|好|吉|真|赢|红)|[被原]告/;
/** Not "他还是喜欢我". */
const TWO_WAYS = /[^，。他她我你们心都也但]还是(?!会|没|很|想|喜欢|爱|在[乎意]|放|忘|老|那|一样|不行|不能)[^，。]/;
const CHOICE =
  /还是不|要不要|该不该|合不合适|合适吗|好看吗|([换去买留走修退学搬签接养])不\1|行吗$|(?:^|，)好吗$|可以吗|值得吗|划算|适合|有必要吗|[有管]用吗/;
const CHOICES = 2802;
/** "合适吗" needs what stands before it. */
const SHORT = 4;
/** Where love depends on others than the two. */
export const FAMILY_AGREES = /(?:爸|妈|父母|家里人?|长辈)[^，。]{0,6}(?:同意|反对|答应|接受)/;

const HELPS = /该不该(?:帮|说|管|劝|告诉)/;

/** Friends fall out, too. */
const FRIENDS_MEET =
  /(?:闺蜜|(?<![男女])朋友(?!圈)|同学|同事|兄弟|姐妹|嫂|弟媳|弟妹|婆婆|公公|岳|妯娌|老师|领导|主管|老板)[^。]*(?:(?:找|联系|理)我(?!帮|借|要)|喜欢我|和好|绝交)/;

/** Two ways to go on, of which one isn't merely to leave it. */
export const hasTwoWays = (desc: string) =>
  (TWO_WAYS.test(desc) &&
    !OUTCOMES.test(desc) &&
    !/还是不|还是[^，。]*，[^。]*(?:[吗么]|(.)不\1|有没有|什么|怎么|多[大少])/.test(desc)) ||
  /哪[边个家种](?:更|比较|最?好|合适)|听谁的|[选跟]谁|[选挑]哪|[选挑]一个|二选一/.test(desc);

/** The second-level category that the words of a question belong to. */
export function kindIn(desc: string): number | undefined {
  if (FAMILY_AGREES.test(desc) || FRIENDS_MEET.test(desc)) return OTHERS;
  const asking = askingIn(desc);
  // Only lovers part for good.
  const person = personIn(desc);
  if (person && person !== '官鬼' && person !== '妻财' && /和好|冷战|原谅/.test(desc)) return OTHERS;
  if (HELPS.test(asking)) return CHOICES;
  const love = LOVE.find(([, words]) => words.test(desc));
  if (!love && !CHOICE.test(asking) && deedIn(asking)) return OTHERS;
  const kindOf = (part: string) => KINDS.find(([, words]) => words.test(part));
  const isWhole = asking.length > SHORT && CHOICE.test(asking);
  const known = kindOf(asking) ?? (isWhole ? undefined : kindOf(desc));
  if (known) return known[0];
  if (love) {
    const [woman, man] = [LOVES_WOMAN, LOVES_MAN].map(words => desc.search(words));
    if (woman >= 0 && (man < 0 || woman < man)) return 200 + love[0];
    if (man >= 0) return 300 + love[0];
  }
  if (CHOICE.test(desc) || hasTwoWays(desc)) return CHOICES;
  return ATTITUDE.test(desc) || (asking.length <= SHORT && deedIn(desc)) ? OTHERS : undefined;
}
