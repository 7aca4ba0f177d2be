import {mkdtempSync, readFileSync, rmSync} from 'node:fs';
import {tmpdir} from 'node:os';
import {join} from 'node:path';
import {afterAll, expect, test} from 'vitest';
import {createUser, deleteAccount, userOf} from './ground/account/index.ts';
import {noteAttempt} from './ground/account/attempts.ts';
import {readCharts} from './charts/cases/index.ts';
import type {Chart} from './charts/paipan/index.ts';
import {askOneMaster} from './community/offers/index.ts';
import {book, purseOf} from './ground/ledger/index.ts';
import {schedule} from './ground/jobs.ts';
import {notify, tell} from './ground/messages/index.ts';
import {type Column, fillTables, type Given, isId, tablesOf} from './testing/fillTables.ts';
import {testService} from './testing/service.ts';

/*
 * A new table is tried here by itself. When this test names one, its feature lacks a `leave`. Or its rows are no person's, or others
 * have a share in them: then it belongs in one of these lists.
 */

/** No person's, or no more than a digest or a sealed text of one. */
const NOBODYS =
  'account advert advertCount attempt award broughtPicture campaign campaignReward closedFile counted coupon course courseware film goods installation invitation ' +
  'job keyMark lesson migration notice product productTag puzzle reached recommendedApp reply ruleTally seeded weChatFollower';

/** Columns that stay, with the words that may still stand there. */
const SHARED: Record<string, string> = {
  // The books
  awardOfUser: '',
  cancelledShare: '',
  courseSale: '',
  givenUpOrder: '',
  held: 'name payer',
  liveTicket: '',
  parcel: 'items',
  payOrder: 'busType name payType productType reward state',
  recommendedSale: '',
  refund: 'cause state',
  sale: '',
  standInPayment: 'channel state subject token',
  storeSale: 'id',
  transfer: 'about fromAccount key toAccount',
  userCoupon: 'usedFor',
  // Sealed
  withdrawal: 'account state',
  // Only that something of theirs was removed
  withheld: 'name',
  // What others have read, answered, paid for or been counted by
  answer: 'content decrypt infer',
  answersOpened: 'viewer',
  campaignRewardCount: '',
  chart: '',
  consultation: '',
  earlierFigures: '',
  effectivePlay: 'day',
  fateAdvice: 'adviceContent direction useTime',
  fateSought: '',
  feedbackReminder: '',
  figures: '',
  file: 'business ext name usedBy',
  forumBought: '',
  forumPost: 'text',
  forumTopic: 'charts cover subject tags',
  forumVote: '',
  inferBought: '',
  judgement: 'aspect assertion inference suggestion',
  masterNotice: '',
  message: '',
  offer: '',
  offerPlace: '',
  productComment: 'text',
  quiCeLog: '',
  readingsBought: '',
  remark: '',
  reward: 'reason target',
  searchEntry: 'kind',
  standing: '',
  unifyFb: 'content',
  user: '',
};

const dataDir = mkdtempSync(join(tmpdir(), 'ruvazu-'));
afterAll(() => rmSync(dataDir, {recursive: true}));
const {service, db, as} = await testService({dataDir});

/** One id for every record and person, whatever a column calls it, so that every row belongs to the user who leaves. */
const SOMEBODY = 7_654_321;
const GIVEN: Given = {
  'chart.input': '{"time": "~chart.input~", "city": "~chart.input~"}',
  'loginCode.address': '"~user.phoneNum~"',
  'owed.toAccount': `user:${SOMEBODY}`,
  'parcel.state': 'received',
  'thirdTicket.thirdId': '"~thirdAccount.thirdId~"',
};

const tables = tablesOf(db);
const placeOf = ({table, name}: Column) => `${table}.${name}`;

const inFile = (word: string) =>
  ['ruvazu.db', 'ruvazu.db-wal'].some(name => readFileSync(join(dataDir, name)).includes(word));

async function leave(userId: number) {
  const {id} = db.get<{id: number}>('SELECT max(id) AS id FROM session WHERE userId = ?', userId)!;
  noteAttempt(db, 'ownerProved', String(id));
  expect(await as(userId, 'user/destroyAccount')).toEqual({isSucc: 1});
  await emptyDeleted();
}

/** Somebody may have tens of thousands of charts: they are emptied within seconds, some at a time. */
async function emptyDeleted() {
  db.run("UPDATE job SET dueAt = 0 WHERE kind = 'emptyDeleted'");
  await service.jobs.run();
}

test('a question to one master goes with its asker, and all that was said on it, whoever has said it', async () => {
  const asker = createUser(db, {nickName: '求测人'});
  const master = createUser(db, {nickName: '大师'}, {masterLevel: 6, isNewEnterState: 1});
  const [question, answer, judgement, outcome, thanks] = [
    '乙肝能治好吗',
    '卯木受克',
    '医生也是这样说',
    '转阴了',
    '多谢指点',
  ];
  const said = [question, answer, judgement, outcome, thanks];
  const cast = {qigua: 2, qiguaData: '1,0,3,0,1,0', inputTime: '2026-01-05 10:00', desc: question};
  const {pid: paiPanId} = await as(asker, 'lyPaipan/savePaipan', cast);
  const chart = db.get<Chart>('SELECT * FROM chart WHERE id = ?', paiPanId)!;
  askOneMaster(db, chart, {masterId: master, price: 600, leastWords: 1, from: 'house'});
  const other = createUser(db, {nickName: '另一位'}, {masterLevel: 6, isNewEnterState: 1});
  expect(await as(asker, 'dovAroZevoint/noticeUser', {paiPanId, noticeUserId: other})).toMatchObject({isSucc: 1});
  await as(asker, 'dovAroZevoint/noticeUser', {noticeUserId: master});
  expect(await as(asker, 'privateUser/payToUpdateNickname', {newNickname: '改过名了'})).toMatchObject({result: 1});
  // A friend has read it by a link.
  const friend = createUser(db, {nickName: '朋友'}, {masterLevel: 6, isNewEnterState: 1});
  const {shareKey} = await as(asker, 'publicPaiPan/getShareKey', {paiPanId});
  await as(friend, 'publicPaiPan/toPan', {pid: paiPanId, shareKey});
  tell(service, 'thanked', {from: asker, to: friend, paipanId: paiPanId});
  tell(service, 'appointed', {from: asker, to: master, paipanId: paiPanId, amount: 600});
  const {data} = await as(master, 'publicReply/saveLunGua', {paiPanId, content: answer});
  const feedbackId = data.pr.id;
  await as(asker, 'publicReply/feedback', {paiPanId, feedbackId, evaluation: 1, content: judgement});
  await as(asker, 'publicPaiPan/saveFeedback', {paiPanId, content: outcome, isVerification: 3});
  book(db, {key: 'gift', from: 'house', to: purseOf(asker), amount: 100, kind: {}});
  await as(asker, 'reward/saveReward', {rewardType: 2, rewardReplyId: feedbackId, paiPanId, money: 10, desc: thanks});
  db.update('chart', paiPanId, {offerStopTime: Date.now()});
  db.run("UPDATE job SET dueAt = 0 WHERE kind = 'offerEnds'");
  await service.jobs.run();
  while (readCharts(db));
  expect(said.filter(inFile)).toEqual(said);
  expect(await as(master, 'publicPaiPan/toPan', {pid: paiPanId})).toMatchObject({paipan: {desc: question}});

  await leave(asker);
  expect([...said, '求测人', '改过名了'].filter(inFile)).toEqual([]);
  expect((await as(master, 'publicPaiPan/toPan', {pid: paiPanId})).isSucc).toBe(-1);

  // Earlier versions left the question there.
  db.update('chart', paiPanId, {desc: question});
  db.emptyLog();
  schedule(db, 'askerHasLeft', asker, 0, {userId: asker});
  await service.jobs.run();
  await emptyDeleted();
  expect(said.filter(inFile)).toEqual([]);
});

test('whoever deletes their account takes along what the service keeps of them, out of the file itself', async () => {
  fillTables(db, SOMEBODY, GIVEN);
  const to = createUser(db, {nickName: '别人'});
  const {nickName} = userOf(db, SOMEBODY)!;
  notify({db, push: service.push}, {to, from: SOMEBODY, subject: `${nickName}送了您清茶`, text: ''});
  // Words of their own also stand in the search.
  const own = ['13812345678', '租下街角的铺面', '租 下 街 角', '房东反悔了'];
  const chart = {qigua: 3, qiguaData: own[0], inputTime: '2026-03-05 10:30', desc: own[1]};
  const {pid: paiPanId} = await as(SOMEBODY, 'lyPaipan/savePaipan', chart);
  const told = {paiPanId, content: own[3], isVerification: 3, time: '', file_ids: '', business: ''};
  expect(await as(SOMEBODY, 'publicPaiPan/saveFeedback', told)).toMatchObject({succText: '反馈成功'});
  while (readCharts(db));
  expect(own.filter(inFile)).toEqual(own);

  await leave(SOMEBODY);

  expect(own.filter(inFile)).toEqual([]);
  const left = [...tables].flatMap(([table, list]) => {
    if (NOBODYS.split(' ').includes(table)) return [];
    const ids = list.filter(isId).map(({name}) => `"${name}" = ${SOMEBODY}`);
    const isThere = ids.length > 0 && db.get(`SELECT 1 FROM ${table} WHERE ${ids.join(' OR ')}`) !== undefined;
    const words = list.filter(column => inFile(`~${placeOf(column)}~`)).map(({name}) => name);
    const known = SHARED[table]?.split(' ');
    return (known ? words.some(word => !known.includes(word)) : isThere || words.length) ? [`${table}: ${words}`] : [];
  });
  expect(left).toEqual([]);
});

test('an account with many charts is gone as soon as one with few', async () => {
  const cast = {qigua: 2, qiguaData: '1,0,3,0,1,0', inputTime: '2026-01-05 10:00'};
  const writesOf = async (charts: number) => {
    const userId = createUser(db, {nickName: '常客'});
    for (let castId = 0; castId < charts; castId++) await as(userId, 'lyPaipan/savePaipan', {...cast, castId});
    while (readCharts(db));
    const before = db.writes;
    deleteAccount(service, userId);
    return db.writes - before;
  };
  expect(await writesOf(20)).toBe(await writesOf(1));
});
