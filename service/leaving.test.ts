import {mkdtempSync, readFileSync, rmSync} from 'node:fs';
import {tmpdir} from 'node:os';
import {join} from 'node:path';
import {afterAll, expect, test} from 'vitest';
import {createUser, userOf} from './ground/account/index.ts';
import {noteAttempt} from './ground/account/attempts.ts';
import {readCharts} from './charts/cases/index.ts';
import {notify} from './ground/messages/index.ts';
import {type Column, fillTables, type Given, isId, tablesOf} from './testing/fillTables.ts';
import {testService} from './testing/service.ts';

/*
 * A new table is tried here by itself. When this test names one, its feature lacks a `leave`. Or its rows are no person's, or others
 * have a share in them: then it belongs in one of these lists.
 */

/** No person's, or no more than a digest or a sealed text of one. */
const NOBODYS =
  'account advert advertCount attempt award campaign campaignReward counted coupon course courseware film goods installation invitation ' +
  'job keyMark lesson migration notice product productTag puzzle reached recommendedApp reply ruleTally seeded weChatFollower';

/** Columns that stay, with the words that may still stand there. */
const SHARED: Record<string, string> = {
  // The books
  awardOfUser: '',
  cancelledShare: '',
  courseSale: '',
  givenUpOrder: '',
  held: 'name payer',
  parcel: 'items',
  payOrder: 'busType name payType productType reward state',
  recommendedSale: '',
  refund: 'state',
  sale: '',
  standInPayment: 'channel state subject token',
  storeSale: 'id',
  transfer: 'about fromAccount key toAccount',
  userCoupon: 'usedFor',
  // Sealed
  withdrawal: 'account state',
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
  const inFile = (word: string) =>
    ['ruvazu.db', 'ruvazu.db-wal'].some(name => readFileSync(join(dataDir, name)).includes(word));
  expect(own.filter(inFile)).toEqual(own);

  const {id} = db.get<{id: number}>('SELECT max(id) AS id FROM session WHERE userId = ?', SOMEBODY)!;
  noteAttempt(db, 'ownerProved', String(id));
  expect(await as(SOMEBODY, 'user/destroyAccount')).toEqual({isSucc: 1});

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
