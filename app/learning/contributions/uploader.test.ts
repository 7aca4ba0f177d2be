/*
 * Runs the uploader against a started app and the service's own database. A test keeps films in a
 * batch, turns it to 'sent', starts the uploader and polls the course table until the title is
 * there. Store, uploader and database are shared by the whole file, so the tests use different
 * titles. The first one compares the complete list of arrivals and must run before others add
 * rows; the later ones look for their own title.
 */
import {readFileSync} from 'node:fs';
import sharp from 'sharp';
import {expect, onTestFinished, test, vi} from 'vitest';
import {ask} from '../../ground/network/ask.ts';
import {startApp} from '../../testing/app.ts';
import {goOffline, goOnline} from '../../testing/network.ts';
import {drafts} from '../../ground/shell/drafts.ts';
import {type Batch, BATCHES} from './Batch.ts';
import {batchFor, FilmsForm} from './FilmsForm.ts';
import {uploader} from './uploader.ts';
import {newVideo} from './ContributionVideo.ts';
import {CourseForm, nameFault} from './CourseForm.ts';
import {enrol} from './enrol.ts';
import {VideoContributeStore as store} from './VideoContributeStore.ts';

/**
 * The uploader is initialised once for the file, so a later login that its listener hears makes it
 * load that user's films and go on by itself.
 */
const {service, logIn, logOut} = await startApp();
uploader.init();

/**
 * The path is relative to the working directory: the tests must start from the folder that holds
 * `service`.
 */
const film = readFileSync('service/learning/films/seeded/coins.mp4');
/**
 * 48 by 27 is 16:9, the shape in which covers are shown.
 */
const picture = await sharp({create: {width: 48, height: 27, channels: 3, background: 'navy'}})
  .jpeg()
  .toBuffer();
const picked = (content: Uint8Array<ArrayBuffer>, name: string) => ({
  path: URL.createObjectURL(new Blob([content])),
  name,
});

/** A batch as the form leaves it. */
const written = (...titles: string[]) => fill(store.addBatch(), titles);

/**
 * Files are kept one after another, so the videos stand in the batch in the order of the titles.
 * The batch is returned to let a caller turn it straight away.
 */
async function fill(batch: Batch, titles: readonly string[]) {
  for (const title of titles) {
    const path = await batch.keepFile(picked(film as Uint8Array<ArrayBuffer>, `${title}.mp4`));
    const cover = await batch.keepFile(picked(picture as Uint8Array<ArrayBuffer>, 'cover.jpg'));
    const about = {title, desc: '父母爻主房屋。', forumId: 12501};
    batch.add([newVideo({...about, path, cover, videoName: `${title}.mp4`, videoSize: film.length})]);
  }
  return batch;
}
/**
 * Status 2 counts as arrived here; a row with another status is left out, even if the service has
 * it already.
 */
const arrived = () =>
  service.db
    .all<{subject: string}>('SELECT subject FROM course WHERE auditStatus = 2 ORDER BY id')
    .map(({subject}) => subject);

test('films that were submitted arrive, also after a break, and only their author sees them', async () => {
  const author = logIn();
  await store.initData();
  const batch = await written('甲', '乙');
  batch.turn('sent');
  // The network goes before the start, so the run ends at its connection check and nothing has
  // been sent when the other user logs in.
  goOffline();
  uploader.startUpload();
  await vi.waitFor(() => expect(uploader.state).toBe('offline'));

  const other = logIn();
  await vi.waitFor(() => expect(store.batches).toEqual([]));
  expect(other).not.toBe(author);
  logOut();
  logIn(author);
  await vi.waitFor(() => expect(store.contributions.map(({title}) => title)).toEqual(['甲', '乙']));

  // Coming online may start a run by itself. The call after it does no harm, as startUpload leaves
  // a running one alone.
  goOnline();
  uploader.startUpload();
  await vi.waitFor(() => expect(arrived()).toEqual(['甲', '乙']));
  await vi.waitFor(() => expect([uploader.state, store.contributions]).toEqual(['idle', []]));
});

test('a film that fails says why, and the next one goes on', async () => {
  logIn();
  await store.initData();
  const batch = await written('丙', '丁');
  batch.turn('sent');
  await enrol(batch);
  const [lost] = batch.videos;
  // The course is enrolled by now, so the run gets as far as looking for the local file, finds
  // none and notes a failure under this key. next() then passes over it and takes the second film.
  batch.change(lost.key, {path: 'kept:nowhere.mp4'});
  uploader.startUpload();
  await vi.waitFor(() => expect(arrived()).toContain('丁'));
  expect(uploader.failures.get(lost.key)).toContain('已不存在');
  // The failure isn't that of a deleted course, so cancel also withdraws the film from the
  // service: the row of 丙 goes, too.
  await uploader.cancel(lost.key);
  expect(store.contributions).toEqual([]);
  expect(service.db.get('SELECT 1 FROM course WHERE subject = ?', '丙')).toBe(undefined);
});

test('a film that the service has no longer can be submitted anew', async () => {
  logIn();
  await store.initData();
  const batch = await written('己');
  batch.turn('sent');
  await enrol(batch);
  const [film] = batch.videos;
  await ask('course', 'deleteCourse', {topic_id: film.id});
  uploader.startUpload();
  await vi.waitFor(() => expect(uploader.failures.get(film.key)).toContain('已经删除'));
  // retry recognises the deleted course by the words of its failure and renews the film in its
  // batch before it starts again.
  uploader.retry(film.key);
  await vi.waitFor(() => expect(arrived()).toContain('己'));
});

test('what another tab has sent meanwhile isn’t sent again', async () => {
  logIn();
  await store.initData();
  const batch = await written('辛');
  batch.turn('sent');
  await batch.catchUp();
  // Emptying the stored draft stands for the other tab. send() catches up with the drafts first
  // and must find nothing left to enrol.
  drafts.clear(BATCHES, batch.key);
  uploader.startUpload();
  await vi.waitFor(() => expect([uploader.state, store.contributions]).toEqual(['idle', []]));
  expect(service.db.get("SELECT 1 FROM course WHERE subject = '辛'")).toBe(undefined);
});

test('a correction that was on its way when the app ended arrives after the next start', async () => {
  const userId = logIn();
  await store.initData();
  (await written('庚')).turn('sent');
  uploader.startUpload();
  await vi.waitFor(() => expect(arrived()).toContain('庚'));
  service.db.run("UPDATE course SET auditStatus = 3 WHERE subject = '庚'");
  const {id, desc, cover, forumId} = (await ask('course', 'getMyGroupCourse', {auditType: 3})).topicList[0];
  // The new batch carries the id of the refused course, so 庚 is corrected instead of a second
  // course being made. Nobody calls startUpload here: the login has to do it.
  store.addBatch({videos: [newVideo({id, desc, cover, forumId, title: '庚辛'})]}).turn('sent');
  logOut();
  logIn(userId);
  await vi.waitFor(() => expect(arrived()).toContain('庚辛'));
  // The service has it before the phone hears so.
  await vi.waitFor(() => expect(store.contributions).toEqual([]));
});

test('on the phone’s own network films wait until their author agrees to what it costs', async () => {
  logIn();
  await store.initData();
  const batch = await written('戊');
  Object.assign(navigator, {connection: {type: 'cellular'}});
  // Without this, later tests would find themselves on the phone's network and wait, too.
  onTestFinished(() => void Object.assign(navigator, {connection: undefined}));
  batch.turn('sent');
  uploader.startUpload();
  await vi.waitFor(() => expect(uploader.state).toBe('mobile'));
  expect(arrived()).not.toContain('戊');
  uploader.allowMobile();
  await vi.waitFor(() => expect(arrived()).toContain('戊'));
});

test('lessons of one course arrive as that, in their order and under their names', async () => {
  logIn();
  await store.initData();
  const vm = new CourseForm(new FilmsForm(await batchFor({isCourse: true})));
  await fill(vm.films.batch, ['一', '二', '三']);
  vm.renumber();
  expect(['起卦', '有 空格', 'P3.'].map(name => nameFault(name) === undefined)).toEqual([true, false, false]);
  // saveName counts places from 1, move from 0. The third lesson gets its name and goes to the
  // front; then the one at index 1, formerly the first, is removed. 起卦 and the second lesson
  // remain, numbered P1 and P2.
  vm.saveName(3, '起卦');
  vm.move(2, 0);
  vm.remove(vm.films.videos[1].key);
  expect(vm.films.videos.map(({title}) => title)).toEqual(['P1.起卦', 'P2.第二讲']);

  expect(Object.values(vm.lacks).filter(Boolean)).toEqual(['还没有标题', '还没有简介', '还没有选分类']);
  vm.set({title: '六爻入门', des: '从头学。', categoryId: 12501});
  expect(await vm.publish()).toBe(true);
  await vi.waitFor(() => expect(arrived()).toContain('六爻入门'));
  const lessons = service.db.all(
    'SELECT lesson.title FROM lesson JOIN course ON course.id = courseId WHERE subject = ? ORDER BY place',
    '六爻入门',
  );
  expect(lessons).toEqual([{title: 'P1.起卦'}, {title: 'P2.第二讲'}]);
});
