/*
 * Plays writers and readers of topics on several phones against one running service, and follows
 * what one of them posts until another sees it. The tests share the database, so topics and
 * replies of earlier tests are still there in later ones. Interruptions are played by restarting
 * the page, switching its network off or catching its requests, and what was written has to
 * survive them. What must not be seen without paying is looked for in the page's whole source.
 */
import sharp from 'sharp';
import {expect, test} from 'vitest';
import {createUser} from '../service/ground/account/index.ts';
import {startApp} from './phone.ts';

const app = await startApp();

test('a topic with two pictures and a chart is answered on another phone, and its writer hears of it', async () => {
  const pictures = await Promise.all(
    ['#7fa08c', '#a07f8c'].map(async (background, place) => ({
      name: `${place}.png`,
      mimeType: 'image/png',
      buffer: await sharp({create: {width: 90, height: 50, channels: 3, background}})
        .png()
        .toBuffer(),
    })),
  );
  const writer = await app.phoneOf('林小满');
  await writer.open();
  await writer.getByRole('tab', {name: '易圈'}).click();
  await writer.tap('发主题');
  await writer.getByPlaceholder('标题').fill('考完之后该不该换城市？');
  await writer.getByPlaceholder(/写下您想说的/).fill('成绩出来了，心却更乱了。');
  const chooser = writer.waitForEvent('filechooser');
  await writer.tap('添加图片');
  await writer.tap('从相册选择');
  await (await chooser).setFiles(pictures);
  await writer.tap('附上我的盘');
  await writer.getByRole('checkbox').first().click();
  await writer.tap('放进帖子（1）');
  // Nothing of it is lost with the page.
  await writer.drafted('paipanId');
  await writer.restart();
  await writer.getByLabel('移除此盘').waitFor();
  await writer.getByLabel('移除第 2 个').waitFor();
  await writer.tap('发布');
  await writer.getByText('全部回复').waitFor();

  const reader = await app.phoneOf('何以宁');
  await reader.open();
  await reader.getByRole('tab', {name: '易圈'}).click();
  await reader.getByText('考完之后该不该换城市？').click();
  await reader.getByText('看卦理推演').waitFor();
  await reader.getByLabel('第 2 张图片').waitFor();
  await reader.tap('写回复');
  await reader.getByPlaceholder('说说您的看法').fill('先睡个好觉，再起一卦。');
  await reader.tap('发送');
  // Its writer is still looking at it.
  for (const phone of [reader, writer]) await phone.getByText('先睡个好觉，再起一卦。').waitFor();

  await writer.follow(`/?name=zyCirclenewsList&pageParams={}`);
  await writer.getByText(/先睡个好觉/).click();
  await writer.getByText('1 楼').waitFor();
});

test('a reply waits on its sheet until it has arrived, also while its writer logs in', async () => {
  // The database has to hold this topic from the start: without it there would be no row to take
  // the id from.
  const {id: topicId} = app.service.db.get<{id: number}>(
    "SELECT id FROM forumTopic WHERE subject LIKE '%夜里十一点半%'",
  )!;
  createUser(app.service.db, {nickName: '新来的', email: 'new@example.com'});
  const guest = await app.phone();
  await guest.open();
  await guest.go('topicPage', {topicId});
  const write = async (text: string) => {
    await guest.tap('写回复');
    await guest.getByPlaceholder('说说您的看法').fill(text);
    await guest.tap('发送');
  };
  // The guest presses send only once. The words have to get through the login that comes in
  // between and appear without a second press.
  await write('登录前写的');
  await guest.logIn('new@example.com');
  await guest.getByText('登录前写的').waitFor();

  await guest.context().setOffline(true);
  await write('断网时写的');
  await guest.getByText('没有网络，连上后继续').waitFor();
  await guest.context().setOffline(false);
  // The sheet goes only after the reply has arrived, so its disappearance shows that the waiting
  // one was sent by itself when the network came back.
  await guest.getByPlaceholder('说说您的看法').waitFor({state: 'hidden'});
  await guest.getByText('断网时写的').waitFor();

  // Who wants to hide still does when they come back to their words.
  await guest.tap('写回复');
  await guest.getByPlaceholder('说说您的看法').fill('别让人知道是我');
  await guest.getByRole('checkbox', {name: '匿名'}).click();
  // Restarting before the choice has got into the draft would lose it, so this waits for it as it
  // stands in the draft's JSON.
  await guest.drafted('"isAnonymous":true');
  await guest.restart();
  await guest.tap('写回复');
  await guest.getByText('别让人知道是我').waitFor();
  await guest.getByRole('checkbox', {name: '匿名', checked: true}).waitFor();
});

test('a reply is sold at the price that its writer sets, and opens for whoever pays', async () => {
  const {id: topicId} = app.service.db.get<{id: number}>(
    "SELECT id FROM forumTopic WHERE subject LIKE '%夜里十一点半%'",
  )!;
  const master = await app.phoneOf('许清川');
  await master.go('topicPage', {topicId});
  await master.tap('写回复');
  await master.getByPlaceholder('说说您的看法').fill('两种排法我都留着。');
  await master.tap('收费');
  await master.tap('3 易币');
  await master.getByLabel('付费内容').fill('看第一步大运的应事来定。');
  await master.tap('发送');
  await master.getByText('看第一步大运的应事来定。').waitFor();

  const reader = await app.phoneOf('何以宁');
  await reader.go('topicPage', {topicId});
  await reader.getByText('两种排法我都留着。').waitFor();
  // The whole source is searched, not just what can be seen, since hidden words could be read
  // there too. The free part has been waited for before, otherwise an empty page would pass.
  expect(await reader.content()).not.toContain('第一步大运');
  await reader.tap('3 易币 阅读全文');
  await reader.tap('支付 3 易币');
  await reader.getByText('看第一步大运的应事来定。').waitFor();
});

test('a section that is sold opens for whoever pays, and for nobody else', async () => {
  const writer = await app.phoneOf('顾南乔');
  await writer.go('postingPage', {gid: 108});
  await writer.getByPlaceholder('标题').fill('三种假官星');
  await writer.getByLabel('内容').fill('先说第一种。');
  await writer.tap('3 易币');
  await writer.getByLabel('付费内容').fill('第二种是被合住的官。');
  await writer.tap('发布，读全文 3 易币');
  await writer.getByText('第二种是被合住的官。').waitFor();

  const reader = await app.phoneOf('何以宁');
  await reader.open();
  await reader.getByRole('tab', {name: '易圈'}).click();
  await reader.tap('专业交流');
  await reader.getByText('三种假官星').click();
  await reader.getByText('3 易币 阅读全文').waitFor();
  expect(await reader.content()).not.toContain('被合住');
  await reader.tap('3 易币 阅读全文');
  await reader.tap('支付 3 易币');
  await reader.getByText('第二种是被合住的官。').waitFor();
});

test('the circle opens with the topics of the last time while the service can’t be reached', async () => {
  const reader = await app.phoneOf('苏晚晴');
  const open = () => reader.getByRole('tab', {name: '易圈'}).click();
  await reader.open();
  await open();
  await reader
    .getByText(/说一个你今年最准的卦/)
    .first()
    .waitFor();
  // Only POST requests fail. The page and its scripts still load, so the restart works and the
  // topics must come from what the phone has kept.
  await reader.route('**/*', route => (route.request().method() === 'POST' ? route.abort() : route.continue()));
  await reader.restart();
  await open();
  await reader
    .getByText(/说一个你今年最准的卦/)
    .first()
    .waitFor();
});

test('a topic whose reply got lost is known when the app has ended, and what was changed since comes besides only if its writer wants', async () => {
  const writer = await app.phoneOf('何以宁');
  await writer.go('postingPage', {gid: 108});
  await writer.getByLabel('标题').first().fill('开店三个月');
  const content = writer.getByLabel('内容', {exact: true});
  await content.fill('当时问能不能保本。');
  await writer.drafted('当时问能不能保本。');
  const topics = () => app.service.db.all("SELECT 1 FROM forumTopic WHERE subject = '开店三个月'").length;
  const publish = () => writer.getByRole('button', {name: '发布'}).last().click();
  // The request reaches the service and is answered there, but the page gets a broken connection
  // instead of the answer. So the topic exists while the app can't know it.
  await writer.route('**/*', async route => {
    if (route.request().method() !== 'POST') return route.continue();
    await route.fetch().catch(() => {});
    await route.abort('connectionreset').catch(() => {});
  });
  await publish();
  // The restart has to wait until the service has stored the topic; before that there might be
  // nothing for the app to find out.
  await expect.poll(topics).toBe(1);
  await writer.unroute('**/*');
  await writer.restart();
  // The draft is still there, because the app never heard of its success.
  await expect.poll(() => content.inputValue()).toBe('当时问能不能保本。');
  await content.fill('现在有结果了。');
  await publish();
  await writer.getByText('上一次的已经发出').waitFor();
  // Cancelling leaves one topic; choosing to send another makes it two. The subject stays the
  // same, so the count by subject covers both.
  await writer.tap('取消');
  await writer.told('改动没有发出');
  expect(topics()).toBe(1);
  await publish();
  await writer.tap('另发一条');
  await writer.told('已发布');
  expect(topics()).toBe(2);
});
