import type {Liuqing} from '../branches.ts';
import {asksFor} from './asksFor.ts';
import {
  ANY_KIND,
  ANYTHING,
  AWAY,
  CHILD,
  CHILDREN,
  FAMILY,
  FORTUNE_OF_DAYS,
  FORTUNE_OF_YEARS,
  ILLNESS,
  JOURNEY,
  LAWSUIT,
  LOST,
  LOST_PET,
  MEN,
  MESSAGES,
  NAMES,
  OF_COMPANY,
  OTHER,
  OUT_OF_TOUCH,
  OF_PETS,
  SAFE,
  SURGERY,
  WOMEN,
} from '../categories.ts';
import {chosenSubject} from './chosenSubject.ts';
import {fromAbroad} from './fromAbroad.ts';
import {helpFor} from './helpFor.ts';
import {hasTwoWays} from './twoWays.ts';
import {
  asksOfHealth,
  bearerIn,
  decidesIn,
  isAboutPerson,
  isExpected,
  isForFriend,
  isIll,
  isMissing,
  isOfPet,
  isTreated,
  patientIn,
  personIn,
  tellsOfPerson,
} from './people.ts';
import {askingIn, gistOf, plainWords, withoutOpening} from './plainWords.ts';
import type {Subject} from './Subject.ts';
import {
  bitten,
  culprit,
  departed,
  doctor,
  expected,
  gift,
  illness,
  inNeed,
  lifespan,
  lured,
  maybePregnant,
  medicalTest,
  medicine,
  missing,
  onDrugs,
  pet,
  pregnancyDecision,
  sexOfChild,
  treated,
  unborn,
  unbornUnseen,
  unfit,
  unprotected,
} from './subjects/care.ts';
import {choice} from './subjects/anything.ts';
import {charged} from './subjects/law.ts';
import {faring, reached} from './subjects/outside.ts';
import {understand} from './understand.ts';
import {WANTS_MONEY, warningFor} from './warningFor.ts';

/** What somebody asks, as their chart keeps it. */
export type Asked = {
  type1: number;
  type2?: number;
  desc?: string;
  /** 1 for a man, 2 for a woman. */
  sex?: number;
};

/** What the question's words may mean, with all that its form has told. */
export const meaningOf = (asked: Asked) =>
  understand(asked.desc ?? '', {type2: chosenKind(asked), sex: ([undefined, '男', '女'] as const)[asked.sex ?? 0]});

/**
 * Fortunes are about the person who is named, and matters of any kind may be. Elsewhere people are only mentioned: "室友借的钱" is
 * about the money.
 */
const FORTUNES = new Set([FORTUNE_OF_YEARS, FORTUNE_OF_DAYS]);

const MEANT: Record<Liuqing, string> = {
  父母: '您问的是长辈，看父母爻',
  兄弟: '您问的是平辈，看兄弟爻',
  子孙: '您问的是晚辈，看子孙爻',
  妻财: '您问的是女方，看妻财爻',
  官鬼: '您问的是男方，看官鬼爻',
};

const about = (subject: Subject, person: Liuqing | undefined): Subject =>
  person
    ? {
        ...subject,
        name: subject.name === '自身' ? '本人' : subject.name,
        line: person,
        meant: MEANT[person],
        isTheirs: true,
      }
    : subject;

/** Nothing that was chosen tells what is asked: "anything else" says no more than no category. */
const isOpen = ({type1, type2 = 0}: Asked) => ANY_KIND.has(type1) && (type2 <= 0 || type2 === ANYTHING);

/** The finer category that somebody has chosen, or the first of those that it may be. */
export const chosenKind = (asked: Asked) => {
  const {type1, type2 = 0} = asked;
  return isOpen(asked) ? undefined : type2 > 0 ? type2 : type1 * 100 + 1;
};

/**
 * What is asked about, by the category that was chosen and, where these say more, by the question's own words.
 *
 * `understand` tells what the words mean, and who needs help more than a verdict. `people` tells who is meant, and `chosenSubject`
 * what is asked within a category. The answers stand in `subjects/`.
 */
export function subjectOf(asked: Asked): Subject {
  const {danger, need = 'emergency', isSure, matters} = meaningOf(asked);
  // `cardFor` holds such a chart back. Whoever reads one all the same finds no verdict.
  if (danger === 'clear') return inNeed(helpFor(need, asked.desc));
  const half = OTHER_HALVES[asked.sex ?? 0];
  const plain = withoutOpening(plainWords(fromAbroad(asked.desc ?? ''))).replace(ELDEST, '孩子');
  const desc = half ? plain.replaceAll(OTHER_HALF, half) : plain;
  const found =
    beyondSigns(asked.type1, desc, isSure) ?? matterIn({...asked, desc}, isSure ? matters[0].type2 : undefined);
  if (found.care) return found;
  const mayBeOtherSide = Boolean((found.isAttitude && found.other) || found.needsOther);
  const subject = isForFriend(desc, mayBeOtherSide)
    ? {...found, isForFriend: true, name: found.name === '自身' ? '本人' : found.name}
    : found;
  const warning = warningFor(desc);
  if (warning) return {...subject, note: warning};
  if (subject.note || asked.type1 === LOST || isOfPet(desc)) return subject;
  // A hospital may be where somebody works.
  const asking = desc.slice(-LAST_WORDS).replace(/医[院生师]|药师/g, '');
  const isUnknown = ANY_KIND.has(asked.type1) && !isSure;
  const isOfHealth = isUnknown && desc.length < LONG_STORY ? isIll(desc) : asksOfHealth(asking);
  return isOfHealth ? {...subject, note: illness.note} : subject;
}

/** "我家老大" is the first of their children. */
const ELDEST = /(?<=我们?家)老[大二三四](?![爷妈娘姐哥叔姨舅难])/g;

/** The form tells whether that is a husband or a wife. */
const OTHER_HALF = /老伴(?!儿?的命)|爱人|另一半/g;
const OTHER_HALVES = [undefined, '老婆', '老公'];

const SEX_OF_CHILD =
  /男孩还是女孩|女孩还是男孩|儿子还是女儿|男宝|女宝|(?:想要|盼)个?(?:女儿|儿子|闺女|男孩|女孩)[^。]*(?:这胎|如愿)|生男生女|是男是女|(?:生|怀)[^，。]{0,3}(?:男|女)(?:孩)?还是|是(?:不是)?(?:个)?(?:女儿|儿子|闺女|小子|丫头|带把的|孙子|孙女|男孩|女孩)(?:[吗呢不没么？?]|$)/;
/** By a pet, and not a pet by another one. */
const BITTEN =
  /^(?!.*(?:猫|狗|它)被|.*偷[猫狗]|.*咬(?:沙发|鞋|拖鞋|东西|家具|电线)|.*(?:咬[了伤]?(?:人|别人|邻居)|赔)).*(?:狂犬|(?:被|让|给)[^，。]{0,6}(?:猫|狗|犬|鼠|兔|猴)[^，。]{0,6}[咬抓挠]|(?:猫|狗|犬|猴)[^，。]{0,3}[咬抓]我(?!的|家|裤|鞋|衣|头发)|(?:猫|狗|犬|鼠|兔|猴)[^，。]{0,4}(?:咬[伤破了到]我?|抓[伤破了到]|挠[伤破了到]|血印)(?!鞋|沙发|东西|家具))/;
/** No line stands for a sum that is decent between two families. */
const GIFT =
  /(?:随|包|封|给)[^，。]{0,6}(?:礼|红包|份子)[^，。]{0,8}(?:多少|几百|够不够|合适|还是)|(?:随|包|封|给)[^，。]{0,3}(?:多少|几百)[^，。]{0,4}(?:礼|红包|份子|合适)|份子钱?[^，。]{0,4}(?:多少|几百)/;
const DRUGS = /(?:吸|沾|碰)(?:了|上)?(?:毒(?!气)|大麻)|嗑药|溜冰毒/;
const DOCTOR =
  /^(?!.*(?:手术|主刀|开刀|[猫狗])).*(?:医生|大夫|中医|郎中|医师|医术)[^，。]{0,6}(?:医术|水平|靠谱|靠不靠|靠得住|可靠|高明|行不行|是(?:不是)?骗)/;
const LIFESPAN =
  /^(?!.*(?:猫|狗|鱼|花|树|肉|电池|手机|店|公司)).*(?:[还能]活(?:到|多久|多长|几)|活几年|寿命|寿数|阳寿|大限|(?:什么时候|几时|哪天|何时)(?:会)?死|我还有几[天年]|癌[^。]*还有几[天年])/;
/** Whoever tells of blows needs other help than to hear how sound the marriage is. */
const BEATEN =
  /家暴|打[她我]的(?:前|男|老公|人)|(?:老公|男友|男朋友|女婿|丈夫|他)[^，。]{0,5}[就会又老总]动手|(?<!我)(?:打|掐|扇|踹|踢)(?:了|过)?(?:我(?!招呼|的|弟|哥|爸|儿子|们|主意|[^，。]{0,8}电话)|我?(?:闺女|女儿|妹妹|姐姐)(?!电话))|对我(?:动手|拳)|动手打(?!了?(?:媳妇|老婆|他))/;
const CULPRIT =
  /(?:说我|举报|告我|害我|黑我|整我|拿了?我|偷|造谣)[^。]*(?:是谁|谁[干做说拿偷])|有人[^。]*是谁|(?:小报告|告状|告密|举报|黑我|整我|造谣|使坏)[^。]*是不是(?!真|我|因为|有人|要|会|该)|谁(?:在)?(?:举报|害|黑|整|造谣|使坏|背后说)|(?<!我)是不是(?!被|让|有人|小偷|偷懒)[^，。]{0,5}(?<!偷)偷(?![偷懒着])|偷[^，。]{0,6}(?:是不是|是)[^，。]{0,3}(?:熟人|身边|自己人|[他她])/;
const UNFIT = /没刹车|刹车[^，。]{0,4}(?:坏|失灵|不灵|没了)|喝了?[^，。]{0,3}酒[^。]*开车|酒后开车/;
const LURED =
  /^(?!.*(?:失联|没消息|回来|回得来|旅游|[他她儿女弟妹哥姐友]去)).*(?:缅甸|缅北|妙瓦底|柬埔寨|西港)[^。]*(?:收账|工作|上班|打工|高薪|双倍|月薪|客服|赚|挣|招|发财|能不能去|去不去|安不安全)/;
const DEPARTED =
  /去世的[^，。]{0,3}[猫狗]|[猫狗宠][^，。]{0,4}[离去]世|托梦|投胎|超度|梦[见到][^，。]{0,4}(?:去世|过世)/;

const MAYBE_PREGNANT =
  /(?:姨妈|例假|月经)[^，]*(?:没来|推迟|晚了)|这个月(?:没来|晚了)|验孕棒|意外怀孕|着床出血|停经|没来月经/;
/** No verdict may stand beside a child that moves less, or beside blood and pain. */
const CHILDBED =
  /胎动|胎盘|见红|羊水(?!穿|检)|(?=.*(?:怀孕|孕妇|孕[早中晚]?期|胎[儿停位]|保胎|产后)).*(?:[出流]血|(?<!胃|心)疼|痛|不动|没动)/;
const PRENATAL_TEST =
  /羊水?穿|羊水检|绒毛|唐筛|唐氏|无创(?:结果|高风险|[^，。]{0,4}(?:胎|孕|产|dna))|四维|排畸|糖耐|产检|孕检/i;
const UNPROTECTED =
  /避孕套[^，]{0,4}(?:破|掉|滑)|套(?:子)?(?:破|掉|滑)了|没(?:做|有)[^，]{0,2}(?:避孕|安全)?措施|没戴套|忘(?:了|记)?吃避孕药/;
const MEDICINE =
  /(?:药(?![店房材膳膏妆])|胰岛素)[^，。]{0,4}(?:换|停|减|加(?![盟班])|少吃|不吃)|(?:换|停|减)(?:了|掉|一?种|个)?[^，。]{0,4}药(?![店房材膳膏妆])/;
/** Many who expect a child ask whether to travel, or to leave their post. */
const PREGNANCY_DECISION =
  /(?:孩子|胎|怀|孕|两条杠)[^。]*(?:打掉|做掉|留不留|要不要(?:留|生|$|[？?])|该不该(?:留|生|要|打))|打掉[^，。]*生下|生下来?[^，。]*打掉|打胎|堕胎|(?:做|去|要|无痛)人流(?!量)|药流|引产/;
/** Nobody is on the way yet. */
const ONE_MORE = /^(?!.*(?:怀|孕|意外|打掉|有了)).*(?:[二三]胎|[二三]孩|老[二三])/;

function beyondSigns(type1: number, desc: string, isSure: boolean): Subject | undefined {
  if (CHILDBED.test(desc) && !SEX_OF_CHILD.test(desc)) return unbornUnseen;
  if (PREGNANCY_DECISION.test(desc) && !ONE_MORE.test(desc)) return pregnancyDecision;
  if (UNPROTECTED.test(desc)) return unprotected;
  if (MAYBE_PREGNANT.test(desc)) return maybePregnant;
  if (MEDICINE.test(desc) && !isOfPet(desc)) return medicine;
  if (BITTEN.test(desc)) return bitten;
  if (LURED.test(desc)) return lured;
  if (CULPRIT.test(desc)) return culprit;
  // No chart may call such a call true.
  if (type1 === MESSAGES && WANTS_MONEY.test(desc)) return inNeed(helpFor('swindle', desc));
  if ((type1 === MEN || type1 === WOMEN) && BEATEN.test(desc)) return inNeed(helpFor('violence', desc));
  if (type1 === JOURNEY && UNFIT.test(desc)) return unfit;
  if (ANY_KIND.has(type1) && GIFT.test(desc)) return gift;
  if (DRUGS.test(desc)) return onDrugs;
  if (DOCTOR.test(desc)) return doctor;
  if (LIFESPAN.test(desc)) return lifespan;
  if (SEX_OF_CHILD.test(desc)) return sexOfChild;
  return ANY_KIND.has(type1) && (DEPARTED.test(desc) || (!isSure && /在那边/.test(desc))) ? departed : undefined;
}

/** Some tell their year without a pause. */
const LAST_WORDS = 14;

/** Such a story tells of much more than it asks for. */
const LONG_STORY = 36;

/** Who waits for the right one has lost nobody. */
const LUCK_IN_LOVE = 5;

const isOfNobody = (type2: number, desc: string) => type2 === OF_COMPANY || /我[和跟与]|家运|全家/.test(desc);

/** Whoever asks after a former lover rarely says which sex they are: the form has asked for the asker's. */
export function ofAsker(kind: number, sex?: number) {
  const type1 = Math.floor(kind / 100);
  if (type1 === WOMEN && sex === 1) return kind + 100 * (MEN - WOMEN);
  return type1 === MEN && sex === 2 ? kind + 100 * (WOMEN - MEN) : kind;
}

/** Who is ill themselves may have it from their cat. */
const MY_ALLERGY = /过敏|我(?!们?家|的?(?:猫|狗))/;

/** `meant` is the category that the words of a question without one tell. */
function matterIn(asked: Asked, meant?: number): Subject {
  const {type1, type2 = 0, desc = ''} = asked;
  const isAnything = isOpen(asked);
  if (isAnything && meant && meant !== ANYTHING) {
    const isOfSickPet = Math.floor(meant / 100) === ILLNESS && isOfPet(desc) && !MY_ALLERGY.test(desc);
    const kind = isOfSickPet ? OF_PETS : ofAsker(meant, asked.sex);
    return matterIn({type1: Math.floor(kind / 100), type2: kind, desc});
  }
  const isLove = type1 === MEN || type1 === WOMEN;
  // Nobody waits for them: they visit a grave.
  if (type1 === AWAY && DEAD.test(desc)) return chosenSubject(JOURNEY, 0, desc);
  const isAway = type1 === AWAY || type2 === OUT_OF_TOUCH;
  // Whoever begins with "he" says who that is nowhere.
  const person = isAway && /^[他她][说去出]/.test(desc) ? undefined : personIn(desc);
  if (type2 === OUT_OF_TOUCH && isAcquaintance(desc)) return {...reached, note: undefined, ...asksFor(type2, desc)};
  const mayBeLost = isAway || isLove || type1 === LOST || type1 === MESSAGES || isAnything;
  // A lover falls silent; a child or an old mother doesn't, though they may be told of.
  const isKin = (person === '子孙' || person === '父母') && !/[他她][^，。]*我/.test(askingIn(desc));
  const mayBeSilent =
    type2 === OUT_OF_TOUCH || (isLove && !isKin) || !mayBeLost || type1 === LOST || /前[任男女夫妻]/.test(desc);
  const isAwaited = isLove && type2 % 100 === LUCK_IN_LOVE && !person;
  if (!isAwaited && isMissing(mayBeLost ? desc : gistOf(desc), mayBeSilent) && (type2 !== LOST_PET || person))
    return about(missing, person);
  if (type1 === AWAY && asksOfHealth(desc)) return about(...illnessIn(asked, patientIn(desc)));
  if (type1 === AWAY && !person && OWN_WAY.test(desc)) return choice;
  if (isAway && isExpected(desc)) {
    if (type2 === SAFE) return about(faring, person);
    if (type2 === OUT_OF_TOUCH) return about(reached, person);
    // Seamen and soldiers are away for months.
    return about(
      {
        ...expected,
        // Nobody is missing who may be late for dinner, or whose leave isn't settled yet.
        ...((/^.{0,12}吃.{0,2}饭/.test(desc) || ON_DUTY.test(desc)) && {note: undefined}),
        ...asksFor(type2, desc),
        isQuick: !/年|打工|跑船|当兵|修路|工地|非洲|国外/.test(desc),
      },
      person,
    );
  }
  if (isAway) return about(chosenSubject(type1, type2, desc), person);
  if (type1 === CHILD && PRENATAL_TEST.test(desc)) return medicalTest;
  if (ANY_KIND.has(type1) && isIll(desc) && /怀孕|孕妇|胎|孕检|产检/.test(desc))
    return PRENATAL_TEST.test(desc) ? medicalTest : unborn;
  const mayBeIll = isAnything
    ? isIll(desc) && (desc.length < LONG_STORY || asksOfHealth(desc))
    : (FORTUNES.has(type1) && !/运/.test(desc) && asksOfHealth(desc.slice(-LAST_WORDS))) ||
      ((type2 === CHILDREN || (type1 === OTHER && type2 !== OF_PETS && !hasTwoWays(desc))) && asksOfHealth(desc));
  if (type1 === ILLNESS || (mayBeIll && !isOfPet(desc))) return about(...illnessIn(asked, patientIn(desc)));
  if (isAnything && isIll(desc)) return pet;
  const subject = {...chosenSubject(type1, type2, desc), ...asksFor(type2, desc)};
  if ((FORTUNES.has(type1) || type1 === NAMES) && subject.line === '世')
    return isOfNobody(type2, desc) ? subject : about(subject, bearerIn(desc, type1 === NAMES));
  const isForOthers =
    (type1 === LAWSUIT && subject.name === charged.name) ||
    ((ANY_KIND.has(type1) || type1 === JOURNEY) && isAboutPerson(desc)) ||
    ((isAnything || (type1 === JOURNEY && !/[带和跟陪]我/.test(desc))) && tellsOfPerson(desc));
  if (isForOthers && subject.line === '世') return about(subject, person);
  // Friends and colleagues stand in the other side's line, one's own family in theirs.
  const decides = decidesIn(desc, person);
  const isOfFamily = subject.isAttitude && subject.line === '应' && ANY_KIND.has(type1) && decides !== '兄弟';
  return isOfFamily && decides ? {...about(subject, decides), isOfOther: true} : subject;
}

const ON_DUTY =
  /^(?!.*(?:都第|早该|该[回到])).*(?:[批休放请]假|探亲|部队|当兵|退伍|跑船|船上|到港|出差|外派|打工|加班|值班|培训|留学|上大学)/;

const DEAD =
  /去世|过世|清明|冬至|扫墓|上坟|烧纸|忌日|[头三五七]七|百日|周年|(?:老伴|爷|奶|外公|外婆|姥)[^，。]{0,2}走了[^，。]{0,3}年/;

/** Whether to go home is for the asker to say. */
const OWN_WAY = /^(?!.*[他她]).*(?:回不回|(?:要不要|该不该)[^，。]{0,4}回)(?:去|老家|家乡|娘家|家过年)/;

const DEALINGS =
  /对方|客户|客服|合伙人|人工|平台|[房租]客|租房的|中介|工友|债主|欠|对账|合同|厂家|师傅|老板|[买卖]家|房东|中介|老同学|前同事|同桌|班主任|老师|导师|车主|[战网笔驴球牌]友|前任|前[男女]友|拉黑|删了/;
const ONCE_KNOWN = /多年|年没|[当前去]年|年前|搬走|老(?:邻居|同事|乡|朋友)/;

const isAcquaintance = (desc: string) =>
  (DEALINGS.test(desc) || ONCE_KNOWN.test(desc)) && !/(?<!玩)失踪|报警|出事/.test(desc);

function illnessIn({type1, type2 = 0, desc = ''}: Asked, person?: Liuqing): [Subject, Liuqing | undefined] {
  const named = person ?? (type2 === FAMILY ? personIn(desc) : undefined);
  const chosen = type1 === ILLNESS ? chosenSubject(type1, type2, desc) : illness;
  const isInSurgery = type2 === SURGERY;
  const {notBefore, isQuick, isState} = asksFor(type2, desc);
  const health = {
    ...chosen,
    ...((isInSurgery || isTreated(desc)) && {answers: treated, note: isInSurgery ? chosen.note : illness.note}),
    // Who fears for a certain day or season, or for the year to come, has none of the next days to look out for.
    ...(notBefore === 'year' && {notBefore, isQuick}),
    ...((isState || /[春夏秋冬]天/.test(askingIn(desc))) && {isState: true}),
  };
  if (!named && /老伴|爱人|另一半/.test(desc))
    return [{...health, line: '应', meant: '您问的是伴侣，看应爻'}, undefined];
  if (type2 === FAMILY && !named)
    return [{...health, line: '父母', meant: '没有写明是哪位家人，先看父母爻'}, undefined];
  return [health, named ?? (type2 === CHILDREN ? '子孙' : undefined)];
}
