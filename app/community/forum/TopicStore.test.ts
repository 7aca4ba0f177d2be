/*
 * Tries the forum's stores and its topic form against a running service with seeded data, and
 * looks into the database where the app alone can't prove the outcome. The tests share that
 * service, so what one writes is still there for the next; shared counts are therefore compared
 * with values taken just before. Each test logs in first, and those that disturb the network
 * restore it before they go on.
 */
import sharp from 'sharp';
import {expect, test, vi} from 'vitest';
import {ask} from '../../ground/network/ask.ts';
import {memberId} from '../../../service/ground/account/index.ts';
import {drafts} from '../../ground/shell/drafts.ts';
import {providePrompts} from '../../ground/shell/prompts.ts';
import {keepAnswers} from '../../ground/network/cache/keepAnswers.ts';
import {startApp} from '../../testing/app.ts';
import {goOffline, goOnline, reroute} from '../../testing/network.ts';
import {BoardTopics} from './BoardTopics.ts';
import {loadBoards} from './boards.ts';
import {latestOf} from './readTopics.ts';
import {recommendForumId} from './records.ts';
import {TopicForm} from './TopicForm.ts';
import {TopicStore} from './TopicStore.ts';

/**
 * The fetch from before the app was started. `lose` passes its requests on through it, so that
 * they really arrive.
 */
const reach = globalThis.fetch;
const {service, logIn} = await startApp({seed: true});
keepAnswers();

/**
 * Takes a topic by part of its subject. `load` resolves to the store itself, so the caller gets it
 * with its topic in place.
 */
const storeOf = (words: string) => {
  const {id} = service.db.get<{id: number}>('SELECT id FROM forumTopic WHERE subject LIKE ?', `%${words}%`)!;
  return new TopicStore(id).load();
};

test('a topic that was read before can be read again without a network', async () => {
  logIn('何以宁');
  const {id} = service.db.get<{id: number}>('SELECT id FROM forumTopic WHERE subject LIKE ?', '%六十四卦%')!;
  // Each call makes a new store, so nothing read online is left in its memory. A failed load is
  // caught as a value, because the store is still wanted for what it took from the stored copy.
  const read = async () => {
    const store = new TopicStore(id);
    await store.floors.refresh();
    const isKnown = vi.fn();
    return {store, isKnown, end: await store.load(isKnown).catch(failure => failure)};
  };
  const {store: online} = await read();
  const floors = online.floors.rows.map(floor => floor.id);
  goOffline();
  const {store, isKnown} = await read();
  // Offline, `onStored` has to be called exactly once, and the topic has to come from that call.
  expect([isKnown.mock.calls.length, store.topic?.topicId]).toEqual([1, id]);
  expect(store.floors.rows.map(floor => floor.id)).toEqual(floors);
  goOnline();
});

test('a vote for one of the best replies shows wherever it stands', async () => {
  logIn('赵一鸣');
  const store = await storeOf('六十四卦');
  // Loads further pages until the liked reply is among the floors as well. It then stands in two
  // lists, and `change` has to replace it in both.
  for (let page = 0; page < 4; page++) await store.floors.more();
  // The sum is noted before the vote, since voting puts a new object in place of the old one.
  const {id, upSum} = store.highlights[0];
  await store.like(store.highlights[0]);
  const shown = [store.highlights[0], store.floors.rows.find(floor => floor.id === id)];
  expect(shown.map(floor => [floor?.isUp, floor?.upSum])).toEqual([
    [true, upSum + 1],
    [true, upSum + 1],
  ]);
});

test('a new reply stands above the others with its number, and in its place once all are there', async () => {
  logIn('何以宁');
  const store = await storeOf('变爻太多');
  // `write` adds the reply to the end of the rows only when the list has reached its end, so the
  // floors are loaded first. With three floors there, the reply gets place 4.
  await store.floors.refresh();
  const before = store.floors.rows.length;
  const post = await store.write({text: '先看 <i>用神'});
  expect(store.sought).toMatchObject({id: post.id, text: '先看 &lt;i>用神', place: before + 1});
  expect(store.floors.rows.at(-1)?.id).toBe(post.id);
});

test('a list that was loaded before somebody read a topic and answered it counts that as well', async () => {
  logIn('何以宁');
  const {list} = new BoardTopics(108, recommendForumId);
  await list.refresh();
  // Needs a row that has replies already. It is held on to as the list loaded it, and its own
  // counts don't change.
  const held = list.rows.find(({totalReplies}) => totalReplies > 0)!;
  const store = await new TopicStore(held.topicId).load();
  await store.write({text: '路过'});
  // Loading and writing each note the topic anew, and `latestOf` finds that newer copy for the old
  // row: one more view from the load, one more reply from the write.
  const {totalViews, totalReplies} = latestOf(held);
  expect([totalViews, totalReplies]).toEqual([held.totalViews + 1, held.totalReplies + 1]);
  await list.refresh();
  const fresh = list.rows.find(({topicId}) => topicId === held.topicId)!;
  // After a refresh the row itself is the latest, so the very same object has to come back and not
  // merely an equal one.
  expect(latestOf(fresh)).toBe(fresh);
});

test('new topics push nothing away from whoever reads: they are announced, and come when they are wanted', async () => {
  logIn('何以宁');
  const topics = new BoardTopics(106, recommendForumId);
  await topics.list.refresh();
  const read = topics.list.rows.map(({topicId}) => topicId);
  topics.scrolledTo(300);
  const {topicId} = await ask('easyTopicAction', 'addTopic', {
    bbsGid: 106,
    forumId: 1061,
    subject: '刚写的',
    content: '…',
  });
  // The first post has the same id as its topic. It is given to another member, so that the new
  // topic isn't one of the reader's own.
  service.db.update('forumPost', topicId, {userId: memberId(service.db, '沈知微')});
  await topics.freshen();
  // The new topic is counted as waiting, while the rows keep their number and order.
  expect([topics.waiting, topics.list.rows.map(row => row.topicId)]).toEqual([1, read]);
  await topics.list.more();
  expect(topics.list.rows.length).toBeGreaterThan(read.length);
  await topics.list.refresh();
  expect([topics.waiting, topics.list.rows.some(row => row.topicId === topicId)]).toEqual([0, true]);
});

test('a topic goes out once if the app ended before it heard so, and changed words neither vanish nor come besides unasked', async () => {
  logIn('何以宁');
  const [board] = (await loadBoards()).filter(({gid}) => gid === 108);
  const content = await sharp({create: {width: 9, height: 6, channels: 3, background: '#c33'}})
    .png()
    .toBuffer();
  /** Each run of the app has a form of its own, which brings the picture anew. */
  const send = (text: string) => {
    const form = new TopicForm(board, 'topic');
    // The path is different each time though the bytes are the same, so a topic sent again can't
    // be recognised by its path.
    const path = URL.createObjectURL(new Blob([new Uint8Array(content)]));
    form.pictures.push({path, name: 'a.png', mime: 'image/png', type: 'image'});
    return form.send('地铁里写的', text);
  };
  const ids = () =>
    service.db
      .all<{id: number}>("SELECT id FROM forumTopic WHERE subject = '地铁里写的' ORDER BY id")
      .map(({id}) => id);
  // Lets the service store the topic and then drops its reply. The topic exists, but the app can't
  // know that, which is the state these checks begin from.
  const lose = async (text: string) => {
    reroute(async (url, options) => {
      const reply = await reach(url, options);
      if (String(options?.body).includes('addTopic')) throw new TypeError('offline');
      return reply;
    });
    await expect(send(text)).rejects.toMatchObject({isUnanswered: true});
    goOnline();
  };
  await lose('信号不好');
  // The same words again must lead to the one topic that is there, so the returned id is the whole
  // list.
  expect([await send('信号不好')]).toEqual(ids());

  await lose('信号又不好');
  // Answers to the question about changed words, used up in order: the first attempt is refused
  // and leaves two topics, the second is confirmed and makes the third.
  const answers = [false, true];
  providePrompts({confirm: async () => answers.shift()!});
  await expect(send('信号好了')).rejects.toThrow('改动没有发出');
  expect(ids()).toHaveLength(2);
  expect(await send('信号好了')).toBe(ids()[2]);

  // Who takes the change back has nothing else to send.
  await lose('又断了');
  answers.push(false);
  await expect(send('又断了，改一下')).rejects.toThrow('改动没有发出');
  // The lost attempt made the fourth topic, at index 3. Sending its unchanged words returns that
  // one.
  expect(await send('又断了')).toBe(ids()[3]);
});

test('who leaves a topic half written still hides when they come back, and the next topic begins anew', async () => {
  logIn('何以宁');
  const [board, other] = await loadBoards();
  const open = () => new TopicForm(board, 'topic', undefined, 0, [board, other]);
  const form = open();
  form.moveTo(other);
  form.toggleTag('求助');
  form.terms.hide(true);
  const {choices} = form;
  // The choices are stored under the board the form was opened with, even after it has moved to
  // the other. Storing takes a moment, hence the waiting.
  await vi.waitFor(async () => expect(await drafts.get('topicChoices', board.gid)).toEqual(choices));
  const again = open();
  await vi.waitFor(() => expect(again.choices).toEqual(choices));

  again.forget();
  await vi.waitFor(async () => expect(await drafts.get('topicChoices', board.gid)).toBeUndefined());
});
