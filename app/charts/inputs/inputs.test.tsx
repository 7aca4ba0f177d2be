/*
 * Tests the way from a date to wheel rows and back, first on `dateWheels` alone and then through
 * the drawn pickers. The later tests press and turn wheels by their labels, and judge by what
 * `onChange` hears and what the field shows. Both pickers get their value from the test, so a
 * confirmed choice shows up only after a redraw with it.
 */
import {beforeAll, beforeEach, expect, test, vi} from 'vitest';
import {typeData} from '../../../almanac/liuyao/typeData.ts';
import {initKit} from '../../ground/kit/initKit.ts';
import {change, draw, pass, press, shown} from '../../testing/screen.tsx';
import {provideToast} from '../../ground/shell/Toast.ts';
import {DatePicker} from './DatePicker.tsx';
import {dateParts, type DateShape, dateWheels} from './dates.ts';
import {UnionPicker} from './UnionPicker.tsx';

const told: string[] = [];
beforeAll(() => {
  initKit();
  provideToast(text => told.push(text));
});
beforeEach(() => void (told.length = 0));

const lunar = {isLunar: true};

// Ranges cut a month short: with `maxDate` 2024-02-05, February keeps 5 days, and 腊月, which began
// on 2024-01-11, keeps 21 + 5 = 26.
test.each([
  ['a solar February', {}, '2023-02-01 00:00', '2月', 28],
  ['a solar February of a leap year', {}, '2024-02-01 00:00', '2月', 29],
  ['the month before its leap month', lunar, '2023-02-20 00:00', '二月', 30],
  ['the leap month', lunar, '2023-03-22 00:00', '闰二月', 29],
  ['the last month of a range', {maxDate: '2024-02-05'}, '2024-02-01 00:00', '2月', 5],
  ['the last lunar month of a range', {...lunar, maxDate: '2024-02-05'}, '2024-02-01 00:00', '腊月', 26],
])('%s has its own number of days', (_, shape, date, month, days) => {
  const wheels = dateWheels(shape);
  const picked = wheels.picked(date);
  const [, months, {rows}] = wheels.columns(picked);
  // Solar rows are bare numbers, so 月 is added here; `toContain` also accepts a name that already
  // ends in it.
  expect(`${months.rows[picked[1]]}月`).toContain(month);
  expect(rows).toHaveLength(days);
});

test('the wheel of double hours names the clock, and each hour of it once', () => {
  // The fourth column holds the double hours. Place 8 spans 2 × 8 - 1 = 15 to 16, while places 0
  // and 12 are held within the day and keep one hour each.
  const {rows} = dateWheels(lunar).columns([0, 0, 0, 0])[3];
  expect([rows[0], rows[8], rows[12]]).toEqual(['子时 00:00-00:59', '申时 15:00-16:59', '晚子时 23:00-23:59']);
});

test('a date comes back from the wheels as it went there, in either calendar', () => {
  const shapes: DateShape[] = [{}, lunar, {isHiddenHour: true}, {...lunar, isHiddenHour: true}];
  for (const shape of shapes) {
    const wheels = dateWheels(shape);
    for (const date of ['1900-01-31', '2000-02-29', '2023-03-22', '2023-12-31', '2024-02-09', '2100-12-31']) {
      // 23:40 lies at place 12 of the lunar wheel. The hour isn't turned between `picked` and
      // `text`, so the 40 minutes must survive although that wheel can't show them.
      const text = shape.isHiddenHour ? date : `${date} 23:40`;
      expect(wheels.text(wheels.picked(text), text)).toBe(text);
    }
  }
});

test('the two halves of the hour of 子 are told apart, and an hour that isn’t turned keeps its minute', () => {
  const wheels = dateWheels(lunar);
  const [year, month, day, hour] = wheels.picked('2024-02-11 09:30');
  // 9:30 lies at place 5. Only the day moves here, so `text` takes the time from its second
  // argument.
  expect(wheels.text([year, month, day + 1, hour], '2024-02-11 09:30')).toBe('2024-02-12 09:30');
  const at = (place: number) => wheels.text([year, month, day, place], '2024-02-11 09:30');
  expect([at(0), at(6), at(12)]).toEqual(['2024-02-11 00:00', '2024-02-11 12:00', '2024-02-11 23:00']);
  expect(dateParts('2024-02-11 00:10', true)).toEqual(['2024年', '正月初二', '子时']);
  expect(dateParts('2024-02-11 23:40', true)).toEqual(['2024年', '正月初二', '晚子时']);
});

/**
 * The last match is taken because a label can occur more than once: in the test of categories, the
 * field's title and the first wheel are both 类别. The event has to bubble to reach React's
 * handlers, which listen at the root.
 */
const key = (label: string, name: string) =>
  change(() =>
    [...document.querySelectorAll(`[aria-label=${label}]`)]
      .at(-1)!
      .dispatchEvent(new KeyboardEvent('keydown', {key: name, bubbles: true})),
  );

/**
 * A sheet's code comes by a dynamic import, so the press alone isn't enough: the import has to
 * settle before the wheels can be found.
 */
async function open(text: string) {
  await press(text);
  await vi.dynamicImportSettled();
  await pass(1000);
}

async function confirm() {
  await press('确定');
  await pass(1000);
}

test('wheels show the same moment after a switch of calendars, and tell nothing unless they are confirmed', async () => {
  const heard = vi.fn();
  const date = {title: '时间', value: '2023-03-22 10:20', isLunar: false, onChange: heard};
  await draw(<DatePicker {...date} />);
  await open('时间：2023-03-22 10:20');
  await press('农历');
  await key('日', 'ArrowDown');
  await press('取消');
  await pass(1000);
  expect(heard).not.toHaveBeenCalled();

  // The field still holds the solar value, as nothing was confirmed. A switch alone must change
  // only the second argument, not the date.
  await open('时间：2023-03-22 10:20');
  await press('农历');
  await confirm();
  expect(heard).toHaveBeenLastCalledWith('2023-03-22 10:20', true);

  await open('时间：2023-03-22 10:20');
  await press('农历');
  await key('日', 'ArrowDown');
  await press('公历');
  await confirm();
  expect(heard).toHaveBeenLastCalledWith('2023-03-23 10:20', false);
});

test('a category is chosen on both levels, and its owner alone remembers it', async () => {
  const chosen = vi.fn();
  const picker = (value?: number[]) => (
    <UnionPicker title="类别" data={typeData} levels={['类别', '方向']} value={value} onChange={chosen} />
  );
  const redraw = await draw(picker());
  await open('类别：请选择');
  // Without a value both wheels begin at row 0, so four steps lead to row 4. The first wheel is
  // turned before the second because it decides what the second holds.
  for (let turn = 0; turn < 4; turn++) await key('类别', 'ArrowDown');
  await key('方向', 'ArrowDown');
  await confirm();
  expect(chosen).toHaveBeenCalledWith([4, 402]);
  expect(shown()).toContain('请选择');
  await redraw(picker([4, 402]));
  expect(shown()).toContain('财运/生意 生意盈亏');
});
