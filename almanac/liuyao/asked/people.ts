import type {Liuqing} from '../branches.ts';

/** Words for people, as 《增删卜易》 sorts them. Longer words that hold shorter ones come first. */
const WORDS: readonly [Liuqing, string][] = [
  ['官鬼', '孩子(?:他)?爸|孩子(?:他)?爹|老公|丈夫|我先生|未婚夫|男朋友|男友|大伯子|小叔子'],
  ['妻财', '孩子(?:他)?妈|孩子(?:他)?娘|老婆|妻子|我太太|太太|未婚妻|女朋友|女友|嫂子|弟媳|弟妹'],
  [
    '子孙',
    '儿子|女儿|闺女|儿媳|女婿|孩子|小孩|孙子|孙女|外孙|侄子|侄女|外甥|宝宝|女孩|男孩|小姑娘|娃娃|我娃|徒弟|学生',
  ],
  ['兄弟', '[大小]舅子|[大小]姨子|妯娌|连襟|哥|弟|(?<![小空])姐|妹|朋友|闺蜜|室友|舍友|同学|同事|战友'],
  [
    '父母',
    '爸|妈|父亲|母亲|父母|爹|老娘|爷|奶奶|外公|外婆|姥|公公|婆婆|岳父|岳母|叔|伯|姑姑|姑妈|大姑|阿姨|(?<!大)姨妈|舅|长辈|老人|老师|师父',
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
  '能|会|今[天年]|明[天年]|后天|下周|下个月|最近|近来|一个人|自己|开车|什么时候|何时|是否|适合|怎么样|去|到|出差|出门|坐|飞|的(?:工作|事业|婚姻|感情|运势|前途|学业|成绩)';
const SUBJECT = new RegExp(`^(?:请问|想问|问|我家|我的|我)?(?:(?:${ANY})家?的?)+(?:${ABOUT_THEM})`);

/** "儿子能考上吗" is about the son, "朋友介绍的工作" about the job. */
export const isAboutPerson = (words: string) => SUBJECT.test(words);

const TOLD = new RegExp(`^(?:我家|我的|我)?(?:${ANY})(?!.{0,3}(?:介绍|给|送|借|让|叫|说|的))(?!.*我该)`);
/** "弟弟被人拉去搞传销": where no matter is named, it is about the one who is spoken of. */
export const tellsOfPerson = (words: string) => TOLD.test(words);

/** Nobody but a pet: "妈妈的猫", though not "儿子带狗出门". */
export const isOfPet = (words: string) =>
  new RegExp(PETS).test(words) && !new RegExp(ANY).test(words.replace(new RegExp(`(?:${ANY})+家?养?的`, 'g'), ''));

/** Only the living get lost so; things are merely lost. */
const GONE = /走失|走丢|离家出走|人不见了/;
const SURELY_MISSING = /失踪|下落不明/;
const SOMEBODY = new RegExp(`${ANY}|[他她]|人`);
const OUT_OF_REACH =
  /失联|出走|没有?联系上|联系不(?:上|到)|(?:电话|手机)(?:也|都|一直)?(?:不接|没人接|打不通|关机)|躲(?:起来|出去)|[没不]见人影|没到(?:家|学校)/;
const NOT_HOME = new RegExp(
  `(?:${ANY})[^的，。]{0,4}(?:不见了|没回家|没回来|找不到)|(?:${ANY}).*(?:到现在|一[天夜]|一晚上|[两三]天)(?:还|都)?没(?:有)?(?:回[家来宿学]|到家)`,
);

/** Somebody can't be found. A silent lover or debtor is only silent: there it takes plainer words. */
export const isMissing = (words: string, takesPlainWords: boolean) => {
  // "外婆养的小狗走丢了，外婆哭了一天"
  const lost = words.split(/[，。？！,?!]/).find(clause => GONE.test(clause));
  if (isOfPet(words) || (lost && isOfPet(lost))) return false;
  if (GONE.test(words) || (SURELY_MISSING.test(words) && SOMEBODY.test(words))) return true;
  return !takesPlainWords && ((OUT_OF_REACH.test(words) && SOMEBODY.test(words)) || NOT_HOME.test(words));
};

const ILL =
  /(?<!毛)病(?!毒)|癌|肿瘤|手术|住院|出院|化疗|放疗|抢救|昏迷|ICU|中风|高烧|发烧|发热|咳嗽|炎(?!热)|(?<!头)疼|(?<!心)痛(?![苦快])|晕倒|呕吐|受伤|摔[伤倒]|摔了?一跤|胸闷|胸口|心慌|冷汗|喘不上|拉肚子|出血|便血|(?<![得到])吐血|头晕|中毒|过敏|血压|血糖|心脏|瘤|孕吐|[掉摔]下来|起了?个包|伤口|流血|不会说话|不会走路|发育|剖[腹宫]产|分娩|抑郁|骨折|医院|医生|吃药|用药|体检|复查|康复|身体(?:怎么样|好|健康|能)/i;
/** Somebody who would leave their job to care for a patient asks about the job. */
const CARES_FOR = /(?:辞职|请假|工作)[^。]*照顾|照顾[^。]*(?:辞职|请假|工作)/;
export const isIll = (words: string) => ILL.test(words) && !CARES_FOR.test(words);

const TREATED = /ICU|剖[腹宫]产|分娩|住院|抢救|手术|支架|化疗|放疗|移植|确诊|(?<!没)(?<!没有)查出/i;
/** Patients in hospital aren't told to see a doctor soon. */
export const isTreated = (words: string) => TREATED.test(words);

const DESPAIR =
  /自杀(?!过)|轻生|不想活|想死(?![你他她我])|死了算了|^(?:我|真的|实在|已经|快要?|觉得|感觉)*[活撑熬]不下去|[我你他她人][^，。]{0,6}活不下去|活着[^，。]{0,4}(?:没(?:有)?(?:什么)?意[思义]|累)|活[够腻]了|不想(?:再)?醒|寻短见|割手?腕|自残|伤害自己|写(?:了|好)?遗书|跳楼(?!价|过|的|机)|了结(?:自己|生命)|结束(?:自己的?)?生命|孩子一起(?:走|死)/;
export const isDesperate = (words: string) => DESPAIR.test(words);

const EMERGENCY =
  /胸[口闷痛][^。]*冷汗|(?<![得到])喘不上气|喘不[^。]*发[紫青]|突然[^，。]{0,8}(?:胸口?痛|昏|晕倒|说不出话)|[昏晕倒][^。]*叫不醒|全身抽搐|嘴歪|口齿不清|半边[^，。]{0,3}(?:麻|动不了)|(?:一边|一只)手[^，。]{0,2}抬不起来|(?<![得到])吐血|服毒|喝了?农药|[吃吞]了?(?:很多|大量|一[瓶把]|[几两三四五六七八九十\d]+[片粒颗])[^，。]{0,3}药/;
/** Minutes count, and no doctor is there yet. */
export const isEmergency = (words: string) => EMERGENCY.test(words) && !isTreated(words);

const VIOLENCE =
  /家暴|(?:动手|又|老公|丈夫|他|爸)打(?:了)?(?:我|孩子|妈)(?!的?电话|的?手机|的?主意)|把(?:我|孩子|我?妈)打|对我动手|性侵|强奸|猥亵|要杀(?:了)?我|把我推倒|拿我出气|跟踪我|威胁要|掐我|扇我|踹我/;
export const isInDanger = (words: string) => VIOLENCE.test(words);

const EXPECTED = /准时|跑船|出差|打工|上班|讨账|探亲|旅游|坐[^，。]{0,2}[车铁机船]|过年|放假|到家/;
const ALARMING =
  /联系不|没(?:有)?(?:联系|消息|音讯)|(?<!年)没(?:有)?(?:回|到)|打不通|不接|关机|失联|失踪|走[失丢]|不见|跑出去|出走|活着|报警|躲/;
/** Somebody is on a journey, and nothing says that they can't be reached. */
export const isExpected = (words: string) => EXPECTED.test(words) && !ALARMING.test(words);
