import {z} from 'zod';
import {action, json, refuse, text, whole, reading} from '../../ground/action.ts';
import type {Database} from '../../ground/database.ts';
import {levelOf, type Standing, userOf} from '../../ground/account/index.ts';
import {paperOf} from './papers.ts';
import {answersOf, ExamState, questionsOf, sheetOf} from './sheets.ts';
import type {Sheet} from './Sheet.ts';

const Role = {EXAMINEE: 0, REVIEWER: 1} as const;
/** The criteria for a paper, each with up to 20 points. */
const CRITERIA = ['断语准确', '格式规范', '易理正确', '个人表达', '基础理论'] as const;
const MOST = 20;

type Review = {
  userId: number;
  comment: string | null;
  detailedScores: string | null;
  totalScore: number | null;
  at: number | null;
};

/** A paper is for its writer and its judges. Jurors see it once it was handed in. */
function readable(db: Database, id: number, userId: number) {
  const sheet = sheetOf(db, id);
  if (!sheet || sheet.state === ExamState.OPEN) refuse('试卷不存在');
  if (sheet.userId === userId) return {sheet, role: Role.EXAMINEE};
  if (db.get('SELECT 1 FROM examJury WHERE sheetId = ? AND userId = ?', id, userId))
    return {sheet, role: Role.REVIEWER};
  refuse('试卷不存在');
}

function personOf(db: Database, userId: number) {
  const {nickName, avatar} = userOf(db, userId)!;
  const {masterLevel} = db.get<Standing>('SELECT masterLevel FROM standing WHERE userId = ?', userId)!;
  return {id: userId, name: nickName, active: avatar, level: levelOf(masterLevel)};
}

const commentOf = (db: Database, {userId, comment, detailedScores, totalScore, at}: Review) => ({
  user: personOf(db, userId),
  comment: comment!,
  totalScore: totalScore!,
  detailedScores: JSON.parse(detailedScores!) as {name: string; score: number}[],
  time: at!,
});

const recordOf = ({id, examId, state, score, handedInAt}: Sheet) => ({
  id,
  examId,
  state,
  levelName: paperOf(examId)!.examType,
  time: handedInAt!,
  score: score ?? undefined,
});

export const userExamPapers = {
  /** A marked paper: the questions, the answers, the points, and the jurors' words. Never the right answers. */
  getExamPapersData: action({id: whole()}, ({id}, {db, userId}) => {
    const {sheet, role} = readable(db, id, userId);
    const answers = answersOf(sheet);
    const jury = db.all<Review>('SELECT * FROM examJury WHERE sheetId = ? ORDER BY at', id);
    const mayComment = role === Role.REVIEWER && sheet.state === ExamState.IN_REVIEW && !isReviewed(db, id, userId);
    return {
      role,
      userExamPapers: {
        ...recordOf(sheet),
        passMark: paperOf(sheet.examId)!.passMark,
        level: paperOf(sheet.examId)!.level,
        user: {name: userOf(db, sheet.userId)!.nickName},
        questions: questionsOf(sheet).map(({type, content, options, worth, score, comment}, place) => ({
          questionNum: place + 1,
          type,
          content,
          worth,
          score,
          comment,
          answerContent: options.length
            ? answers[place]
                .split(',')
                .filter(Boolean)
                .map(number => options[Number(number) - 1])
                .join('、')
            : answers[place],
        })),
        userList: jury.map(({userId: juror}) => personOf(db, juror)),
        // Jurors judge for themselves before they read each other.
        examPapersComments: jury.filter(({at}) => at !== null && !mayComment).map(review => commentOf(db, review)),
      },
      mayComment,
    };
  }),

  /** A juror's word. It counts once, and while the paper is being judged. */
  saveComment: action(
    {
      userExamPaperId: whole(),
      comment: text(500),
      detailedScores: json(
        z.array(z.object({name: z.enum(CRITERIA), score: z.number().int().min(0).max(MOST)})).length(CRITERIA.length),
      ),
    },
    ({userExamPaperId: id, comment, detailedScores}, {db, userId}) => {
      const {sheet, role} = readable(db, id, userId);
      if (role !== Role.REVIEWER) refuse('只有评委可以评分');
      if (sheet.state !== ExamState.IN_REVIEW) refuse('这份试卷已经评完');
      if (isReviewed(db, id, userId)) refuse('您已经评过这份试卷');
      if (!comment.trim()) refuse('请写下评语');
      if (new Set(detailedScores.map(({name}) => name)).size < CRITERIA.length) refuse('请给每一项打分');
      db.run(
        'UPDATE examJury SET comment = ?, detailedScores = ?, totalScore = ?, at = ? WHERE sheetId = ? AND userId = ?',
        comment.trim(),
        JSON.stringify(detailedScores),
        detailedScores.reduce((sum, {score}) => sum + score, 0),
        Date.now(),
        id,
        userId,
      );
      const review = db.get<Review>('SELECT * FROM examJury WHERE sheetId = ? AND userId = ?', id, userId)!;
      return {comment: commentOf(db, review)};
    },
  ),

  /** The caller's own papers, and those that wait for their judgement. */
  certificationRecord: reading(
    action({}, (_, {db, userId}) => ({
      records: db
        .all<Sheet>('SELECT * FROM examSheet WHERE userId = ? AND state <> ? ORDER BY id DESC', userId, ExamState.OPEN)
        .map(recordOf),
      toReview: db
        .all<Sheet>(
          `SELECT examSheet.* FROM examJury JOIN examSheet ON examSheet.id = sheetId
         WHERE examJury.userId = ? AND at IS NULL AND state = ? ORDER BY handedInAt`,
          userId,
          ExamState.IN_REVIEW,
        )
        .map(recordOf),
    })),
  ),
};

const isReviewed = (db: Database, sheetId: number, userId: number) =>
  db.get('SELECT 1 FROM examJury WHERE sheetId = ? AND userId = ? AND at IS NOT NULL', sheetId, userId) !== undefined;
