/*
 * Drives the chart actions through a running service: requests go in as a chosen user, and the
 * tests compare answers and database rows. Apart from one test on seeded data, they share a single
 * database, so charts pile up and counts are taken relative to a start value. Two new users are
 * created before each test; since saveChart looks up a castId per user, the same coins can be cast
 * again without meeting a chart of an earlier test. States such as an open reward or a deletion
 * are written straight into the chart table.
 */
import {beforeEach, expect, test} from 'vitest';
import {createUser} from '../../ground/account/index.ts';
import {questionRemoval} from './removing.ts';
import {testService} from '../../testing/service.ts';

const {service, db, host, as} = await testService();
const seeded = await testService({seed: true});
const GUEST = 0;

let owner: number;
let stranger: number;
beforeEach(() => {
  // The names matter: a test below looks for 沈 on the owner's own page, and for its absence on a
  // shared one.
  [owner, stranger] = ['沈', '周'].map(nickName => createUser(db, {nickName}));
});

/**
 * A civil time, as dateType is left out and falls back to 0. It is the same moment as the lunar
 * 2023-12-25 17:00 that a test below sends.
 */
const coins = {qigua: 2, qiguaData: '0,2,1,3,0,1', inputTime: '2024-02-04 17:00', description: '能成吗？', type1: 4};
const charts = () => db.get<{n: number}>('SELECT count(*) AS n FROM chart')!.n;

test('a record that is handed in can forge neither the chart nor its owner nor an offer', async () => {
  const {paipan, guaxiang} = await as(GUEST, 'lyPaipan/qigua', coins);
  expect(paipan).toMatchObject({id: 0, userId: 0, desc: '能成吗？', type1Name: '财运/生意'});

  // Of these claims castingShape names none, nor the guaxiang that is sent along, so readCasting
  // drops them. The name is one of its fields and comes through.
  const forged = {...paipan, id: 5, userId: 1, offerState: 1, offerAmount: 9999, paipantype: 0, saveTime: 1};
  const saved = await as(owner, 'lyPaipan/savePaipan', {...forged, guaxiang: 'mine', name: '小李'});
  expect(saved.pid).toBeGreaterThanOrEqual(1000);

  const seen = await as(owner, 'publicPaiPan/toPan', {pid: saved.pid});
  // The figure is worked out again from the stored cast, so 'mine' is gone and the result equals
  // what the guest was shown.
  expect(seen.guaxiang).toEqual(guaxiang);
  expect(seen.paipan).toMatchObject({
    userId: saved.user.id,
    offerState: 0,
    offerAmount: 0,
    paipantype: 1,
    name: '小李',
  });
});

test('one cast is one chart, whichever way and however often it is saved, and keeps what was asked since', async () => {
  const before = charts();
  const first = await as(owner, 'lyPaipan/qigua', {...coins, autoSave: true});
  const again = await as(owner, 'lyPaipan/qigua', {...coins, autoSave: 1});
  // Without autoSave the record comes back unsaved. Its viewer counts as its owner, as the id is
  // 0, and so receives the castId that the next save relies on.
  const {paipan} = await as(owner, 'lyPaipan/qigua', coins);
  // The new question would give another digest, but a castId that is sent wins over it. The save
  // therefore finds the first chart and updates its question.
  const completed = await as(owner, 'lyPaipan/savePaipan', {...paipan, desc: '这笔生意能成吗？'});
  expect([again.pid, again.paipan.id, completed.pid]).toEqual([first.pid, first.pid, first.pid]);
  expect(completed.paipan.desc).toBe('这笔生意能成吗？');
  expect(charts()).toBe(before + 1);

  // The castId is the same, but saveChart searches among the charts of one user, so this makes a
  // second chart.
  await as(stranger, 'lyPaipan/savePaipan', paipan);
  // Nothing is saved here, as autoSave is missing. The total of two is the owner's chart and the
  // stranger's.
  await as(owner, 'lyPaipan/qigua', {...coins, description: '另一件事'});
  expect(charts()).toBe(before + 2);
});

test('the casting shape of a save works like the record, with a lunar time too', async () => {
  // With dateType 1 the time is read as lunar: 2023-12-25 becomes the civil 2024-02-04 that the
  // chart keeps.
  const casting = {input: '0,2,1,3,0,1', qiguaData: '0,2,1,3,0,1', qigua: 2, theTime: '2023-12-25 17:00', dateType: 1};
  const saved = await as(owner, 'lyPaipan/savePaipan', {...casting, inputTime: casting.theTime, desc: '', age: -100});
  expect(saved.paipan).toMatchObject({theTime: '2024-02-04 17:00', age: 0});
});

// The last column is the fault that refuseCast sends along. In the first row the first lunar month
// of 2024 has only 29 days, so a 30th is refused, though 2024-01-30 would do as a civil date.
test.each([
  ['a lunar day that its month lacks', {...coins, inputTime: '2024-01-30 10:00', dateType: 1}, 'time'],
  ['five lines', {...coins, qiguaData: '1,1,1,1,1'}, 'lines'],
  ['a character that nobody knows', {...coins, qigua: 9, qiguaData: '吉a'}, 'characters'],
  ['a method that there isn’t', {...coins, qigua: 7}, 'method'],
])('%s is refused with its reason', async (_, casting, fault) => {
  expect(await as(GUEST, 'lyPaipan/qigua', casting)).toMatchObject({
    isSucc: -1,
    succText: expect.stringMatching(/./),
    data: {fault},
  });
});

test('the question and notes that masters rely on stay as they are once there is a reward', async () => {
  // The castId is fixed by hand so that the save near the end finds this chart although its
  // question differs.
  const kept = {...coins, castId: 'asked for a reward'};
  const {pid} = await as(owner, 'lyPaipan/savePaipan', kept);
  // Published, with a stop time one minute ahead: offerStateOf answers 1, an open reward.
  db.update('chart', pid, {paipantype: 0, offerStopTime: Date.now() + 60_000});
  const save = (myDescribe: string) => as(owner, 'publicPaiPan/saveEdit', {paiPanId: pid, myDescribe});
  // Notes that are still empty may stay empty or be filled in once. After that, neither clearing
  // nor replacing them is accepted.
  for (const text of ['', '房东只给三天']) expect(await save(text)).toMatchObject({isSucc: 1});
  expect((await save('')).succText).toContain('不能修改');
  const other = await as(owner, 'publicPaiPan/completePaiPanData', {id: pid, name: '小李', myDescribe: '别的'});
  expect(other.succText).toContain('不能修改');
  const {desc} = db.get<{desc: string}>('SELECT desc FROM chart WHERE id = ?', pid)!;
  // Three ways to change what is asked: the question through either action, and the category. Each
  // has to be refused with the same words.
  const asked = await Promise.all([
    as(owner, 'publicPaiPan/completePaiPanData', {id: pid, desc: '另一件事'}),
    as(owner, 'releasePaiPan/updatePaiPan', {paiPanId: pid, description: '另一件事'}),
    as(owner, 'publicPaiPan/completePaiPanData', {id: pid, type1: 1, type2: 101}),
  ]);
  expect(asked.map(({succText}) => succText)).toEqual(Array(3).fill('悬赏的占问不能修改'));
  // The phone saves a cast again whose answer it has missed.
  expect((await as(owner, 'lyPaipan/savePaipan', {...kept, desc: '另一件事'})).pid).toBe(pid);
  // Sending the question in the words it already has is no change, so the name that comes with it
  // is accepted.
  expect(await as(owner, 'publicPaiPan/completePaiPanData', {id: pid, desc, name: '小李'})).toMatchObject({result: 1});
});

test('an unpublished chart is its owner’s: nobody else reads, follows or changes it', async () => {
  const {pid} = await as(owner, 'lyPaipan/savePaipan', {...coins, name: '小李', age: 30, myDescribe: '私事'});
  // Its number tells nobody whether there is one.
  const refused = await as(stranger, 'publicPaiPan/saveEdit', {paiPanId: 999_999, myDescribe: 'x'});
  // The refusal for a number without a chart is the yardstick. The answers below must equal it
  // whole, since any difference would tell the stranger that the chart exists.
  expect(refused).toMatchObject({isSucc: -1});
  expect(await as(stranger, 'publicPaiPan/saveEdit', {paiPanId: pid, myDescribe: 'x'})).toEqual(refused);
  expect(await as(stranger, 'publicPaiPan/completePaiPanData', {id: pid, desc: 'x'})).toEqual(refused);
  expect(await as(stranger, 'releasePaiPan/updatePaiPan', {paiPanId: pid, description: 'x'})).toEqual(refused);
  expect(await as(stranger, 'publicPaiPan/republishPaiPan', {paiPanId: pid})).toEqual(refused);
  expect(await as(stranger, 'publicPaiPan/getShareKey', {paiPanId: pid})).toEqual(refused);

  const whenMissing = (reader: typeof stranger) => as(reader, 'publicPaiPan/toPan', {pid: 999_999});
  for (const reader of [stranger, GUEST]) {
    const missing = await whenMissing(reader);
    expect(missing).toMatchObject({isSucc: -1});
    expect(await as(reader, 'publicPaiPan/toPan', {pid})).toEqual(missing);
    // A chart without a key is shown with an empty one, so an empty key in a request must not
    // count as a match.
    expect(await as(reader, 'publicPaiPan/toPan', {pid, shareKey: ''})).toEqual(missing);
    expect(await as(reader, 'publicPaiPan/getOfferData', {paipanId: pid})).toEqual(missing);
  }
  expect(await as(stranger, 'attentionPaiPan/attention', {paipanId: pid})).toEqual(await whenMissing(stranger));
  // The answer isn't looked at here; what counts is that no row was written for a chart the
  // stranger can't read.
  await as(stranger, 'offerExcludePaiPan/insertOfferExcludePaiPan', {paiPanId: pid});
  expect(db.get('SELECT 1 FROM offerExclusion WHERE chartId = ?', pid)).toBeUndefined();

  const own = await as(owner, 'publicPaiPan/toPan', {pid});
  const known = {name: '小李', age: 30, myDescribe: '私事', isOwner: true, user: {name: '沈'}};
  expect(own).toMatchObject({isHideGZInfo: false, paipan: known});
});

test('a shared link opens the chart and tells nothing about its owner', async () => {
  const asked = {...coins, name: '小李', age: 30, myDescribe: '私事'};
  const {pid} = await as(owner, 'lyPaipan/savePaipan', asked);
  const {shareKey} = await as(owner, 'publicPaiPan/getShareKey', {paiPanId: pid});
  // Links that are out already go on working.
  expect(await as(owner, 'publicPaiPan/getShareKey', {paiPanId: pid})).toMatchObject({shareKey});
  // The key has to match as a whole: one character more and the chart stays closed.
  expect(await as(stranger, 'publicPaiPan/toPan', {pid, shareKey: `${shareKey}x`})).toMatchObject({isSucc: -1});
  const seen = await as(GUEST, 'publicPaiPan/toPan', {pid, shareKey});
  // These are the values of NOBODY in chart.ts. They apply because a plain chart is nameless for
  // everyone but its owner, link or no link.
  const hidden = {userId: 0, user: {id: 0, name: '****', headPhotoSource: '', gender: null}, isOwner: false};
  const person = {name: '****', age: 0, myDescribe: '', castId: ''};
  expect(seen).toMatchObject({isHideGZInfo: true, paipan: {...hidden, ...person, desc: '能成吗？', shareKey}});
  // An undefined zyData is dropped when the answer becomes JSON, so the property is missing
  // altogether.
  expect(seen.paipan).not.toHaveProperty('zyData');
  // Searching the whole text also catches a name that slips out through a field the expectations
  // above don't list.
  expect(JSON.stringify(seen)).not.toMatch(/沈|小李|avatar/);

  // A stranger who has come by the link finds the chart again without it, and can follow it.
  expect(await as(stranger, 'publicPaiPan/toPan', {pid, shareKey})).toMatchObject({isSucc: 1});
  expect(await as(stranger, 'attentionPaiPan/attention', {paipanId: pid})).toMatchObject({isSucc: 1});
  expect(await as(stranger, 'publicPaiPan/toPan', {pid})).toMatchObject({paipan: {count: 1}});

  // 2 is DELETED. From here on the link opens the chart for nobody, not even its owner or the
  // stranger who follows it.
  db.update('chart', pid, {paipanState: 2});
  for (const reader of [stranger, GUEST, owner])
    expect(await as(reader, 'publicPaiPan/toPan', {pid, shareKey})).toMatchObject({isSucc: -1});

  // Stars would say that a name was given.
  const {pid: nameless} = await as(owner, 'lyPaipan/savePaipan', {...coins, desc: '几时有消息？'});
  const {shareKey: key} = await as(owner, 'publicPaiPan/getShareKey', {paiPanId: nameless});
  expect(await as(GUEST, 'publicPaiPan/toPan', {pid: nameless, shareKey: key})).toMatchObject({paipan: {name: ''}});
});

test('everybody reads what was published, until its owner takes it back from all who had no part in it', async () => {
  const {pid, user} = await as(owner, 'lyPaipan/savePaipan', coins);
  db.update('chart', pid, {paipantype: 0});
  expect(await as(GUEST, 'publicPaiPan/toPan', {pid})).toMatchObject({
    isHideGZInfo: false,
    paipan: {userId: user.id, user: {id: user.id, name: '沈'}, isOwner: false},
  });
  // Having answered below the question is what lets this user go on reading it after the deletion,
  // unlike the guest and the stranger.
  const answered = createUser(db, {nickName: '答过的人'});
  db.insert('answer', {chartId: pid, userId: answered, content: '会', at: 1});
  db.update('chart', pid, {paipanState: 2});
  for (const other of [GUEST, stranger])
    expect(await as(other, 'publicPaiPan/toPan', {pid})).toMatchObject({isSucc: -1});
  // Deletion makes the chart nameless, so its owner is hidden now even from somebody who could see
  // the name before.
  expect(await as(answered, 'publicPaiPan/toPan', {pid})).toMatchObject({
    isHideGZInfo: true,
    paipan: {userId: 0, user: {id: 0}},
  });
});

test('a chart that is cast late at night counts its day as its owner does, and goes on to do so', async () => {
  const cast = {qigua: 3, qiguaData: '13812345678', inputTime: '2026-03-05 23:30'};
  const dayOf = ({guaxiang}: any) => guaxiang.sizhu.split(' ')[2];
  const early = await as(owner, 'lyPaipan/savePaipan', cast);
  await as(owner, 'userSetting/saveSetting', {settingType: 'isyezishi', settingValue: 1});
  // The question differs on purpose. The digest leaves out how the day is counted, so the same
  // question would find the early chart and answer with its day.
  const late = await as(owner, 'lyPaipan/qigua', {...cast, desc: '问', autoSave: true});
  expect(dayOf(late)).not.toBe(dayOf(early));
  // How the day is counted is stored with each chart as isLateZi, so the early chart keeps its day
  // although its owner's setting has changed.
  for (const one of [early, late])
    expect(dayOf(await as(owner, 'publicPaiPan/toPan', {pid: one.pid}))).toBe(dayOf(one));
});

// The shape itself turns the value down, through isType1, before a chart is made of it.
test('a category that nobody knows is refused, since its chart would open for nobody', async () => {
  expect(await as(owner, 'lyPaipan/savePaipan', {...coins, type1: 999})).toMatchObject({isSucc: -1});
});

test('category, sex and age can follow later, and what a request does not name stays', async () => {
  const {pid, gaiLiangZhis} = await as(owner, 'lyPaipan/savePaipan', {...coins, type1: 0, name: '小李'});
  const later = {type1: 4, type2: 401, sex: 1, age: 30};
  expect(await as(owner, 'publicPaiPan/completePaiPanData', {id: pid, ...later})).toMatchObject({result: 1});
  // Only the question is sent. The category, sex, age and name from before must not fall back to
  // their defaults.
  expect(await as(owner, 'publicPaiPan/completePaiPanData', {id: pid, desc: '新的问题'})).toMatchObject({result: 1});
  const page = await as(owner, 'publicPaiPan/toPan', {pid});
  expect(page.paipan).toMatchObject({...later, desc: '新的问题', name: '小李', type1Name: '财运/生意', sexName: '男'});
  // Another relation speaks for the question now.
  expect(page.gaiLiangZhis).not.toEqual(gaiLiangZhis);
});

test('a question is published again only when its reward is over, and as one copy', async () => {
  // Late in the evening the day depends on how its owner counts it.
  const late = {...coins, inputTime: '2024-02-04 23:30', isyeziShi: 1};
  const {pid, guaxiang: cast} = await as(owner, 'lyPaipan/savePaipan', late);
  db.update('chart', pid, {paipantype: 0, offerAmount: 30, offerStopTime: Date.now() + 60_000});
  expect(await as(GUEST, 'publicPaiPan/getOfferData', {paipanId: pid})).toMatchObject({offerState: 1, offerAmount: 30});
  expect(await as(owner, 'publicPaiPan/republishPaiPan', {paiPanId: pid})).toMatchObject({isSucc: -1});

  // A stop time that has passed, if only by a millisecond, makes the state 2, reward ended, and
  // the question can be copied.
  db.update('chart', pid, {offerStopTime: Date.now() - 1});
  const copy = await as(owner, 'publicPaiPan/republishPaiPan', {paiPanId: pid});
  expect(await as(owner, 'publicPaiPan/republishPaiPan', {paiPanId: pid})).toMatchObject({paiPanId: copy.paiPanId});
  const {paipan, guaxiang} = await as(owner, 'publicPaiPan/toPan', {pid: copy.paiPanId});
  expect(paipan).toMatchObject({paipantype: 1, offerState: 0, desc: '能成吗？'});
  // The copy must take over how the day is counted too; at 23:30 the figure could otherwise differ
  // from the original's.
  expect(guaxiang).toEqual(cast);
  // A scan would take a quarter of a second among 200,000 charts, with everybody waiting.
  const [step] = db.all<{detail: string}>('EXPLAIN QUERY PLAN SELECT id FROM chart WHERE copyOf = ?', pid);
  // SQLite begins this line with SEARCH when it can use an index, and with SCAN when it walks
  // through the table.
  expect(step.detail).toMatch(/^SEARCH/);

  // The original is removed, not the copy. The copy is refused a link all the same, because
  // saysWhatWasRemoved looks back along the chain of copies.
  questionRemoval.remove(service, pid, '广告');
  const shared = await as(owner, 'publicPaiPan/getShareKey', {paiPanId: copy.paiPanId});
  expect(shared).toMatchObject({succText: '这个占问违反行为规范，不能公开'});
});

test('following is the viewer’s own affair', async () => {
  const {pid} = await as(owner, 'lyPaipan/savePaipan', coins);
  db.update('chart', pid, {paipantype: 0});
  // The userId in the request must be ignored: the follow belongs to whoever is logged in. The
  // count is therefore 1 for the stranger and 0 for the owner, not a total of followers.
  await as(stranger, 'attentionPaiPan/attention', {userId: 1, paipanId: pid, paiPanTypeId: 0});
  const count = async (who: number) => (await as(who, 'publicPaiPan/toPan', {pid})).paipan.count;
  expect([await count(stranger), await count(owner)]).toEqual([1, 0]);
  await as(stranger, 'attentionPaiPan/cancleAttention', {paipanId: pid});
  expect(await count(stranger)).toBe(0);
});

test('only masters can take orders', async () => {
  expect(await as(owner, 'applyForEnterAppAction/getReceiveSwitchInfo')).toMatchObject({
    data: {canShowSwitch: 0},
  });
  expect(await as(owner, 'applyForEnterAppAction/setReceiveSwitch', {receiveSwitch: 1})).toMatchObject({isSucc: -1});
  // There is no WHERE, so every standing that exists by now is raised, not just the owner's.
  db.run('UPDATE standing SET masterLevel = 3');
  const info = {canShowSwitch: 1, receiveSwitch: -1};
  expect(await as(owner, 'applyForEnterAppAction/getReceiveSwitchInfo')).toMatchObject({data: info});
  await as(owner, 'applyForEnterAppAction/setReceiveSwitch', {receiveSwitch: 1});
  expect(await as(owner, 'applyForEnterAppAction/getReceiveSwitchInfo')).toMatchObject({
    data: {receiveSwitch: 1},
  });
});

test('the dictionary finds words by their name first, and every link to one leads somewhere', async () => {
  // The spaces around the word belong to the test: the search has to find 旬空 without them.
  const {data} = await as(GUEST, 'dictionaryAction/searchWord', {searchText: ' 旬空 ', start: 0, type: 5});
  expect(data[0].word).toBe('旬空');
  const page = await fetch(`${host}/dictionaryAction/content/6.html?id=${data[0].id}`);
  expect(await page.text()).toContain('甲子旬空戌亥');
  const list = await (await fetch(`${host}/dictionaryAction/list/6.html?appId=10`)).text();
  for (const {id} of data) expect(list).toContain(`id="word${id}"`);
});

// The last column is the exact name expected, in the search and in the list. The third row
// searches with the simplified 冲 and has to find the traditional 沖.
test.each([
  ['en_US', 'useful god', 'Useful God (yongshen) · 用神'],
  ['ja_JP', '空亡', '空亡'],
  ['zh_TW', '六冲卦', '六沖卦'],
])('the dictionary is read in %s, and its terms are found there', async (language, searchText, name) => {
  const {data} = await as(GUEST, 'dictionaryAction/searchWord', {searchText, language});
  expect(data[0].word).toBe(name);
  const list = await (await fetch(`${host}/dictionaryAction/list/6.html?language=${language}`)).text();
  expect(list).toContain(`<summary>${name}</summary>`);
});

test('a new community has charts that can all be read, some with an open reward', async () => {
  const rows = seeded.db.all<{id: number; userId: number}>('SELECT id, userId FROM chart');
  const states = rows.map(async ({id, userId}) => {
    const {paipan, guaxiang} = await seeded.as(userId, 'publicPaiPan/toPan', {pid: id});
    // A figure with a zhugua must have six lines; one without is expected to have four pillars.
    expect((guaxiang.zhugua?.yaos ?? guaxiang.pillars).length).toBe(guaxiang.zhugua ? 6 : 4);
    expect(paipan.type2Name).not.toBe('忽略');
    return paipan.offerState;
  });
  // Comparing sets asks for all three states: the seeded charts must include one never offered,
  // one with an open reward and one whose reward has ended.
  expect(new Set(await Promise.all(states))).toEqual(new Set([0, 1, 2]));
});

test('a qimen chart is cast from a lunar time, kept once, and saved from its record', async () => {
  const asked = {desc: '考试能过吗？', time: '2021-04-10 14:20', isLunar: true, timeType: 4001, qiGua: 0};
  const {data: cast} = await as(owner, 'qmPaiPan/qiGua', asked);
  // The lunar 2021-04-10 is the civil 2021-05-21. The page hands out the input as an object, while
  // a save takes text, hence the JSON.stringify below.
  expect(cast.paipan).toMatchObject({id: 0, theTime: '2021-05-21 14:20', input: {timeType: 4001, isLunar: true}});
  expect(cast.guaxiang).toMatchObject({yang: true, ju: 2, chief: '天芮'});

  const {data: id} = await as(owner, 'qmPaiPan/qiGua', {...asked, autoSave: true});
  const record = {...cast.paipan, input: JSON.stringify(cast.paipan.input)};
  const {pid} = await as(owner, 'lyPaipan/savePaipan', record);
  // The record carries the castId of the cast, so saving it finds the chart that autoSave has made
  // and answers the same id.
  expect(pid).toBe(id);
  expect((await as(owner, 'publicPaiPan/toPan', {pid})).guaxiang).toEqual(cast.guaxiang);

  expect(await as(owner, 'qmPaiPan/qiGua', {...asked, time: '2021-13-10 14:20'})).toMatchObject({isSucc: -1});
  expect(await as(owner, 'qmPaiPan/qiGua', {...asked, qiGua: 4})).toMatchObject({isSucc: -1});
  // An input that isn't valid JSON must not lead to an answer with an errorCode.
  const {errorCode} = await as('', 'lyPaipan/qigua', {...record, input: '{'});
  expect(errorCode).toBeUndefined();
});
