import {beforeAll, expect, test} from 'vitest';
import {actions} from './actions.ts';
import {createUser} from './ground/account/index.ts';
import {testService} from './testing/service.ts';

// Tries every new action by itself, since its writer may forget to ask whose it is what they show.

const {db, host, as, idOf} = await testService({seed: true});

const PRIVATE = '明年搬到苏州去';
/** A question that nobody but its owner has seen, and one with a running reward. */
const [OWN, OFFERED] = [1012, 1015];
const owner = idOf('林小满');
const asker = idOf('赵一鸣');
const {id: answerId, userId: master} = db.get<{id: number; userId: number}>(
  'SELECT * FROM answer WHERE chartId = ? ORDER BY id DESC',
  OFFERED,
)!;

const paths = Object.entries(actions).flatMap(([module, table]) => Object.keys(table).map(name => `${module}/${name}`));

/** Tries all actions side by side: one after another they would mostly wait. */
const tryAll = (attempt: (path: string) => Promise<void>) => Promise.all(paths.map(attempt));

/** The thing that an action is asked for, under each name that actions have for it. */
function named(chart: number, floor: number) {
  const charts = ['pid', 'paiPanId', 'paipanId', 'chartId', 'id', 'ids'];
  const floors = ['replyId', 'paiPanReplyId', 'paipanReplyId', 'lySubExprId', 'rewardReplyId', 'feedbackId', 'askId'];
  const people = ['userId', 'toUserId', 'fromUserId', 'masterId'];
  const kinds = ['dataType', 'replyType', 'paiPanReplyType', 'rewardType'];
  const searches = ['keyword', 'searchText', 'words'];
  const each = (names: string[], value: unknown) => names.map(name => [name, value]);
  const kind = chart === OWN ? 1 : 2;
  return Object.fromEntries([
    ...each(charts, chart),
    ...each(floors, floor),
    ...each(people, owner),
    ...each(kinds, kind),
    ...each(searches, PRIVATE),
    ['content', '谢谢老师，我再看看'],
    ['money', 10],
  ]);
}

beforeAll(async () => {
  await as(owner, 'publicPaiPan/getReplyData', {pid: OWN});
  db.run('UPDATE chart SET desc = ?1, myDescribe = ?1 WHERE id = ?2', PRIVATE, OWN);
  db.run('UPDATE reading SET content = ? WHERE chartId = ?', PRIVATE, OWN);
  db.update('answer', answerId, {infer: `先看世应，${PRIVATE}`, inferPrice: 5, decrypt: PRIVATE});
  await as(asker, 'fateChangeAdvice/seekChangeFate', {replyId: answerId});
  const advice = JSON.stringify([{productId: 1, adviceContent: PRIVATE}]);
  await as(master, 'fateChangeAdvice/save', {replyId: answerId, advice});
  const said = {paiPanId: OFFERED, content: PRIVATE};
  await as(asker, 'publicReply/pumpAsk', {...said, askId: answerId});
  await as(asker, 'publicReply/feedback', {...said, feedbackId: answerId, evaluation: 1});
  await as(asker, 'publicPaiPan/saveFeedback', {...said, isVerification: 3});
});

test('no action tells strangers what somebody keeps to themselves', async () => {
  const told = async (who: number, path: string, params: object) =>
    JSON.stringify(await as(who, path, params)).includes(PRIVATE);
  expect(await told(owner, 'publicPaiPan/getReplyData', {pid: OWN})).toBe(true);
  expect(await told(asker, 'publicPaiPan/getReplyData', {pid: OFFERED})).toBe(true);

  const reading = db.get<{id: number}>('SELECT id FROM reading WHERE chartId = ?', OWN)!.id;
  const leaks: string[] = [];
  for (const who of [0, createUser(db, {nickName: '路人'})]) {
    for (const params of [named(OWN, reading), named(OFFERED, answerId)])
      await tryAll(async path => {
        if (await told(who, path, params)) leaks.push(`${path} to ${who}`);
      });
  }
  expect(leaks).toEqual([]);
});

test('what an asker has pressed about danger is told to nobody else, not even to their masters', async () => {
  const told = '心里撑不住';
  db.insert('chartNeed', {chartId: OFFERED, need: told});
  expect(JSON.stringify(await as(asker, 'publicPaiPan/toPan', {pid: OFFERED}))).toContain(told);
  const leaks: string[] = [];
  for (const who of [0, createUser(db, {nickName: '过客'}), master])
    await tryAll(async path => {
      if (JSON.stringify(await as(who, path, named(OFFERED, answerId))).includes(told)) leaks.push(`${path} to ${who}`);
    });
  expect(leaks).toEqual([]);
  db.run('DELETE FROM chartNeed');
});

test('the purse of a phone without an account opens no action but those that buy coins', async () => {
  const post = async (path: string, token = '') =>
    (
      await fetch(`${host}/${path}`, {method: 'POST', headers: {token}, body: new URLSearchParams({orderId: '1'})})
    ).json();
  const {user} = await post('loginAction/iosAutoLogin');
  const {autoLoginToken} = user.userIdentity.loginData;
  const opened: string[] = [];
  await tryAll(async path => {
    const [module, name] = path.split('/');
    const {access} = (actions as Record<string, Record<string, {access: string}>>)[module][name];
    if (access === 'user' && (await post(path, autoLoginToken)).code !== 403) opened.push(path);
  });
  expect(opened).toEqual(['payManager/queryOrder']);
});

test('who hides is named in no answer to others, whatever these ask for', async () => {
  const hidden = createUser(db, {id: 7_654_321, nickName: '不留名的人'});
  const reader = createUser(db, {nickName: '读者'});
  const said = {content: '没有告诉过别人的事', isAnonymous: 1};
  const {pid: chart} = await as(hidden, 'lyPaipan/savePaipan', {
    qigua: 3,
    qiguaData: '13812345678',
    inputTime: '2026-03-05 10:30',
  });
  const topic = {...said, bbsGid: 108, forumId: 1084, subject: '不想留名', paipanIds: chart};
  const {topicId} = await as(hidden, 'easyTopicAction/addTopic', topic);
  const {post: asked} = await as(reader, 'easyPostAction/addPost', {content: '后来呢', topicId});
  const {post: told} = await as(hidden, 'easyPostAction/addPost', {...said, topicId, floor_post_id: asked.id});
  const {post: below} = await as(reader, 'easyPostAction/addPost', {content: '谢谢', topicId, floor_post_id: asked.id});
  const {shareKey} = db.get<{shareKey: string}>('SELECT shareKey FROM chart WHERE id = ?', chart)!;
  expect([told.id, below.id]).not.toContain(undefined);

  const leaks: string[] = [];
  for (const who of [0, reader]) {
    for (const id of [topicId, told.id, asked.id, chart]) {
      const ids = ['postId', 'floor_post_id', 'busId', 'relationId', 'circleId', 'bbsGid', 'gid'].map(name => [
        name,
        id,
      ]);
      const given = {...named(id, id), ...Object.fromEntries(ids), topicId, keyword: '不想留名', shareKey};
      await tryAll(async path => {
        const answer = JSON.stringify(await as(who, path, given));
        if (/7654321|不留名的人/.test(answer)) leaks.push(`${path} to ${who} of ${id}`);
      });
    }
  }
  expect(leaks).toEqual([]);
});
