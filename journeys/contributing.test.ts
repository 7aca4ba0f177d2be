/*
 * Takes contributions the whole way: an author fills in the sheet, the operator passes the work at
 * the desk, and readers or viewers find it. Both tests share one service, and the desk talks to
 * that service directly instead of through a page. Its listing is also where the tests learn the
 * number of what was just sent in, which they need to pass it and to open its page.
 */
import {writeFileSync} from 'node:fs';
import {tmpdir} from 'node:os';
import {join} from 'node:path';
import sharp from 'sharp';
import {expect, test} from 'vitest';
import {root} from '../scripts/build.ts';
import {operator} from '../service/testing/operator.ts';
import {type Phone, startApp} from './phone.ts';

const app = await startApp();
const TITLE = '丢了七天的怀表回来了';

const toSheet = async (phone: Phone) => {
  await phone.open();
  await phone.tap('易圈');
  await phone.tap('视频');
  await phone.tap('投稿');
};
const desk = operator(app.service);

test('an article with pictures gets from the sheet through a draft and the audit into the circle', async () => {
  const pictures = await Promise.all(
    ['navy', 'maroon'].map(async background => {
      // The process number keeps runs that go on at the same time from overwriting each other's
      // pictures.
      const file = join(tmpdir(), `${process.pid}-contributed-${background}.png`);
      writeFileSync(
        file,
        await sharp({create: {width: 90, height: 60, channels: 3, background}})
          .png()
          .toBuffer(),
      );
      return file;
    }),
  );
  const author = await app.phoneOf('沈知微');
  // The editor lives in a frame of its own. A locator searches anew at each use, so it can be made
  // before the sheet is open.
  const text = author.frameLocator('iframe').getByRole('textbox');
  await toSheet(author);
  await author.getByLabel('文章，写心得、卦例').click();
  await author.getByPlaceholder('请输入文章标题（5~30个字）').fill(TITLE);
  await text.click();
  await author.keyboard.type('得地雷复，七日来复。');
  const chooser = author.waitForEvent('filechooser');
  await author.tap('图片');
  await author.tap('从相册选择');
  await (await chooser).setFiles(pictures);
  // The pictures get into the text some time after the choice; going on earlier could leave one
  // out of the draft and the covers.
  await expect.poll(() => text.locator('img').count()).toBe(2);
  await author.tap('下一步');
  await author.tap('封面 2');
  await author.tap('八字');
  await author.tap('存草稿');
  await author.told('已保存至草稿箱');

  // On another phone it goes on from there.
  const second = await app.phoneOf('沈知微', undefined, 'second');
  const again = second.frameLocator('iframe').getByRole('textbox');
  await toSheet(second);
  await second.tap('接着写');
  await expect.poll(() => again.locator('img').count()).toBe(2);
  // Puts the cursor behind everything that the draft brought, so that the new sentence comes at
  // the end.
  await again.press('Control+End');
  await second.keyboard.type('后来找到了。');
  await second.tap('下一步');
  await second.getByRole('radio', {name: '八字', checked: true}).waitFor();
  expect(await second.getByLabel('封面 2').getAttribute('aria-checked')).toBe('true');
  await second.tap('我已阅读并接受免责声明');
  await second.tap('发布');
  await second.getByText('您的文章已提交管理员审核').waitFor();
  await second.tap('完成');
  await second.getByRole('tab').first().waitFor();

  // The listing names an article like articles-12.ab: the whole match is what the desk takes with
  // pass, and the digits, 12, are the id of its topic.
  const [article, id] = /articles-(\d+)\.\w+/.exec(desk('articles'))!;
  const topicId = Number(id);
  const reader = await app.phoneOf('林小满');
  await reader.go('topicPage', {topicId});
  await reader.getByText('没有找到这个主题').waitFor();
  desk(`${article} pass`);

  await reader.go('bbsHomePage', {gid: 106});
  await reader.getByText(TITLE).click();
  await reader.getByText('后来找到了。', {exact: true}).waitFor();
  expect(await reader.getByRole('button', {name: '看大图'}).count()).toBe(2);
  await reader.tap('写回复');
  await reader.getByRole('textbox').last().fill('恭喜，复卦果然应在七日。');
  await reader.tap('发送');
  await reader.getByText('恭喜，复卦果然应在七日。').first().waitFor();
  await author.go('zyCirclenewsList');
  await author.getByText('恭喜，复卦果然应在七日。').waitFor();
  await author.tap('动态');
  await author.getByText('通过了审核，已经发布').waitFor();
});

test('two films become one course with one price, from the sheet to its viewers', async () => {
  const author = await app.phoneOf('沈知微');
  await toSheet(author);
  await author.getByLabel(/^课程，/).click();
  const chooser = author.waitForEvent('filechooser');
  await author.tap('添加视频');
  const films = ['coins', 'stems'].map(name => join(root, `service/learning/films/seeded/${name}.mp4`));
  await (await chooser).setFiles(films);
  await author.getByText('P2.第二讲').waitFor();
  await author.getByLabel('标题').fill('六爻入门');
  await author.getByLabel('简介').fill('从铜钱开始，两节课学会起卦。');
  await author.tap('入门');
  await author.tap('价格');
  await author.tap('¥30');
  await author.tap('我已阅读并接受免责声明');
  await author.tap('提交 2 节课');
  await author.getByText('等待审核').waitFor({timeout: 20_000});

  // The match runs from the number to the price and the count of lessons, which picks out this
  // course. Its part before the first space is what the desk wants.
  const [film, id] = /films-(\d+)\.\w+.*¥30，2 节/.exec(desk('films'))!;
  desk(`${film.split(' ')[0]} pass`);
  const viewer = await app.phoneOf('林小满');
  await viewer.go('courseDetails', {topicId: Number(id)});
  await viewer.tap('P2.第二讲');
  await viewer.tap('购买 ¥30');
  await viewer.getByText('2 课，买后一直可看').waitFor();
});
