import {expect, test} from 'vitest';
import {startApp} from '../../testing/app.ts';
import {latestOf} from './readTopics.ts';
import {recommendForumId} from './records.ts';
import {topicsOf} from './topicsOf.ts';
import {TopicStore} from './TopicStore.ts';

const {service, logIn} = await startApp({seed: true});

const storeOf = (words: string) => {
  const {id} = service.db.get<{id: number}>('SELECT id FROM forumTopic WHERE subject LIKE ?', `%${words}%`)!;
  return new TopicStore(id).load();
};

test('a vote for one of the best replies shows wherever it stands', async () => {
  logIn('赵一鸣');
  const store = await storeOf('六十四卦');
  for (let page = 0; page < 4; page++) await store.floors.more();
  const {id, upSum} = store.highlights[0];
  await store.like({id});
  const shown = [store.highlights[0], store.floors.rows.find(floor => floor.id === id)];
  expect(shown.map(floor => [floor?.isUp, floor?.upSum])).toEqual([
    [true, upSum + 1],
    [true, upSum + 1],
  ]);
});

test('a new reply stands above the others with its number, and in its place once all are there', async () => {
  logIn('何以宁');
  const store = await storeOf('变爻太多');
  await store.floors.refresh();
  const before = store.floors.rows.length;
  const post = await store.write({text: '先看 <用神>'});
  expect(store.sought).toMatchObject({id: post.id, text: '先看 &lt;用神&gt;', place: before + 1});
  expect(store.floors.rows.at(-1)?.id).toBe(post.id);
});

test('a list that was loaded before somebody read a topic and answered it counts that as well', async () => {
  logIn('何以宁');
  const list = topicsOf(108, recommendForumId);
  await list.refresh();
  const held = list.rows.find(({totalReplies}) => totalReplies > 0)!;
  const store = await new TopicStore(held.topicId).load();
  await store.write({text: '路过'});
  const {totalViews, totalReplies} = latestOf(held);
  expect([totalViews, totalReplies]).toEqual([held.totalViews + 1, held.totalReplies + 1]);
  await list.refresh();
  const fresh = list.rows.find(({topicId}) => topicId === held.topicId)!;
  expect(latestOf(fresh)).toBe(fresh);
});
