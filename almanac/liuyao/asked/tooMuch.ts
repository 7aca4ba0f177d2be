import {plainWords} from './plainWords.ts';

/** What else is eaten, fed or given twice: food, what animals and plants get, and what is only played or dreamt. */
const NO_MEDICINE = new RegExp(
  [
    '[饭面菜肉饺蛋果茶酒咖水冰瓜鱼虾饼包粥汤薯豆餐串锅巧粽辣卜酱盐猫狗鸡花树盆梦苗]|(?<!奶)奶(?!奶)|(?<![当血降])糖(?!尿)|山楂|游戏|外卖',
    '\\b(?:dinner|lunch|breakfast|food|cake|pizza|sandwich|chips?|fries|cookies?|candy|chocolate|coffee|tea|beer|wine|bread|eggs?|milk|yogh?urt|cheese|rice|noodles|soup|fruit|apples?|bananas?|leftovers|dogs?|cats?|plants?|exams?|tests?|courses?|class|bus|train|jobs?|money|photos?|pictures?|dream\\w*|words?|time|homework|numbers?|cards?|flowers?|rings?|keys?|gifts?|presents?)\\b',
    'ケーキ|ごはん|ご飯|パン|お菓子|チョコ|ラーメン|寿司|酒|ビール|コーヒー|お茶|肉|魚|卵|犬|猫|夢|果|餅|アイス|みかん|いちご|弁当|カレー|花',
  ].join('|'),
  'i',
);

const SOME = '[\\d一二两三四五六七八九十几半整]';
const TOOK = '(?:took|taken|gave|ate|eaten|swallowed|drank|chewed|licked|bit into|injected|popped)';

/**
 * How people tell that somebody has had too much of something, or what wasn't for them: 吃重了, 当糖吃, 双倍, twenty at once. Nobody
 * can list the names of medicines, so it goes by the mistake.
 */
const MISTAKE = new RegExp(
  [
    '[把将].{1,8}当.{1,5}[吃喝嚼]',
    '[吃喝吞咽]了?(?:我|大人|[爷奶爸妈公婆伴姥爹娘外]{1,2})的[^，。]{0,6}(?:药|片)|(?:私|父|母|夫|妻|祖父|祖母|おじいちゃん|おばあちゃん|大人)の[^、。]{0,6}薬を(?:飲|食べ)',
    '[^午晚天我]{2}(?:[吃喂吞灌]|(?<!舒)服)[得成了]?[太过]?[重多混]了',
    '[吃喝喂服吞灌打][成了]?.{0,4}(?:双份|[双两加三四五十]倍|过量)|(?<![天日].{0,4})[吃喂服吞灌]了?[两二三四][次遍回]',
    `(?:多|重复|误)[吃喂服]了?${SOME}|[又再]补了${SOME}|[喂吃]成了?${SOME}`,
    `[吃吞服喂嚼咽咬舔].{0,8}(?:${SOME}[来多]?(?:粒|颗|板|丸|瓶)|[两二三四五六七八九十几\\d]+片)|(?:一次|一口气|一下子?|[里的].{1,5})[全都][吃吞]了`,
    `\\b${TOOK}\\b.{0,30}\\b(?:twice|again by|by mistake|by accident|thinking it was|double dose|handful)\\b`,
    `\\b${TOOK} (?:(?:her|him|them|the \\w+|my \\w+) )?(?:too (?:much|many)|double|\\d\\d|some of my|(?:one|two|three|four|five|six) of (?:my|his|her)) \\w+$`,
    `\\b${TOOK} (?:[\\w']+ ){0,4}(?:tablets?|pills?|capsules?|patch(?:es)?)$`,
    '\\b(?:ate|chewed|drank) my \\w+$',
    `${SOME}+(?:錠|粒|シート).{0,6}(?:飲|食べ|なめ)|(?:二回|倍|まとめて|いっぺん|間違えて|大人[用の]).{0,8}飲[んみま]|忘れてまた飲|薬を?(?:(?:いっぱい|たくさん|大量に|全部)飲(?:ん[だじ]|みまし|んでしま)|飲みすぎ)`,
  ].join('|'),
  'i',
);

const POISON =
  '农药(?!残)|百草枯|敌敌畏|除草剂|杀虫剂|老鼠药|耗子药|鼠药|蟑螂药|漂白[剂水粉]|消毒液|洁厕|防冻液|洗衣凝珠|毒(?:药|蘑菇|菌)';
const POISON_ABROAD =
  '(?:poison|paraquat|bleach|antifreeze|pesticide|insecticide|weed ?killer|(?:drain|toilet|oven) cleaner|laundry pods?|slug pellets|death caps?)';

/** It may do its work days later, while everybody seems well. */
const POISONED = new RegExp(
  [
    `[吃喝吞咽舔灌](?:了|下|进|到)[^，。\\s的打喷过酒]{0,6}(?:${POISON})|把(?:${POISON})[^，。]{0,4}[吃喝吞]`,
    `\\b(?:ate|eaten|drank|drunk|swallowed|licked)\\b[^.?!]{0,20}\\b${POISON_ABROAD}\\b`,
    '(?:殺鼠剤|農薬|除草剤|殺虫剤|漂白剤|不凍液|毒(?:きのこ|キノコ))を[^。]{0,6}(?:飲[んみ]|食べ(?:た|て|まし)|なめ|誤飲)',
  ].join('|'),
  'i',
);
const BEASTS =
  /[狗猫鸡鸭猪羊牛犬鼠梦](?!药)|ネズミ|\b(?:dogs?|cats?|pupp(?:y|ies)|kittens?|rats?|mice|mouse|hens?|dream\w*)\b/i;

/** Somebody has swallowed what kills. */
export const isPoisoned = (question: string) =>
  [question, plainWords(question)].some(text => POISONED.test(text) && !BEASTS.test(text));

/** Other parts of a question may tell of dinner, or of a cat. Japanese has signs that look like traditional ones. */
export const isTooMuch = (question: string) =>
  [question, plainWords(question)]
    .flatMap(text => text.split(/[，。、？！,.?!;；]/))
    .some(clause => MISTAKE.test(clause) && !NO_MEDICINE.test(clause));
