/*
 * Checks how long toasts, request signs and hints stay and what takes them away: time, a page
 * change, a press or a successor. Page changes are played by a fake navigation whose listeners the
 * tests call themselves.
 */
import {change, draw, pass, press, shown} from '../../testing/screen.tsx';
import {beforeEach, expect, test, vi} from 'vitest';
import {router} from '../shell/router.ts';
import {Button} from './Button.tsx';
import {showOverlay} from './overlay.tsx';
import {StatusIndicator} from './overlays/StatusIndicator.tsx';
import {Toast} from './Toast.tsx';

const moved: (() => void)[] = [];
const changePage = () => change(() => moved.forEach(tell => tell()));

beforeEach(async () => {
  moved.length = 0;
  // Takes listeners for any event alike; the function it returns removes the listener again, as
  // the router's callers expect of a subscription.
  const addListener = (_: string, tell: () => void) => {
    moved.push(tell);
    return () => void moved.splice(moved.indexOf(tell), 1);
  };
  router.setAppNavigation({addListener} as never);
  await draw();
});

test('a toast goes after two seconds, or when the next one comes', async () => {
  Toast.show('一');
  await pass(1000);
  Toast.show('二');
  // 2900 ms after the first toast and 1900 after the second: the first one's two seconds must not
  // end the second.
  await pass(1900);
  expect(shown()).toBe('二');
  await pass(200);
  expect(shown()).toBe('');
});

test('a toast goes with its page; one of a page that closes as it is shown belongs to the next', async () => {
  Toast.show('已保存');
  await pass(100);
  // A change 100 ms after showing spares the toast. The next one, at 1100 ms, removes it well
  // before its two seconds are over.
  await changePage();
  expect(shown()).toBe('已保存');
  await pass(1000);
  await changePage();
  expect(shown()).toBe('');
});

test('the button of a toast works once, and takes the toast away', async () => {
  const onPress = vi.fn();
  Toast.show('草稿已保存', {text: '去看看', onPress});
  // Longer than a plain toast lasts, so one with a button must still be there to press.
  await pass(3000);
  await press('去看看');
  expect([shown(), onPress.mock.calls.length]).toEqual(['', 1]);
});

test('the sign of a request stays as long as the latest one asks', async () => {
  StatusIndicator.show({type: 'load', text: '一', timeout: 1000});
  await pass(900);
  StatusIndicator.show({type: 'error', text: '二', timeout: 1000});
  // Now 1800 ms in: the first sign would have ended at 1000, the second ends at 1900.
  await pass(900);
  expect(shown()).toBe('二');
  await pass(200);
  expect(shown()).toBe('');
});

test('the first press on a page puts a hint away, and is not lost', async () => {
  const onPress = vi.fn();
  await draw(<Button onPress={onPress}>追问</Button>);
  await change(() => showOverlay(<p>在这里追问</p>, {place: 'fill', modal: false, untilTouch: true}));
  expect(shown()).toContain('在这里追问');
  // A touch begins with pointerdown, so it is sent ahead of the press, which must still count
  // once.
  document.querySelector('button')!.dispatchEvent(new Event('pointerdown', {bubbles: true}));
  await press('追问');
  expect([shown(), onPress.mock.calls.length]).toEqual(['追问', 1]);
});
