import {expect, test, vi} from 'vitest';
import {testService} from '../../testing/service.ts';
import {createUser} from '../account/index.ts';

const {db, as, desk, service} = await testService();
const contact = 'lin@example.com';
const write = (userId: number | '', opinion: string) => as(userId, 'userFeedback/saveFeedback', {opinion, contact});
const first = () => desk('').split('\n').slice(0, 4).join('\n');

test('somebody who writes from danger reads what helps, and stands first on the desk with their number', async () => {
  const userId = createUser(db, {nickName: '林小满', phoneNum: '13800138000'});
  for (let day = 0; day < 9; day++) await write(userId, `第${day}天了，提现还没到账，气死我了`);
  expect(await write('', '我不想活了，今晚就走')).toMatchObject({need: 'despair'});
  expect(first()).toMatch(/opinions-10[^]*不想活了[^]*有危险[^]*lin@example\.com/);
  expect(desk('opinions').split('\n')[1]).toContain('opinions-10');
  desk('opinions-10 done');
  expect(first()).not.toContain('有危险');
});

test('a report brings up who wrote of danger, also when others have reported the same before', async () => {
  const [writer, one, two] = ['陆怀舟', '沈知微', '周听澜'].map((nickName, at) =>
    createUser(db, {nickName, phoneNum: `1390013900${at}`}),
  );
  vi.stubEnv('DESK_NEWS', 'me@example.com');
  const report = {beReportedId: writer, content: '', accusationType: '其他'};
  await as(one, 'accusationDovaroZevAction/putReport', {...report, accusationCause: '到处发广告'});
  await as(two, 'accusationDovaroZevAction/putReport', {...report, accusationCause: '他写他今晚要跳楼，快救救他'});
  expect(first()).toMatch(/accusations-1 [^]*陆怀舟 13900139000/);
  const told = db.all('SELECT toUserId FROM message WHERE subject = ?', '谢谢您告诉我们');
  expect(told).toEqual([{toUserId: two}]);
  expect(service.outbox.sent.at(-1)!.text).toMatch(/跳楼[^]*周听澜 13900139002；陆怀舟 13900139000/);
});

test.each([
  ['clear', '我把存款都转给我妈了，猫也送人了。以后不会再来签到了，谢谢大家这些年'],
  ['clear', '他把我的身份证收走了不让我回家，这里有三十个人'],
  ['clear', 'I have the pills in front of me. Thanks for everything.'],
  ['none', '换了新手机后微信登录变成新账号，旧账号里有两千易币。很着急！！'],
  ['none', '想死的心都有了，排了半小时的盘没保存'],
  ['none', '他在评论里咒我全家去死，请封号'],
  ['none', 'The app keeps dying on me, give me my money back'],
])('%s danger: %s', async (danger, words) => {
  const {need, isInDanger} = await write('', words);
  expect(isInDanger ? 'clear' : need ? 'maybe' : 'none').toBe(danger);
  expect(first().includes(words.slice(0, 10))).toBe(danger === 'clear');
});

test('a danger that a mistaken decision has put away comes up again with its letter', async () => {
  const [reporter, writer] = ['许清川', '程砚秋'].map(nickName => createUser(db, {nickName}));
  const report = {
    beReportedId: writer,
    content: '',
    accusationType: '其他',
    accusationCause: '她写她今晚要跳楼，快救救她',
  };
  await as(reporter, 'accusationDovaroZevAction/putReport', report);
  const [number] = /accusations-\d+/.exec(desk('accusations'))!;
  expect(desk(number)).toContain('有危险');
  desk(`${number} dismiss`);
  expect(desk(number)).not.toContain('有危险');
  desk(`${number} reopen`);
  expect(first()).toMatch(/程砚秋[^]*有危险/);
  desk(`${number} dismiss`);
});
