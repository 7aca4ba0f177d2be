import {actions} from '../../actions.ts';
import type {Action} from '../../ground/action.ts';
import {type ActionTable, openDispatch} from '../../ground/dispatch.ts';
import type {Database} from '../../ground/database.ts';
import {FileStore} from '../../ground/files/index.ts';
import {Outbox} from '../../ground/outbox.ts';
import {openSession} from '../../ground/sessions.ts';
import {busiest} from './columns.ts';
import {queries} from './queries.ts';
import {pushTo} from '../pushTo.ts';

/** The actions are asked about the user, chart and topic that have the most. */
export type Asked = {
  user: number;
  chart: number;
  topic: number;
  floor: number;
  answer: number;
  words: string;
  /** What actions about courses call a topic. */
  course?: number;
};

/** Questions and topics of the busiest members, and of the people whom they have answered. */
export function hardest(db: Database): Asked[] {
  const id = (sql: string, ...values: number[]) => db.get<{id: number}>(sql, ...values)!.id;
  const topic = id('SELECT topicId AS id FROM forumPost GROUP BY topicId ORDER BY count(*) DESC LIMIT 1');
  const floor = id('SELECT floorId AS id FROM forumPost WHERE topicId = ? AND floorId > 0', topic);
  const charts = [
    id('SELECT chartId AS id FROM answer WHERE userId = ? ORDER BY at DESC LIMIT 1 OFFSET 200', busiest),
    id('SELECT id FROM chart WHERE userId = ? AND id IN (SELECT chartId FROM answer) ORDER BY id DESC', busiest),
  ];
  const course = id('SELECT courseId AS id FROM courseVote GROUP BY courseId ORDER BY count(*) DESC LIMIT 1');
  return charts.map((chart, index) => ({
    user: busiest,
    course,
    chart,
    answer: id('SELECT id FROM answer WHERE chartId = ?', chart),
    topic,
    floor,
    words: ['复合', '面试'][index],
  }));
}

/** The thing that an action is asked for, under each name that actions have for it. */
function named({user, chart, topic, floor, answer, words}: Asked) {
  const each = (names: string, value: unknown) => names.split(' ').map(name => [name, value]);
  return Object.fromEntries([
    ...each('pid paiPanId paipanId chartId id busId relationId', chart),
    ...each('replyId paiPanReplyId paipanReplyId rewardReplyId feedbackId askId', answer),
    ...each('userId toUserId fromUserId masterId', user),
    ...each('topicId', topic),
    ...each('postId floor_post_id', floor),
    ...each('keyword searchText words', words),
    ...each('bbsGid gid circleId', 108),
    ...each('forumId', 1081),
    ...each('features', '官鬼发动 子孙持世 官鬼青龙 官鬼动化生 归魂卦'),
    ...each('selectedType1', 3),
    ...each('groupType', 2),
    ...each('isOnlyGetPaiPan limit', 10),
  ]);
}

const GUESSES = [1, '[]', '{}', '2026-01-05 10:30'];

/** The known values, and any others that this action can't do without. */
function paramsFor({shape}: Action, known: object) {
  const params: Record<string, unknown> = {...known};
  const refused = (name: PropertyKey) => shape.safeParse(params).error?.issues.some(({path}) => path[0] === name);
  for (const name of Object.keys(shape.shape)) {
    const given = params[name];
    const fits = !refused(name) || GUESSES.some(guess => ((params[name] = guess), !refused(name)));
    if (!fits) params[name] = given;
  }
  return params;
}

export type Timed = {name: string; time: number; queries: number; isReading: boolean; reply: string};

/** Asks an action as the owner of this session, and takes its changes back. */
export function asker(db: Database) {
  const services = {db, push: pushTo(), outbox: new Outbox(), files: new FileStore(db)};
  const dispatch = openDispatch(services, actions);
  const call = {language: 'zh_CN' as const, device: '', address: '', toLogin: false};

  return async (hash: string, name: string, params: Record<string, unknown>, requestId = ''): Promise<Timed> => {
    const [module, action] = name.split('/');
    let reply = Promise.resolve('');
    let time = 0;
    let made = 0;
    let isReading = true;
    const undone = new Error();
    try {
      db.transaction(() => {
        const before = db.changes;
        const already = queries();
        const start = process.cpuUsage();
        reply = dispatch({...call, credentials: {hash}, requestId, module, action, params});
        const {user, system} = process.cpuUsage(start);
        time = (user + system) / 1000;
        made = queries() - already;
        isReading = db.changes === before;
        throw undone;
      });
    } catch (error) {
      if (error !== undone) throw error;
    }
    return {name, time, queries: made, isReading, reply: await reply};
  };
}

/** CPU milliseconds and queries of each action that needn't wait for anything. */
export async function askAll(db: Database, asked: Asked, only = /./) {
  const ask = asker(db);
  const {hash} = openSession(db, asked.user, '');
  const known = named(asked);
  const times: Timed[] = [];
  for (const [module, table] of Object.entries(actions as ActionTable))
    for (const [action, rules] of Object.entries(table)) {
      const name = `${module}/${action}`;
      if (rules.slow || !only.test(name)) continue;
      const params = paramsFor(rules, module === 'course' && asked.course ? {...known, topicId: asked.course} : known);
      // The first time also prepares statements.
      const tries = [await ask(hash, name, params), await ask(hash, name, params), await ask(hash, name, params)];
      times.push(tries.reduce((best, each) => (each.time < best.time ? each : best)));
    }
  return times.sort((one, other) => other.time - one.time);
}
