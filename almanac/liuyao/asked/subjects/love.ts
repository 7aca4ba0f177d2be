import type {Subject} from '../Subject.ts';
import {askingIn, gistOf} from '../plainWords.ts';
import {wantsOut} from '../rules/wantsOut.ts';
import {firstOfTwo} from './anything.ts';
import {deedIn, trust} from './others.ts';

type Answers = Subject['answers'];
type Asked = Partial<Subject> & {answers: Answers};

/** What the other one does or feels: the stronger side isn't the one that feels more. */
const felt = (answers: Answers): Asked => ({answers, isState: true, isAttitude: true, other: undefined});

/** Nobody is there yet. */
const meeting: Asked = {
  answers: ['会遇到合适的人', '有缘分，来得慢一些', '近期缘分浅，急不来', '近期还看不到缘分'],
  name: '缘分',
  other: undefined,
};

/** Men ask about 妻财, women about 官鬼; the rest is the same. In the order of the second level. */
const questions: readonly Asked[] = [
  {
    answers: [
      '这段感情能往前走，彼此也合得来',
      '能往前走，只是慢',
      '眼下停在原地，对方还在迟疑',
      '眼下走不近，勉强只会更远',
    ],
    isUnion: true,
  },
  {
    answers: ['对方心里有您', '对方心里有您，还有些犹豫', '对方心思不定，不全在这里', '对方的心思眼下不在这里'],
    isState: true,
    isAttitude: true,
    other: undefined,
  },
  {
    answers: [
      '有复合的机会，彼此也还有情分',
      '还有来往的余地，复合要慢慢来',
      '复合不容易，旧的问题还在',
      '眼下看不到复合的机会',
    ],
    isUnion: true,
  },
  {
    answers: [
      '这段婚姻根基稳，彼此靠得住',
      '婚姻还稳，有些事要摊开说',
      '婚姻里有隔阂，需要两个人一起修补',
      '婚姻眼下很吃力，需要认真面对',
    ],
    isState: true,
    isUnion: true,
  },
  meeting,
  {answers: ['有下文，也合得来', '有下文，多见几次才知道', '对方兴趣不大', '这次难有下文'], isQuick: true},
];

/** A marriage that somebody wants to leave isn't called a sound one. */
const troubled: Asked = {
  answers: [
    '还有修补的余地，彼此还念着这个家',
    '还有余地，话要慢慢摊开说',
    '裂痕不小，一时难以修补',
    '眼下很难修补，先别急着做决定',
  ],
  isState: true,
  isUnion: true,
};
const TROUBLE =
  /离婚|离不离|离还是不离|挽得?回|(?<!两地)分居|出轨|外遇|外[面头](?:有人|那个)|小三|回娘家|挽回|反目|[闹吵]翻|冷战|不交一语|不说话|断得了|有救|没[^，。]{0,5}[说讲]话|没什么?话|分[床房]|到头|[尽完]了[吗么没]?$|过不下去/;
const MARRIAGE = 3;

/** Two who are both courting. */
const WHICH_ONE =
  /选谁|[跟和]哪[个位]|[跟和]谁[^，。]*(?:更|比较|合适|幸福|好$)|[选挑]哪[个位]|哪[个位][^，。]{0,3}(?:更|比较|才)[^，。]{0,4}(?:适合|合适|好|靠谱|爱)/;

const HEART = 1;
/** Of whoever has been married for years, too, some ask only this. */
const ASKS_FOR_HEART =
  /爱不爱|还爱(?!吃|玩|喝)|心里(?:还|到底|究竟)?有(?:没有)?我|[真实]心(?:对|待|爱)|(?<!我[^，。]{0,2})真心(?:跟|和|的|还是)/;

const IS_TAKEN =
  /(?:有(?:没有|冇)?|名花有)(?:女朋友|男朋友|女友|男友|对象|老婆|老公|主)(?:了)?(?:没有?|吗|么|不)?$|(?:是不是)?单身(?:吗|不|么|$)/;
/** The asker hopes that they are free. */
const free: Asked = {
  answers: ['多半还单着', '像是单着，先问一句', '身边可能有人，先问清楚', '多半心里有人了，先问清楚'],
  isState: true,
  isAttitude: true,
  other: undefined,
};

/** Whoever wants to leave asks how that goes, not how the two go on. It is theirs to do: their own line stands for it. */
const parting: Asked = {
  name: '自身',
  line: '世',
  answers: ['断得开，时机也合适', '断得开，要费些口舌', '一时断不干净', '眼下断不开，先别硬来'],
  isState: true,
  isParting: true,
  other: undefined,
};
const HOLDS_ON = /续|复合|和好|还能好|挽|留得?住|劝|未来|走下去|不想[分离]/;
const PARTS = [
  /和平(?:结束|分手)|甩得?[掉开]|分得[掉开了]|断得(?:干净|开)|烂桃花[^，。]*断|怎么?样?[^，。]{0,4}分手/,
  /[离分散断](?:还是)?不[离分散断](?:$|，)/,
  wantsOut('分手|分开(?!住)|结束|离婚|离开|抽身|放手|[分断离散][了掉]?(?:算了)?[吗吧啊]?(?:$|，)'),
];

const wedding: Asked = {
  answers: ['婚事能成', '能成，日子会往后拖', '一时定不下来', '眼下定不下来'],
  isUnion: true,
};

/** Words that ask for something else than what was chosen: whether they will marry, are angry, or will keep a date. */
const OTHERWISE: readonly [words: RegExp, Asked][] = [
  [
    /(?<!别)骗我|离没离|离了没|真(?:的)?离(?:了|婚)|离干净|(?:说|讲)[^。]*(?:是真的?[吗不假]|真的假的)|是真(?:的)?离|是(?:不是)?(?:真人|[他她]?本人)/,
    felt(trust.answers),
  ],
  [/约会[^，。]*(?:顺|愉快|怎么?样)/, questions[5]],
  [/嫁(?:得|不)?出去|娶(?:得|不)?[上到]|(?:有|哪)(?:[一没]?[个场位])?[^，。]{0,2}能?成的/, meeting],
  [
    /靠谱|靠不靠|靠得住|靠不住|人品|可靠|老不老实/,
    {
      answers: ['人靠得住', '大体靠得住，再多看看', '不太靠得住，别急着定', '靠不住，先别往前走'],
      isState: true,
      other: undefined,
    },
  ],
  [
    /(?:肯|会|愿意|能)(?:不[会肯能])?[^，。追领挽要找]{0,3}回(?:家|来)(?!找)/,
    felt(['会回来', '会回来，要等一阵', '一时不会回来', '眼下不会回来']),
  ],
  [
    /离得[了掉成脱]|离[不得]了婚|离婚协议[^。]*签|冷静期[^。]*(?:反悔|离)|签[^，。]{0,4}离婚|(?:同意|肯|愿意|答应)[^，。]{0,3}离|离成/,
    felt(['离得成，谈得拢', '离得成，条件要磨', '一时离不成，对方不松口', '眼下离不成']),
  ],
  [
    /(?:我们|我俩|[和跟]).*(?<!别人)(?:结婚(?!照|以?后|[了都]?[\d一二三四五六七八九十几多半快]+[多来]?[年个天])|领证|证领|扯证|(?<!别人)订婚|定亲|成家|办酒|婚礼)|把婚[结订]|办[不得]?办?喜事|(?:婚礼|婚宴|喜酒)[^，。]*(?:办|顺|成|好)|婚事|婚期|(?:提亲|求婚|下聘)[^。]{0,4}(?:顺|成|吉)|[^，。被]{0,2}求婚|结得?成婚|适合结婚|结得了婚|婚姻(?:能)?成[否吗不]|这婚(?!姻)[^，。]{0,3}[结成定办]|娶我|嫁给我/,
    wedding,
  ],
  [/^(?!.*(?:时候|几时|何时|哪年|几岁)).*[能会][^，。他她]{0,3}(?:结婚|领证)[吗不么]?$/, wedding],
  [
    /(?<!被[^，。]{0,6})表白|追(?:得|不)?到|(?<!答应)[当做]我(?:的)?(?:女|男)/,
    felt(['会答应', '有好感，会考虑一阵', '对方还在迟疑', '眼下不会答应']),
  ],
  [
    /(?<!会)(?<!不会)(?<!一)(?:生气|生我的?气|怪我|恨我)/,
    felt(['气已经消了', '气消得差不多了', '还有些气，没有全消', '眼下还在气头上']),
  ],
];

const asked = (line: Subject['line']) =>
  questions.map(each => ({name: '对方', line, other: '对方', isOfOther: true, ...each}));

export const ofMen: Subject[] = asked('妻财');
export const ofWomen: Subject[] = asked('官鬼');

const WOMAN =
  /(?:^|[，。我俺跟和])(?:老婆|妻子?|太太|媳妇|女朋友|女友|婆娘|前妻|前女友|孩子[他她]?妈)|[国南个上]媳妇|光棍|(?<!别的)(?<!其他)女[生孩方神子]|姑娘|单[亲身]妈|宝妈|(?:找|娶(?!我)|讨)[^，。]{0,3}(?:老婆|媳妇|女)|她(?:[跟和对]|[^，。他她]{0,4}(?:喜欢|爱|选))我|(?:追|喜欢|爱|娶)她(?![妈爸家的])/;
const MAN =
  /(?:^|[，。我俺跟和])(?:老公|丈夫|先生|男朋友|男友|前夫|前男友|孩子[他她]?爸)|(?<!别的)男[生孩方]|他[^，。他她]{0,4}(?:喜欢|爱|选)我|(?:追|喜欢|爱|嫁)他(?![妈爸家的们])/;
const FOR_KIN =
  /^(?:请问|想问|问|那个|[^，。]{1,5}(?=给)|[^，。]{1,5}的(?=儿子|孙子|女儿|闺女|孙女))?(?:[我俺给替帮]|家里?|的)*(?:(儿子|好?兄弟|哥们|战友|[大小]舅子|[表堂]?[弟哥]|侄子|孙子|外甥(?!女)|爸|叔)|(女儿|闺女|[表堂]?[妹姐]|侄女|孙女|外甥女|妈|姑|闺蜜))/;

/**
 * Whose line a loved one stands in. The categories are made for men and for women; their words tell of those who chose the other one,
 * or ask for a son. Whoever is named behind them is a rival: "她喜欢我还是喜欢他".
 */
function lovedIn(desc: string): Subject['line'] | undefined {
  const [woman, man] = [desc.search(WOMAN), desc.search(MAN)];
  if (woman !== man) return man < 0 || (woman >= 0 && woman < man) ? '妻财' : '官鬼';
  const [, son, daughter] = FOR_KIN.exec(desc) ?? [];
  return son ? '妻财' : daughter ? '官鬼' : undefined;
}

/** A question of love, by its own words. */
export function inLove(subject: Subject, desc: string): Subject {
  const found = askedInLove(subject, desc);
  return found.isParting ? found : {...found, line: lovedIn(desc) ?? subject.line};
}

function askedInLove(subject: Subject, desc: string): Subject {
  const [first] = ofMen.includes(subject) ? ofMen : ofWomen;
  const gist = gistOf(desc);
  if (WHICH_ONE.test(gist)) return {...firstOfTwo, line: first.line};
  if ((subject === ofMen[HEART] || subject === ofWomen[HEART] || /喜欢的/.test(gist)) && IS_TAKEN.test(gist))
    return {...subject, ...free};
  const otherwise = OTHERWISE.find(([words]) => words.test(gist));
  if (otherwise) return {...first, isUnion: false, ...otherwise[1]};
  if (PARTS.some(words => words.test(gist)) && !HOLDS_ON.test(gist)) return {...first, isUnion: false, ...parting};
  if (ASKS_FOR_HEART.test(gist)) return (ofMen.includes(subject) ? ofMen : ofWomen)[HEART];
  const deed = deedIn(askingIn(desc));
  if (deed) return {...first, ...deed, line: first.line, other: undefined, isUnion: false};
  const isMarriage = subject === ofMen[MARRIAGE] || subject === ofWomen[MARRIAGE];
  return isMarriage && TROUBLE.test(desc) ? {...subject, ...troubled} : subject;
}
