/*
 * Tries out overlays, dialogs and the loading overlay on a drawn page that reads 页面. What is on
 * screen is compared as one string, where the texts of overlays follow the page's in the order of
 * opening. The waits between the steps outlast the 160 ms that a dimmed overlay takes to leave and
 * the 300 ms in which second taps are ignored.
 */
import {backKey, change, draw, pass, press, pressNow, shown} from '../../testing/screen.tsx';
import {Text, TextInput, View} from 'react-native';
import {beforeAll, beforeEach, expect, test, vi} from 'vitest';
import {init} from '../shell/I18n.ts';
import {confirm, showCustomConfirm} from './Confirm.tsx';
import {showOverlay} from './overlay.tsx';
import {PublicState} from './overlays/PublicState.tsx';

let redraw: Awaited<ReturnType<typeof draw>>;
const view = (text: string) => <Text>{text}</Text>;

beforeAll(() => init());
beforeEach(async () => {
  redraw = await draw(view('页面'));
  // Vitest runs the returned function after each test. Open overlays live in a list of their
  // module, so one that stays would show up in the next test's text.
  return async () => {
    await change(PublicState.closeState);
    // A press closes at most one overlay, so three presses clear up to three that listen to the
    // key.
    for (let left = 3; left > 0; left--) await backKey();
    await pass(1000);
  };
});

test('an overlay closes itself, wherever it stands, and only once', async () => {
  const closed: string[] = [];
  const [below, above] = ['下', '上'].map(text => showOverlay(view(text), {onClose: () => closed.push(text)}));
  // Logged apart from onClose to pin the order: onClose runs as the overlay begins to leave, this
  // promise settles once it is off the screen.
  void below.closed.then(() => closed.push('下 left'));
  await pass(0);
  expect(shown()).toBe('页面下上');
  await change(() => {
    below.close();
    // The second call finds the overlay already leaving and returns, so 下 is logged once.
    below.close();
  });
  await pass(500);
  expect(shown()).toBe('页面上');
  expect(closed).toEqual(['下', '下 left']);
  await change(() => above.close());
});

test('a modal overlay keeps the page out of reach until it begins to leave; a toast never does', async () => {
  const reachable = () => {
    // Ancestors come before their descendants in the document, so the last div with exactly this
    // text is the innermost. From there the walk goes up until it meets an inert element or runs
    // out of parents.
    let element: HTMLElement | null = [...document.querySelectorAll('div')].findLast(e => e.textContent === '页面')!;
    while (element && !element.inert) element = element.parentElement;
    return !element;
  };
  const toast = showOverlay(view('提示'), {place: 'fill', modal: false});
  await pass(0);
  expect(reachable()).toBe(true);
  const dialog = showOverlay(view('对话框'));
  await pass(0);
  expect(reachable()).toBe(false);
  await change(() => dialog.close());
  // No time has passed since the close: the dialog is still on its way out, but a leaving overlay
  // no longer counts as cover.
  expect(reachable()).toBe(true);
  await change(() => toast.close());
});

test('the keyboard goes on in a dialog and returns to where it was', async () => {
  await redraw(<TextInput />);
  const input = document.querySelector('input')!;
  input.focus();
  const dialog = showOverlay(<View role="alertdialog">{view('对话框')}</View>);
  await pass(20);
  // On what has the role, so that screen readers say what it is.
  expect(document.activeElement?.getAttribute('role')).toBe('alertdialog');
  await change(() => dialog.close());
  await pass(300);
  expect(document.activeElement).toBe(input);
});

test('the back key closes the newest overlay that it may close, one at a time', async () => {
  showOverlay(view('一'));
  showOverlay(view('二'));
  // It takes no back key, so the presses go past it to 二 and then to 一, although it lies on top.
  const third = showOverlay(view('三'), {dismissible: false});
  await backKey();
  await pass(500);
  expect(shown()).toBe('页面一三');
  await backKey();
  await pass(500);
  expect(shown()).toBe('页面三');
  // The clean-up presses the back key, which cannot close this one.
  third.close();
});

test('what follows on a choice starts when the dialog is gone, and a second press counts for nothing', async () => {
  const told: string[] = [];
  // Notes what is on the screen at the moment the action runs: 乙 页面 means that the dialog had gone
  // by then.
  const choose = (name: string) => ({text: name, fun: () => void told.push(`${name} ${shown()}`)});
  showCustomConfirm({title: '问', btnSource: [choose('甲'), choose('乙')]});
  await pass(300);
  await press('乙');
  await pressNow('甲');
  expect(told).toEqual([]);
  await pass(300);
  expect(told).toEqual(['乙 页面']);
});

test('a dialog whose action fails does not stay over the app', async () => {
  const dialog = showOverlay(view('问'));
  await pass(300);
  const failed = vi.fn();
  // One mock serves both as reportError and as the handler of the rejection, so a count of 1 also
  // shows that the failure isn't reported a second time.
  vi.stubGlobal('reportError', failed);
  dialog.close(() => Promise.reject(new Error('失败')).catch(failed));
  await pass(300);
  expect([shown(), failed.mock.calls.length]).toEqual(['页面', 1]);
});

// A row holds the name of the case, the way of answering and what the question must resolve to:
// true for the act, false for both ways of backing out.
test.each([
  ['its act', () => press('删除'), true],
  ['取消', () => press('取消'), false],
  ['the back key', backKey, false],
])('a question that is answered by %s', async (_, answer, agreed) => {
  const question = confirm({title: '删除此盘？', action: '删除', danger: true});
  await pass(300);
  await answer();
  await pass(300);
  expect([await question, shown()]).toEqual([agreed, '页面']);
});

test.each([
  ['a sheet', 'bottom'],
  ['a dialog', 'center'],
] as const)(
  'a press beside %s puts the keyboard away first, so that nobody loses what they write',
  async (_, place) => {
    showOverlay(<TextInput />, {place});
    await pass(300);
    const input = document.querySelector('input')!;
    // The pressable inside the dim layer, which is hidden from screen readers.
    const beside = document.querySelector<HTMLElement>('[aria-hidden=true]')!;
    input.focus();
    // This click takes the focus from the input and leaves the overlay open. The next one finds
    // nobody writing and closes it.
    await change(() => beside.click());
    await pass(300);
    expect([input.isConnected, document.activeElement === input]).toEqual([true, false]);
    await change(() => beside.click());
    await pass(300);
    expect(input.isConnected).toBe(false);
  },
);

test('the loading overlay is one for all, shows the first text, and ends 60 s after it was last asked for', async () => {
  const late = vi.fn();
  PublicState.showState('一');
  await pass(59_000);
  PublicState.showState('二', late);
  // Asked for again at 59 s, the overlay now ends at 119 s. This wait stops at 118,999 ms, with 一
  // still shown and 二 ignored, and the last millisecond ends it and calls late.
  await pass(59_999);
  expect([shown(), late.mock.calls.length]).toEqual(['页面一', 0]);
  await pass(1);
  expect([shown(), late.mock.calls.length]).toEqual(['页面', 1]);
  // Closing ends the countdown, a second close does no harm, and the late of the earlier round
  // isn't called again.
  PublicState.showState();
  PublicState.closeState();
  PublicState.closeState();
  await pass(60_000);
  expect(late.mock.calls.length).toBe(1);
});

test('whoever has waited for long leaves by the back key, and not before', async () => {
  // Wraps the real closeState, so that the call is counted and the overlay goes as well.
  const leave = vi.fn(PublicState.closeState);
  PublicState.showState();
  await backKey();
  expect(leave).not.toHaveBeenCalled();
  await change(() => PublicState.offerToLeave('服务还没有回答', leave));
  expect(shown()).toBe('页面服务还没有回答不等了');
  await backKey();
  await pass(500);
  expect([leave.mock.calls.length, shown()]).toEqual([1, '页面']);
});
