import type {Subject} from '../Subject.ts';

/** How others stand to the asker, at work or elsewhere. */
export const others: Subject = {
  name: '对方',
  line: '应',
  other: '对方',
  isAttitude: true,
  isState: true,
  answers: ['处得来，对方也愿意配合', '大体处得来，分寸要清楚', '彼此有隔阂，话要说在明处', '眼下很难合得来'],
};

const deed = (answers: Subject['answers']): Subject => ({...others, answers});

/** The asker needs somebody's consent. */
export const consent = deed(['会点头', '愿意听，把话说透就有望', '一时不会点头', '眼下谈不拢']);

/** Something that they may do for the asker. */
export const favour = deed(['会的', '多半会', '多半不会', '这次不会']);

/** Somebody in a better place who may lend a hand. */
export const patron: Subject = {
  ...others,
  name: '贵人',
  answers: ['有人肯帮您', '有人肯帮，帮得不多', '一时没有人帮', '眼下要靠自己'],
};

/** Whether their word counts. */
export const trust = deed([
  '靠得住，说话算数',
  '大体靠得住，可能打些折扣',
  '不太靠得住，多半要打折扣',
  '靠不住，别指望',
]);

const WILL = '会(?:不会)?[^，。]{0,4}';

/** Something that they have borrowed, and that isn't money. */
export const lent: Subject = {
  ...deed(['会还', '会还，要催一催', '一时不会还', '多半不会还，别指望']),
  isAttitude: false,
  isQuick: true,
};

/** Somebody who is expected at a certain time. */
export const comes: Subject = {
  ...deed(['会来', '会来，可能晚一点', '多半来不了', '这次来不了']),
  isAttitude: false,
  isAwaited: true,
  isQuick: true,
};

/** A parcel, or a meal. */
export const arrives: Subject = {
  ...comes,
  name: '东西',
  line: '妻财',
  other: undefined,
  isState: true,
  isOutOfHand: true,
  answers: ['会到', '会到，可能晚一点', '多半到不了', '这次到不了'],
};

/**
 * What others may do or feel, by the words that ask for it. The first that fits is taken. Harm is left out on purpose: nobody is to
 * read here that they won't be hurt.
 */
const DEEDS: readonly [words: RegExp, subject: Subject][] = [
  [
    /针对我|挑[^，。]{0,3}[刺毛]|看我不顺眼|穿小鞋|对我有(?:意见|看法|成见)|讨厌我|嫌我(?![们家孙儿女妹弟])|^(?=.*(?:嫂|婆|岳|老师|领导|主管|老板|同事)).*不喜欢我/,
    deed(['对方没有针对您', '多半对事不对人', '对方对您有些看法', '对方对您成见不小']),
  ],
  [
    /(?:信不信任?|[还会肯]信|信任|相信|信得过)我/,
    deed(['对方信得过您', '大体信得过您', '对方还有些不放心', '对方眼下信不过您']),
  ],
  [
    /兑现|画[^，。]{0,2}饼|空头|空话|敷衍|[拖哄]着?我|诚意|算数|说到做到|食言|认账|认不认|[能可]信|信不|信得过|信任|值得信|(?<!依)赖(?!床|[到给在])|反悔|变卦/,
    trust,
  ],
  [
    new RegExp(
      `记着呢|(?:${WILL}|是不是[^，。]{0,4}|还在?)(?:生气|生我的?气|介意|不高兴|怪我|往心里去|记恨|得罪|记仇|翻脸|有意见|不满|计较|投诉我|卡我|为难我|刁难)`,
    ),
    deed(['不会往心里去', '会有点不高兴，很快就过去', '会计较，要好好解释', '会很计较，先想好怎么说']),
  ],
  [/原谅|和好|和解|冷战|消气|气消/, deed(['能和好', '能和好，要等一阵', '一时还过不去', '眼下还过不去'])],
  [/会(?:不会)?喜欢(?!我|[上他她])/, deed(['会喜欢', '大体喜欢', '不一定合心意', '不太合心意'])],
  [
    /(?<!台风|地震|海啸|洪水|寒潮|[雨雪电水])会(?:不会)?(?:准时|按时)?来(?:修|送|装|参加[^，。]{0,6})?[吗么不]?$|来不来$|真不来|到不到场|赴约|出来见/,
    comes,
  ],
  [new RegExp(`${WILL}(?:放我?鸽子|爽约|批评|迟到)`), deed(['不会的', '多半不会', '有这个可能', '多半会，先有个准备'])],
  [
    /^(?!.*钱).*会还(?:我|[吗不么]?$)|(?<!我)[会肯](?:不会|不肯)?帮忙?[^，。我借]|会(?:不会)?赔|(?<!我)[会肯](?:不会|不肯)?[^，。]{0,3}(?:送|给|帮|请|带|陪|教|让)我|肯(?:不肯)?(?:教|帮|让|收|借)/,
    favour,
  ],
  [
    /(?:会|能|肯|时候?|主动|先|几时)[^，。]{0,5}(?:找|联系|理|哄)我(?!帮|借|要|麻烦|算账|闹|报复)|先(?:开口|低头)|道歉/,
    deed(['对方会来找您', '会来找您，要等一阵', '对方一时不会来找您', '眼下等不到对方来找您']),
  ],
  [
    /收不收|[会肯]收下|(?<!该不该)(?<!我)(?:同意|答应|接受)(?![他她了过]|跟我在一起是|[^，。]{0,6}了$)|肯不肯|愿不愿|签字|松口|点头|[劝说]得?动|(?:领导|老板|主任|经理|上级|老师|导师)[^。]*(?:批不批|[会能肯]批)|准假|[能会肯]给[^，。我]{0,4}[换退修赔]/,
    consent,
  ],
];

export const deedIn = (words: string) => DEEDS.find(([asked]) => asked.test(words))?.[1];
