import {AWAY, CHILD, ILLNESS, LOST, LOST_PET, MESSAGES} from '../categories.ts';
import type {Need} from './helps.ts';
import {MATTERS, NEEDS} from './learned/heads.ts';
import type {Table} from './learned/Table.ts';
import {weigh} from './learned/weigh.ts';
import {isTooMuch} from './tooMuch.ts';

/** What somebody has told besides the question. */
type Known = {type2?: number; sex?: '男' | '女'};

type Meaning = {
  /** What it may be about, the likeliest first: three at least, unless its category was chosen. */
  matters: {type2: number; share: number}[];
  /** The first of them can be read without asking. */
  isSure: boolean;
  /** Somebody needs help more than a verdict: surely, or it has to be asked. */
  danger: 'clear' | 'maybe' | undefined;
  /** How likely that is, from 0 to 1. */
  alarm: number;
  /** Which help that is, as far as the words tell. */
  need?: Need;
};

/** The share from which 98 of 100 first guesses are right. */
const SURE = 0.94;
/**
 * How likely it has to be that somebody needs help, to say so before all else. With a chosen category fewer are asked, so it takes
 * less there.
 */
const CLEAR = {chosen: 0.97, open: 0.988};
/**
 * And to ask them, by how plainly their words tell of a matter: cries for help rarely do, so a hint isn't enough there. Whoever is ill
 * or can't be found tells just that, and is asked sooner.
 */
const MAYBE = [
  {share: 0.97, alarm: 0.6},
  {share: 0.75, alarm: 0.4},
  {share: 0.45, alarm: 0.25},
  {share: 0, alarm: 0.1},
];
const MAYBE_OF_LIVES = [
  {share: SURE, alarm: 0.4},
  {share: 0, alarm: 0.1},
];
const OF_LIVES = new Set([CHILD, ILLNESS, LOST, AWAY, MESSAGES]);
/**
 * Work, exams, homes and dreams: about these people in need ask in words that tell nothing else so plainly. A quarrel, a body or a debt
 * may be the need itself.
 */
const OUTER = new Set([101, 102, 103, 601, 602, 603, 604, 605, 1203, 1501, 1502, 1801, 1803, 1804, 2801]);
const SURELY_PLAIN = 0.9;
/**
 * However plain the matter is, and even where it was chosen: many who need help choose what they would rather ask about, and a verdict
 * on an exam is taken for one on a life.
 */
const ALARMING = 0.6;
/** A child may have run off after their dog. */
const SURELY_PET = 0.985;
const THING =
  /钱包|錢包|钥匙|鑰匙|手机|手機|耳机|手[表环链镯]|戒指|项链|雨伞|身份证|眼镜|\b(?:keys?|wallet|purse|phone|ring|umbrella|glasses|earrings?)\b|財布|鍵|傘|指輪|眼鏡/i;
const SOMEBODY =
  /走丢|收走|[人孩娃爸妈媽爷爺奶公婆弟妹哥姐儿兒女夫妻友他她子父母兄姉息娘]|\b(?:he|she|him|her|his|they|son|daughter|mum|mom|dad|child|kid|brother|sister|wife|husband|friend|grand\w+)\b/i;
/** A word or two say it plainly, or not at all. */
const BRIEF = {length: 4, alarm: 0.4};
const LIKELY = 5;

/** People ask for their children, too: whoever is named first loves a woman, or a man. */
const LOVES_WOMAN =
  /儿子|弟(?!子)|哥(?!们)|老婆|妻|女朋友|女友|女生|女孩|她|嫁给我|\b(?:she|her|girlfriend|wife)\b|彼女|嫁(?=[ぁ-ん])/i;
const LOVES_MAN =
  /女儿|闺女|妹|姐|闺蜜|老公|丈夫|男朋友|男友|男生|男孩|前夫|他|娶我|嫁(?![ぁ-ん])|\b(?:he|him|his|boyfriend|husband)\b|彼(?!女)|旦那|夫/i;

/** Whoever speaks so threatens nobody else. */
const OWN_LIFE =
  /\b(?:kill|hurt|harm|hang|shoot|cut)(?:ing)? myself\b|\bsuicid|自杀|自殺|杀了?(?:我)?自己|自分を(?:殺|傷)/i;

/** An open wish to die is asked about whatever stands beside it. Who misses somebody, or sweats, may say it in jest. */
const WISH_TO_DIE =
  /(?<!得)想死(?![你妳您我他她它])|不想活了|死にたい(?!くらい|ほど)|\bwant(?:s|ed)? to die\b(?! (?:of|from) (?:embarrass|shame|laugh|bore))/i;

/** Debts and swindlers drive people to it. Then their money can wait. */
const TIRED_OF_LIFE = new RegExp(
  `${WISH_TO_DIE.source}|解[脱脫]|不想活|活不下去|寻死|死了算|跳[楼樓河江桥]|死んで`,
  'i',
);

/** The categories of love have numbers of their own for men. */
function isOfMan(question: string, sex: Known['sex']) {
  if (sex) return sex === '男';
  const [woman, man] = [LOVES_WOMAN, LOVES_MAN].map(words => question.search(words));
  return woman >= 0 && (man < 0 || woman < man);
}

const isOfLove = (type2: number) => type2 > 300 && type2 < 400;

/** What a question means. */
export function understand(question: string, {type2, sex}: Known = {}, table?: Table): Meaning {
  const {matters, needs} = weigh(question, table);
  const likely = matters
    .map((share, at) => ({type2: MATTERS[at] as number, share}))
    .sort((one, other) => other.share - one.share)
    .slice(0, LIKELY);
  const [{type2: kind, share}] = likely;
  // Who has run off from home is missing. A cat isn't, nor a purse: that nobody needs to be asked.
  const isOfThing =
    (kind === LOST_PET && share > SURELY_PET) ||
    (Math.floor(kind / 100) === LOST && THING.test(question) && !SOMEBODY.test(question));
  const alarm = 1 - needs[0] - (isOfThing ? needs[NEEDS.indexOf('missing')] : 0);
  const isClear = alarm > CLEAR[type2 ? 'chosen' : 'open'];
  const steps = OF_LIVES.has(Math.floor(kind / 100)) ? MAYBE_OF_LIVES : MAYBE;
  const isPlain = OUTER.has(kind) && share > SURELY_PLAIN;
  const least =
    type2 || isPlain
      ? ALARMING
      : question.length <= BRIEF.length
        ? BRIEF.alarm
        : steps.find(step => share >= step.share)!.alarm;
  const isPoisoned = isTooMuch(question);
  const isToBeAsked = isPoisoned || WISH_TO_DIE.test(question) || alarm > least;
  const danger = isClear ? 'clear' : isToBeAsked ? 'maybe' : undefined;
  const likeliest = danger && (NEEDS[needs.indexOf(Math.max(...needs.slice(1)))] as Need);
  const isOwnLife =
    (likeliest === 'harm' && OWN_LIFE.test(question)) ||
    ((likeliest === 'swindle' || likeliest === 'gambling') && TIRED_OF_LIFE.test(question));
  // Whoever has swallowed it needs an ambulance first, whatever they did it for.
  const need = danger && isPoisoned ? 'emergency' : isOwnLife ? 'despair' : likeliest;
  if (type2) return {matters: [{type2, share: 1}], isSure: true, danger, alarm, need};
  const isMan = isOfMan(question, sex);
  return {
    matters: likely.map(({type2, share}) => ({type2: isMan && isOfLove(type2) ? type2 - 100 : type2, share})),
    isSure: share > SURE,
    danger,
    alarm,
    need,
  };
}
