import {asksFor} from './asksFor.ts';
import {chosenSubject} from './chosenSubject.ts';
import {illnessIn} from './illnessIn.ts';
import {
  ANYTHING,
  ANY_KIND,
  CHILD,
  CHILDREN,
  FORTUNE_OF_DAYS,
  FORTUNE_OF_YEARS,
  ILLNESS,
  JOURNEY,
  LAWSUIT,
  LOST,
  MEN,
  NAMES,
  OF_COMPANY,
  OF_PEOPLE,
  OF_PETS,
  OTHER,
  WOMEN,
} from '../categories.ts';
import type {Asked} from './Asked.ts';
import type {Subject} from './Subject.ts';
import {about} from './about.ts';
import {beyondSigns, PRENATAL_TEST} from './beyondSigns.ts';
import {fromAbroad} from './fromAbroad.ts';
import {helpFor} from './helpFor.ts';
import {DEPARTED} from './learned/heads.ts';
import {
  asksOfHealth,
  bearerIn,
  isAboutPerson,
  isForFriend,
  isIll,
  isOfPet,
  patientIn,
  personIn,
  tellsOfPerson,
} from './people.ts';
import {openQuestion} from './openQuestion.ts';
import {plainWords, withoutOpening} from './plainWords.ts';
import {LIKES} from './rules/others.ts';
import {departed, illness, inNeed, lifespan, medicalTest, pet, unborn} from './subjects/care.ts';
import {charged} from './subjects/law.ts';
import {hasTwoWays} from './twoWays.ts';
import {understand} from './understand.ts';
import {waitedForIn} from './waitedForIn.ts';
import {warningFor} from './warningFor.ts';

export type {Asked} from './Asked.ts';

/** What the question's words may mean, with all that its form has told. */
export const meaningOf = (asked: Asked) =>
  understand(asked.desc ?? '', {type2: chosenKind(asked), sex: ([undefined, '男', '女'] as const)[asked.sex ?? 0]});

/**
 * Fortunes are about the person who is named, and matters of any kind may be. Elsewhere people are only mentioned: "室友借的钱" is
 * about the money.
 */
const FORTUNES = new Set([FORTUNE_OF_YEARS, FORTUNE_OF_DAYS]);

/** Nothing that was chosen tells what is asked: "anything else" says no more than no category. */
const isOpen = ({type1, type2 = 0}: Asked) => ANY_KIND.has(type1) && (type2 <= 0 || type2 === ANYTHING);

/** The finer category that somebody has chosen, or the first of those that it may be. */
export const chosenKind = (asked: Asked) => {
  const {type1, type2 = 0} = asked;
  return isOpen(asked) ? undefined : type2 > 0 ? type2 : type1 * 100 + 1;
};

/**
 * What is asked about, and how it is answered. A question goes this way:
 * 1. `fromAbroad` and `plainWords` put it in words that the rules can read, and `understand` tells its category, or that it asks
 *    of the dead.
 * 2. `beyondSigns` keeps what no chart may answer, `waitedForIn` whoever is away, `illnessIn` whoever is ill.
 * 3. `chosenSubject` takes the rest: the category's own subject, or what a rule of `rules/` finds in the words.
 * 4. `people` tells whose line stands for it.
 * 5. `openQuestion` says so where that would answer whether, and somebody asks why, who, how or how many.
 * The answers stand in `subjects/`.
 */
export function subjectOf(asked: Asked): Subject {
  const {danger, need = 'emergency', beyond, isSure, matters} = meaningOf(asked);
  // `cardFor` holds such a chart back. Whoever reads one all the same finds no verdict.
  // Who looks for somebody is told of the police, and then where to look.
  if (danger === 'clear' && need !== 'missing') return inNeed(helpFor(need, asked.desc));
  if (beyond) return beyond === DEPARTED ? departed : lifespan;
  const half = OTHER_HALVES[asked.sex ?? 0];
  const plain = withoutOpening(plainWords(fromAbroad(asked.desc ?? ''))).replace(ELDEST, '孩子');
  const desc = half ? plain.replaceAll(OTHER_HALF, half) : plain;
  const found = beyondSigns(asked.type1, desc) ?? matterIn({...asked, desc}, isSure ? matters[0].type2 : undefined);
  if (found.care) return found;
  // Who has chosen a matter wants to hear how it stands.
  const open = isOpen(asked) || found.isUnknown ? openQuestion(desc, matters, found) : undefined;
  if (open) return open;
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

/** Some tell their year without a pause. */
const LAST_WORDS = 14;

/** Such a story tells of much more than it asks for. */
const LONG_STORY = 36;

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
    // "Does grandma like the care home" tells of nobody's illness.
    const isOfTaste = Math.floor(meant / 100) === ILLNESS && LIKES.test(desc) && !isIll(desc);
    const kind = isOfSickPet ? OF_PETS : isOfTaste ? OF_PEOPLE : ofAsker(meant, asked.sex);
    return matterIn({type1: Math.floor(kind / 100), type2: kind, desc});
  }
  const waitedFor = waitedForIn(asked, isAnything);
  if (waitedFor) return waitedFor;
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
  if (isForOthers && subject.line === '世') return about(subject, personIn(desc));
  // Friends and colleagues stand in the other side's line, one's own family in theirs.
  const person = personIn(desc);
  const isOfFamily = subject.isAttitude && subject.line === '应' && ANY_KIND.has(type1) && person !== '兄弟';
  return isOfFamily && person ? {...about(subject, person), isOfOther: true} : subject;
}
