/*
 * Sends films from the form to the service and follows them through the audit. The first test
 * closes the app in the midst of uploading and counts what arrives; the second corrects a refused
 * film, puts it into an album and changes the account on the same phone. Both read the service's
 * database directly, and settle plays the operator who passes or refuses. Large films are built in
 * a temporary folder that is removed at the end.
 */
import {createHash, randomBytes} from 'node:crypto';
import {mkdtempSync, readFileSync, rmSync, writeFileSync} from 'node:fs';
import {tmpdir} from 'node:os';
import {join} from 'node:path';
import {afterAll, expect, test} from 'vitest';
import {createUser, seedUser} from '../service/ground/account/index.ts';
import {operator} from '../service/testing/operator.ts';
import {type Phone, startApp} from './phone.ts';

const app = await startApp();
const {service} = app;
const {db} = service;
const folder = mkdtempSync(join(tmpdir(), 'ruvazu-films-'));
afterAll(() => rmSync(folder, {recursive: true}));

const MEGABYTE = 1024 * 1024;
const seeded = (name: string) =>
  readFileSync(join(import.meta.dirname, `../service/learning/films/seeded/${name}.mp4`));

/** A film of this size: players skip what fills it up. */
function writeFilm(title: string, name: string, size: number) {
  const film = seeded(name);
  // The filling is an MP4 box: four bytes with its whole length, then its type, free, then content
  // without meaning. Random bytes make the MD5 different for each film, even when seed and size
  // are the same.
  const filling = randomBytes(size - film.length);
  filling.writeUInt32BE(filling.length);
  filling.write('free', 4);
  const content = Buffer.concat([film, filling]);
  const path = join(folder, `${title}.mp4`);
  writeFileSync(path, content);
  return {path, md5: createHash('md5').update(content).digest('hex')};
}

async function choose(phone: Phone, button: string, files: Parameters<Phone['setInputFiles']>[1]) {
  // Both start together, so the listener is there before the press opens the chooser.
  const [chooser] = await Promise.all([
    phone.waitForEvent('filechooser'),
    phone.getByText(button, {exact: true}).click(),
  ]);
  await chooser.setFiles(files);
}

/** Describes the films that stand in the form, and opens each in turn. */
async function describe(phone: Phone, titles: readonly string[]) {
  for (const [index, title] of titles.entries()) {
    // The first film is open already and needs no press.
    if (index) await phone.getByRole('button', {name: `第 ${index + 1} 个视频，${title}`}).click();
    await phone.getByPlaceholder('简介').fill(`${title}，三个卦例。`);
  }
  await phone.getByLabel('分类，请选择').first().click();
  await phone.tap('断卦');
}

const desk = operator(service);
const settle = (kind: string, id: number, answer: string, note = '') =>
  desk(`${desk.numberOf(kind, id)} ${answer} ${note}`);
const courseOf = (subject: string) =>
  db.get<{id: number; auditStatus: number}>('SELECT * FROM course WHERE subject = ?', subject);
const WAITING = 2;

test('three films arrive whole and once each, though the app ends ten times on the way', async () => {
  // Writes down each file row at the moment it is inserted. A look at the table in the end could
  // miss a second copy that had been removed meanwhile.
  db.run('CREATE TEMP TABLE arrival (md5 TEXT)');
  db.run('CREATE TEMP TRIGGER arrived AFTER INSERT ON file BEGIN INSERT INTO arrival VALUES (new.md5); END');
  const titles = ['占自己看世爻', '占房子看父母', '占求财看妻财'];
  const films = titles.map((title, index) => writeFilm(title, ['coins', 'palace', 'kin'][index], 14 * MEGABYTE));
  let phone = await app.phoneOf(seedUser(db, {nickName: '讲课的人', createdAt: Date.now()}));
  // The context outlives the pages that are closed below, and with it what the app has stored on
  // the phone.
  const context = phone.context();
  await phone.go('contributionPageV2');
  await choose(
    phone,
    '选择视频',
    films.map(({path}) => path),
  );
  await phone.getByText('提交 3 个视频').waitFor();
  await phone.getByText('添加视频', {exact: true}).waitFor();
  await describe(phone, titles);
  await phone.tap('我已阅读并接受免责声明');
  await phone.tap('提交 3 个视频');

  const lives: number[] = [];
  for (let end = 0; end < 10; end++) {
    // The app ends after a random time of up to 1.2 seconds, so each run cuts the uploads at other
    // points. The times are kept for the message of a failure.
    const life = Math.round(Math.random() * 1200);
    lives.push(life);
    await phone.waitForTimeout(life);
    await phone.close();
    // This is a bare page with the type of a phone: only Playwright's own methods work on it.
    phone = Object.assign(await context.newPage()) as Phone;
    // A film takes longer than the app lives.
    const network = await context.newCDPSession(phone);
    // The limit belongs to one page, so each new one needs it before the app loads.
    const slow = {offline: false, latency: 5, downloadThroughput: -1, uploadThroughput: 40 * MEGABYTE};
    await network.send('Network.emulateNetworkConditions', slow);
    await phone.goto(app.address);
  }
  const states = () => titles.map(title => courseOf(title)?.auditStatus);
  // Until its course is made, a title gives undefined, so this waits for all three to be made and
  // to stand at the audit.
  await expect.poll(states, {timeout: 40_000, message: `after ${lives}`}).toEqual([WAITING, WAITING, WAITING]);
  const arrived = db.all<{md5: string}>('SELECT md5 FROM arrival').map(({md5}) => md5);
  for (const {md5} of films) expect(arrived.filter(each => each === md5)).toHaveLength(1);
  const made = titles.map(title => db.get('SELECT count(*) AS n FROM course WHERE subject = ?', title));
  expect(made).toEqual([{n: 1}, {n: 1}, {n: 1}]);
  // The next test sends files too, and they have nothing to do with this count.
  db.run('DROP TRIGGER arrived');
});

test('a refused film is corrected, stands in an album in the gallery, and nobody else on that phone sees what its author has begun', async () => {
  const author = seedUser(db, {nickName: '松下问卦', createdAt: Date.now()});
  const phone = await app.phoneOf(author);
  const title = '猫丢了往哪边找';
  // Pages that still slide would be pushed on by the search for something on them.
  await phone.emulateMedia({reducedMotion: 'reduce'});
  await phone.open();
  await phone.tap('易圈');
  await phone.tap('视频');
  await phone.tap('投稿');
  await phone.getByLabel('视频，可一次选多个').click();
  const film = (name: string) => ({name: `${name}.mp4`, mimeType: 'video/mp4', buffer: seeded('void')});
  // The second file is an AVI. It is refused beside the good one, which is why only one video is
  // offered for sending.
  await choose(phone, '选择视频', [
    film(title),
    {name: 'a.avi', mimeType: 'video/avi', buffer: Buffer.from('RIFF….AVI')},
  ]);
  await phone.getByText('很多手机放不了这种视频').waitFor();
  await phone.tap('我已阅读并接受免责声明');
  // Sent without a description on purpose: the form has to say so and stay open for it.
  await phone.tap('提交 1 个视频');
  await phone.getByText('还没有简介').waitFor();
  await describe(phone, [title]);
  await phone.tap('提交 1 个视频');
  await phone.getByText('等待审核').waitFor();
  await expect.poll(() => courseOf(title)?.auditStatus).toBe(WAITING);
  const {id} = courseOf(title)!;

  settle('films', id, 'refuse', '片头有联系方式，请剪掉');
  await phone.restart();
  await phone.getByText('片头有联系方式').waitFor();
  await phone.tap('去修改');
  await phone.getByPlaceholder('标题').fill(`${title}？`);
  await phone.tap('我已阅读并接受免责声明');
  await phone.tap('重新提交');
  // The same id shows that the correction changed the refused course instead of making another.
  await expect.poll(() => courseOf(`${title}？`)).toMatchObject({id, auditStatus: WAITING});
  settle('films', id, 'pass');

  await phone.go('contributionVideoAlbums');
  await phone.getByRole('button', {name: '新建视频集'}).click();
  // The cover's path is relative, so the tests have to be started in the root of the project.
  const picture = {
    name: 'cover.webp',
    mimeType: 'image/webp',
    buffer: readFileSync('service/learning/courses/covers/1.webp'),
  };
  await choose(phone, '选择封面', picture);
  await phone.tap('使用');
  await phone.getByPlaceholder('标题').fill('失物怎么找');
  await phone.getByPlaceholder('简介').fill('从方位到时辰。');
  await phone.tap('断卦');
  await phone.tap('我已阅读并接受免责声明');
  await phone.tap('提交审核');
  await phone.getByText('等待审核').waitFor();
  settle('albums', courseOf('失物怎么找')!.id, 'pass');
  await phone.restart();
  await phone.tap('失物怎么找');
  const add = phone.getByRole('button', {name: '添加视频'});
  await add.waitFor();
  await phone.rest();
  await add.click();
  await phone.tap('从已发布的视频里选');
  await phone.getByRole('checkbox', {name: `${title}？`}).click();
  await phone.tap('放进 1 个视频');
  await phone.getByText('1 个视频 · 免费').waitFor();

  // Films that are begun and not sent stay with their author.
  await phone.go('contributionPageV2');
  await choose(phone, '选择视频', film('还没写完'));
  await phone.getByText('提交 1 个视频').waitFor();
  await phone.open();
  await phone.tap('我的');
  await phone.logOut();
  await phone.tap('登录 / 注册');
  createUser(db, {nickName: '别人', email: 'other@example.com'});
  await phone.logIn('other@example.com');
  await phone.getByText('别人', {exact: true}).waitFor();
  await phone.go('MyContribution', {tab: 'drafts'});
  await phone.getByText('没有草稿').waitFor();
  await phone.go('contributionPageV2');
  await phone.getByText('选择视频', {exact: true}).waitFor();
  // The form has been waited for first; on a page that still loads, a count of 0 would prove
  // nothing.
  expect(await phone.getByText('还没写完').count()).toBe(0);

  await phone.open();
  await phone.tap('易圈');
  await phone.tap('视频');
  await phone.getByRole('tab', {name: '断卦'}).click();
  // It stands among the recommended ones, too, which lie beside the screen.
  await phone.locator('[role=button]:not([inert] *)', {hasText: '失物怎么找'}).click();
  await phone.getByText('从方位到时辰。').waitFor();
});
