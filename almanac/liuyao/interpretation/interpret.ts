import type {Asked} from '../asked/subjectOf.ts';
import {DIRECTIONS} from '../branches.ts';
import type {LyGuaxiang} from '../guaxiang.ts';
import {type Fact, sideOf} from './condition.ts';
import {type Matter, matterOf} from './matter.ts';
import {HARM, HELP} from './meanings.ts';
import {readIllness} from './readIllness.ts';
import {readLines} from './readLines.ts';
import {readPattern} from './readPattern.ts';
import {readPeople, toldOf} from './readPeople.ts';
import {isInside, isLookedFor, readPlace} from './readPlace.ts';
import {comesDue, datesOf, dueAt} from './timing.ts';
import {nameOf, type UseGod} from './useGod.ts';
import type {Passage} from './Passage.ts';

export type Interpretation = {
  /** Names the conclusion: charts that come to the same one can be compared. */
  rule: number;
  label: string;
  text: string;
  /** When to expect it, and what to do; empty where there is nothing to say. */
  yingQi: string;
  advice: string;
  /** 10 and more are read first. */
  level: number;
};

/** What has been asked, and at which civil time ("YYYY-MM-DD HH:mm") the chart was cast. */
export type Question = Asked & {theTime: string};

/** Their places number the rules: new ones come last. */
const RULES = ['', '答案', '动变', '世应', '格局', '方位', '病药'];

/**
 * Reads a chart as the old books teach it: the line that stands for the matter, the effect of month and day on it, the lines that
 * move for or against it, and when that comes due. The first sentence of the first passage answers the question.
 */
export function interpret(guaxiang: LyGuaxiang, question: Question): Interpretation[] {
  const matter = matterOf(guaxiang, question);
  return passagesOf(matter, guaxiang, question.theTime).map(({label, code, text, advice = '', level}, index) => ({
    rule: RULES.indexOf(label) * 10_000_000 + kindOf(question) * 100 + code,
    label,
    text,
    yingQi: index ? '' : dueAt(matter, question.theTime),
    advice,
    level,
  }));
}

/** The second level, where it belongs to the first. */
const kindOf = ({type1, type2 = 0}: Question) => (Math.floor(type2 / 100) === type1 ? type2 : type1 * 100);

function passagesOf(matter: Matter, guaxiang: LyGuaxiang, theTime: string): Passage[] {
  const text = answerOf(matter, theTime);
  const answer = {label: '答案', code: matter.grade, text, advice: adviceOf(matter), level: 12};
  if (matter.subject.care === 'noSigns') return [answer];
  return [
    {...answer, text: `${text}\n${reasonsOf(matter)}`},
    ...readPlace(matter),
    ...readIllness(matter, guaxiang),
    readLines(matter),
    ...readPeople(matter),
    ...readPattern(matter, guaxiang),
  ];
}

/** Where lives are at stake, whose word counts stands before what the signs say. */
export function answerOf(matter: Matter, theTime: string) {
  const {subject, useGod, grade} = matter;
  const {note, care, isNoteFirst} = subject;
  let answer = toldOf(subject, subject.answers[grade]);
  if (isLookedFor(subject) && subject.asks === 'where') {
    const way = `先往${DIRECTIONS[useGod.bearing.branch]}找`;
    answer = grade < 2 ? `${way}，${answer}` : `${answer}，${way}`;
  } else if (subject.asks === 'where' && !care && grade < 3)
    answer = `${answer}，方向看${DIRECTIONS[useGod.bearing.branch]}`;
  if (subject.nearOrFar) answer = `${subject.nearOrFar[isInside(useGod.line) ? 0 : 1]}，${answer}`;
  const when = whenOf(matter, theTime);
  if (when) answer = `${answer}，${when}`;
  if (!note) return `${answer}。`;
  return isNoteFirst || (care && care !== 'noSigns') ? `${note}；${answer}。` : `${answer}。${note}。`;
}

/** The date belongs to the answer where it was asked for, or where it comes later than the asker hopes. */
function whenOf(matter: Matter, theTime: string) {
  const {subject, grade} = matter;
  const {care, asks, within} = subject;
  if (grade > 2 || care || !comesDue(subject)) return '';
  const {dates, isLate} = datesOf(matter, theTime);
  const nearest = dates[0].replace(/（.*）/, '');
  if (asks === 'when') return grade < 2 ? `多在${nearest}` : `转机最早在${nearest.split('至')[0]}`;
  return within && isLate && grade < 2 ? `${SPANS[within]}赶不上，多在${nearest}` : '';
}

const SPANS = {week: '这周', month: '这个月', year: '今年', newYear: '年前'};

const MOST = 3;

/** The weightiest on either side, those first that decide. */
function reasonsOf({subject: {meant, name}, useGod, facts, grade}: Matter) {
  const side = (sign: 1 | -1) =>
    sideOf(facts, sign)
      .slice(0, MOST)
      .map(({says}) => says)
      .join('；');
  const [helps, harms] = [side(1), side(-1)];
  const sides = [helps && `有利：${helps}。`, harms && `不利：${harms}。`];
  const ordered = grade < 2 ? sides : sides.toReversed();
  return `${meant ? `${meant}。` : ''}${name}看${standsFor(useGod)}，即用神。${ordered.join('')}`;
}

/** "二爻官鬼丑土（应爻）" */
export function standsFor(useGod: UseGod) {
  const {line, isHidden} = useGod;
  const role = line.isWorld && !isHidden ? '（世爻）' : line.isResponse && !isHidden ? '（应爻）' : '';
  return `${nameOf(useGod)}${role}`;
}

const CARE = {
  search: '把最后见到的时间、地点和衣着告诉警方，再分头去问同学、朋友和常去的地方',
  health: '不舒服随时去医院，别等卦上的日子',
  noSigns: '',
};

/**
 * If the matter goes well, the advice names the one who helps. Otherwise it warns of the one who harms it, or else of its worst
 * weakness.
 */
function adviceOf({subject, useGod: {movers}, facts, grade}: Matter): string {
  if (subject.care === 'health' && !comesDue(subject)) return '不舒服随时去医院。';
  if (subject.care) return CARE[subject.care] && `${CARE[subject.care]}。`;
  if (subject.isOutOfHand || subject.isSoughtFor || subject.isDated) return '';
  const goesWell = grade < 2;
  const effect = goesWell ? 'feeds' : 'harms';
  const mover = movers.find(each => each.effect === effect);
  if (mover && subject.isDealing) return `${(goesWell ? HELP : HARM)[mover.line.liuqing].advice}。`;
  if (subject.isState || subject.isUnknown) return '';
  const told = ({advice, caution}: Fact) => (goesWell ? caution : (advice ?? caution));
  const [worst] = facts.filter(told).toSorted((a, b) => a.weight - b.weight);
  return worst ? `${told(worst)}。` : '';
}
