/*
 * Draws the fields, forms and windows of the account pages and works them as a person would, by
 * writing, pressing and using keys, then compares what is on the screen or what the callbacks were
 * given. The pure functions for pasted text are checked from a table. Login state, listeners and
 * provided windows live in modules that the tests share, and the hook after each test restores
 * spies only, so a registration made in one test outlasts it.
 */
import {backKey, change, draw, pass, press, see, shown, write} from '../../../testing/screen.tsx';
import {useState} from 'react';
import {afterEach, expect, test, vi} from 'vitest';
import {initWeb} from '../../../entrance/web/index.ts';
import {AdaptorText} from '../../kit/AdaptorText.tsx';
import {initI18n} from '../../shell/I18n.ts';
import {emitter} from '../../shell/ListenerManager.ts';
import {LoginContext} from '../LoginContext.ts';
import {provideToLogin} from '../neighbours.ts';
import {PhoneNumBindAction} from '../phoneBinding.ts';
import {zh_CN} from '../texts/zh_CN.ts';
import {keepPause} from '../usePause.ts';
import {VerifyImageModel} from '../LoginImageCheckVm.ts';
import {AccountInput} from './AccountInput.tsx';
import {FaqDetailPage} from './FaqDetailPage.tsx';
import {ImageSliderCaptcha} from './ImageSliderCaptcha.tsx';
import {LoginView} from './LoginView.tsx';
import {PasswordInput} from './PasswordInput.tsx';
import {accountOf, codeOf, phoneOf} from './pasted.ts';
import {UserAgreement} from './UserAgreement.tsx';
import {showPhoneBind} from './windows.tsx';

// The tests find fields and faults by their Chinese wording, so the texts must be there before
// anything is drawn.
initI18n({zh_CN}, 'ModuleLogin');
afterEach(() => vi.restoreAllMocks());

// In '138-0000-56789' twelve digits are left without the dashes, and the last is cut off. In
// '10分钟内输入验证码 482913' the 10 is passed over, because only a run of exactly six digits counts as a
// code; '48 29' has no such run and falls back to its digits, 4829.
test.each([
  [phoneOf, '+86 138 0000 5678', '13800005678'],
  [phoneOf, '138-0000-56789', '13800005678'],
  [phoneOf, '+852 5123 4567', '+85251234567'],
  [accountOf, '00852 5123-4567', '+85251234567'],
  [accountOf, '0086 138 0000 5678', '13800005678'],
  [accountOf, ' some-one@example.com ', 'some-one@example.com'],
  [codeOf, '【Ruvazu】验证码 482913，10分钟内有效', '482913'],
  [codeOf, '10分钟内输入验证码 482913', '482913'],
  [codeOf, '48 29', '4829'],
])('%o makes of %j what its field takes', (take, pasted, text) => expect(take(pasted)).toBe(text));

test('whoever writes a number can say which country it is of', async () => {
  const Form = () => {
    const [account, setAccount] = useState('');
    return (
      <>
        <AccountInput value={account} onChangeText={setAccount} />
        <AdaptorText>{`(${account})`}</AdaptorText>
      </>
    );
  };
  await draw(<Form />);
  const field = '邮箱/手机号/账号/ID';
  await write(field, '51234567');
  await press('手机号区号：+86');
  await write('搜索', '香港');
  await press('中国香港+852');
  await see('(+85251234567)');
  // The chosen country outlasts the first number: the new one gets +852 without another choice.
  await write(field, '61234567');
  await see('(+85261234567)');
  // It is no number any more.
  await write(field, 'me@example.com');
  await see('(me@example.com)');
  expect(shown()).not.toContain('+852');
});

test('a password loses its white space, and shows itself only when asked', async () => {
  // Hides the imported helper of the same name inside this test.
  const change = vi.fn();
  await draw(<PasswordInput value="" onChangeText={change} />);
  const input = document.querySelector('input')!;
  // React remembers the value set through the element itself and ignores an input event that
  // brings nothing new. The prototype's setter goes round that memory, so the event counts as a
  // change.
  Object.getOwnPropertyDescriptor(HTMLInputElement.prototype, 'value')!.set!.call(input, ' a b\tc ');
  input.dispatchEvent(new Event('input', {bubbles: true}));
  expect(change).toHaveBeenCalledWith('abc');
  expect(input.type).toBe('password');
  await press('显示密码');
  expect(input.type).toBe('text');
});

test('the pause between two codes goes on for its address after the page was left', async () => {
  // Stands for a code sent before the page was opened. The pause belongs to this address, so the
  // other one below may still ask for a code.
  keepPause('me@example.com', 60);
  await draw(<LoginView />);
  await press('验证码登录');
  await write('邮箱', 'other@example.com');
  await see('获取验证码');
  await write('邮箱', 'me@example.com');
  await see('秒后重发');
});

test('who presses a grey button reads at each field what it lacks, until they write there', async () => {
  await draw(<LoginView />);
  await press('登录');
  expect(faults()).toEqual(['请输入正确的账号', '密码（8 - 32 字符）']);
  await write('邮箱/手机号/账号/ID', 'me@example.com');
  expect(faults()).toEqual(['密码（8 - 32 字符）']);
  await press('验证码登录');
  expect(faults()).toEqual([]);
  await press('登录');
  // The address written for the password login does not count here: the mail field reports a fault
  // of its own.
  expect(faults()).toEqual(['请输入正确的邮箱地址', '请输入正确的验证码']);
});

/**
 * Texts of all alerts in document order, which is why the expected lists follow the order of the
 * fields. The tests call it only after the whole module has run, so it may stand below them.
 */
const faults = () => [...document.querySelectorAll('[role=alert]')].map(({textContent}) => textContent);

test('people agree by the tick, and without both texts there is nothing to agree to', async () => {
  // Answers something, as the form does.
  const onAgree = vi.fn((isAgreed: boolean) => isAgreed);
  const row = (privatePolicyTopicId?: number) => (
    <UserAgreement {...{userAgreementTopicId: 1, privatePolicyTopicId, isMissing: false, onAgree}} />
  );
  const redraw = await draw(row(2));
  await press('我已阅读并同意用户协议和隐私政策');
  await press('我已阅读并同意用户协议和隐私政策');
  await redraw(row());
  // False comes at the first drawing, true and false from the two presses. The last true comes
  // without a press: once a text is missing, there is nothing left to agree to.
  expect(onAgree.mock.calls.flat()).toEqual([false, true, false, true]);
  expect(shown()).toBe('');
  await redraw(null);
});

test('the window that asks for a phone number closes when its user is logged out', async () => {
  const closed = vi.fn();
  emitter.addListener('phoneNumBind', closed);
  // Provides the window directly, without the lazy import that the app puts before it.
  provideToLogin({showPhoneBind});
  await draw();
  await change(() => PhoneNumBindAction.bindPhone({userId: 1000, nickName: '甲', point4: 0}));
  expect(shown()).toContain('绑定手机号');
  await change(() => LoginContext.clearUser());
  await pass(500);
  // One call: closing after a logout must report the end once, not twice.
  expect([shown(), closed.mock.calls.length]).toEqual(['', 1]);
});

test('links of a help topic open web pages and nothing else', async () => {
  initWeb();
  const html =
    '<p><a href="javascript:alert(1)">script</a> <a href="file:///etc/passwd">file</a> <a href="/help/a">page</a></p>';
  await draw(<FaqDetailPage load={async () => ({title: '帮助', html})} />);
  await vi.waitFor(async () => {
    await pass(10);
    expect(shown()).toContain('page');
  });
  const opened = () => [...document.querySelectorAll('iframe')].map(({src}) => new URL(src).pathname);
  for (const link of ['script', 'file', 'page']) await press(link);
  await vi.waitFor(async () => {
    await pass(10);
    // All three links were pressed before this, so a single frame shows that the javascript: and
    // file: addresses opened none.
    expect(opened()).toEqual(['/help/a']);
  });
  await backKey();
});

test('the puzzle can be solved by keys, in steps that the service forgives', async () => {
  vi.spyOn(VerifyImageModel, 'getSliderInfo').mockResolvedValue({srcImage: '', markImage: '', locationY: 20});
  const places: number[] = [];
  // push returns the new length, which is above 0, so each attempt is noted and counts as sent.
  const send = async (place: number) => ({isSend: places.push(place) > 0, msg: ''});
  await draw();
  const account = {account: 'a@example.com', accountType: 2};
  await change(() => ImageSliderCaptcha.show({...account, send, onSuccess() {}} as never, {onClose() {}}));
  const key = (name: string) =>
    change(() =>
      document.querySelector('[role=slider]')!.dispatchEvent(new KeyboardEvent('keydown', {key: name, bubbles: true})),
    );
  for (const name of [...Array(20).fill('ArrowRight'), 'ArrowLeft', 'Enter']) await key(name);
  // Twenty steps of 5 to the right make 100, one back makes 95, and Enter sends that place once.
  expect(places).toEqual([95]);
});
