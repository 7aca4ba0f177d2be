import {noteAttempt} from '../account/attempts.ts';
import {afterAll, beforeAll, expect, test, vi} from 'vitest';
import {transact} from '../transact.ts';
import {testService} from '../../testing/service.ts';
import {tell} from './index.ts';

const {service, db, host, as, idOf} = await testService({seed: true});
const WHO = '林小满';
const CODE = 'the-wechat-of-this-phone';

beforeAll(() => void vi.stubEnv('WECHAT_ACCOUNT', 'Ruvazu易圈'));
afterAll(() => void vi.unstubAllEnvs());

const press = (follows: number, code = CODE) =>
  fetch(`${host}/weChat/${code}`, {method: 'POST', body: new URLSearchParams({follows: String(follows)})});

/** What has gone out to WeChat after somebody has answered. */
async function answered(text: string) {
  const {id} = db.get<{id: number}>('SELECT id FROM chart WHERE userId = ? AND paipantype = 0', idOf(WHO))!;
  transact(service, push => tell({db, push}, 'answered', {paipanId: id, from: idOf('沈知微'), text}));
  await service.jobs.run();
  return service.outbox.sent.filter(({channel}) => channel === 'weChat').map(letter => letter.text);
}

test('news reach the WeChat of those alone who have bound it, follow us and have turned it on', async () => {
  const info = () => as(WHO, 'weChatNotice/noticeInfo');
  const turnOn = () => as(WHO, 'weChatNotice/openNotice');
  expect(await info()).toMatchObject({isOpenNotice: false, isNeverOpened: true, isFollow: false});
  expect(await turnOn()).toMatchObject({isSucc: 2, succText: '请先绑定微信'});

  // A stranger's page can't follow for somebody who isn't bound yet.
  await press(1);
  expect(db.all('SELECT * FROM weChatFollower')).toEqual([]);
  db.update('user', idOf(WHO), {phoneNum: '13800000088'});
  // A borrowed session binds no WeChat of the borrower's.
  expect(await as(WHO, 'loginAction/bindWX', {code: CODE})).toMatchObject({code: 705});
  const {id} = db.get<{id: number}>('SELECT id FROM session WHERE userId = ?', idOf(WHO))!;
  noteAttempt(db, 'ownerProved', String(id));
  expect(await as(WHO, 'loginAction/bindWX', {code: CODE})).toMatchObject({isSucc: 1});

  expect(await turnOn()).toMatchObject({isSucc: 2, succText: '请先关注我们的公众号'});
  await press(1);
  expect(await answered('还没有打开')).toEqual([]);
  expect(await turnOn()).toMatchObject({isSucc: 1});
  expect(await info()).toMatchObject({isOpenNotice: true, isNeverOpened: false, isFollow: true});
  expect(await answered('应在午日')).toEqual([expect.stringContaining('应在午日')]);
  expect(await (await fetch(`${host}/weChat/${CODE}`)).text()).toContain('应在午日');

  await press(0);
  expect(await info()).toMatchObject({isOpenNotice: false, isFollow: false});
  await press(1);
  expect(await as(WHO, 'weChatNotice/cancelNotice')).toMatchObject({isSucc: 1, succText: '已关闭微信通知'});
  expect(await answered('已经关掉')).toHaveLength(1);
});
