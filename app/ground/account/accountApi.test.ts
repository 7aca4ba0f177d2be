/*
 * Drives the login facade against a running service: first the format checks and the toasts they
 * raise, then a password reset by mail code.
 */
import {expect, test} from 'vitest';
import {codeFor, ownService, PASSWORD, register, launch} from '../../testing/launch.ts';

const service = ownService();

test('texts are judged by their kind, and a malformed one is sent nowhere', async () => {
  const {LoginFacade, toasts} = await launch(service);
  // Each row holds a text, its kind and the expected verdict. The first nickname has eleven
  // characters, one too many; 123456 goes in as a number, and kind 5 has no check at all.
  const judged: [unknown, number, boolean][] = [
    ['13800000000', 1, true],
    ['十个汉字的昵称刚好十个', 3, false],
    ['十个汉字的昵称刚好十', 3, true],
    ['TwentyLatinLettersAB', 3, true],
    ['', 3, false],
    [123456, 8, true],
    ['anything', 5, false],
  ];
  for (const [value, kind, isFine] of judged)
    expect([value, LoginFacade.checkFormat(value, kind)]).toEqual([value, isFine]);
  // One toast for each of the three rows that fail, in their order.
  expect(toasts).toEqual(['昵称格式错误', '昵称格式错误', '请输入正确的checkType']);
  await expect(LoginFacade.getMailCode('nobody@')).rejects.toBeUndefined();
  expect([toasts.at(-1), service.outbox.sent]).toEqual(['邮箱格式错误', []]);
});

test('a new password by e-mail code alone; a wrong code says so and changes nothing', async () => {
  const app = await launch(service);
  const {mail} = await register(app, service);
  app.LoginFacade.cancellation();
  // The service counts sends in this table, and an earlier one could make it refuse the next code.
  service.db.run('DELETE FROM attempt');
  await app.LoginFacade.getMailCode(mail);
  await expect(app.LoginFacade.passwordRetrievalByMail(mail, '000000', 'new-password')).rejects.toBeUndefined();
  expect(app.toasts).toContain('验证码错误');
  await app.LoginFacade.passwordRetrievalByMail(mail, codeFor(service, mail), 'new-password');
  await expect(app.LoginManager.emailLogin(mail, PASSWORD)).rejects.toMatchObject({msg: '密码错误'});
  await app.LoginManager.emailLogin(mail, 'new-password');
});
