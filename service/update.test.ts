import {mkdtempSync, rmSync} from 'node:fs';
import {tmpdir} from 'node:os';
import {join} from 'node:path';
import {afterAll, expect, onTestFinished, test} from 'vitest';
import {features} from './features.ts';
import {Database} from './ground/database.ts';
import {migrate} from './ground/migrate.ts';
import {GONE, type MessageRow, readMessages} from './ground/messages/index.ts';
import {jobTables} from './ground/jobs.ts';
import {KeptReply, replyTables} from './ground/replies.ts';
import {searchTables} from './ground/search.ts';
import {sessionTables} from './ground/sessions.ts';
import {fillTables, type Given, tablesOf} from './testing/fillTables.ts';
import {testService} from './testing/service.ts';

/**
 * The version that running communities come from: how many steps of each feature's tables it had, as its table `migration` says. Each
 * new version puts those of the last one here.
 */
const BEFORE =
  'sessions 2, replies 2, jobs 1, search 1, ledger 1, accounts 6, files 1, notices 2, adverts 1, messages 2, ' +
  'weChat 1, coupons 2, orders 5, awards 1, rewards 2, wallet 2, vip 2, levels 1, exams 2, realName 2, ' +
  'applications 1, shop 10, identity 1, errorLog 1, charts 4, offers 4, hall 2, consultations 1, questions 6, ' +
  'reports 1, fortunes 1, judgements 1, asking 1, cases 3, mine 1, quickTest 1, campaigns 1, honesty 1, ' +
  'rankings 1, profiles 2, settings 1, feedback 1, invitations 2, signIn 1, installs 1, forum 3, circleTasks 2, ' +
  'apps 1';
const stepsBefore = (feature: string) => Number(BEFORE.match(new RegExp(`\\b${feature} (\\d+)`))?.[1] ?? 0);

/** What later steps have taken out for good reasons, which stand there, and count anew. */
const COUNTED_ANEW = ['campaignRewardCount', 'campaignTopic', 'counted'];

const dataDir = mkdtempSync(join(tmpdir(), 'ruvazu-'));
afterAll(() => rmSync(dataDir, {recursive: true}));

const SOMEBODY = 7_654_321;

/** Messages as they were when they had copies of what they tell of, and what they say since: some records have gone. */
const COPIES = [
  {kind: 1, subKind: 1, about: {paipanReplyId: SOMEBODY}, text: '血光之灾', now: '~answer.content~'},
  {kind: 1, subKind: 2, about: {exprReplyId: SOMEBODY}, text: '追问：几时', now: '追问：~remark.content~'},
  {kind: 1, subKind: 4, about: {exprReplyId: SOMEBODY}, text: '评价了您的解读：准', now: '评价了您的解读：准'},
  {kind: 1, subKind: 4, about: {exprReplyId: 5}, text: '评价了您的解读：准，来了', now: `评价了您的解读：${GONE}`},
  {kind: 1, subKind: 5, about: {}, text: '我开始接单了，现在可以指定我解读', now: '我开始接单了，现在可以指定我解读'},
  {kind: 2, subKind: 3, about: {}, text: '租铺面', now: '~chart.desc~'},
  {kind: 3, subKind: 1, about: {postId: SOMEBODY}, text: '说得好', now: '~forumPost.text~'},
];
/** What a bill says of the reward of a question, and of what became of it when the answer was deleted and restored. */
const BILL = [
  {key: 'hold offer 5', said: '离婚吗', now: null},
  {key: 'share offer 5 0', said: '离婚吗', now: null},
  {key: 'share offer 5 0 taken', said: '回答已删除，退回悬赏', now: '回答已删除，退回悬赏'},
  {key: 'share offer 5 0 restored', said: '回答已恢复，退回悬赏', now: '回答已恢复，退回悬赏'},
  {key: 'share offer 5 0 taken 2', said: '回答已删除，退回悬赏', now: '回答已删除，退回悬赏'},
];
const message = {toUserId: SOMEBODY, fromUserId: 0, appId: 10, subject: '', paipanId: SOMEBODY, at: 1};

/** Each reference leads to the only row of its table. */
const references = (db: Database): Given =>
  Object.fromEntries(
    db
      .all<{place: string; parent: string; type: string}>(
        `SELECT child.name || '.' || link."from" AS place, link."table" || '.' || parent.name AS parent, parent.type
         FROM sqlite_schema AS child JOIN pragma_foreign_key_list(child.name) AS link
         JOIN pragma_table_info(link."table") AS parent ON parent.name = link."to" OR (link."to" IS NULL AND parent.pk)`,
      )
      .map(({place, parent, type}) => [place, type === 'INTEGER' ? SOMEBODY : `"~${parent}~"`]),
  );

/** Makes the tables of an earlier version. */
function bringTo(old: Database, stepsOf: (feature: string) => number | undefined) {
  const ground = {sessions: sessionTables, replies: replyTables, jobs: jobTables, search: searchTables};
  const tables = Object.entries(features).map(([name, feature]) => [name, feature.tables] as const);
  for (const [name, steps] of [...Object.entries(ground), ...tables])
    migrate(old, {[name]: steps.slice(0, stepsOf(name))});
}

test('an update loses nothing that a community has, nor which requests it has answered', async () => {
  const old = new Database(join(dataDir, 'ruvazu.db'));
  bringTo(old, stepsBefore);
  fillTables(old, SOMEBODY, {...references(old), 'recommendedSale.isSettled': 0, 'migration.feature': 'ids, step 9'});
  for (const {now: _, about, ...copy} of COPIES)
    old.insert('message', {...message, ...copy, about: JSON.stringify(about)});
  const {name: fromAccount} = old.get<{name: string}>('SELECT name FROM account')!;
  const transfer = {fromAccount, toAccount: fromAccount, amount: 1, fromKind: 0, toKind: 0, at: 1};
  for (const {key, said: desc} of BILL) old.insert('transfer', {...transfer, key, about: JSON.stringify({desc})});
  new KeptReply(old, 'thank', 'phone').write('thanked');
  const kept = [...tablesOf(old).keys()];
  old.close();

  const {db, service} = await testService({dataDir});
  onTestFinished(service.stop);
  expect(new KeptReply(db, 'thank', 'phone').read()).toBe('thanked');
  expect(kept.filter(table => !db.get(`SELECT 1 FROM ${table}`))).toEqual(COUNTED_ANEW);
  const messages = db.all<MessageRow>('SELECT * FROM message WHERE at = 1 AND id > ? ORDER BY id', SOMEBODY);
  expect(readMessages(db, messages).map(({text}) => text.replaceAll('"', ''))).toEqual(COPIES.map(({now}) => now));
  const bill = db.all<{now: string}>(
    "SELECT about ->> 'desc' AS now FROM transfer WHERE key GLOB '* offer 5*' ORDER BY id",
  );
  expect(bill.map(({now}) => now)).toEqual(BILL.map(({now}) => now));
  // The share of a master whose parcel was on its way.
  expect(db.get('SELECT name, amount FROM owed')).toEqual({name: `recommended sale ${SOMEBODY}`, amount: 1});
});

/** The steps that there were when a file was closed by the records around it. */
const UNMARKED: Readonly<Record<string, number>> = {files: 5, charts: 8, courses: 4, live: 5, forum: 11};

test('an update closes the pictures of what was removed before, and no others', () => {
  const db = new Database(':memory:');
  bringTo(db, feature => UNMARKED[feature]);
  // Its file is one that an author has taken out.
  fillTables(db, SOMEBODY, {...references(db), 'liveRoom.state': 2, 'chart.copyOf': null});
  for (const kind of ['post', 'chart', 'course'])
    db.insert('withheld', {name: `${kind} ${SOMEBODY}`, userId: SOMEBODY, taken: '[]'});
  const answer = db.insert('forumPost', {topicId: SOMEBODY, userId: SOMEBODY, text: '', at: 1});
  const file = {userId: SOMEBODY, business: 'topic', ext: 'png', realName: '', size: 1, md5: ''};
  const keep = (usedBy: string | null, at = 1) => db.insert('file', {...file, name: `${usedBy} ${at}`, usedBy, at});
  const kinds = ['post', 'cover', 'chart', 'feedback', 'cover of course', 'paper of lesson', 'live'];
  const closed = [SOMEBODY, ...kinds.map(kind => keep(`${kind} ${SOMEBODY}`)), keep(`post ${answer}`), keep(null, 0)];
  for (const usedBy of [...kinds.map(kind => `${kind} 5`), null]) keep(usedBy);
  bringTo(db, () => undefined);
  expect(db.all('SELECT DISTINCT fileId AS id FROM closedFile')).toEqual(closed.map(id => ({id})));
});

test('an update gives films that were taken down their places in albums back', () => {
  const db = new Database(':memory:');
  bringTo(db, feature => (feature === 'contributions' ? 2 : undefined));
  fillTables(db, SOMEBODY, references(db));
  const place = {albumId: SOMEBODY, courseId: SOMEBODY, place: 3};
  db.run('DELETE FROM albumVideo');
  const rows = (table: string, ...rows: object[]) => ({table, isGone: true, rows});
  const taken = [rows('course'), rows('albumVideo', place, {...place, albumId: 5})];
  db.insert('withheld', {name: `course ${SOMEBODY}`, userId: SOMEBODY, taken: JSON.stringify(taken)});
  bringTo(db, () => undefined);
  expect(db.all('SELECT * FROM albumVideo')).toEqual([place]);
  const {taken: left} = db.get<{taken: string}>('SELECT taken FROM withheld WHERE name = ?', `course ${SOMEBODY}`)!;
  expect(JSON.parse(left)).toEqual([rows('course')]);
});

test('an update tells removed topics where they belong, and drafts what they are to replace', () => {
  const db = new Database(':memory:');
  bringTo(db, feature => ({forum: 12, articles: 2})[feature]);
  const [removed, published, closed] = [1, 2, 3];
  fillTables(db, SOMEBODY, references(db));
  const article = db.get<Record<string, string | number>>('SELECT * FROM article')!;
  for (const [id, gid, forumId] of [
    [removed, 0, 0],
    [published, 108, 1084],
    [closed, 0, 0],
  ]) {
    db.insert('forumPost', {id, topicId: id, userId: SOMEBODY, text: `[p]${id}[/p]`, at: 1});
    db.insert('forumTopic', {id, gid, forumId, subject: '怀表', at: 1});
    db.insert('article', {
      ...article,
      topicId: id,
      key: null,
      state: {[removed]: 2, [closed]: 5}[id] ?? 0,
      gid: 0,
      forumId: 0,
    });
  }
  const takeAway = (id: number, place: object) => {
    const taken = JSON.stringify([{table: 'forumTopic', isGone: false, rows: [{row: id, ...place}]}]);
    db.insert('withheld', {name: `post ${id}`, userId: SOMEBODY, taken});
  };
  takeAway(removed, {gid: 106, forumId: 1061});
  takeAway(closed, {gid: 125, forumId: 1251});
  bringTo(db, () => undefined);
  expect(db.all('SELECT gid FROM forumTopic WHERE id < 9')).toEqual([{gid: -106}, {gid: 108}, {gid: -125}]);
  const rows = db.all<{gid: number; state: number; former: string}>(
    'SELECT gid, state, former FROM article WHERE topicId < 9',
  );
  // One whose day was to come doesn't take the place of what was removed.
  expect(rows.map(({gid, state, former}) => [gid, state, JSON.parse(former)])).toMatchObject([
    [0, 4, {state: 5, content: '[p]1[/p]', gid: 106}],
    [0, 0, {state: 3, content: '[p]2[/p]', gid: 108}],
    [125, 5, null],
  ]);
});

test('an update keeps apart what was decided differently on one thing', () => {
  const db = new Database(':memory:');
  bringTo(db, feature => (feature === 'profiles' ? stepsBefore(feature) : undefined));
  fillTables(db, SOMEBODY, references(db));
  const {id: _, ...report} = db.get<Record<string, string | number>>('SELECT * FROM accusation')!;
  db.run('DELETE FROM accusation');
  for (const answer of ['dismiss', 'uphold 骂人', 'uphold 又骂人', null]) db.insert('accusation', {...report, answer});
  bringTo(db, () => undefined);
  const decisions = db.all<{id: number; decision: number}>('SELECT id, decision FROM accusation ORDER BY id');
  const [{id}] = decisions;
  expect(decisions.map(({decision}) => decision - id)).toEqual([0, 1, 1, 3]);
});
