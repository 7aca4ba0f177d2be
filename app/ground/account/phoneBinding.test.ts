/*
 * Runs the phone number window's logic against a test service, with the window itself replaced by
 * a mock that hands back a closing function. That function is kept in one variable of
 * phoneBinding.ts, so a window has to be closed before another can be counted. The later tests
 * follow the code button's countdown and the stored tick of the agreement.
 */
import {expect, test, vi} from 'vitest';
import {codeFor, knowPassword, ownService, register, launch} from '../../testing/launch.ts';
import {get} from '../shell/storage.ts';

const service = ownService();

const guest = {userId: 1000, nickName: '甲', point4: 0};

test('the setting decides which contexts ask for a phone number, one window at a time', async () => {
  const app = await launch(service);
  const {Config} = await import('./Config.ts');
  const close = vi.fn();
  const show = vi.fn(() => close);
  app.provideToLogin({showPhoneBind: show});
  const opens = (context: number, user: object = guest) => {
    show.mockClear();
    app.PhoneNumBindAction.checkPhone({...guest, ...user}, context);
    app.PhoneNumBindAction.checkPhone({...guest, ...user}, context);
    const times = show.mock.calls.length;
    // The form is only a way to closeWindow, which empties the kept handle. Without it the next
    // context would open nothing and count 0.
    new app.PhoneBindForm(guest).closeBindModal();
    return times;
  };
  // checkPhone runs twice for each context, so a 1 also shows that the second call found the
  // window open.
  expect([1, 2, 3].map(context => opens(context))).toEqual([1, 0, 1]);
  Config.checkPhone.closeBindPhone = false;
  expect([1, 2, 3].map(context => opens(context))).toEqual([1, 1, 0]);
  expect(opens(1, {phoneNum: '13800000000'})).toBe(0);
  // Two windows were opened under each setting. Closing where none is open calls nothing.
  expect(close).toHaveBeenCalledTimes(4);
});

test('the window binds the number, refreshes the user and closes; a second one learns that there is nothing to bind', async () => {
  const app = await launch(service);
  await register(app, service);
  knowPassword(app);
  const close = vi.fn();
  app.provideToLogin({showPhoneBind: () => close});
  const user = app.LoginContext.getLoginUser();
  app.PhoneNumBindAction.bindPhone(user);

  const form = new app.PhoneBindForm(user);
  // Seven characters count 14 while typing, more than the 12 allowed, so the old name stays.
  form.setNickName('七个汉字太长了');
  expect(form.nickName).toBe(user.nickName);
  form.setNickName('清风');
  form.setPhoneNum('1380000');
  // The number is checked before the code, so the code that is still empty isn't blamed.
  expect(await form.submitBind()).toBe('phoneNum');
  const phoneNum = '13800000030';
  form.setPhoneNum(phoneNum);
  const button = new app.SmsCodeButton();
  await button.press(phoneNum);
  form.setCode(codeFor(service, phoneNum));
  // The first call sets isSubmitting before it waits for anything, so the second returns at once
  // and the window closes once.
  await Promise.all([form.submitBind(), form.submitBind()]);
  expect([app.toasts.at(-1), close.mock.calls.length]).toEqual(['绑定成功', 1]);
  await vi.waitFor(() => expect(app.LoginContext.getLoginUser()).toMatchObject({phoneNum, nickName: '清风'}));

  // This user object dates from before the binding and has no number, so the form sends again and
  // the service's refusal closes the window.
  app.PhoneNumBindAction.bindPhone(user);
  await form.submitBind();
  expect([app.toasts.at(-1), close.mock.calls.length, form.isSubmitting]).toEqual(['您已经绑定过手机号', 2, false]);
  button.dispose();
});

test('the code button shows 59 at once and is free after 59 seconds; a refusal is said and blocks nothing', async () => {
  // Only intervals are faked. The service's clock doesn't move with them, so it still refuses the
  // second press.
  vi.useFakeTimers({toFake: ['setInterval', 'clearInterval']});
  const app = await launch(service);
  const button = new app.SmsCodeButton();
  await button.press('13800000031');
  expect([button.restTime, button.isDisabled]).toEqual([59, true]);
  vi.advanceTimersByTime(58_000);
  expect(button.restTime).toBe(1);
  vi.advanceTimersByTime(1000);
  expect(button.isDisabled).toBe(false);
  await button.press('13800000031');
  expect([app.toasts, button.isDisabled]).toEqual([['验证码刚刚发送过，请稍后再试'], false]);
});

test('agreements that were ticked at the login are ticked in the window, too', async () => {
  const {PublicAgreementVm} = await import('./PublicAgreementVm.ts');
  const agreement = new PublicAgreementVm();
  agreement.setAgree(true);
  await vi.waitFor(async () => expect(await get('publicUserAgreeKey', 1)).toBe(true));
  expect(agreement.isAgree).toBe(true);
});
