import type {Liuqing} from '../branches.ts';
import {clausesIn, withoutFigures} from './plainWords.ts';

/** Words for people, as 《增删卜易》 sorts them. Longer words that hold shorter ones come first. */
const WORDS: readonly [Liuqing, string][] = [
  [
    '官鬼',
    '孩子(?:他)?爸|孩子(?:他)?爹|老公|丈夫|我先生|(?<=^(?:想问)?)先生(?!说|您|好|算|看)|未婚夫|男朋友|男友|大伯子|小叔子',
  ],
  ['妻财', '孩子(?:他)?妈|孩子(?:他)?娘|老婆|妻子|我太太|(?<!老)太太|未婚妻|我媳妇|女朋友|女友|嫂子|弟媳|弟妹'],
  [
    '子孙',
    '儿子|女儿|闺女|儿媳|女婿|孩子|小孩|[此这]孩|小家伙|孙子|孙女|外孙|侄子|侄女|外甥|[大二]?宝宝|[大二]宝(?!贝)|宝贝(?=[不走丢])|小朋友|女孩|男孩|小姑娘|娃娃|(?<!遛)娃(?!哈)|那小子|徒弟|学生',
  ],
  ['兄弟', '[大小]舅子|[大小]姨子|妯娌|连襟|师兄|哥|弟|(?<![小空])姐|妹|朋友(?!圈)|闺蜜|室友|舍友|同学|同事|战友'],
  [
    '父母',
    '公婆|爸|妈(?!祖)|父亲|母亲|父母|爹|(?<![姑新婆板])娘(?![家们子胎])|(?<!老天)爷|奶奶|阿公|外公|外婆|姥|公公|婆婆|岳父|岳母|丈人|丈母|岳翁|(?<!老)叔|伯|姑姑|姑妈|[大二三四小]姑(?!子)|阿姨|[二三四五小老]姨(?!子)|大妈|(?<!大)姨妈|舅|婶|长辈|老人|老师|班主任|师父',
  ],
];

const PEOPLE = WORDS.map(([, words]) => words).join('|');
/** Whoever was born in the year of the dog says "我属狗". */
export const PETS =
  '(?<!属)(?:泰迪|金毛|刺猬|柯基|比熊|布偶|哈士奇|边牧|拉布拉多|猫(?!头鹰|腻)|狗|宠物|兔子|鹦鹉|仓鼠|乌龟)(?!年[运出生])';

/**
 * One after another, as in "朋友的妈妈". The back reference takes each word whole: to try "孩子爸" also as two people would double the
 * time with every such word in a question.
 */
const CHAIN = `(?:(?=(${PEOPLE}))\\1家?的?)+`;
const MINE = '(?:我家|我的|我)?';
/** How a question may begin before it names somebody. */
const OPENING = `^(?:请问|想问|问)?${MINE}[表堂]?`;

const relationOf = (word: string) => WORDS.find(([, words]) => new RegExp(`^(?:${words})`).test(word))![0];

/**
 * The person whom a question names first. "朋友的妈妈" is the mother, "我妈妈的戒指" is still about her: the subject of the question
 * decides whether that counts.
 */
export function personIn(words: string): Liuqing | undefined {
  // Their words don't tell whether it is a man or a woman.
  if (/^(?:我家?的?)?(?:老伴|爱人|对象|另一半)/.test(words)) return undefined;
  // Who has only recommended somebody isn't meant, nor a child who is looked after.
  const meant = words.replace(
    new RegExp(`(?:${PEOPLE})(?:给我)?(?:推荐|介绍)|[看带接送抱哄](?:着|了)?(?:孩子|孙子|孙女|外孙|娃)|上门女婿`, 'g'),
    '',
  );
  const chain = new RegExp(`(?:${PEOPLE})(?:家?的?(?:${PEOPLE}))*`).exec(meant)?.[0];
  const people = chain?.match(new RegExp(PEOPLE, 'g'));
  return people ? relationOf(people.at(-1)!) : undefined;
}

/** They say, give or do something, and somebody else is meant: "婆婆给我拜了菩萨", "老公嫌我的名字". */
const SPEAKER = new RegExp(
  `(?:${PEOPLE})+(?:妇|子|夫)?(?:都|也|就|老|又|总)?(?:给我|替我|帮我|陪我|约我|说|话[今我]|讲|劝|叫我|让我|要我|逼我|嫌(?!自己)|骂我|把|带我|拉我|送我|借我|找我|问我|信|查了|看过|推荐|介绍)[^，。]*|(?:${PEOPLE})+们|听[他她]们?的`,
  'g',
);
/** "跟女朋友吵架", "我是当老师的" */
const BESIDE = new RegExp(
  `(?:跟|和|与|同|向|像|被|[是当做]个?|靠|告诉|瞒着|没了?|死了)${MINE}老?(?:${PEOPLE})(?:们|的)?`,
  'g',
);
const ASKER = new RegExp(
  `(?<![给让叫对跟和替帮陪管等])我(?!们?家|的|该|要不要|怎么|应|能[做帮]|就?[想问]|很|好|担心|怕|这边|[大小老]?(?:${PEOPLE}))`,
);
const leadingIn = (words: string) => words.replace(SPEAKER, '').replace(BESIDE, '');

const askedAbout = (words: string) => personIn(leadingIn(clausesIn(words).at(-1) ?? ''));

/** Whose health it is. Long stories mention many: the question itself tells, or else the first of whom they tell is meant. */
export function patientIn(words: string): Liuqing | undefined {
  const told = leadingIn(words);
  const asking = clausesIn(words).at(-1) ?? '';
  if (MY_BODY.test(words)) return undefined;
  const isOfThem = /[他她]/.test(asking);
  return (
    askedAbout(words) ??
    (ASKER.test(asking) && !isOfThem ? undefined : personIn(told)) ??
    (isOfThem ? personIn(words) : undefined)
  );
}

const MY_BODY =
  /长了?一脸|(?:^|，)这脸|给我(?:做|动|开|打|拔)|我(?:这个?|的)?(?:病|腰|腿|头|胃|眼|心|肝|肺|手|脚|血|脸|身体|身子|嗓|牙|皮|脖|背|肩|膝|肾)(?!里|情)/;

/** Whose luck or name it is: the asker's, unless a question is about somebody else from its beginning. */
export function bearerIn(words: string, isName = false): Liuqing | undefined {
  const told = leadingIn(words);
  // Parents choose a name, and bear another one.
  if (isName && /我[是叫](?!做|个)/.test(words)) return undefined;
  if (isName && told.match(CHAINS)?.some(person => relationOf(person) === '子孙')) return '子孙';
  if (isName) return /^我?[表堂]?[弟妹哥姐]/.test(told) ? '兄弟' : undefined;
  const [self, other] = [told.search(ASKER), told.search(PERSON)];
  if (self >= 0 && self < other) return undefined;
  const [opening = ''] = clausesIn(told);
  const others = new Set(told.match(CHAINS)?.map(relationOf));
  const asking = clausesIn(words).at(-1) ?? '';
  const asked = askedAbout(words) ?? (/[他她]/.test(asking) ? personIn(words) : undefined);
  if (asked || ASKER.test(asking)) return asked;
  return others.size === 1 ? personIn(opening) : undefined;
}
const CHAINS = new RegExp(`(?:${PEOPLE})(?:家?的?(?:${PEOPLE}))*`, 'g');

const ABOUT_THEM =
  '该不该|能|会|今[天年]|明[天年]|后天|下周|下个月|最近|近来|一个人|自己|开车|什么时候|何时|是否|适合|怎么样|去|到|出差|出门|坐|飞|的(?:工作|事业|婚姻|感情|运势|前途|学业|成绩)';
const SUBJECT = new RegExp(`${OPENING}${CHAIN}(?:${ABOUT_THEM})`);

/** "儿子能考上吗" is about the son, "朋友介绍的工作" about the job. */
export const isAboutPerson = (words: string) => SUBJECT.test(words);

const GIVES = '介绍|给|送|借|让|叫|说|约|喊|拉我|带我|陪我|请我';
// "请问老师" only addresses a teacher.
const TOLD = new RegExp(`^${MINE}(?:${PEOPLE})(?!.{0,3}(?:${GIVES}|的|那[台个只条把]))(?!.*我该)`);
/** "弟弟被人拉去搞传销": where no matter is named, it is about the one who is spoken of. */
export const tellsOfPerson = (words: string) => TOLD.test(words);

const ASKED_FOR = new RegExp(`帮忙问|[替帮代](?:我|一?个)?[^，。]{0,2}(?:${PEOPLE}|人)[^，。]{0,4}[问算占测看]`);
/** Who only looks on has no part in it. */
const LOOKS_ON = '[咋怎]么?看|看(?!上)|觉得|担心|怕|不放心|发?愁|着急|想问|不同意';
const OF_OTHERS = new RegExp(`${OPENING}${CHAIN}(?!.{0,3}(?:${GIVES}))(?!.*我(?!${LOOKS_ON}))`);
const SPOUSE = new RegExp(`${OPENING}(?:${[WORDS[0][1], WORDS[1][1]].join('|')})`);
/** "闺蜜和她男友能复合吗": the asker has no part in it. A friend who is asked for money or love is the other side. */
export const isForFriend = (words: string, mayBeOtherSide: boolean) =>
  ASKED_FOR.test(words) || (!mayBeOtherSide && OF_OTHERS.test(words) && !SPOUSE.test(words));

/** Nobody but a pet: "妈妈的猫", though not "儿子带狗出门". */
export const isOfPet = (words: string) =>
  PET.test(words) && !/[狗猫](?:咬|抓[伤破])/.test(words) && !PERSON.test(words.replace(OWNERS, ''));
const PET = new RegExp(PETS);
const PERSON = new RegExp(PEOPLE);
const OWNERS = new RegExp(`(?:(?=(${PEOPLE}))\\1)+家?养?的`, 'g');

/** Only the living get lost so; things are merely lost. */
const GONE = /走失|走丢|走散|离家出走|人不见了|人没了(?!也|还|就)|找不(?:到|着)回家|不知道回家/;
/** A shop that takes the money and falls silent is a matter of the money. */
const SURELY_MISSING =
  /(?<!玩|客服|[店商卖]家|老板|公司|中介|平台|账号)失踪|下落不明|不知去向|没影了|被[^，。]{0,4}(?:拐|带走|抱走|接走)/;
const SOMEBODY = new RegExp(`${PEOPLE}|老伴|[他她]|人`);
const OUT_OF_REACH =
  /失联|出走|没有?联系上|联系不(?:上|到)|(?<![院服])(?:电话|手机)(?:也|都|一直)?(?:不接|没人接|打不通|关机)|没带手机|躲(?:起来|出去)|[没不]见人影|没到(?:家|学校|$|，)|找不(?:到|着)[他她人]|没(?:有|了)?(?:任何)?(?:音讯|音信|消息)|没信号|人影|不知道?(?:去哪|在哪|跑哪)|电话也?不通|自己[^，。]{0,4}(?:出去|跑出去|走)了|人找不(?:到|着)|跟[^，。]{0,6}[走跑]了|留(?:了|下)[^，。]{0,3}(?:纸条|信)[^。]*走/;
/** "没回我消息" is silence, not absence. */
const NOT_BACK =
  '(?:(?<!又)没|没有|未|(?<!回)不)(?:见)?回(?!我|复|应|信|微信|消息|信息|答|电话|款|本|过|家吃|来了[吗么])';
const NOT_HOME = new RegExp(
  `(?:${PEOPLE})[^的，。]{0,6}(?:(?<![看听瞧])不见了|丢了|没找到|没回家|没回来|找不到)(?!好?工作|对象|手机|钱|包|东西)|(?:${PEOPLE})(?!.{0,2}的).*(?:${NOT_BACK}|没(?:有)?到家|(?:出门|下楼|出去|进山|下河|上山)[^。]*(?:到现在|没出来|没下来)|没去过$|说好(?![^，。]*(?:[年月节假]|周末))[^，。]*[回到下](?!.*(?:[又再]拖|推迟|延期|改签|什么时候|何时|几时|哪天))|跑出去了)`,
);

/** Somebody can't be found. A silent lover or debtor is only silent: there it takes plainer words. */
export const isMissing = (words: string, takesPlainWords: boolean) => {
  // "外婆养的小狗走丢了，外婆哭了一天"
  const lost = clausesIn(words).find(clause => GONE.test(clause));
  if (isOfPet(words) || (lost && isOfPet(lost))) return false;
  if (GONE.test(words) || (SURELY_MISSING.test(words) && SOMEBODY.test(words))) return true;
  return !takesPlainWords && ((OUT_OF_REACH.test(words) && SOMEBODY.test(words)) || NOT_HOME.test(words));
};

const ILL =
  /(?<![毛灾暗])(?<!月)病(?!毒|没灾)|癌|肿瘤|出院|昏迷|中风|高烧|发烧|发热|咳嗽|炎(?!热)|(?<![头心])疼(?!我|[他她谁]|爱|孙|小)|(?<!心)痛(?![苦快])|晕倒|呕吐|受伤|摔[伤倒]|摔了?一跤|胸闷|胸口|心慌|冷汗|喘不上|拉肚子|出血|便血|(?<![得到])吐血|头晕|中毒|过敏|血压|血糖|心脏|瘤|孕吐|(?<!天上)[掉摔]下来|起了?个包|伤口|流血|不会说话|不会走路|发育|抑郁|骨折|医院|医生|(?<!采)药(?![店房材膳]|[^，。]{0,3}生意)|黄疸|糖尿|宫外孕|虚汗|包块|疫苗|硬块|肿块|结节|硬化|艾滋|胰岛素|透析|黑便|偏方|抽筋|抽搐|胎停|胎动|[狗猫蛇鼠][^，。]{0,3}(?:咬(?!鞋|沙发|东西|家具)|抓[伤破了])|被[^，。]{0,3}咬|狂犬|自闭|看不见(?=了|$|，|东西)|听不见(?=了|$|，|声音)|失明|耳聋|[变瞎]瞎了|[胃肠]镜|插管|拔管|靶向|开刀|符水|脑梗|症(?!结)|[肾肝肺]不好|(?:头|脸|眼|手(?![链串镯表机])|(?<!戒)指(?!甲)|胳膊|腿|脚|肚子|腰|背)[^，。]{0,4}(?:断|流血|发麻|肿|烂|裂|烫伤|没知觉)|体检[^。]*(?:结果|报告|异常|查|指标)|复查|孕检|产检|康复|身体(?:怎么样|好|健康|能)/i;
/** Somebody who would leave their job to care for a patient asks about the job. */
const CARES_FOR = /(?:辞职|请假|工作)[^。]*照顾|照顾[^。]*(?:辞职|请假|工作)/;
/** "妈妈能挺过来吗": a life is at stake, though no illness is named. */
const MAY_DIE = new RegExp(`(?:${PEOPLE}|[他她])[^，。]{0,4}(?:[挺撑熬]得?过[来去这]|还?有救)`);
const RECOVERS = /好起来|[会能]好(?!好)|好得[了快]|[挺撑熬扛]得?过|要紧|严重|有救|有用|有效|没事吧|恢复|治/;
/** An illness may only be told of: "孩子发烧我还在打包，货卖得掉吗". */
export const asksOfHealth = (words: string) =>
  isIll(words) && (isIll(clausesIn(words).at(-1) ?? '') || RECOVERS.test(clausesIn(words).at(-1) ?? ''));
export const isIll = (words: string) => {
  const plain = withoutFigures(words);
  return [ILL, IN_TREATMENT, MAY_DIE].some(signs => signs.test(plain)) && !CARES_FOR.test(words);
};

const IN_TREATMENT = /ICU|剖[腹宫]产|分娩|住院|抢救|出院|手术|(?:[做装放][^，。]{0,3}|心脏)支架|化疗|放疗|确诊/i;
/** Patients in hospital aren't told to see a doctor soon. */
export const isTreated = (words: string) => IN_TREATMENT.test(words) || /移植|(?<!没)(?<!没有)查出/.test(words);

const ALARMING =
  /联系不|没(?:有)?(?:联系|消息|音讯)|(?<!年)没(?:有)?(?:回|到)|打不通|不接|没接|关机|失联|失踪|走[失丢]|不见|跑出去|出走|活着|报警|躲|赌(?!气)|[不没]?赢|套了|逃出|缅甸|缅北|柬埔寨|塌|翻[没了]|舟覆|沉船|打仗|大[风浪]|暴雨|山洪|冲走|地震|塌方|被?困在|车祸|意外|出事|获救|受伤|生病|发烧/;
/** Somebody is away from home, and nothing says that they are in trouble. */
export const isExpected = (words: string) => Boolean(words) && !ALARMING.test(words);
