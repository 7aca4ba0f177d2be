/*
 * Tests the kit's small controls by drawing them, pressing them at chosen times and reading the
 * page. Most of the cases guard against double presses, wrong amounts or texts that a reader or a
 * screen reader would get wrong. Language and font step are shared state, so a test that changes
 * them sets them back at its end.
 */
import {change, draw, pass, press, pressNow, shown} from '../../testing/screen.tsx';
import {expect, test, vi} from 'vitest';
import {FontSizeStore} from '../shell/FontSizeStore.ts';
import {I18n, init, prepareLocale} from '../shell/I18n.ts';
import {AdaptorText} from './AdaptorText.tsx';
import {AutoLockButton} from './AutoLockButton.tsx';
import {Button} from './Button.tsx';
import {confirm} from './Confirm.tsx';
import {NumberUtil} from './NumberUtil.ts';
import {Press} from './Press.tsx';
import {Price} from './Price.tsx';
import {Sheet, showSheet} from './Sheet.tsx';
import {Row} from './Row.tsx';
import {Stepper} from './Stepper.tsx';
import {isLong} from './FoldedText.tsx';
import {calmTimeLeftText, TimeLeft, timeLeftText} from './TimeLeft.tsx';

const text = <AdaptorText>好</AdaptorText>;

/** Presses at these times and tells how many reached the handler. */
async function pressAt(times: number[], onPress: ReturnType<typeof vi.fn>) {
  // The times count from the start, so only the difference is waited: 0, 900, 1010 waits 0, then
  // 900, then 110.
  let now = 0;
  for (const time of times) {
    await pass(time - now);
    now = time;
    await pressNow('好');
  }
  return onPress.mock.calls.length;
}

// The press at 900 falls into the lock and the one at 1010 is taken. A refused press doesn't
// prolong the lock, or 1010 would be refused too.
test.each([
  ['releases itself after a second', {}, [0, 900, 1010], 2],
  ['rests as long as it is told to', {delayTime: 400}, [0, 390, 410], 2],
])('a lock button %s', async (_, props, times, count) => {
  const onPress = vi.fn();
  await draw(
    <AutoLockButton {...props} onPress={onPress}>
      {text}
    </AutoLockButton>,
  );
  expect(await pressAt(times, onPress)).toBe(count);
});

test.each([
  ['a switch', ' ', (press: () => void) => <Row title="通知" on={false} onToggle={press} />],
  ['a link', 'Enter', (press: () => void) => <Press role="link" onPress={press} />],
  ['a link in a text', 'Enter', (press: () => void) => <AdaptorText role="link" onPress={press} />],
])('%s can be reached and pressed by the keyboard, once for each press', async (_, key, control) => {
  const onPress = vi.fn();
  await draw(control(onPress));
  const element = document.querySelector<HTMLElement>('[role=switch], [role=link]')!;
  // A held key sends further events with `repeat` set. They must be cancelable, or `dispatchEvent`
  // couldn't return false for a prevented one.
  const down = (repeat: boolean) => new KeyboardEvent('keydown', {key, repeat, bubbles: true, cancelable: true});
  // A key that isn't prevented scrolls the page.
  expect([down(false), down(true)].map(event => element.dispatchEvent(event))).toEqual([false, false]);
  // Two events, but one call: the repeated one is prevented without pressing again.
  expect([element.tabIndex, onPress.mock.calls.length]).toEqual([0, 1]);
});

test('a handler that fails does not leave the button locked', async () => {
  const onPress = vi.fn(() => {
    throw new Error('失败');
  });
  // The handler's error arrives at the window as an error event; preventing it keeps the expected
  // failure from being reported.
  const expected = (event: ErrorEvent) => event.preventDefault();
  window.addEventListener('error', expected);
  await draw(<AutoLockButton onPress={onPress}>{text}</AutoLockButton>);
  // Both presses throw, and the second is past the lock of a second.
  expect(await pressAt([0, 1100], onPress)).toBe(2);
  window.removeEventListener('error', expected);
});

test('a busy button takes no second press, also when its work fails', async () => {
  // Rejects after 500, so the press at 400 is refused and the one at 600 is taken.
  const onPress = vi.fn(() => new Promise((_, fail) => setTimeout(fail, 500)));
  await draw(<Button onPress={onPress}>好</Button>);
  expect(await pressAt([0, 400, 600], onPress)).toBe(2);
});

test('a busy button keeps the focus for the next press', async () => {
  await draw(<Button onPress={() => new Promise(done => setTimeout(done, 500))}>好</Button>);
  // The state is read from the `ariaBusy` property or, where the browser has none, from the
  // attribute.
  const button = document.querySelector('button')!;
  button.focus();
  await press('好');
  // Browsers take the focus from what is disabled.
  expect([button.ariaBusy ?? button.getAttribute('aria-busy'), button.disabled, button.tabIndex]).toEqual([
    'true',
    false,
    0,
  ]);
});

test('a button on a sheet shows that it works, the one that has opened the sheet doesn’t', async () => {
  const onSend = () => new Promise(done => setTimeout(done, 500));
  const sheet = (
    <Sheet title="写">
      <Button onPress={onSend}>发送</Button>
    </Sheet>
  );
  // `closed` is still pending while the sheet is open, so this button has unfinished work and yet
  // must not look busy.
  await draw(<Button onPress={() => showSheet(sheet).closed}>写一条</Button>);
  const busy = () => [...document.querySelectorAll('[aria-busy=true]')].length;
  await press('写一条');
  expect(busy()).toBe(0);
  await press('发送');
  expect(busy()).toBe(1);
  // Closes the sheet so that it doesn't stay open after the test.
  await press('取消');
});

test('a button waits without a busy sign while the user is asked, and still takes no second press', async () => {
  // The promise covers both the question and the work after it; only the second part may show as
  // busy.
  const onPress = vi.fn(async () => {
    if (await confirm({title: '删除？', action: '删除'})) await new Promise(done => setTimeout(done, 500));
  });
  await draw(<Button onPress={onPress}>好</Button>);
  const isBusy = () => document.querySelector('[aria-busy=true]') !== null;
  await press('好');
  expect(isBusy()).toBe(false);
  // Pressed while the question is still open.
  await pressNow('好');
  expect(onPress).toHaveBeenCalledOnce();
  await press('删除');
  // 300 of the 500 that the work takes, so it is still running.
  await pass(300);
  expect(isBusy()).toBe(true);
});

test.each([
  ['the least', 1, ['数量加一'], [2]],
  ['the most', 3, ['数量减一'], [2]],
])('a stepper stops at %s', async (_, value, names, expected) => {
  const told: number[] = [];
  // `value` stays as given, since `onChange` only notes the number. Of the two presses the one
  // beyond the limit tells nothing, which leaves a single 2: 1 + 1 or 3 − 1.
  await draw(<Stepper value={value} most={3} onChange={next => told.push(next)} />);
  for (const name of ['数量减一', '数量加一']) await pressNow(name);
  expect([names.length, told]).toEqual([1, expected]);
});

// Coins are given in tenths, so 1265 reads 126.5, while yuan are given whole. A signed amount
// keeps its decimals even when they are zero, and a former price stands before the present one.
test.each([
  [{coins: 1265}, '126.5 易币'],
  [{coins: -160, signed: true}, '−16.0 易币'],
  [{yuan: 1280, signed: true}, '+¥1,280.00'],
  [{yuan: 68, was: 88}, '¥88 ¥68'],
  [{yuan: 0.1}, '¥0.10'],
])('the amount %o reads %s', async (amount, text) => {
  await draw(<Price {...amount} />);
  expect(shown()).toBe(text);
});

test('a deadline is told to the second in its last day, and reported once', async () => {
  const onEnd = vi.fn();
  // In milliseconds: 18,729 seconds are 5 hours, 12 minutes and 9 seconds.
  const times = [250_000_000, 18_729_000, 2_530_000];
  expect(times.map(timeLeftText)).toEqual(['2 天 21 小时', '5:12:09', '42:10']);
  // The calm text turns 42:10 into 43 minutes. 250,000,000 is 2.89 days and reads as 2, but
  // 259,100,000, just 100 seconds short of three days, reads as 3.
  expect([...times, 259_100_000].map(calmTimeLeftText)).toEqual(['2 天', '5 小时', '43 分钟', '3 天']);
  await draw(<TimeLeft until={Date.now() + 2000} onEnd={onEnd} />);
  expect(shown()).toBe('剩 00:02');
  // Runs three seconds past the deadline, in which `onEnd` must not be called again.
  await pass(5000);
  expect([shown(), onEnd.mock.calls.length]).toEqual(['已结束', 1]);
});

// Cut off, not rounded: 99,999 is 9.9万 and not 10万. From ten 万 on there are no decimals.
test.each([
  [9999, '9999'],
  [10_000, '1万'],
  [99_999, '9.9万'],
  [123_456, '12万'],
])('%d is shown as %s', (count, text) => expect(NumberUtil.formatNumber(count)).toBe(text));

// The last size in the list counts, and 16 is drawn as 17, one larger than the style says.
test.each([
  ['the last size of a list', [{fontSize: 12}, undefined, {fontSize: 16}, {color: 'red'}], 17],
  ['a size of 0 as none', {fontSize: 0}, 15],
])('a text takes %s, and follows its style and the font step', async (_, style, size) => {
  const drawn = () => Number.parseFloat(document.querySelector<HTMLElement>('[dir]')!.style.fontSize);
  const redraw = await draw(<AdaptorText style={style}>字</AdaptorText>);
  expect(drawn()).toBe(size);
  await change(() => FontSizeStore.setFontS(-2));
  // Drawn at 30 + 1 − 2 = 29, so the new style and the new step both count.
  await redraw(<AdaptorText style={{fontSize: 30}}>字</AdaptorText>);
  expect(drawn()).toBe(29);
  FontSizeStore.setFontS(0);
});

test('a reader of traditional Chinese finds labels in their own signs, and people as they write themselves', async () => {
  await init();
  await prepareLocale('zh_TW');
  I18n.switch('zh_TW');
  // As a label 范 could turn into 範, which would misspell this surname; `asWritten` prevents that.
  const [name, count] = ['范于', 2];
  await draw(
    <AdaptorText>
      回复{count}条：<AdaptorText asWritten>{name}</AdaptorText>
    </AdaptorText>,
  );
  expect(shown()).toBe('回覆2條：范于');
  I18n.switch('zh_CN');
});

test('a link stands in a sentence where the reader expects it', async () => {
  await init();
  await prepareLocale('ja_JP');
  I18n.switch('ja_JP');
  // Chinese has the verb before the two links, Japanese after them, so the links have to move
  // within the sentence and not just have their names translated.
  const link = (name: string) => <AdaptorText>{name}</AdaptorText>;
  await draw(
    <AdaptorText>
      我已阅读并同意{link('《用户协议》')}和{link('《隐私政策》')}
    </AdaptorText>,
  );
  expect(shown()).toBe('「利用規約」と「プライバシーポリシー」を読み、同意しました');
  I18n.switch('zh_CN');
});

test('who reads English hears Chinese words in a Chinese voice, and a price once', async () => {
  await init();
  await prepareLocale('en_US');
  I18n.switch('en_US');
  await draw(
    <>
      <AdaptorText asWritten>林小满</AdaptorText>
      <AdaptorText asWritten>Answered by 周慎之, a master of many years</AdaptorText>
      <AdaptorText>已回答</AdaptorText>
      <Price yuan={46} was={52} />
    </>,
  );
  // Only the Chinese part of the mixed sentence is marked. 已回答 is a label and gets translated, so
  // it is not among them.
  const spoken = Array.from(document.querySelectorAll('[lang=zh-CN]'), element => element.textContent);
  expect(spoken).toEqual(['林小满', '周慎之']);
  // One label for both prices, in which the former one is called so.
  expect(document.querySelector('[role=img]')!.ariaLabel).toBe('CN¥46, was CN¥52');
  I18n.switch('zh_CN');
});

// Three lines of 18 full-width signs are allowed, and one line more is tolerated. 36 pairs are 72
// signs, exactly four lines; 37 pairs are 74 and need a fifth. 144 Latin letters count as 72. Five
// paragraphs take five lines, however short they are.
test.each([
  ['four lines with full-width commas', '动，'.repeat(36), false],
  ['more than one line too many', '动，'.repeat(37), true],
  ['Latin letters, which are half as wide', 'luck'.repeat(36), false],
  ['short paragraphs', '一\n二\n三\n四\n五', true],
])('of three lines %s fold: %s', (_, text, folds) => expect(isLong(text, 3, 18)).toBe(folds));
