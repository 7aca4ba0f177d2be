/*
 * Checks three layers of the picker: `pick` as a plain function, one `Spin` without any view, and
 * a drawn `Wheel` driven by key events. The sample columns recompute their rows from the row
 * picked to their left, which is what makes a later column shift or shrink. The motion tests
 * replace the timers, so a turn moves on only as far as a test advances the clock.
 */
import {change, draw, pass} from '../../../testing/screen.tsx';
import {useState} from 'react';
import {afterEach, beforeEach, describe, expect, test, vi} from 'vitest';
import {type Columns, pick} from './linked.ts';
import {Spin} from './Spin.ts';
import {Wheel} from './Wheel.tsx';

const count = (last: number) => Array.from({length: last}, (_, index) => String(index + 1));
/**
 * Months are rows from 0, and day 0 of the following month is the last day of the picked one: row
 * 1 asks for `new Date(2023, 2, 0)`, which gives 28 days.
 */
const days: Columns = ([month]) => [
  {label: '月', rows: count(12)},
  {label: '日', rows: count(new Date(2023, month + 1, 0).getDate())},
];
const lunar: Columns = ([year]) => [
  {label: '年', rows: ['癸卯', '甲辰']},
  {label: '月', rows: year === 0 ? ['正月', '二月', '闰二月', '三月', '四月'] : ['正月', '二月', '三月', '四月']},
];

// Text is matched before position: 四月 moves from row 4 to row 3, while 31 is missing from
// February, so row 30 is clamped to 27.
test.each([
  ['a day that the new month lacks becomes its last', days, [0, 30], 0, 1, [1, 27]],
  ['a month keeps its name when a leap month before it goes', lunar, [0, 4], 0, 1, [1, 3]],
  ['columns to the left stay', days, [5, 3], 1, 9, [5, 9]],
])('%s', (_, columns, picked, changed, row, expected) => {
  expect(pick(columns, picked, changed, row)).toEqual(expected);
});

describe('a column in motion', () => {
  beforeEach(() => {
    vi.useFakeTimers();
    return () => vi.useRealTimers();
  });
  // Reading the position this way also halts the column.
  const where = (spin: Spin) => {
    let at = NaN;
    spin.position.addListener(({value}) => (at = value));
    spin.position.stopAnimation(value => (at = value));
    return at;
  };
  // Sends one event every 16 ms and returns the time of the last, so releasing at that time counts
  // as letting go in full motion.
  const dragged = (spin: Spin, ways: number[]) => {
    spin.grab(0);
    ways.forEach((way, index) => spin.drag(way, (index + 1) * 16));
    return ways.length * 16;
  };

  test('tells the row that a flick will end on at once, and ends there', () => {
    const spin = new Spin(50, 200);
    const target = spin.release(dragged(spin, [0.4, 0.8, 1.2, 1.6]));
    // 1.6 rows in 64 ms are 0.025 rows a millisecond; over a glide of 300 ms that adds 7.5 to
    // 51.6, so the target is row 59.
    expect(target).toBeGreaterThan(55);
    vi.advanceTimersByTime(5000);
    expect(where(spin)).toBe(target);
  });

  test('stops where it is let go after a rest, however fast it was before', () => {
    const spin = new Spin(50, 200);
    const time = dragged(spin, [1, 2, 3.2]);
    expect(spin.release(time + 200)).toBe(53);
  });

  test('never rests beyond the ends', () => {
    const spin = new Spin(1, 3);
    expect(spin.release(dragged(spin, [-1, -3, -6]))).toBe(0);
    expect(spin.turnTo(Infinity)).toBe(2);
  });

  test('does not move when the rows before it go away', () => {
    const spin = new Spin(7, 13);
    spin.renumber(6);
    expect(where(spin)).toBe(6);
    spin.turnTo(0, -0.1);
    vi.advanceTimersByTime(50);
    const seen = where(spin);
    spin.turnTo(0);
    spin.renumber(1);
    expect(where(spin)).toBeCloseTo(seen + 1);
  });

  test('is caught by a touch in mid-turn', () => {
    const spin = new Spin(0, 200);
    spin.turnTo(100, 0.1);
    vi.advanceTimersByTime(100);
    expect(spin.grab(100)).toBe(true);
    // Without a time the column counts as rested and settles on the nearest row.
    const row = spin.release();
    expect(row).toBeGreaterThan(0);
    expect(row).toBeLessThan(100);
  });
});

describe('on a page', () => {
  const column = (label: string) => document.querySelector(`[aria-label=${label}]`)!;
  const key = (label: string, name: string) =>
    change(() => column(label).dispatchEvent(new KeyboardEvent('keydown', {key: name, bubbles: true})));
  afterEach(() => pass(2000));

  test('two columns that turn at the same time both keep their choice, and linked rows follow', async () => {
    const Page = () => {
      const [picked, setPicked] = useState([0, 30]);
      return <Wheel columns={days} picked={picked} onPick={setPicked} />;
    };
    await draw(<Page />);
    await change(() => {
      for (const [label, name] of [
        ['日', 'ArrowUp'],
        ['月', 'ArrowDown'],
      ]) {
        column(label).dispatchEvent(new KeyboardEvent('keydown', {key: name, bubbles: true}));
      }
    });
    // The day goes up from 31 to 30 first; February lacks 30 too, so its last row, 28, is taken.
    expect(column('月').getAttribute('aria-valuetext')).toBe('2');
    expect(column('日').getAttribute('aria-valuetext')).toBe('28');
    await key('日', 'Home');
    expect(column('日').getAttribute('aria-valuetext')).toBe('1');
  });
});
