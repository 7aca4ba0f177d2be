/*
 * Runs drafts and publishing against a started app with a service and its database, from the saved
 * text to the rows in the article table. The app is started once for all tests, so they share
 * drafts and database; each logs in for itself and looks only at the rows of its own user. The
 * cases cover lost answers, repeated presses, drafts kept in two places, and the limits for timed
 * publishing.
 */
import {expect, test} from 'vitest';
import {initRichEditor} from '../../ground/editor/index.ts';
import {drafts} from '../../ground/shell/drafts.ts';
import {startApp} from '../../testing/app.ts';
import {goOnline, loseReplies} from '../../testing/network.ts';
import {VipVm} from '../../people/vip/index.ts';
import {minuteOf} from '../contributions/index.ts';
import {loadArticle} from './ArticleForm.ts';
import {ArticleDrafts} from './ArticleDrafts.ts';
import {goRichEditor} from './goRichEditor.ts';
import {DRAFT, localDrafts} from './localDrafts.ts';

const {service, logIn, told, opened} = await startApp();
initRichEditor();
const HOUR = 3_600_000;

/** As the editor leaves it. */
async function write(id: string, html = '<p>得地雷复</p>', subject = '丢了七天的怀表') {
  drafts.save(`${DRAFT}Subject`, subject, id);
  drafts.save(`${DRAFT}Content`, html, id);
  return loadArticle(id);
}
const articles = (userId: number) =>
  service.db.all<{topicId: number; state: number}>('SELECT topicId, state FROM article WHERE userId = ?', userId);
/**
 * Gives the localCacheId of each draft on the phone, not its subject.
 */
const titles = async () => (await localDrafts()).map(({localCacheId}) => localCacheId);

test('who presses again, or after an answer that was lost, publishes one article', async () => {
  const userId = logIn();
  const vm = await write('1');
  // The answer is lost, not necessarily the request, so the phone can't know whether the article
  // arrived. It has to report failure and keep the draft for another try.
  loseReplies();
  expect(await vm.publishArticle()).toBe(false);
  expect(told).toHaveLength(1);
  expect(await titles()).toEqual(['1']);
  goOnline();
  // Three calls start together and only the first may go through; the others give false at once
  // instead of sending the article again. The single row checked below also proves that the try
  // with the lost answer left no second one.
  expect(await Promise.all([vm.publishArticle(), vm.publishArticle(), vm.saveDraft()])).toEqual([true, false, false]);
  expect(articles(userId)).toMatchObject([{state: 1}]);
  expect(await titles()).toEqual([]);
});

test('what the service keeps is a draft of this phone only where something was changed, and its author alone sees it', async () => {
  const userId = logIn();
  await write('2', '<p>只写了一半</p>', '没写完的一篇');
  const vm = await write('3', '<p>得地雷复<br /></p>');
  await vm.saveDraft();
  // Once saved to the service, draft 3 no longer counts as one of this phone, though its text
  // stays there under the same id. That is why opening the topic below leads to id 3 again.
  expect(await titles()).toEqual(['2']);
  const box = await new ArticleDrafts().load();
  const [{topicId}] = articles(userId);
  // Drafts of the phone are keyed by their own id, those of the service by 'topic ' and the
  // topicId, so the two can't be confused in one selection.
  expect(box.keys).toEqual(['2', `topic ${topicId}`]);

  // The editor writes the same text in its own way.
  await goRichEditor({topicId});
  expect(opened.at(-1)).toMatchObject(['richEditorPage', {id: '3'}]);
  // Only the spelling of the line break differs from what was saved, which must not count as a
  // change. The next write alters the words, and the draft is back on the phone.
  await write('3', '<p>得地雷复<br></p>');
  expect(await titles()).toEqual(['2']);
  await write('3', '<p>得地雷复，改了</p>');
  await goRichEditor({topicId});
  expect((await loadArticle('3')).html).toContain('改了');
  expect(await titles()).toHaveLength(2);

  await box.load();
  // One key from the service, one from the phone and one that belongs to nothing: the unknown 99
  // must not keep the others from being deleted.
  await box.delDraft([`topic ${topicId}`, '2', '99']);
  expect([box.keys, await titles(), articles(userId)]).toEqual([[], [], []]);

  await write('4');
  // Logs in as somebody else on the same phone, to whom draft 4 must not show.
  logIn();
  expect(await titles()).toEqual([]);
});

test('a draft that was deleted on another phone begins anew where it was changed', async () => {
  const userId = logIn();
  await (await write('6')).saveDraft();
  // Removes the row behind the phone's back, so the phone still holds a topicId that the service
  // no longer knows. Publishing has to create a new article instead of failing.
  service.db.run('DELETE FROM article WHERE userId = ?', userId);
  expect(await (await write('6', '<p>又写了一段</p>')).publishArticle()).toBe(true);
  expect(articles(userId)).toMatchObject([{state: 1}]);
});

test.each([
  ['none', '', '请选择定时发布时间'],
  ['one that is too soon', minuteOf(Date.now() + 11 * HOUR), '定时发布可选时间为：当前+12小时-30天内'],
  ['one that is too late', minuteOf(Date.now() + 31 * 24 * HOUR), '定时发布可选时间为：当前+12小时-30天内'],
])('a time that is to be chosen can’t be %s', async (_, time, words) => {
  const userId = logIn();
  // The membership is put in place before VipVm reads it, so that the refusals below come from the
  // chosen time alone.
  service.db.insert('vip', {userId, type: 0, endTime: Date.now() + 99 * HOUR});
  await VipVm.init();
  const vm = await write('5');
  vm.updateTimingPublishFlag(true, time);
  expect([await vm.publishArticle(), told]).toEqual([false, [words]]);
  // 20 hours lie between the limits of 12 hours and 30 days, while the cases above miss them by an
  // hour and by a day.
  const chosen = minuteOf(Date.now() + 20 * HOUR);
  vm.updateTimingPublishFlag(true, chosen);
  expect(await vm.publishArticle()).toBe(true);
  const [{topicId}] = articles(userId);
  await goRichEditor({topicId});
  const [, {id}] = opened.at(-1) as [string, {id: string}];
  const again = await loadArticle(id);
  expect(again.publishTime).toBe(chosen);
  // Turning the timing off must also clear the time that the service already holds, hence the look
  // at publishAt itself.
  again.updateTimingPublishFlag(false);
  expect(await again.publishArticle()).toBe(true);
  expect(service.db.get('SELECT publishAt FROM article WHERE userId = ?', userId)).toEqual({publishAt: null});
});
