import {beforeEach, expect, test, vi} from 'vitest';
import {answerRemoval} from '../../../service/community/question/index.ts';
import {memberId} from '../../../service/ground/account/index.ts';
import {PaiPanService, ReleaseMode} from '../../charts/paipan/index.ts';
import {emitter} from '../../ground/shell/ListenerManager.ts';
import {startApp} from '../../testing/app.ts';
import {goOffline, goOnline, loseReplies, reroute} from '../../testing/network.ts';
import {newsManager} from '../messages/index.ts';
import {Config} from './Config.ts';
import {followQuestion, takeWritten} from './followQuestion.ts';
import {initQuestion} from './initQuestion.ts';
import {actsOf, talkOf} from './talk.ts';
import type {RewardRow} from './records.ts';
import {Thread} from './Thread.ts';
import type {Kind} from './writing.ts';

const {service, logIn, logOut} = await startApp({seed: true});
initQuestion();
const {db} = service;
const ASKER = '苏晚晴';
const MASTERS = ['沈知微', '周慎之', '顾南乔'] as const;
const VISITOR = '赵一鸣';

let chartId: number;
beforeEach(() => {
  const found = db.get<{id: number}>("SELECT id FROM chart WHERE desc = '面试完一周了，还会有消息吗？'")!;
  chartId = found.id;
  for (const table of ['subRemark', 'remark', 'judgement', 'answer', 'answersOpened']) db.run(`DELETE FROM ${table}`);
  db.run('DELETE FROM offerPlace');
  db.run('UPDATE offer SET leastWords = 1, places = 9');
  setOffer(true);
});
const setOffer = (isRunning: boolean, releaseMode: number = ReleaseMode.grab) =>
  db.update('chart', chartId, {offerStopTime: Date.now() + (isRunning ? 1 : -1) * 3_600_000, releaseMode});

async function open(who: typeof ASKER | typeof VISITOR | (typeof MASTERS)[number]) {
  logIn(who);
  const {paipan} = (await PaiPanService.getPaiPanData(chartId))!;
  const thread = new Thread({paipan});
  await thread.answers.refresh();
  return thread;
}
const answer = async (thread: Thread, content: string) => {
  thread.pen.write({kind: 'joinDisscuss', to: {id: 0, nickName: ''}});
  await thread.pen.send(thread.pen.writing!, content);
};
const floorsOf = (thread: Thread) => [...thread.own, ...thread.answers.rows];
const now = {isUnLocked: false, editTime: Config.reply.assertionEditTime};

test('an answer whose reply was lost stands there once, however often it is sent again', async () => {
  const thread = await open('沈知微');
  loseReplies();
  await expect(answer(thread, '会有消息，周三出空之后。')).rejects.toThrow();
  await expect(answer(thread, '会有消息，周三出空之后。')).rejects.toThrow();
  goOnline();
  await answer(thread, '会有消息，周三出空之后。');
  expect(thread.own.map(({replyContent}) => replyContent)).toEqual(['会有消息，周三出空之后。']);
  expect((await open(ASKER)).total).toBe(1);
});

test('a failed sending leaves answers and what is being written as they were', async () => {
  const thread = await open('沈知微');
  goOffline();
  await expect(answer(thread, '会有消息，周三出空之后。')).rejects.toThrow();
  expect([thread.own.length, thread.pen.writing?.kind]).toEqual([0, 'joinDisscuss']);
});

test('whatever is offered to somebody, the service takes, at every turn of the talk', async () => {
  for (const master of MASTERS.slice(0, 2)) await answer(await open(master), `${master}：周三出空之后会有消息。`);
  const said = new Set<Kind>();
  // A master corrects only what nobody has judged.
  const people = [MASTERS[0], ASKER, VISITOR, MASTERS[1]] as const;
  for (const [isRunning, releaseMode] of [[true], [false], [false, ReleaseMode.personal]] as const) {
    setOffer(isRunning, releaseMode);
    for (let turn = 0; turn < 8; turn++) {
      const thread = await open(people[turn % people.length]);
      for (const floor of floorsOf(thread)) {
        const acts = actsOf(floor, thread.viewer, now).filter(act => act !== 'reward');
        const {words} = talkOf(floor, thread.viewer);
        const offered = [
          ...acts.map(kind => ({kind, to: floor.user, floor})),
          ...words.flatMap(word => word.acts.map(kind => ({kind, to: word.by, floor, word}))),
        ];
        // Only one of each kind, or the talk would outgrow what a member may write in an hour.
        for (const writing of new Map(offered.map(each => [each.kind, each])).values()) {
          await thread.pen.send(
            {...writing, chartId},
            `${turn} ${writing.kind}`,
            writing.kind === 'feedback' ? 1 : undefined,
          );
          said.add(writing.kind);
        }
      }
    }
  }
  expect([...said].sort()).toEqual(
    [
      'assertionEdit',
      'comment',
      'feedback',
      'moreFeedback',
      'pumpAsk',
      'pumpAsk_master',
      'pumpAsk_reply',
      'pursue',
      'reply',
      'secretSubmitGuessDetail',
      'srComment',
      'thanksReply',
    ].sort(),
  );
});

test('while a reward is open visitors read comments, and learn how much is kept from them', async () => {
  await answer(await open('沈知微'), '周三出空之后会有消息。');
  const asker = await open(ASKER);
  const [floor] = asker.answers.rows;
  await asker.pen.send({kind: 'pumpAsk', chartId, to: floor.user, floor}, '工资能往上谈吗？');
  await asker.pen.send({kind: 'feedback', chartId, to: floor.user, floor}, '准 ，当天就接到电话', 1);
  const visitor = await open(VISITOR);
  await visitor.pen.send({kind: 'comment', chartId, to: floor.user, floor: visitor.answers.rows[0]}, '学习了');
  const read = async (thread: Thread) => {
    const {words, withheld} = talkOf(thread.answers.rows[0], thread.viewer);
    return [words.map(({text}) => text), withheld];
  };
  expect(await read(visitor)).toEqual([['学习了'], 2]);
  setOffer(false);
  expect(await read(await open(VISITOR))).toEqual([['工资能往上谈吗？', '当天就接到电话', '学习了'], 0]);
  // Askers are spared what others say to each other.
  expect(await read(await open(ASKER))).toEqual([['工资能往上谈吗？', '当天就接到电话'], 0]);
});

test('a picture of the page shows what everybody may read, whoever takes it', async () => {
  await answer(await open('沈知微'), '周三出空之后会有消息。');
  const asker = await open(ASKER);
  const [floor] = asker.answers.rows;
  await asker.pen.send({kind: 'pumpAsk', chartId, to: floor.user, floor}, '工资能往上谈吗？');
  const {paipan} = (await PaiPanService.getPaiPanData(chartId))!;
  const wordsIn = async (isPictured: boolean) => {
    const thread = new Thread({paipan, isPictured});
    await thread.answers.refresh();
    return talkOf(thread.answers.rows[0], thread.reader).words.map(({text}) => text);
  };
  expect([await wordsIn(false), await wordsIn(true)]).toEqual([['工资能往上谈吗？'], []]);
});

test('pages follow each other without a gap while others go on writing, and a look at one writer leads back', async () => {
  const writers = db.all<{id: number}>('SELECT userId AS id FROM standing WHERE isNewEnterState = 1');
  const write = (n: number, at: number) =>
    db.insert('answer', {chartId, userId: writers[n % writers.length].id, content: `第${n}个`, at});
  for (let n = 0; n < 25; n++) write(n, Date.now() - 100_000 + n);
  const thread = await open(ASKER);
  await thread.list.sortBy(0);
  for (let page = 0; page < 3; page++) {
    await thread.answers.more();
    write(100 + page, Date.now());
  }
  const ids = thread.answers.rows.map(({replyContent}) => replyContent);
  expect(ids).toEqual(Array.from({length: 25}, (_, n) => `第${24 - n}个`));
  const [{user}] = thread.answers.rows;
  await thread.list.lookOnly(user);
  expect(new Set(thread.answers.rows.map(({userId}) => userId))).toEqual(new Set([user.id]));
  await thread.list.lookOnly();
  expect([thread.list.order, thread.answers.rows.length]).toEqual([0, 10]);
});

test('who logs in far down a question keeps what they were reading, and nobody keeps it for the next user', async () => {
  setOffer(false);
  const userId = memberId(db, '沈知微');
  for (let n = 0; n < 45; n++) db.insert('answer', {chartId, userId, content: `第${n}个`, at: n});
  logOut();
  const thread = new Thread({paipan: (await PaiPanService.getPaiPanData(chartId))!.paipan});
  await thread.answers.refresh();
  for (const _ of [2, 3]) await thread.answers.more();
  const leave = followQuestion(thread);
  logIn(VISITOR);
  expect([thread.data?.total, thread.answers.rows.length]).toEqual([45, 30]);
  await expect.poll(() => [thread.answers.state, thread.answers.page]).toEqual(['idle', 3]);
  await thread.answers.more();
  expect(thread.answers.rows).toHaveLength(40);
  logIn('沈知微');
  expect(thread.data).toBeUndefined();
  await expect.poll(() => thread.own.length).toBe(45);
  leave();
});

test('who has chosen their masters sees above the answers which came true, others only above many answers', async () => {
  const askerId = memberId(db, ASKER);
  for (const master of MASTERS) {
    const answerId = db.insert('answer', {chartId, userId: memberId(db, master), content: `${master}：会有`, at: 1});
    db.insert('remark', {chartId, answerId, userId: askerId, content: '说中了', evaluation: 1, at: 2});
  }
  setOffer(false, ReleaseMode.personal);
  expect((await open(ASKER)).pinned[0].contentText).toBe('沈知微：会有');
  expect((await open(VISITOR)).pinned).toEqual([]);
  setOffer(false, ReleaseMode.grab);
  expect((await open(ASKER)).pinned).toEqual([]);
});

test('readings that the asker has come to stand there when the new chart is opened again', async () => {
  const {replyDelay} = Config.reply;
  Object.assign(replyDelay, {prologueDelayTime: 0, oneWordDelayTime: 1000});
  db.update('chart', chartId, {saveTime: Date.now()});
  const first = await open(ASKER);
  const leave = followQuestion(first);
  expect(first.reveal.shown).toBe(1);
  first.reveal.start();
  await expect.poll(() => first.reveal.shown).toBe(2);
  leave();
  const again = await open(ASKER);
  await expect.poll(() => again.reveal.shown).toBe(2);
});

test('a reading that is judged on a page of its own can’t be judged again on the one below', async () => {
  const [below, above] = [await open(ASKER), await open(ASKER)];
  const stop = takeWritten(below);
  const [floor] = above.readings;
  await above.pen.send({kind: 'feedback', chartId, to: floor.user, floor}, '准 ，当天就接到电话', 1);
  expect(actsOf(below.readings[0], below.viewer, now)).not.toContain('feedback');
  stop();
});

test('what others write appears on the open page, once', async () => {
  await answer(await open('沈知微'), '周三出空之后会有消息。');
  const asker = await open(ASKER);
  const stop = followQuestion(asker);
  const paipanReplyId = db.insert('answer', {
    chartId,
    userId: asker.answers.rows[0].userId,
    content: '再补一句',
    at: Date.now(),
  });
  const news = () => emitter.emit('newsArrived', {msgId: 1, paipanId: chartId, paipanReplyId});
  news();
  news();
  await expect
    .poll(() => asker.answers.rows.map(({replyContent}) => replyContent))
    .toEqual(['再补一句', '周三出空之后会有消息。']);
  expect(asker.total).toBe(2);
  stop();

  const [own] = asker.answers.rows;
  const master = await open('沈知微');
  const leave = followQuestion(master);
  logIn(ASKER);
  await asker.pen.send({kind: 'feedback', chartId, to: own.user, floor: own}, '准 ，周三就来了', 1);
  logIn('沈知微');
  await expect.poll(() => master.own.length).toBeGreaterThan(0);
  emitter.emit('newsArrived', {msgId: 2, paipanId: chartId, paipanReplyId: own.id});
  await expect
    .poll(() => master.own.flatMap(({exprReplys = []}) => exprReplys.map(({exprReply}) => exprReply)))
    .toEqual(['准 ，周三就来了']);
  leave();
});

test('what its asker has read is no news to them either when they put the app aside there', async () => {
  const asker = await open(ASKER);
  const stop = followQuestion(asker);
  const witness = vi.spyOn(newsManager(), 'witness');
  emitter.emit('newsArrived', {msgId: 7, paipanId: chartId, paipanReplyId: 0});
  const visibility = vi.spyOn(document, 'visibilityState', 'get').mockReturnValue('hidden');
  document.dispatchEvent(new Event('visibilitychange'));
  expect(witness.mock.calls).toEqual([[7]]);
  visibility.mockRestore();
  document.dispatchEvent(new Event('visibilitychange'));
  stop();
  expect(witness).toHaveBeenCalledTimes(1);
});

test('a question that is told more clearly is read anew on the open page', async () => {
  const asker = await open(ASKER);
  const stop = followQuestion(asker);
  const before = asker.readings[0].srcTrueResult;
  db.update('chart', chartId, {type1: 13, type2: 1301});
  emitter.emit('checkPaiPanDataSuccess', {id: chartId});
  await expect.poll(() => asker.readings[0].srcTrueResult).toContain('失物看');
  expect(before).not.toContain('失物看');
  stop();
});

test('a long talk is read on to its end', async () => {
  await answer(await open('沈知微'), '周三出空之后会有消息。');
  const {id: answerId} = db.get<{id: number}>('SELECT id FROM answer')!;
  const writer = memberId(db, VISITOR);
  for (let n = 0; n < 70; n++) db.insert('remark', {chartId, answerId, userId: writer, content: `${n}`, at: n});
  const thread = await open('周慎之');
  const [floor] = thread.answers.rows;
  while (floor.moreReplyData) await thread.readOn(floor);
  expect(floor.exprReplys?.map(({exprReply}) => exprReply)).toEqual(Array.from({length: 70}, (_, n) => `${n}`));
});

test('the answer to an order that was given up comes late, and changes nothing', async () => {
  for (const master of MASTERS) await answer(await open(master), `${master}：周三出空之后会有消息。`);
  const thread = await open(ASKER);
  const [first] = thread.answers.rows;
  const reach = globalThis.fetch;
  let release = () => {};
  const late = new Promise<void>(resolve => (release = resolve));
  reroute(async (...request) => {
    const reply = await reach(...request);
    if (String(request[1]?.body).includes('order=4')) await late;
    return reply;
  });
  const givenUp = thread.list.lookOnly(first.user);
  await thread.list.sortBy(0);
  release();
  await givenUp;
  expect([thread.answers.rows.length, thread.data?.paipanReplys?.length]).toEqual([3, 3]);
});

test('what is said to an answer on a page of its own stands on the page of its question, too', async () => {
  await answer(await open('沈知微'), '周三出空之后会有消息。');
  const [asker, apart] = [await open(ASKER), await open(ASKER)];
  const leave = followQuestion(asker);
  const [floor] = apart.answers.rows;
  apart.pen.write({kind: 'pumpAsk', to: floor.user, floor});
  await apart.pen.send(apart.pen.writing!, '是哪一个周三？');
  const said = ({answers}: Thread) => answers.rows[0].exprReplys?.map(({exprReply}) => exprReply);
  expect([said(asker), said(apart), asker.pen.writing]).toEqual([['是哪一个周三？'], ['是哪一个周三？'], undefined]);
  apart.pen.thank(floor, {id: 7} as RewardRow);
  expect([asker, apart].map(({answers}) => answers.rows[0].rewards?.map(({id}) => id))).toEqual([[7], [7]]);
  leave();
});

test('an asker who has judged everything stays with the answers, and in the order that they had', async () => {
  await answer(await open('沈知微'), '周三出空之后会有消息。');
  const thread = await open(ASKER);
  await thread.list.sortBy(0);
  const [floor] = thread.answers.rows;
  await thread.list.sortBy(3);
  expect([thread.list.order, thread.answers.rows.length]).toEqual([3, 1]);
  await thread.pen.send({kind: 'feedback', chartId, to: floor.user, floor: thread.answers.rows[0]}, '准 ', 1);
  await thread.list.sortBy(0);
  await thread.list.sortBy(3);
  expect([thread.list.order, thread.answers.rows.length, thread.total]).toEqual([0, 1, 1]);
});

test('a judgement of a reading counts at once, and a message about one further down brings it to the page', async () => {
  await answer(await open('沈知微'), '周三出空之后会有消息。');
  const asker = await open(ASKER);
  const reading = asker.readings.at(-1)!;
  const {toVerifyNum, insentienceNum} = reading;
  await asker.pen.send({kind: 'feedback', chartId, to: reading.user, floor: reading}, '待验证 ', 3);
  expect([reading.toVerifyNum - toVerifyNum, reading.insentienceNum - insentienceNum]).toEqual([1, 0]);
  // Once it has shown, it is judged anew.
  expect(actsOf(reading, asker.viewer, now)).toContain('feedback');
  await asker.pen.send({kind: 'feedback', chartId, to: reading.user, floor: reading}, '准 ', 1);
  expect(reading.toVerifyNum).toBe(toVerifyNum);
  expect(actsOf(reading, asker.viewer, now)).not.toContain('feedback');

  const [head] = reading.exprReplys!;
  const {paipan} = (await PaiPanService.getPaiPanData(chartId))!;
  const led = new Thread({paipan, data: {unReads: {erIds: [head.id]}}});
  // One that asks for an answer leads to the chart.
  const above = [{pprIds: []}, {unifyIds: [1]}].map(unReads => new Thread({paipan, data: {unReads}}).calls);
  expect([led.calls, ...above]).toEqual([1, 0, 0]);
  await led.answers.refresh();
  expect(led.nearReadings.map(({id}) => id)).toEqual([reading.id]);
});

test('who wrote an answer that was removed is asked for no other words in its place', async () => {
  const master = await open('沈知微');
  await answer(master, '加微信，包准。');
  const {id} = master.own[0];
  expect(actsOf(master.own[0], master.viewer, now)).toContain('secretSubmitGuessDetail');
  answerRemoval.remove(service, id, '广告');
  const thread = await open('沈知微');
  expect(floorsOf(thread).map(floor => actsOf(floor, thread.viewer, now))).toEqual([[]]);
});
