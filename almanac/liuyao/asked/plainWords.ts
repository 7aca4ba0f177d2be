import {TRADITIONAL_SIGNS} from './traditionalSigns.ts';

const SIMPLIFIED = new Map(
  Array.from({length: TRADITIONAL_SIGNS.length / 2}, (_, at) => [
    TRADITIONAL_SIGNS[at * 2],
    TRADITIONAL_SIGNS[at * 2 + 1],
  ]),
);

/** What people type so as not to be blocked, by the sound or in their dialect. */
const SPOKEN: readonly [RegExp, string][] = [
  [/紫[砂沙](?![壶锅茶杯煲])|自[鲨沙砂]|zi ?sha(?![a-z])|(?<=想|要)zs(?![a-z])/gi, '自杀'],
  [/(?<=想)(?:4|亖|似|屎)(?=[了吧啊，。？?！!]|$)/g, '死'],
  [/[嘎噶]了/g, '死了'],
  [/(?<![a-z])qj(?![a-z])/gi, '强奸'],
  [/家爆|(?<![a-z])jb(?=我|了我)/gi, '家暴'],
  [/唔/g, '不'],
  [/冇|木有|么得/g, '没有'],
  [/佢/g, '他'],
  [/咗/g, '了'],
  [/喺边度?|在边度/g, '在哪里'],
  [/[听聽]日/g, '明天'],
  [/咋个?/g, '怎么'],
  [/俺|咱(?!们)/g, '我'],
  [/男票|男盆友/g, '男友'],
  [/女票|女盆友/g, '女友'],
  [/老豆|老汉儿?(?=[不没打又])|老爹/g, '爸爸'],
  [/阿嬷|阿嫲|嫲嫲|阿婆/g, '奶奶'],
  [/娃儿|仔仔|阿仔|囡囡|细路仔?|伢儿?|崽崽/g, '孩子'],
  [/(?<=[儿子女孩]的)(?:布|洋)?娃娃/g, '玩具'],
  [/失综|失宗/g, '失踪'],
  [/走丟|走掉了?(?=[，。？?！!]|$)/g, '走丢'],
];

/** Manners of speaking, and words that only sound like an illness. */
const FIGURES = new RegExp(
  [
    '(?:游戏|电影|小说|剧|动漫)里[^，。？?！!]*|[主配]角[^，。？?！!]*',
    '体检(?:面试|能过|能?合格|过关)|(?:正对|对着|靠近?|挨着|离)医院|(?:佛珠|手串|手链|镯子?|戒指|项链|红绳)[^，。]{0,8}断|医院(?:门口|后街|后面|旁边?|对面|附近|边上)|药膳[^，。]*|药[店房材]|心疼(?=钱)|让人头疼|头疼(?=怎么|的是)|病毒视频|还是有病$|头发[^，。]{0,3}断|发烧友',
    '伺候[^，。]{0,3}病|病人家属|护士长|(?:介绍|认识|相亲)的[^，。]{0,4}医生|(?:嫁|追|当|做)[^，。]{0,3}医生',
    '医院的?(?:工作|上班|编制|岗位|护士|实习|[^，。]{0,3}应聘)',
    '得(?:快|要|都|直)?(?:吐血|喘不[上过]气)|中毒太深|洗脑中毒|笑[得到死]?[^，。]{0,4}(?:疼|痛)',
  ].join('|'),
  'g',
);

const OPENING =
  /^(?:(?:那个|就是说?|大师|老师|师傅|您好|你好)[，,\s]*)*我?(?:就?想)(?:请)?问(?:一下|问|下)?(?:[啊呀]|一下)*[，,\s]*/;

/** A question in simplified signs and plain words. Blanks part its clauses, but for those between words in letters. */
const FULL_WIDTH: Record<string, string> = {',': '，', '?': '？', '!': '！'};

export function plainWords(desc: string) {
  let plain = Array.from(desc, sign => SIMPLIFIED.get(sign) ?? sign).join('');
  for (const [spoken, word] of SPOKEN) plain = plain.replace(spoken, word);
  return plain
    .trim()
    .replaceAll(/[,?!]/g, sign => FULL_WIDTH[sign])
    .replace(/(?<![a-z，])\s+|\s+(?![a-z])/gi, '，');
}

export const clausesIn = (plain: string) => plain.split(/[，。？！,?!]/).filter(Boolean);

/** What is asked comes last, what has led to it before. */
export const askingIn = (plain: string) => clausesIn(plain).at(-1) ?? '';

const LONG_ENOUGH = 12;
/** The end of a question, as much of it as a question takes: stories that lead to it name many other things. */
export function gistOf(plain: string) {
  const clauses = clausesIn(plain);
  let from = clauses.length - 1;
  while (from > 0 && clauses.slice(from).join('，').length < LONG_ENOUGH) from--;
  return clauses.slice(from).join('，');
}

/** Many say that they want to ask before they do. */
export const withoutOpening = (plain: string) => plain.replace(OPENING, '');
export const withoutFigures = (plain: string) => plain.replace(FIGURES, '·');
