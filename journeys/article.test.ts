/*
 * Follows texts from the editor to the draft box and to their readers: a long article with
 * pictures, a photo and a film taken in the app, and drafts that meet on two devices or in two
 * windows. The editor's text sits in an iframe and is reached through a frame locator, while
 * titles and buttons belong to the page around it. Locators are looked up at each use, so one made
 * at the beginning still works after a restart or in a later editing session. What the tests write
 * stays in the one service they share.
 */
import {writeFileSync} from 'node:fs';
import {tmpdir} from 'node:os';
import {join} from 'node:path';
import sharp from 'sharp';
import type {Page} from 'playwright-core';
import {expect, test} from 'vitest';
import {type Phone, startApp} from './phone.ts';

const app = await startApp();

const PICTURES = 12;

test('a long article outlives its page and being cut out, and reads as it was written', async () => {
  const pictures = await Promise.all(
    Array.from({length: PICTURES}, async (_, place) => {
      // The process id keeps test workers that run side by side from overwriting each other's
      // files in the common temporary directory.
      const file = join(tmpdir(), `${process.pid}-article-${place}.png`);
      // Red rises by 20 from 0 to 220, so all twelve files differ. From the fourteenth picture on
      // it would pass 255.
      const background = {r: 20 * place, g: 120, b: 120};
      const picture = sharp({create: {width: 90, height: 50, channels: 3, background}}).png();
      writeFileSync(file, await picture.toBuffer());
      return file;
    }),
  );
  const writer = await app.phoneOf('沈知微');
  await writer.go('postingPage', {gid: 108});
  await writer.tap('写长文章');
  await writer.getByPlaceholder('请输入标题').fill('从一卦看租铺面的得失');
  const text = writer.frameLocator('iframe').getByRole('textbox');
  await text.click();
  // The style chosen for a line holds when the line is moved before its first word.
  for (const tool of ['字体', '超大', '加粗', '居中']) await writer.tap(tool);
  // The brackets are typed as ordinary words and have to reach the reader as such. The bold print
  // comes from the tool alone and is checked below as weight 700.
  await writer.keyboard.type('前因[b]写在第一段。');
  // The wait starts before the taps and is awaited after them; started later, it could miss the
  // event.
  const chooser = writer.waitForEvent('filechooser');
  await writer.tap('图片');
  await writer.tap('从相册选择');
  await (await chooser).setFiles(pictures);
  await expect.poll(() => text.locator('img').count()).toBe(PICTURES);
  // Selects everything, cuts it out and pastes it, so all the pictures leave the text for a moment
  // and have to survive that.
  for (const key of ['a', 'x', 'v']) await writer.keyboard.press(`Control+${key}`);
  await writer.keyboard.type('完');
  await writer.drafted('完');
  await writer.restart();
  // Counts only pictures that have a source again, since a bare img element would show nothing.
  await expect.poll(() => text.locator('img[src]').count()).toBe(PICTURES);
  await writer.tap('下一步');
  await writer.tap('发布');
  await writer.getByText('全部回复').waitFor();
  // The way back leads past the editor.
  await writer.tap('返回');
  await writer.getByRole('tab').first().waitFor();

  const reader = await app.phoneOf('林小满');
  // The tests of a file run one after another, so the highest id is the topic just published.
  const {id} = app.service.db.get<{id: number}>('SELECT max(id) AS id FROM forumTopic')!;
  await reader.go('topicPage', {topicId: id});
  const words = reader.getByText('前因[b]写在第一段。');
  await words.waitFor();
  expect(await words.evaluate(line => getComputedStyle(line).fontWeight)).toBe('700');
  const shown = reader.getByRole('button', {name: '看大图'});
  expect(await shown.count()).toBe(PICTURES);
  await shown.first().click();
  await reader.getByText(`1/${PICTURES}`).waitFor();
  // Going back closes the large picture only; the article has to be there still.
  await reader.goBack();
  await reader.getByText(`1/${PICTURES}`).waitFor({state: 'hidden'});
  expect(await words.isVisible()).toBe(true);

  await writer.go('topicPage', {topicId: id});
  // Cards of other topics have such a menu, too.
  await writer.getByLabel('更多').first().click();
  await writer.tap('编辑');
  await expect.poll(() => text.locator('img').count()).toBe(PICTURES);
  // The picture is taken out by script, so no key press tells the editor of it.
  await text
    .locator('img')
    .first()
    .evaluate(picture => picture.remove());
  await text.press('Control+End');
  await writer.keyboard.type('后来又补了一句。');
  await writer.tap('下一步');
  await writer.tap('保存修改');
  await writer.getByText('后来又补了一句。').filter({visible: true}).waitFor();
  await writer.getByText('全部回复').waitFor();
  await reader.restart();
  await reader.getByText('后来又补了一句。').waitFor();
  expect(await shown.count()).toBe(PICTURES - 1);
});

test('a picture and a video that are taken in the app stand in the topic', async () => {
  const writer = await app.phoneOf('沈知微');
  // Granted in advance, because nobody could answer the browser's question during the test.
  await writer.context().grantPermissions(['camera', 'microphone']);
  await writer.go('postingPage');
  // Opens the camera anew for each shot, leaves the shutter to shoot, and accepts the result with
  // the button named by use.
  const take = async (use: string, shoot: () => Promise<void>) => {
    await writer.tap('添加图片');
    await writer.tap('拍摄');
    await writer.getByText('按一下拍照，按住录像').waitFor();
    await shoot();
    await writer.tap(use);
  };
  const shutter = writer.getByLabel('快门');
  await take('使用照片', () => shutter.click());
  await take('使用视频', async () => {
    // The mouse presses wherever it is, so it has to be over the shutter first.
    await shutter.hover();
    await writer.mouse.down();
    // The first digit can't be 0, so the button is held for at least one counted second and the
    // film isn't empty.
    await writer.getByText(/^[1-9]\d? \/ 10 秒/).waitFor();
    await writer.mouse.up();
  });
  await writer.getByPlaceholder('标题').fill('院里的猫');
  await writer.getByLabel('内容').fill('它每天来晒太阳');
  await writer.tap('发布');
  // A busy machine takes its time over a film.
  await writer.getByText('全部回复').waitFor({timeout: 30_000});
  const kinds = app.service.db.all<{realName: string}>('SELECT realName FROM file ORDER BY id DESC LIMIT 2');
  // Newest first, so the film stands before the photo although it was taken second. Either film
  // format will do.
  expect(kinds.map(({realName}) => realName.split('.').at(-1))).toEqual([expect.stringMatching(/mp4|webm/), 'jpg']);
});

test('an article that was changed on two phones keeps both texts, and its author chooses', async () => {
  const [phone, tablet] = [await app.phoneOf('沈知微'), await app.phoneOf('沈知微', undefined, 'tablet')];
  const textOn = (device: Phone) => device.frameLocator('iframe').getByRole('textbox');
  // Ends with the tap that saves and doesn't wait for the outcome, because the phone's second save
  // leads to a question instead of a success message.
  const write = async (device: Phone, words: string) => {
    await textOn(device).press('Control+End');
    await device.keyboard.type(words);
    await device.tap('下一步');
    await device.tap('存草稿');
  };
  await phone.go('ArticleContributionFirstPage');
  await phone.getByPlaceholder('请输入文章标题').fill('丢了七天的怀表');
  await write(phone, '得地雷复。');
  await phone.told('已保存至草稿箱');
  await tablet.go('DraftPage', {pageType: 0});
  await tablet.tap('丢了七天的怀表');
  // The stored text has to be there before anything is added, as Control+End goes to the end of
  // what is loaded.
  await textOn(tablet).getByText('得地雷复。').waitFor();
  await write(tablet, '平板上补的。');
  await tablet.told('已保存至草稿箱');

  await phone.tap('返回');
  // The phone's text doesn't know the tablet's addition, so this save meets a newer draft.
  await write(phone, '手机上补的。');
  await phone.tap('另一台设备上的');
  await phone.getByText('得地雷复。平板上补的。').waitFor();
  await phone.tap('这台设备上的');
  await phone.tap('用这一份');
  await phone.told('已保存至草稿箱');
  await tablet.go('DraftPage', {pageType: 0});
  // Choosing one text doesn't throw the other away: both have to be in the draft box.
  for (const words of ['得地雷复。手机上补的。', '得地雷复。平板上补的。']) await tablet.getByText(words).waitFor();
});

test('the last words are there although their writer went back at once', async () => {
  const writer = await app.phoneOf('林小满');
  await writer.go('ArticleContributionFirstPage');
  await writer.getByPlaceholder('请输入文章标题').fill('丢了七天的怀表');
  await writer.frameLocator('iframe').getByRole('textbox').click();
  await writer.keyboard.type('得地雷复。');
  // Nothing waits for the draft between the last key and the way back, so leaving the page itself
  // has to keep the words.
  await writer.tap('返回');
  await writer.getByRole('tab').first().waitFor();
  await writer.go('DraftPage', {pageType: 0});
  await writer.getByText('得地雷复。').waitFor();
});

test('two windows of one browser don’t write over each other', async () => {
  const first = await app.phoneOf('林小满');
  const draft = {localCacheId: '1'};
  await first.go('ArticleContributionFirstPage', draft);
  const textIn = (page: Page) => page.frameLocator('iframe').getByRole('textbox');
  await textIn(first).pressSequentially('得地雷复。');
  // A page of the same context shares the first one's storage, as windows of one browser do.
  const second = await first.context().newPage();
  await second.goto(first.url());
  await second.getByText('这篇文章在另一个窗口里开着').waitFor();
  await first.tap('返回');
  // Nobody reloads the second window. It has to notice that the draft is free and then show what
  // the first one wrote.
  await textIn(second).getByText('得地雷复。').waitFor();
});
