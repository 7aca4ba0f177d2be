import {ANYTHING, ILLNESS} from '../categories.ts';
import {typeNames} from '../typeData.ts';
import {type Help, helpFor, type Need} from './helpFor.ts';
import type {Numbers} from './numbersIn.ts';
import {type Asked, chosenKind, meaningOf, ofAsker, subjectOf} from './subjectOf.ts';
import {anything, awaited, choice, firstOfTwo, goodDay} from './subjects/anything.ts';
import {comes, consent, liking, others} from './subjects/others.ts';
import {SURE, understand} from './understand.ts';

/** What an asker has pressed when they were asked whether all is well, 'none' if it is. Only they may know it. */
export type Told = Need | 'none' | '';

/** The way to help, which stays in sight of whoever has said that all is well where their words sound otherwise. */
type InSight = {help?: Help};

export type Card =
  /** Whether all is well has to be asked first. */
  | {shows: 'care'}
  | {shows: 'help'; help: Help}
  /** The asker has to say what it is about: `kindsToChoose`. */
  | (InSight & {shows: 'matters'})
  /** The chart answers `asked`, taken for a question of this category: plainly, or the others have to stand beside it. */
  | (InSight & {shows: 'reading'; asked: Asked; kind: number; isPlain: boolean})
  /** A chart without six lines, which stands for itself. */
  | (InSight & {shows: 'figure'});

const MOST = 3;
/** Many cast before they write a question: most of them think of love, work or money. */
const OFTEN = [301, 101, 401];
const WORDS = /\p{L}{2}/u;
/** The least share of a matter that is offered: beside one that is read, and where it is asked for. */
const FAINT = {read: 0.1, asked: 0.05};
/** What the two likeliest have together where the words tell anything: "will it work out" may mean whatever people ask most. */
const TELLING = 0.6;

/** The category that a question is read as, and the likeliest others. Those of love are called the same for men and women. */
export function kindsToChoose(asked: Asked): readonly number[] {
  const {matters, isSure, danger} = meaningOf({...asked, type1: 0, type2: 0});
  // A cry for help names no matter by itself.
  const tells = WORDS.test(asked.desc ?? '') && danger !== 'clear' && matters[0].share + matters[1].share > TELLING;
  const meant = tells
    ? matters.filter(({type2, share}) => type2 !== ANYTHING && share > FAINT[isSure ? 'read' : 'asked'])
    : [];
  const often = meant.length ? [] : OFTEN.map(kind => ofAsker(kind, asked.sex));
  const kinds = [chosenKind(asked) ?? [], meant.map(({type2}) => type2), often].flat();
  const names = kinds.map(nameOf);
  return kinds.filter((_, place) => names.indexOf(names[place]) === place).slice(0, MOST);
}

export const nameOf = (type2: number) => typeNames(firstOf(type2), type2).type2Name;

/** The first level of a category. */
export const firstOf = (kind: number) => Math.floor(kind / 100);

/** The category that was chosen, or the one that the words plainly mean; that of no category where they don't tell. */
export function categoryOf(asked: Asked): {type1: number; type2: number} {
  const {type1, type2 = 0} = asked;
  const {isPlain, danger, matters} = meaningOf(asked);
  return type1 || !isPlain || danger ? {type1, type2} : {type1: firstOf(matters[0].type2), type2: matters[0].type2};
}

/** The category that its words are read as, or none where it has to be asked for. */
function kindIn(asked: Asked): number | undefined {
  const {isSure, matters} = meaningOf(asked);
  const [{type2, share}] = matters;
  if (isSure) return type2;
  const {care, answers} = subjectOf(asked);
  // A bite by a dog, or a period that is late: what has to be said then doesn't depend on a matter.
  const isOfItsOwn = type2 === ANYTHING && share > HALF && answers !== anything.answers;
  if (care === 'noSigns') return ANYTHING;
  const isAlike = ALIKE.has(answers);
  // Whether to have a tooth out now or later isn't for a chart to say.
  const isOfHealth =
    answers === firstOfTwo.answers &&
    matters.some(({type2, share}) => firstOf(type2) === ILLNESS && share > FAINT.read);
  if (isAlike && (isOfHealth || !ENOUGH.test(asked.desc ?? ''))) return undefined;
  if (isOfItsOwn) return ANYTHING;
  // Whichever is meant, the answer is the same: there is nothing to choose.
  const answersAs = (type2: number) => subjectOf({...asked, type1: firstOf(type2), type2}).answers;
  const alike = matters.filter(each => answersAs(each.type2) === answersAs(type2));
  if (alike.reduce((sum, {share}) => sum + share, 0) > SURE) return type2;
  return isAlike ? ANYTHING : undefined;
}
const HALF = 0.5;
/** What is asked so has the same answer in any matter. */
const ALIKE = new Set(
  [choice, firstOfTwo, goodDay, awaited, consent, comes, liking, others].map(({answers}) => answers),
);
/** Six words, or eight signs. "Should I take them all" tells too little to be answered. */
const ENOUGH = /(?:\S+\s+){5}\S|[^\p{ASCII}]{8}/u;

/**
 * What belongs to a chart: its reading, or what has to be settled first. Whoever may need help is asked or helped before all else, and
 * has the last word on that. Then everybody is asked for the matter where the words don't tell it.
 */
export function cardFor(asked: Asked, told: Told = '', here?: Numbers): Card {
  const {danger, need, isSure, isPlain} = meaningOf(asked);
  if (!told && danger === 'maybe') return {shows: 'care'};
  const isWell = told === 'none';
  const needed = told && !isWell ? told : need;
  const help = needed && helpFor(needed, asked.desc, here);
  if (help && !isWell) return {shows: 'help', help};
  // Such words may ask whether to live, or to stay: only the matter is read that their writer chooses.
  const read = danger === 'clear' && need !== 'missing' ? {...asked, desc: ''} : asked;
  const isChosen = read.type1 > 0 && (read.type2 ?? 0) >= 0;
  const kind = kindIn(read) ?? (isChosen ? ANYTHING : undefined);
  if (!kind) return {shows: 'matters', help};
  const isLikely = !isSure && kind !== ANYTHING;
  return {shows: 'reading', asked: isLikely ? {...read, type1: firstOf(kind), type2: kind} : read, kind, isPlain, help};
}

/** The same for charts that aren't read from the question: nothing where all is well. */
export function careFor(asked: Asked, told: Told = '', here?: Numbers): Card | undefined {
  const card = cardFor(asked, told, here);
  if (card.shows === 'care' || card.shows === 'help') return card;
  return card.help && {shows: 'figure', help: card.help};
}

/** Somebody may need help, as far as the words of their question tell. */
export const mayNeedHelp = ({desc = ''}: Pick<Asked, 'desc'>) => understand(desc).danger !== undefined;

/** Whether others may read what the service says of a chart. That depends on its words alone, so that it tells nothing of its asker. */
export const isForReaders = (asked: Asked) => cardFor(asked).shows === 'reading';
