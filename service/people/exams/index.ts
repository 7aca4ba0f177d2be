import {randomInt} from 'node:crypto';
import {action, refuse, text, whole} from '../../ground/action.ts';
import type {Database} from '../../ground/database.ts';
import type {Feature} from '../../ground/feature.ts';
import {conduct, craft, type Question} from './questions.ts';

const MINUTE = 60_000;
const DAY = 24 * 60 * MINUTE;
/** A late answer may have been on its way. */
const GRACE = 10_000;
const TRIES = 3;
const FULL = 100;
const ADMITTED = 1;

/** The two papers that lead to answering: the craft, and how one treats people. */
const papers = {
  1: {examId: 1, examType: '专业考核', pool: craft, count: 20, examTime: 20, passMark: 80},
  2: {examId: 2, examType: '礼仪考核', pool: conduct, count: 10, examTime: 10, passMark: 90},
} as const;
type Species = keyof typeof papers;

const tables = [
  `CREATE TABLE examSheet (
    id INTEGER PRIMARY KEY AUTOINCREMENT,
    userId INTEGER NOT NULL REFERENCES user,
    species INTEGER NOT NULL,
    -- Which questions, and in which order their answers stood: [[question, [answers]], …]
    questions TEXT NOT NULL,
    -- What was chosen, by place; -1 for nothing.
    answers TEXT NOT NULL,
    startedAt INTEGER NOT NULL,
    deadline INTEGER NOT NULL,
    score INTEGER
  ) STRICT;
  CREATE INDEX sheetsOfUser ON examSheet (userId, species, id)`,
];

type Sheet = {
  id: number;
  userId: number;
  species: Species;
  questions: string;
  answers: string;
  startedAt: number;
  deadline: number;
  score: number | null;
};
type Drawn = [question: number, answers: number[]];

function shuffled<T>(things: readonly T[]) {
  const rest = [...things];
  return Array.from({length: rest.length}, () => rest.splice(randomInt(rest.length), 1)[0]);
}

/** The right answers never leave the service: it remembers where each of them stood. */
const draw = (pool: readonly Question[], count: number): Drawn[] =>
  shuffled(pool.map((_, index) => index))
    .slice(0, count)
    .map(index => [index, shuffled(pool[index].slice(1).map((_, answer) => answer))]);

function mark(db: Database, sheet: Sheet) {
  const drawn: Drawn[] = JSON.parse(sheet.questions);
  const answers: number[] = JSON.parse(sheet.answers);
  const right = drawn.filter(([, order], place) => order[answers[place]] === 0).length;
  const score = Math.round((right / drawn.length) * FULL);
  db.run('UPDATE examSheet SET score = ? WHERE id = ?', score, sheet.id);
  return score;
}

/** Sheets whose time is over count as they were left. */
function closeOverdue(db: Database, userId: number) {
  const overdue = db.all<Sheet>(
    'SELECT * FROM examSheet WHERE userId = ? AND score IS NULL AND deadline < ?',
    userId,
    Date.now() - GRACE,
  );
  for (const sheet of overdue) mark(db, sheet);
}

function summaryOf(db: Database, userId: number, species: Species) {
  const {examId, examType, examTime, passMark, count} = papers[species];
  const sheets = db.all<Sheet>('SELECT * FROM examSheet WHERE userId = ? AND species = ? ORDER BY id', userId, species);
  const marked = sheets.filter(({score}) => score !== null);
  const today = sheets.filter(({startedAt}) => startedAt > Date.now() - DAY).length;
  return {
    examPaper: {examId, examType, examTime, passMark, totalScore: FULL, count},
    isPass: marked.some(({score}) => score! >= passMark),
    score: marked.at(-1)?.score ?? undefined,
    getExamNum: Math.max(0, TRIES - today),
    isOpen: sheets.some(({score}) => score === null),
  };
}

/** A paper as its reader sees it. */
function shown({id, species, questions, answers, deadline}: Sheet) {
  const {pool, examType} = papers[species];
  return {
    answerSheetId: id,
    examType,
    secondsLeft: Math.max(0, Math.round((deadline - Date.now()) / 1000)),
    questions: (JSON.parse(questions) as Drawn[]).map(([index, order]) => ({
      title: pool[index][0],
      options: order.map(answer => pool[index][answer + 1]),
    })),
    answers: JSON.parse(answers) as number[],
  };
}

function openSheet(db: Database, userId: number, id: number) {
  closeOverdue(db, userId);
  const sheet = db.get<Sheet>('SELECT * FROM examSheet WHERE id = ? AND userId = ? AND score IS NULL', id, userId);
  return sheet ?? refuse('这份试卷已经交卷');
}

export const entering = {
  getNewEnterAppData: action({}, (_, {db, userId}) => {
    closeOverdue(db, userId);
    return {proExamPaper: summaryOf(db, userId, 1), creExamPaper: summaryOf(db, userId, 2)};
  }),

  /** Who has passed both papers may answer from now on. Nothing that the app says makes it so. */
  updateNewEnterState: action({}, (_, {db, userId}) => {
    if (!summaryOf(db, userId, 1).isPass || !summaryOf(db, userId, 2).isPass) refuse('通过两项考核后才能入驻');
    db.run(
      'UPDATE standing SET isNewEnterState = ?, masterLevel = coalesce(masterLevel, 1) WHERE userId = ?',
      ADMITTED,
      userId,
    );
    return {isSucc: 1};
  }),
};

export const examAction = {
  /** Hands out a paper, or the one that is still open. */
  getExamPaper: action({species: whole()}, ({species}, {db, userId}) => {
    if (species !== 1 && species !== 2) refuse('没有这项考核');
    closeOverdue(db, userId);
    const open = db.get<Sheet>(
      'SELECT * FROM examSheet WHERE userId = ? AND species = ? AND score IS NULL',
      userId,
      species,
    );
    if (open) return shown(open);
    const {isPass, getExamNum} = summaryOf(db, userId, species);
    if (isPass) refuse('这项考核已经通过');
    if (species === 2 && !summaryOf(db, userId, 1).isPass) refuse('请先通过专业考核');
    if (!getExamNum) refuse('今天的次数用完了，明天再来');
    const {pool, count, examTime} = papers[species];
    const questions = draw(pool, count);
    const startedAt = Date.now();
    const id = db.insert('examSheet', {
      userId,
      species,
      questions: JSON.stringify(questions),
      answers: JSON.stringify(questions.map(() => -1)),
      startedAt,
      deadline: startedAt + examTime * MINUTE,
    });
    return shown(db.get<Sheet>('SELECT * FROM examSheet WHERE id = ?', id)!);
  }),

  saveAnswer: action({answerSheetId: whole(), place: whole(), answer: whole()}, (asked, {db, userId}) => {
    const {answerSheetId, place, answer} = asked;
    const answers: number[] = JSON.parse(openSheet(db, userId, answerSheetId).answers);
    if (place < 0 || place >= answers.length) refuse('没有这道题');
    answers[place] = answer;
    db.run('UPDATE examSheet SET answers = ? WHERE id = ?', JSON.stringify(answers), answerSheetId);
    return {};
  }),

  /** Hands the paper in. `answers` repeats them all, so that none is lost on its way. */
  examQuit: action({answerSheetId: whole(), answers: text(400)}, ({answerSheetId, answers}, {db, userId}) => {
    const sheet = openSheet(db, userId, answerSheetId);
    const given = answers.split(',').map(Number);
    const isWhole = given.length === JSON.parse(sheet.answers).length && given.every(Number.isInteger);
    const score = mark(db, isWhole ? {...sheet, answers: JSON.stringify(given)} : sheet);
    const {passMark} = papers[sheet.species];
    return {score, passMark, isPass: score >= passMark};
  }),
};

export const exams: Feature = {tables};
