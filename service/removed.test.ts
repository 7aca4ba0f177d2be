import {mkdtempSync, readFileSync, rmSync} from 'node:fs';
import {tmpdir} from 'node:os';
import {join} from 'node:path';
import {afterAll, expect, test} from 'vitest';
import {readCharts} from './charts/cases/index.ts';
import {features} from './features.ts';
import {createUser} from './ground/account/index.ts';
import {book, purseOf} from './ground/ledger/index.ts';
import {GONE} from './ground/messages/index.ts';
import {shown, shownEach} from './ground/shown.ts';
import {fillTables, tablesOf} from './testing/fillTables.ts';
import {testService} from './testing/service.ts';

const dataDir = mkdtempSync(join(tmpdir(), 'ruvazu-'));
afterAll(() => rmSync(dataDir, {recursive: true}));
const {db, as, desk} = await testService({dataDir});
const member = (nickName: string, standing = {}) => createUser(db, {nickName}, standing);
const [asker, reader] = [member('求测人'), member('路人')];
const master = member('大师', {isNewEnterState: 1, masterLevel: 3});

/** Where the word stands, in tables and in the search. */
function placesOf(word: string) {
  const columns = [...tablesOf(db).values()].flat().filter(({type}) => type === 'TEXT');
  const search = {table: 'searchText', name: 'signs'};
  return [...columns, search]
    .filter(({table, name}) => db.get(`SELECT 1 FROM ${table} WHERE instr(CAST("${name}" AS TEXT), ?)`, word))
    .map(({table, name}) => `${table}.${name}`);
}
const inFile = (word: string) =>
  ['ruvazu.db', 'ruvazu.db-wal'].some(name => readFileSync(join(dataDir, name)).includes(word));

const cast = {qigua: 2, qiguaData: '0,1,1,2,0,1', inputTime: '2026-12-20 09:00', type1: 4, desc: 'zquestion'};
const {pid: paiPanId} = await as(asker, 'lyPaipan/savePaipan', cast);
db.update('chart', paiPanId, {paipantype: 0, releaseMode: 4, offerStartTime: 1, offerStopTime: Date.now() + 3_600_000});
const {pr} = (await as(master, 'publicReply/saveLunGua', {paiPanId, content: 'zanswer 财爻持世，月内可成。'})).data;
const remark = await as(asker, 'publicReply/feedback', {
  paiPanId,
  feedbackId: pr.id,
  evaluation: 1,
  content: 'zremark',
});
const word = {paiPanId, replyType: 1, replyId: remark.data.id, isask: 1, isReply: 2, content: 'zword'};
const subRemark = await as(master, 'publicReply/reply', word);
db.update('chart', paiPanId, {offerStopTime: Date.now() - 1});
const topic = {bbsGid: 108, forumId: 1084, subject: 'ztopic', content: '[b]zopening[/b]', paipanIds: paiPanId};
const {topicId} = await as(asker, 'easyTopicAction/addTopic', topic);
const floor = await as(master, 'easyPostAction/addPost', {topicId, content: 'zfloor'});
await as(asker, 'easyPostAction/addPost', {
  topicId,
  content: '多谢',
  floor_post_id: floor.post.id,
  postId: floor.post.id,
});

/** All that others get to read of it, with what phones have been told. */
async function readBy(viewer: number) {
  while (readCharts(db));
  const replies = await Promise.all([
    as(viewer, 'news/selectNewsList', {since: 1}),
    as(viewer, 'news/selectSystemNewsList'),
    as(viewer, 'easyTopicAction/getTopicReply'),
    as(viewer, 'publicPaiPan/toPan', {pid: paiPanId}),
    as(viewer, 'publicPaiPan/getReplyData', {pid: paiPanId, limit: 100}),
    as(viewer, 'easyTopicAction/getTopicWithNext', {topicId}),
    as(viewer, 'easyPostAction/getPosts', {topicId}),
    as(viewer, 'userData/getUserReplys', {userId: master}),
    as(viewer, 'honestPoint/getHonestPoint'),
  ]);
  return JSON.stringify(replies);
}

type Planted = {id: number; type: number; to: number; stands: string[]};

test.each<[string, Planted]>([
  ['zword', {id: subRemark.data.id, type: 3, to: asker, stands: []}],
  ['zremark', {id: remark.data.id, type: 2, to: master, stands: []}],
  ['zanswer', {id: pr.id, type: 4, to: asker, stands: []}],
  ['zfloor', {id: floor.post.id, type: 10, to: asker, stands: []}],
  ['zquestion', {id: 0, type: 0, to: master, stands: ['chart.desc', 'readFor.question', 'searchText.signs']}],
  ['zopening', {id: topicId, type: 11, to: master, stands: ['article.content', 'forumPost.text']}],
])('%s stands in one place, and is read by nobody else once it is removed', async (planted, {id, type, to, stands}) => {
  expect(await readBy(to)).toContain(planted);
  const place = {paipanId: type < 10 ? paiPanId : id, replyId: id, replyType: type};
  const report = {...place, accusationType: '广告', accusationCause: ''};
  expect((await as(reader, `accusationDovaroZevAction/${id ? 'putReport' : 'putAccusation'}`, report)).isSucc).toBe(1);
  const waiting = desk('accusations');
  expect(waiting).toContain(planted);
  const [number] = /accusations-\d+/.exec(waiting)!;
  desk(`${number} uphold`);

  for (const viewer of [to, reader, 0]) expect(await readBy(viewer)).not.toContain(planted);
  expect(placesOf(planted).filter(each => each !== 'withheld.taken')).toEqual(stands);
  expect(desk(number)).toContain(planted);

  desk(`${number} reopen`);
  expect(await readBy(to)).toContain(planted);
  desk(`${number} dismiss`);
});

test('phones that keep a message learn that its words are gone', async () => {
  const {news, time} = await as(asker, 'news/selectNewsList');
  const talk = news.find(({content}: {content: string}) => content.includes('zword'));
  desk(`written-subRemark${subRemark.data.id} erase`);
  const {changed} = await as(asker, 'news/selectNewsList', {startPmId: talk.pmId, since: time});
  expect(changed.words).toContainEqual({pmId: talk.pmId, subject: 'zquestion', text: `追问：${GONE}`});
});

test('who asks for their own words to be deleted gets them out of the file itself', async () => {
  book(db, {key: 'gift', from: 'house', to: purseOf(asker), amount: 100, kind: {}});
  const thanks = {rewardType: 10, rewardReplyId: floor.post.id, money: 10, desc: 'zthanks'};
  expect(await as(asker, 'reward/saveReward', thanks)).toMatchObject({isSucc: 1});
  const [{replyText}] = (await as(master, 'easyTopicAction/getTopicNews')).topicReplyList;
  expect(replyText).toBe('赞赏了您 1 易币：zthanks');
  await as(asker, 'publicPaiPan/saveFeedback', {paiPanId, content: 'zoutcome', isVerification: 3});
  const own = ['zthanks', 'zoutcome', 'zanswer', 'zremark', 'zfloor', 'zopening', 'ztopic'];
  expect(own.filter(inFile)).toEqual(own);
  for (const person of ['大师', '求测人'])
    for (const [number] of desk(`written ${person}`).matchAll(/written-\w+(?=  \d)/g)) desk(`${number} erase`);
  expect(own.filter(inFile)).toEqual([]);
  expect(() => desk(`circle-${topicId} restore`)).toThrow('不能恢复');
  expect(shown(db, `answer ${pr.id}`, reader)).toBeUndefined();
});

test('every record that has words or pictures is found by its name, and read by its writer', async () => {
  const {db} = await testService();
  const id = 7_654_321;
  fillTables(db, id, {});
  const names = Object.values(features).flatMap(({shows = {}}) => Object.keys(shows).map(kind => `${kind} ${id}`));
  const says = shownEach(db, names, id);
  expect(names.filter(name => says(name) === undefined)).toEqual([]);
});
