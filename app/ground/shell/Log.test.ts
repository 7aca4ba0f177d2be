import {afterEach, expect, test, vi} from 'vitest';
import {Log as BaseLog} from './baseLog.ts';
import {Config} from './Config.ts';
import {Log} from './Log.ts';
import {provideToast} from './Toast.ts';

const toasts: string[] = [];
provideToast(text => toasts.push(text));
const written: string[] = [];
/**
 * A line begins with the current time, so only the part from the first bracket on can be compared.
 */
const line = (output: string) => (text: string) => void written.push(`${output} ${text.slice(text.indexOf('['))}`);

afterEach(() => {
  toasts.length = written.length = 0;
  vi.restoreAllMocks();
});

test('the user sees what reaches the configured level', () => {
  Config.log.level = 2;
  Log.debug('a');
  Log.warn('');
  Log.warn(null);
  Log.warn(0);
  Log.error({code: 1});
  Log.error(new Error('没有网络'));
  expect(toasts).toEqual(['0', '{"code":1}', '没有网络']);
});

test('the base log writes everything and shows the worst', () => {
  vi.spyOn(console, 'log').mockImplementation(line('out'));
  vi.spyOn(console, 'error').mockImplementation(line('err'));
  BaseLog.debug('a');
  BaseLog.warn('b');
  BaseLog.error('c');
  // Without a message the error still reaches console.error with empty text, while 0 counts as no
  // message at all.
  BaseLog.error();
  BaseLog.warn(0);
  expect(toasts).toEqual(['b', 'c']);
  expect(written).toEqual([
    'out [DEBUG] - a',
    'out [WARN] - b',
    'out [ERROR] - c',
    'err [ERROR] - c',
    'err [ERROR] - ',
  ]);
});
