import type {Liuqing} from '../branches.ts';

/** Words for people, as 《增删卜易》 sorts them. Longer words that hold shorter ones come first. */
const WORDS: readonly [Liuqing, string][] = [
  ['官鬼', '孩子(?:他)?爸|孩子(?:他)?爹|老公|丈夫|我先生|未婚夫|男朋友|男友|大伯子|小叔子'],
  ['妻财', '孩子(?:他)?妈|孩子(?:他)?娘|老婆|妻子|我太太|太太|未婚妻|女朋友|女友|嫂子|弟媳|弟妹'],
  [
    '子孙',
    '儿子|女儿|闺女|儿媳|女婿|孩子|小孩|孙子|孙女|外孙|侄子|侄女|外甥|宝宝|女孩|男孩|小姑娘|娃娃|我娃|徒弟|学生',
  ],
  ['兄弟', '哥|弟|(?<![小空])姐|妹|朋友|闺蜜|室友|舍友|同学|同事|战友'],
  [
    '父母',
    '爸|妈|父亲|母亲|父母|爹|老娘|爷|奶奶|外公|外婆|姥|公公|婆婆|岳父|岳母|叔|伯|姑姑|姑妈|大姑|阿姨|姨妈|舅|长辈|老人|老师|师父',
  ],
];

const ANY = WORDS.map(([, words]) => words).join('|');
const PETS = '猫|狗|宠物|兔|鹦鹉|仓鼠|乌龟';

const relationOf = (word: string) => WORDS.find(([, words]) => new RegExp(`^(?:${words})`).test(word))![0];

/**
 * The person whom a question names first. "朋友的妈妈" is the mother, "我妈妈的戒指" is still about her: the subject of the question
 * decides whether that counts.
 */
export function personIn(words: string): Liuqing | undefined {
  const chain = new RegExp(`(?:${ANY})(?:家?的?(?:${ANY}))*`).exec(words)?.[0];
  const people = chain?.match(new RegExp(ANY, 'g'));
  return people ? relationOf(people.at(-1)!) : undefined;
}

const ABOUT_THEM =
  '能|会|今年|明年|最近|近来|什么时候|何时|是否|适合|怎么样|去|到|出差|出门|坐|飞|的(?:工作|事业|婚姻|感情|运势|前途|学业|成绩)';
const SUBJECT = new RegExp(`^(?:请问|想问|问|我家|我的|我)?(?:(?:${ANY})家?的?)+(?:${ABOUT_THEM})`);

/** "儿子能考上吗" is about the son, "朋友介绍的工作" about the job. */
export const isAboutPerson = (words: string) => SUBJECT.test(words);

/** Nobody but a pet: "妈妈的猫", though not "儿子带狗出门". */
export const isOfPet = (words: string) =>
  new RegExp(PETS).test(words) && !new RegExp(ANY).test(words.replace(new RegExp(`(?:${ANY})+家?养?的`, 'g'), ''));

/** Only the living get lost so; things are merely lost. */
const GONE = /走失|走丢|离家出走|人不见了/;
const SURELY_MISSING = /失踪|下落不明/;
const SOMEBODY = new RegExp(`${ANY}|[他她]|人`);
const OUT_OF_REACH = /失联|出走|没有?联系上|联系不(?:上|到)/;
const NOT_HOME = new RegExp(`(?:${ANY})[^的，。]{0,4}(?:不见了|没回家|没回来|找不到)`);

/** Somebody can't be found. A silent lover or debtor is only silent: there it takes plainer words. */
export const isMissing = (words: string, takesPlainWords: boolean) => {
  if (isOfPet(words)) return false;
  if (GONE.test(words) || (SURELY_MISSING.test(words) && SOMEBODY.test(words))) return true;
  return !takesPlainWords && ((OUT_OF_REACH.test(words) && SOMEBODY.test(words)) || NOT_HOME.test(words));
};

const ILL =
  /(?<!毛)病(?!毒)|癌|肿瘤|手术|住院|出院|化疗|放疗|抢救|昏迷|ICU|中风|高烧|发烧|发热|咳嗽|炎(?!热)|(?<!头)疼|(?<!心)痛(?![苦快])|晕倒|呕吐|受伤|摔伤|抑郁|骨折|医院|医生|吃药|用药|体检|复查|康复|身体(?:怎么样|好|健康|能)/i;
export const isIll = (words: string) => ILL.test(words);

const DESPAIR = /自杀|轻生|不想活|想死(?!你)|[我你他她人][^，。]{0,6}活不下去|寻短见|割腕|跳楼(?!价)/;
export const isDesperate = (words: string) => DESPAIR.test(words);
