import {expect, test, vi} from 'vitest';
import {createUser} from '../../ground/account/index.ts';
import {hashPassword} from '../../ground/account/passwords.ts';
import {BillKind, book, coinsOf, purseOf, withdrawableOf} from '../../ground/ledger/index.ts';
import {testService} from '../../testing/service.ts';

const {db, host, as, desk} = await testService();
const phoneNum = '13800138000';
const userId = createUser(db, {nickName: '陆怀舟', phoneNum, passwordHash: await hashPassword('abcd1234')});

test.each([phoneNum, '138 0013 8000', '陆怀', String(userId)])('somebody is found by “%s”', words => {
  expect(desk(`people ${words}`)).toContain(`陆怀舟（people-${userId}）`);
});

test('a stopped account is out at once, reads why at the next login, and has everything when it comes back', async () => {
  const login = () => as('', 'loginAction/passwordLogin', {phoneNumber: phoneNum, password: 'abcd1234'});
  expect((await as(userId, 'bill/getMyBill')).isSucc).toBe(1);
  expect(() => desk(`people-${userId} stop 辱骂他人`)).toThrow('先写天数');
  desk(`people-${userId} stop 7 辱骂他人`);
  expect((await as(userId, 'bill/getMyBill')).isSucc).not.toBe(1);
  expect((await login()).succText).toMatch(/^账号停用到 .*：辱骂他人$/);
  expect((await as('', 'loginAction/passwordLogin', {phoneNumber: phoneNum, password: 'x'})).succText).toBe('密码错误');
  expect(desk('people')).toContain('辱骂他人');

  db.run('UPDATE stoppedAccount SET until = ?', Date.now() - 1);
  expect((await login()).isSucc).toBe(1);
  desk(`people-${userId} stop 永久 再犯`);
  expect((await login()).succText).toBe('账号已停用：再犯');
  desk(`people-${userId} lift`);
  expect((await login()).isSucc).toBe(1);
});

test('somebody gets a copy of their own data at an address that nobody can guess', async () => {
  const present = {
    key: 'present',
    from: 'house',
    to: purseOf(userId),
    amount: 5,
    kind: {},
    about: {desc: '生日快乐'},
  } as const;
  book(db, present);
  book(db, {...present, key: 'back', from: purseOf(userId), to: 'house'});
  db.insert('opinion', {userId, title: '', opinion: '请给我一份我的数据', contact: '', device: '', at: Date.now()});
  desk(`people-${userId} copy`);
  const {about} = db.get<{about: string}>('SELECT about FROM message WHERE toUserId = ? ORDER BY id DESC', userId)!;
  const [path] = /\/copy\/[^"\\]+/.exec(about)!;
  const page = await (await fetch(host + path)).text();
  expect(page).toMatch(/手机号：13800138000[^]*易币：0.5<br>说明：生日快乐[^]*易币：-0.5[^]*请给我一份我的数据/);
  expect((await fetch(host + path.replace(`/${userId}/`, '/7/'))).status).toBe(404);
});

test('coins that the operator gives can’t be paid out, and no more is paid out than somebody has paid for', () => {
  desk(`people-${userId} credit 15.5 活动漏发`);
  expect([coinsOf(db, userId), withdrawableOf(db, userId)]).toEqual([155, 0]);
  expect(() => desk(`people-${userId} payout 12 微信转账`)).toThrow('没有可提现的易币');
  const kind = {to: BillKind.RECHARGE};
  book(db, {key: 'card', from: 'provider:Card', to: purseOf(userId), amount: 130, kind});
  desk(`people-${userId} payout 12 微信转账`);
  expect([coinsOf(db, userId), withdrawableOf(db, userId)]).toEqual([165, 10]);
  // Each slip goes back as what it was, once.
  desk(`people-${userId} credit 1500 多写了两个零`);
  desk(`people-${userId} undo`);
  desk(`people-${userId} undo 卡号有误`);
  expect([coinsOf(db, userId), withdrawableOf(db, userId)]).toEqual([285, 130]);
  desk(`people-${userId} undo`);
  expect([coinsOf(db, userId), withdrawableOf(db, userId)]).toEqual([130, 130]);
  expect(() => desk(`people-${userId} undo`)).toThrow('没有可以撤销的');
  desk(`people-${userId} payout 12 微信转账`);
  expect(desk('people 陆怀')).toMatch(/最近处理 .*payout 12 微信转账/);
});

test('coins that are given twice at the same moment arrive twice', () => {
  const lucky = createUser(db, {nickName: '双喜'});
  const clock = vi.spyOn(Date, 'now').mockReturnValue(Date.now());
  for (const reason of ['活动漏发', '再补一份']) desk(`people-${lucky} credit 5 ${reason}`);
  clock.mockRestore();
  expect(coinsOf(db, lucky)).toBe(100);
});

test('the operator can delete an account for somebody, and nothing is left of it', () => {
  const child = createUser(db, {nickName: '小朋友', phoneNum: '13900139000'});
  desk(`people-${child} deduct 5 刷好评`);
  desk(`people-${child} delete 监护人要求`);
  expect(desk('people 13900139000')).toContain('没有');
  expect([
    db.all('SELECT 1 FROM decision WHERE userId = ?', child),
    db.all('SELECT 1 FROM honesty WHERE userId = ?', child),
  ]).toEqual([[], []]);
  expect(() => desk(`people-${child} credit 5 补偿`)).toThrow('已经注销');
});
