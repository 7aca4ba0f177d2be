import {action, flag, openAction, refuse, whole, reading} from '../../ground/action.ts';
import {dayOf} from '../../ground/beijing.ts';
import {clearing} from '../../ground/clearing.ts';
import {DAY} from '../../ground/limits.ts';
import {type Feature, forgetRows} from '../../ground/feature.ts';
import {pageOf} from '../../ground/paging.ts';
import {countDeed} from '../campaigns/index.ts';
import {addExperience, experienceOf} from './experience.ts';
import {taskTables} from './tables.ts';
import {periodOf, standingsOf, tasks, tasksFor} from './tasks.ts';

export const circleTasks: Feature = {
  tables: taskTables,
  leave: forgetRows('taskReward', 'circleExperience', 'circleReading', 'circleShare'),
  // Its task is one of a day.
  routines: {clearCircleReading: clearing('circleReading', 'at', 14 * DAY)},
};

const titleOf = (taskId: number) => tasks.find(({id}) => id === taskId)?.title ?? '任务';
/** A phone tells of its reading when a topic closes; nobody reads one for longer. */
const LONGEST = 600;
/** After so many seconds on a topic somebody has read it, and not only looked in. */
const READ = 10;

/** The deeds that bring experience in the circle, and with it levels. */
export const userTask = {
  getUserTaskList: action({}, (_, {db, userId}) => ({
    data: {
      level: experienceOf(db, userId),
      tasks: standingsOf(db, userId, tasksFor(db, userId)),
    },
  })),

  /** How far somebody has come in the circle: their level stands beside their name. */
  getCircleLevel: openAction({userId: whole()}, ({userId}, {db}) => ({data: experienceOf(db, userId)})),

  getNotReceiveRewardNumber: action({}, (_, {db, userId}) => ({
    data: standingsOf(db, userId, tasksFor(db, userId)).filter(({isDone, isReceived}) => isDone && !isReceived).length,
  })),

  receiveRewards: action({taskId: whole()}, ({taskId}, {db, userId}) => {
    const task = tasksFor(db, userId).find(({id}) => id === taskId) ?? refuse('没有这个任务');
    const [{isDone, isReceived}] = standingsOf(db, userId, [task]);
    if (!isDone) refuse('任务还没有完成');
    if (isReceived) refuse('已经领取过了');
    const now = Date.now();
    const {period} = periodOf(task, now);
    db.insert('taskReward', {userId, taskId, period, points: task.points, at: now});
    const isRisen = addExperience(db, userId, task.points);
    return {data: {points: task.points, isRisen, level: experienceOf(db, userId)}};
  }),

  pointExpendRecord: reading(
    action({page: whole(0), limit: whole(20)}, ({page, limit}, {db, userId}) => {
      const asked = pageOf({limit, start: page * limit});
      const rows = db.all<{taskId: number; points: number; at: number}>(
        `SELECT taskId, points, at FROM taskReward WHERE userId = ? ORDER BY at DESC, taskId ${asked.sql}`,
        userId,
        ...asked.values,
      );
      return {data: rows.map(({taskId, ...row}) => ({...row, title: titleOf(taskId)}))};
    }),
  ),

  /** So many seconds were spent on a topic. No more count than have passed since the phone last told of some. */
  zyCircleBrowse: action(
    {browseDuration: whole(), isVideoPost: flag(), topicId: whole()},
    ({browseDuration, topicId}, {db, userId}) => {
      const now = Date.now();
      const day = dayOf(now);
      const last = db.get<{at: number}>('SELECT max(at) AS at FROM circleReading WHERE userId = ?', userId)?.at ?? 0;
      const seconds = Math.floor(Math.max(0, Math.min(browseDuration, LONGEST, (now - last) / 1000)));
      db.run(
        `INSERT INTO circleReading VALUES (?, ?, ?, ?)
         ON CONFLICT DO UPDATE SET seconds = seconds + excluded.seconds, at = excluded.at`,
        userId,
        day,
        seconds,
        now,
      );
      if (seconds >= READ) countDeed(db, 'TOPIC', topicId, 'EFFECTIVE_VIEW', userId);
      return {data: seconds};
    },
  ),

  /** Somebody has sent a topic to others. */
  zyCircleShare: action({topicId: whole()}, ({topicId}, {db, userId}) => {
    if (!db.get('SELECT 1 FROM forumTopic WHERE id = ?', topicId)) refuse('没有这个主题');
    db.run('INSERT OR IGNORE INTO circleShare VALUES (?, ?, ?)', userId, topicId, Date.now());
    countDeed(db, 'TOPIC', topicId, 'SHARE', userId);
    return {isSucc: 1};
  }),
};
