/*
 * Tests how codes are requested and how their buttons behave during the countdown, after a
 * refusal, around the puzzle and when disposed in mid-request; the last test puts the puzzle
 * before a login. All tests share one service whose records carry over, so they use different
 * mails and numbers. Where the puzzle matters, `provideToLogin` mostly puts a stub in place of its
 * dialog.
 */
import {expect, test, vi} from 'vitest';
import {launch, ownService, PASSWORD, register} from '../../testing/launch.ts';

const service = ownService();

const PHONE = '13800000000';
/**
 * `setTimeout` stays real, so that whatever waits on it while talking to the service doesn't hang.
 */
const fakeTimers = () => vi.useFakeTimers({toFake: ['Date', 'setInterval', 'clearInterval']});

test('the code button counts from 60 to 0 and can be pressed again a second later', async () => {
  fakeTimers();
  const app = await launch(service);
  const ended = vi.fn();
  const button = new app.SendCode({onCountdownEnd: ended});
  const fault = await button.sendCode('', [app.AccountType.EMAIL]);
  // The empty account is stopped with a fault that names the field, and the button stays ready.
  expect([button.sendCodeState, fault]).toEqual(['IDLE', {field: 'account'}]);

  await button.sendCode('counted@example.com');
  expect([button.sendCodeState, button.sendCodeCountdown]).toEqual(['SENT', 60]);
  vi.advanceTimersByTime(60_000);
  // Reaching 0 doesn't free the button yet: 0 is shown for a full second before the state changes.
  expect([button.sendCodeState, button.sendCodeCountdown]).toEqual(['SENT', 0]);
  vi.advanceTimersByTime(1000);
  expect([button.sendCodeState, ended.mock.calls.length]).toEqual(['IDLE', 1]);
});

test('the countdown goes on while the phone has stopped its timers', async () => {
  fakeTimers();
  const app = await launch(service);
  const button = new app.SendCode();
  await button.sendCode('reader@example.com');
  // Moves the clock without firing any interval, as on a sleeping phone. The single tick after it
  // finds 41 seconds gone, and 60 - 41 leaves 19.
  vi.setSystemTime(Date.now() + 40_000);
  vi.advanceTimersByTime(1000);
  expect(button.sendCodeCountdown).toBe(19);
  button.dispose();
});

test('a code that was refused says so and starts no countdown', async () => {
  const app = await launch(service);
  await new app.SendCode().sendCode('refused@example.com');
  // A new button has no countdown of its own to block the press, so the refusal comes from the
  // service.
  const button = new app.SendCode();
  const fault = await button.sendCode('refused@example.com');
  expect([button.sendCodeState, fault]).toEqual(['IDLE', {field: 'code', text: '验证码刚刚发送过，请稍后再试'}]);
});

test('after three codes the puzzle comes first: a wrong place brings a new one, the right one sends the code', async () => {
  const app = await launch(service);
  // These go to three other accounts, yet the phone number below gets the puzzle: the service
  // doesn't count by account alone.
  for (const mail of ['a', 'b', 'c']) await app.SmsModel.sendCode(`${mail}@example.com`, app.AccountType.EMAIL);
  const close = vi.fn();
  const shown: Parameters<typeof close>[] = [];
  // Keeps what the dialog would get instead of opening it, so the test can solve the puzzle step
  // by step while the button stays in SENDING.
  app.provideToLogin({showSliderCheck: (props, modal) => void shown.push([props, modal])});
  const button = new app.SendCode();
  await button.sendCode(PHONE);
  expect([button.sendCodeState, shown.length]).toEqual(['SENDING', 1]);

  const [[{send, onSuccess}, {onClose}]] = shown;
  const check = app.loginImageCheckVm;
  await check.getSliderInfo();
  const first = check.sliderInfo;
  // Read from the database at each call, because a wrong try replaces the puzzle and its place.
  const place = () => service.db.get<{locationX: number}>('SELECT locationX FROM puzzle')!.locationX;
  check.dragTo(place() - 30);
  await check.verify(send, onSuccess);
  expect([check.problem, check.sliderUIInfo.left, button.sendCodeState]).toEqual([
    '拼图位置不对，请再试一次',
    0,
    'SENDING',
  ]);
  expect(check.sliderInfo).not.toEqual(first);

  check.dragTo(place());
  await check.verify(send, onSuccess);
  // The dialog also closes after success, and that must not put the button back to IDLE.
  onClose();
  expect([button.sendCodeState, service.outbox.sent.at(-1)?.to]).toEqual(['SENT', PHONE]);
  button.dispose();
});

test('a puzzle that comes late does not open over the next page', async () => {
  const app = await launch(service);
  const number = '13800000012';
  const at = Date.now() - 60_000;
  // Records three sends for this number without sending anything, which is enough for the service
  // to ask for the puzzle.
  for (let sent = 0; sent < 3; sent++) service.db.insert('attempt', {kind: 'send', subject: number, at});
  const showSliderCheck = vi.fn();
  app.provideToLogin({showSliderCheck});
  const [field, row] = [new app.SendCode(), new app.SmsCodeButton()];
  // Neither request is awaited yet, so both buttons are disposed while the answers are under way.
  // `SmsCodeButton` is then no longer locked, and its request returns before it opens the puzzle.
  const asked = [field.sendCode(number), row.press(number)];
  field.dispose();
  row.dispose();
  await Promise.all(asked);
  expect(showSliderCheck).not.toHaveBeenCalled();
});

test('closing the puzzle frees the button', async () => {
  const app = await launch(service);
  for (const mail of ['d', 'e', 'f']) await app.SmsModel.sendCode(`${mail}@example.com`, app.AccountType.EMAIL);
  const button = new app.SendCode();
  await button.sendCode('13800000009');
  expect(button.sendCodeState).toBe('IDLE');
});

test('where many log in over one address, a puzzle comes first, and closing it leaves a word', async () => {
  const app = await launch(service);
  const {userId} = await register(app, service);
  await app.loginManager.logout();
  const body = new URLSearchParams({account: 'nobody', password: PASSWORD});
  const address = `http://localhost:${service.port}/loginAction/passwordLogin`;
  // These failed logins bypass the app but come from the same address as its own login, which
  // therefore has to solve a puzzle.
  for (let n = 0; n < 120; n++) await fetch(address, {method: 'POST', body});

  const logIn = () => app.loginManager.accountLogin(String(userId), PASSWORD, app.AccountType.ACCOUNT);
  // Closes at once with nothing solved, so the service's first refusal stands and its text is what
  // the login fails with.
  app.provideToLogin({showSliderCheck: (_, {onClose}) => onClose()});
  await expect(logIn()).rejects.toThrow('请先完成拼图');
  const check = app.loginImageCheckVm;
  app.provideToLogin({
    async showSliderCheck({send, onSuccess}, {onClose}) {
      await check.getSliderInfo();
      check.dragTo(service.db.get<{locationX: number}>('SELECT locationX FROM puzzle')!.locationX);
      // `send` repeats the login with the dropped place, so it has been answered before `onClose`
      // lets the waiting call go on.
      await check.verify(send, onSuccess);
      onClose();
    },
  });
  await logIn();
  expect(app.LoginContext.getLoginUid()).toBe(userId);
});
