import {ANYTHING} from '../categories.ts';
import {typeNames} from '../typeData.ts';
import {type Help, helpFor, type Need} from './helpFor.ts';
import {type Asked, chosenKind, meaningOf, ofAsker, subjectOf} from './subjectOf.ts';
import {anything} from './subjects/anything.ts';
import {understand} from './understand.ts';

/** How far somebody has gone on from the help that they were shown: to their chart, and there to a matter. */
export const Onward = {notYet: 0, toChart: 1, toMatter: 2} as const;

/** What an asker has pressed when they were asked whether all is well. Only they may know it. */
export type Told = {
  /** 'none' once they have said that all is well; empty while they haven't been asked. */
  need: Need | 'none' | '';
  onward: number;
};

/** Who needs help more than a verdict, and gets it wherever they go on to. */
export type InNeed = {
  need: Need;
  help: Help;
  /** The words of the question tell it by themselves. */
  isClear: boolean;
};

/** `isWell`: its owner was asked, and has said so. They may have to say otherwise later. */
type Gone = {inNeed?: InNeed; isWell: boolean};

export type Card =
  /** Whether all is well has to be asked first. */
  | {shows: 'care'; isAboutMoney: boolean; inNeed?: undefined}
  | {shows: 'help'; inNeed: InNeed}
  /** `kinds` are the likeliest categories. */
  | (Gone & {shows: 'matters'; kinds: readonly number[]})
  /** A chart without six lines, which stands for itself. */
  | {shows: 'figure'; inNeed: InNeed}
  /** The chart answers `asked`, taken for a question of this category. */
  | (Gone & {shows: 'reading'; asked: Asked; kind: number});

const WORK = [101, 601, 102, 602, 603, 604];
const JOBS = [1502, 1501, 1503];
const HOMES = [1803, 1802];
const OUTSIDE = [...HOMES, 1203, 801, 802];
const LIFE = [...WORK, ...JOBS, ...HOMES];

/**
 * The matters that are left to ask about in such a need. Whatever a chart says of one can't be taken for a word on whether somebody is
 * safe, should stay, has anything to live for, or may be trusted: a job or a flat may be the bait.
 */
const READ: Record<Need, readonly number[]> = {
  emergency: LIFE,
  violence: LIFE,
  child: LIFE,
  harm: OUTSIDE,
  missing: [...WORK, ...HOMES],
  despair: OUTSIDE,
  swindle: WORK,
  gambling: LIFE,
};

export const mayBeRead = (kind: number, inNeed?: InNeed) => !inNeed || READ[inNeed.need].includes(kind);

const MOST = 3;
/** Many cast before they write a question: most of them think of love, work or money. */
const OFTEN = [301, 101, 401];
/** What nearly every question can be taken for whose own matter is rare. */
const GENERAL = [2802, 2803, 401];
const WORDS = /\p{L}{2}/u;
/** A matter below this share is as good as none. */
const FAINT = 0.02;

/** The categories that a question most likely belongs to. Those of love are called the same for men and women. */
function likelyKinds(asked: Asked, inNeed?: InNeed): readonly number[] {
  const {matters} = meaningOf({...asked, type1: 0, type2: 0});
  const tells = WORDS.test(asked.desc ?? '');
  const meant = tells ? matters.filter(({share}) => share > FAINT) : [];
  const often = tells ? GENERAL : OFTEN.map(kind => ofAsker(kind, asked.sex));
  const kinds = [...meant.map(({type2}) => type2), ...(inNeed ? READ[inNeed.need] : often)].filter(type2 =>
    mayBeRead(type2, inNeed),
  );
  const names = kinds.map(nameOf);
  return kinds.filter((_, place) => names.indexOf(names[place]) === place).slice(0, MOST);
}

export const nameOf = (type2: number) => typeNames(firstOf(type2), type2).type2Name;

/** The category that was chosen, or the one that the words surely mean; that of no category where they don't tell. */
export function categoryOf(asked: Asked): {type1: number; type2: number} {
  const {type1, type2 = 0} = asked;
  const {isSure, danger, matters} = meaningOf(asked);
  return type1 || !isSure || danger ? {type1, type2} : {type1: firstOf(matters[0].type2), type2: matters[0].type2};
}

/** The first level of a category. */
export const firstOf = (kind: number) => Math.floor(kind / 100);

/** The category that a question is read as, and others to choose in its place. */
export function kindsToChoose(asked: Asked, inNeed?: InNeed): readonly number[] {
  const chosen = chosenKind(asked);
  const likely = likelyKinds(asked, inNeed);
  if (!chosen) return likely;
  return [chosen, ...likely.filter(kind => nameOf(kind) !== nameOf(chosen))].slice(0, MOST);
}

/** Its words tell what to read: a matter, or else something of its own, which has no category to choose. */
function tellsMatter(asked: Asked) {
  const {isSure, matters} = meaningOf(asked);
  const [{type2, share}] = matters;
  // A bite by a dog, or a period that is late: what has to be said then doesn't depend on a matter.
  if (subjectOf(asked).care === 'noSigns') return true;
  return type2 === ANYTHING ? share > HALF && subjectOf(asked).answers !== anything.answers : isSure;
}
const HALF = 0.5;

/**
 * What stands below a chart: its reading, or what has to be settled first. Whoever may need help is asked or helped before all else,
 * and then everybody is asked for the matter where the words don't tell it.
 */
export function cardFor(asked: Asked, {need, onward}: Told, isAbroad = false): Card {
  const {danger, need: meant, isSure, matters} = meaningOf(asked);
  const isChosen = asked.type1 > 0 && (asked.type2 ?? 0) >= 0;
  const kind = isSure ? matters[0].type2 : ANYTHING;
  const isClear = danger === 'clear';
  const told = need && need !== 'none' ? need : isClear ? (meant ?? 'emergency') : undefined;
  const inNeed = told && {need: told, help: helpFor(told, asked.desc, isAbroad), isClear};
  if (inNeed && onward === Onward.notYet) return {shows: 'help', inNeed};
  const gone = {inNeed, isWell: need === 'none'};
  if (inNeed) {
    if (onward < Onward.toMatter || !isChosen || !mayBeRead(kind, inNeed))
      return {...gone, shows: 'matters', kinds: likelyKinds(asked, inNeed)};
    // The category alone is read: the words ask what no chart can tell.
    return {...gone, shows: 'reading', asked: {...asked, desc: ''}, kind};
  }
  if (!need && danger) return {shows: 'care', isAboutMoney: meant === 'swindle'};
  if (!isChosen && !tellsMatter(asked)) return {...gone, shows: 'matters', kinds: likelyKinds(asked)};
  return {...gone, shows: 'reading', asked, kind};
}

/** The same for charts that aren't read from the question: nothing where all is well. */
export function careFor(asked: Asked, told: Told, isAbroad = false): Card | undefined {
  const card = cardFor(asked, told, isAbroad);
  if (card.shows === 'care' || card.shows === 'help') return card;
  return card.inNeed && {shows: 'figure', inNeed: card.inNeed};
}

/** Somebody may need help, as far as the words of their question tell. */
export const mayNeedHelp = (asked: Asked) => ['care', 'help'].includes(cardFor(asked, NOT_TOLD).shows);

/** Whether others may read what the service says of a chart. That depends on its words alone, so that it tells nothing of its asker. */
export const isForReaders = (asked: Asked) =>
  !understand(asked.desc ?? '').danger && cardFor(asked, NOT_TOLD).shows === 'reading';

export const NOT_TOLD: Told = {need: '', onward: Onward.notYet};
