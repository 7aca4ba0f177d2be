import {randomInt} from 'node:crypto';
import {levelOf} from '../../ground/account/index.ts';
import {DAY} from '../../ground/limits.ts';
import {advanced, severalAdvanced} from './questions/advanced.ts';
import {basics, severalBasics} from './questions/basics.ts';
import {cases, reports} from './questions/cases.ts';
import {conduct, severalConduct} from './questions/conduct.ts';
import type {Question} from './questions/question.ts';

export const FULL = 100;

type Part = {pool: readonly Question[]; count: number; worth: number};

/** An exam. Its questions are drawn from the pools of its parts. A new exam is one more entry in `papers`. */
export type Paper = {
  examId: number;
  examType: string;
  /** In minutes. */
  examTime: number;
  passMark: number;
  parts: readonly Part[];
  /** So many tries somebody has within `span` ms. */
  tries: number;
  span: number;
  /** The level that it leads to, and what a try costs, in yuan. */
  level?: number;
  price?: number;
};

export const CRAFT = 1;
export const CONDUCT = 2;

const ofLevel = (level: number, price: number, passMark: number, isReport: boolean): Paper => ({
  examId: 10 + level,
  level,
  price,
  passMark,
  examType: `${levelOf(level)!.levelName.replace('六爻', '')}认证`,
  examTime: isReport ? 90 : 60,
  parts: isReport
    ? [{pool: reports, count: 4, worth: 25}]
    : [
        {pool: advanced, count: 12, worth: 4},
        {pool: severalAdvanced, count: 3, worth: 4},
        {pool: cases, count: 2, worth: 20},
      ],
  tries: 3,
  span: 30 * DAY,
});

/** The first two lead to answering: the craft, and how one treats people. The others raise who answers already. */
const papers: readonly Paper[] = [
  {
    examId: CRAFT,
    // The operator may charge people who want to answer.
    get price() {
      return Math.max(0, Number(process.env.ENTRY_EXAM_PRICE) || 0);
    },
    examType: '专业考核',
    examTime: 20,
    passMark: 80,
    parts: [
      {pool: basics, count: 16, worth: 5},
      {pool: severalBasics, count: 4, worth: 5},
    ],
    tries: 3,
    span: DAY,
  },
  {
    examId: CONDUCT,
    examType: '礼仪考核',
    examTime: 10,
    passMark: 90,
    parts: [
      {pool: conduct, count: 8, worth: 10},
      {pool: severalConduct, count: 2, worth: 10},
    ],
    tries: 3,
    span: DAY,
  },
  ofLevel(2, 58, 70, false),
  ofLevel(3, 98, 80, false),
  ofLevel(4, 198, 80, true),
  ofLevel(5, 298, 85, true),
  ofLevel(6, 398, 90, true),
];

export const paperOf = (examId: number) => papers.find(paper => paper.examId === examId);
export const paperOfLevel = (level: number) => papers.find(paper => paper.level === level);
export const countOf = ({parts}: Paper) => parts.reduce((sum, {count}) => sum + count, 0);

/** A question as one sitting has it. The paper keeps its own copy: the next edition may word it differently. */
export type Asked = Pick<Question, 'type' | 'content' | 'guide'> & {
  options: string[];
  /** Numbers of the right options, from 1. They never leave the service. */
  right: number[];
  worth: number;
  /** The points, once it is marked, and the words on a written answer. */
  score?: number;
  comment?: string;
};

function shuffled<T>(things: readonly T[]) {
  const rest = [...things];
  return Array.from({length: rest.length}, () => rest.splice(randomInt(rest.length), 1)[0]);
}

export const draw = ({parts}: Paper): Asked[] =>
  parts.flatMap(({pool, count, worth}) =>
    shuffled(pool)
      .slice(0, count)
      .map(({type, content, guide, right, wrong}) => {
        const options = shuffled([...right, ...wrong]);
        const numbers = options.flatMap((option, index) => (right.includes(option) ? [index + 1] : []));
        return {type, content, guide, options, right: numbers, worth};
      }),
  );

/** Some of several right answers, and no wrong one, bring half the points. */
export function scoreOf({right, worth}: Asked, answer: string) {
  const chosen = new Set(answer.split(',').filter(Boolean).map(Number));
  if (!chosen.size || ![...chosen].every(option => right.includes(option))) return 0;
  return chosen.size === right.length ? worth : worth / 2;
}
