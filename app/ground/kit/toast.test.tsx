import {draw, pass, press, shown} from './testing/index.tsx';
import {beforeEach, expect, test, vi} from 'vitest';
import {StatusIndicator} from './overlays/StatusIndicator.tsx';
import {Toast} from './Toast.tsx';

beforeEach(async () => void (await draw()));

test('toasts in the middle are shown together, each for its own time', async () => {
  Toast.show('一');
  await pass(1000);
  Toast.show('二');
  await pass(2300);
  expect(shown()).toBe('一二');
  await pass(200);
  expect(shown()).toBe('二');
  await pass(1000);
  expect(shown()).toBe('');
});

test.each([0, -1])('a toast of %d seconds goes away all the same', async duration => {
  Toast.loading(undefined, duration);
  await pass(3000);
  expect(shown()).toBe('加载中');
  await pass(500);
  expect(shown()).toBe('');
});

test('a fourth toast at the bottom waits for a place, and all that were made at once leave', async () => {
  const onPress = vi.fn();
  for (const text of ['一', '二', '三', '四']) Toast.showOption(text, {message: '看', onPress});
  await pass(300);
  expect(shown()).toBe('一 看二 看三 看');
  await press(' 看');
  await pass(3300);
  expect([shown(), onPress.mock.calls.length]).toEqual(['四 看', 1]);
  await pass(3500);
  expect(shown()).toBe('');
});

test('the sign of a request stays as long as the latest one asks', async () => {
  StatusIndicator.show({type: 'load', text: '一', timeout: 1000});
  await pass(900);
  StatusIndicator.show({type: 'error', text: '二', timeout: 1000});
  await pass(900);
  expect(shown()).toBe('二');
  await pass(200);
  expect(shown()).toBe('');
});
