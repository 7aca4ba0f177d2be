import {dayOf, weekStart} from '../../ground/beijing.ts';
import type {Database} from '../../ground/database.ts';
import {VIDEOS} from '../forum/index.ts';

/** What somebody does to advance a task. The numbers are the app's. */
const TaskType = {
  BROWSE: 1,
  FOLLOW: 2,
  PRAISE: 3,
  SHARE: 4,
  COMMENT: 5,
  POST: 6,
  VIDEO_POST: 7,
  REPLY_PAI_PAN: 8,
  NIGHT_REPLY_PAI_PAN: 9,
  OFFER: 10,
} as const;
type TaskType = (typeof TaskType)[keyof typeof TaskType];

const DAILY = 1;
const WEEKLY = 2;

type Task = {id: number; type: TaskType; cycle: 1 | 2; title: string; goal: number; points: number; forMasters?: true};

export const tasks: readonly Task[] = [
  {id: 1, type: TaskType.BROWSE, cycle: DAILY, title: '读 3 分钟主题', goal: 3, points: 5},
  {id: 2, type: TaskType.PRAISE, cycle: DAILY, title: '给 3 条内容点赞', goal: 3, points: 5},
  {id: 3, type: TaskType.COMMENT, cycle: DAILY, title: '在 2 个主题里回复', goal: 2, points: 10},
  {id: 9, type: TaskType.SHARE, cycle: DAILY, title: '分享 1 个主题', goal: 1, points: 5},
  {id: 4, type: TaskType.REPLY_PAI_PAN, cycle: DAILY, title: '解读 1 个占问', goal: 1, points: 15},
  {
    id: 5,
    type: TaskType.NIGHT_REPLY_PAI_PAN,
    cycle: DAILY,
    title: '夜里解读 1 个占问',
    goal: 1,
    points: 10,
    forMasters: true,
  },
  {id: 6, type: TaskType.FOLLOW, cycle: WEEKLY, title: '关注 2 位易友', goal: 2, points: 10},
  {id: 7, type: TaskType.POST, cycle: WEEKLY, title: '发 1 个主题', goal: 1, points: 30},
  {id: 10, type: TaskType.VIDEO_POST, cycle: WEEKLY, title: '发 1 个视频', goal: 1, points: 30},
  {id: 8, type: TaskType.OFFER, cycle: WEEKLY, title: '回答 3 个悬赏', goal: 3, points: 50, forMasters: true},
];

const MINUTE = 60;
/** Hours of Beijing, from 22 to 6. */
const AT_NIGHT = '(at / 3600000 + 8) % 24 NOT BETWEEN 6 AND 21';

const stands = (kind: 'answer' | 'post', id: string) =>
  `NOT EXISTS (SELECT 1 FROM withheld WHERE name = '${kind} ' || ${id})`;
const POSTED = `userId = asked.user AND forumPost.at >= asked.since AND ${stands('post', 'forumPost.id')}`;
const ANSWERED = `SELECT count(DISTINCT chartId) FROM answer WHERE userId = asked.user AND at >= asked.since
  AND ${stands('answer', 'answer.id')}`;

/** Counted from what the community holds, so that nothing that was taken back counts, and nobody has to note anything. */
const COUNTS: Record<TaskType, string> = {
  [TaskType.BROWSE]: `SELECT sum(seconds) / ${MINUTE} FROM circleReading WHERE userId = asked.user AND at >= asked.since`,
  [TaskType.FOLLOW]: 'SELECT count(*) FROM attention WHERE userId = asked.user AND at >= asked.since',
  [TaskType.PRAISE]: `SELECT count(*) FROM forumVote JOIN forumPost ON id = postId AND forumPost.userId <> forumVote.userId
    WHERE forumVote.userId = asked.user AND forumVote.at >= asked.since`,
  [TaskType.SHARE]: 'SELECT count(*) FROM circleShare WHERE userId = asked.user AND at >= asked.since',
  [TaskType.COMMENT]: `SELECT count(DISTINCT topicId) FROM forumPost WHERE ${POSTED} AND topicId <> id`,
  [TaskType.POST]: `SELECT count(*) FROM forumPost WHERE ${POSTED} AND topicId = id`,
  [TaskType.VIDEO_POST]: `SELECT count(*) FROM forumPost JOIN forumTopic USING (id) WHERE ${POSTED} AND forumId = ${VIDEOS}`,
  [TaskType.REPLY_PAI_PAN]: ANSWERED,
  [TaskType.NIGHT_REPLY_PAI_PAN]: `${ANSWERED} AND ${AT_NIGHT}`,
  [TaskType.OFFER]: 'SELECT count(*) FROM offerPlace WHERE masterId = asked.user AND answeredAt >= asked.since',
};

/** Since when a task counts, and what its cycle is called. */
export function periodOf({cycle}: Task, now: number) {
  const period = dayOf(cycle === WEEKLY ? weekStart(now) : now);
  return {period, since: Date.parse(`${period}T00:00:00+08:00`)};
}

const DONE = `CASE asked.type ${Object.entries(COUNTS)
  .map(([type, count]) => `WHEN ${type} THEN (${count})`)
  .join(' ')} END`;

type Standing = {done: number | null; isReceived: number};

/** Tasks with how they stand for somebody. */
export function standingsOf(db: Database, userId: number, asked: readonly Task[]) {
  const now = Date.now();
  const rows = db.all<Standing>(
    `SELECT ${DONE} AS done, EXISTS (
       SELECT 1 FROM taskReward WHERE userId = asked.user AND taskId = asked.id AND period = asked.period
     ) AS isReceived
     FROM (SELECT key, ? AS user, value ->> 'id' AS id, value ->> 'type' AS type, value ->> 'period' AS period,
             value ->> 'since' AS since FROM json_each(?)) AS asked ORDER BY asked.key`,
    userId,
    JSON.stringify(asked.map(task => ({...task, ...periodOf(task, now)}))),
  );
  return asked.map((task, index) => {
    const {done, isReceived} = rows[index];
    return {
      ...task,
      progress: Math.min(done ?? 0, task.goal),
      isDone: (done ?? 0) >= task.goal,
      isReceived: isReceived === 1,
    };
  });
}

export const tasksFor = (db: Database, userId: number) => {
  const isMaster = db.get('SELECT 1 FROM standing WHERE userId = ? AND isNewEnterState = 1', userId) !== undefined;
  return tasks.filter(({forMasters}) => isMaster || !forMasters);
};
