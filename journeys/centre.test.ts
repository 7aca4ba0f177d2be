/*
 * Drives the app like a person with a phone and then checks what the journey has left in the
 * service's database and outbox. Both tests share one app but take different people, so the
 * account that the first one deletes isn't missed by the second. Pages are found by the words on
 * them, which is why the wanted text changes with the language in the middle of the first journey.
 * Stubbed variables of the environment are put back after each test.
 */
import {afterEach, expect, test, vi} from 'vitest';
import {notify} from '../service/ground/messages/index.ts';
import {transact} from '../service/ground/transact.ts';
import {type Phone, startApp} from './phone.ts';

const app = await startApp();
const {db} = app.service;
afterEach(() => void vi.unstubAllEnvs());

/** Presses one tab after the other, and finds the words of its page. */
async function walk(phone: Phone, tabs: [tab: string, words: string][]) {
  // The name has to be the whole label or be followed by a comma: Me finds “Me” and “Me, 2”, but
  // not “Messages”. Only visible words count, since another page may hold the same ones.
  for (const [name, words] of tabs) {
    await phone.rest();
    await phone
      .getByRole('tab', {name: new RegExp(`^${name}(，|,|$)`)})
      .first()
      .click();
    await phone.getByText(words).filter({visible: true}).first().waitFor();
  }
}

test('people change their name and picture, read the app in traditional Chinese and in English, and delete their account for good', async () => {
  const phone = await app.phoneOf('赵一鸣');
  const {id} = db.get<{id: number}>("SELECT id FROM user WHERE nickName = '赵一鸣'")!;
  db.run('UPDATE chart SET offerStopTime = 1 WHERE userId = ?', id);
  await phone.open();
  await phone.getByRole('tab', {name: '我的'}).click();
  await phone.tap('个人资料');
  await phone.tap('昵称');
  await phone.getByLabel('昵称', {exact: true}).fill('山火贲');
  await phone.tap('保存');
  await phone.told('昵称已改好');
  // Listening starts before the taps, because a chooser that opens while nobody waits for it would
  // be missed.
  const chooser = phone.waitForEvent('filechooser');
  await phone.tap('头像');
  await phone.tap('从相册选择');
  const picture = Buffer.from(
    'iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mP8z8BQDwAEhQGAhKmMIQAAAABJRU5ErkJggg==',
    'base64',
  );
  await (await chooser).setFiles({name: 'me.png', mimeType: 'image/png', buffer: picture});
  await phone.tap('使用');
  await phone.told('头像修改成功');
  await phone.tap('返回');
  await phone.getByText('山火贲', {exact: true}).waitFor();

  await phone.tap('设置');
  await phone.tap('繁體中文');
  await phone.getByText('參數設定').waitFor();
  await phone.tap('返回');
  await walk(phone, [
    ['排盤', '六爻排盤'],
    ['懸賞', '懸賞'],
    ['我的', '任務中心'],
  ]);
  await phone.tap('設定');
  await phone.tap('English');
  await phone.getByText('Preferences').waitFor();
  await phone.tap('Back');
  await walk(phone, [
    ['Charts', 'Quick questions'],
    ['Messages', 'Notices'],
    ['Circle', 'For you'],
    ['Bounties', 'Filter'],
    ['Me', 'Wallet'],
  ]);

  await phone.tap('Settings');
  await phone.tap('简体中文');
  await phone.tap('账号安全');
  await phone.tap('注销账号');
  await phone.getByRole('checkbox').click();
  await phone.getByRole('button', {name: '注销账号'}).last().click();
  await phone.tap('注销');
  // The session alone, as on a borrowed phone, is not enough.
  await phone
    .getByText(/^改用.*验证码/)
    .first()
    .click();
  await phone.getByPlaceholder(/验证码/).fill(await phone.newCode());
  await phone.tap('验证');
  await phone.told('账号已注销');
  await phone.getByText('登录 / 注册').filter({visible: true}).first().waitFor();
  // The row itself stays under its id. Name, picture and email in it are replaced or emptied, and
  // no session is left.
  expect(db.get('SELECT nickName, avatar, email FROM user WHERE id = ?', id)).toEqual({
    nickName: '已注销用户',
    avatar: `/avatar/${id}.png`,
    email: null,
  });
  expect(db.all('SELECT 1 FROM session WHERE userId = ?', id)).toEqual([]);
});

test('who binds WeChat and follows the official account there gets an answer on it', async () => {
  vi.stubEnv('WECHAT_ACCOUNT', '易圈公众号');
  const phone = await app.phoneOf('林小满');
  // Playwright dismisses a dialog when there is no listener, so without this line a question of
  // the app would be answered with no.
  phone.on('dialog', question => void question.accept());
  await phone.open();
  await phone.getByRole('tab', {name: '消息'}).click();
  await phone.tap('开启');
  await phone.getByRole('switch', {name: '微信通知'}).click();
  await phone.tap('去完成');
  await phone.tap('改用邮箱验证码');
  await phone.getByPlaceholder(/验证码/).fill(await phone.newCode());
  await phone.tap('验证');
  await phone.getByText('已绑定').waitFor();

  const opened = phone.waitForEvent('popup');
  await phone.tap('复制公众号名称，打开微信');
  const weChat = await opened;
  await weChat.getByRole('button', {name: '关注'}).click();
  await weChat.getByText(/已关注/).waitFor();
  await phone.bringToFront();
  // Asking for the state in the locator makes both lines wait: the press finds the switch only
  // while it is off, and the second line ends once it is on.
  await phone.getByRole('switch', {name: '微信通知', checked: false}).click();
  await phone.getByRole('switch', {name: '微信通知', checked: true}).waitFor();

  const {id} = db.get<{id: number}>("SELECT id FROM user WHERE nickName = '林小满'")!;
  transact(app.service, push => notify({db, push}, {to: id, subject: '房子能租吗', text: '应在午日'}));
  // The sending may come after the transaction has ended, so the outbox is asked repeatedly.
  // Subject and text arrive joined by a colon.
  await expect.poll(() => app.service.outbox.sent.at(-1)?.text).toContain('房子能租吗：应在午日');
  await weChat.reload();
  await weChat.getByText(/应在午日/).waitFor();
});
