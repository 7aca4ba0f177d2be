/*
 * Tests the inputs at two levels. The plain functions and Ticks are called directly with dates,
 * rows and entries, while the components are drawn, pressed and turned by arrow keys as a user
 * would do it. Pickers load their sheet at the first press, so these tests go through open, which
 * waits for the import and lets time pass before a wheel is touched. Toast texts are collected in
 * one list that is emptied before each test.
 */
import {change, draw, pass, press, shown} from '../../../ground/kit/testing/index.tsx';
import {createRef} from 'react';
import {beforeAll, beforeEach, expect, test, vi} from 'vitest';
import {typeData} from '../../../../almanac/liuyao/typeData.ts';
import {initKit} from '../../../ground/kit/initKit.ts';
import {provideToast} from '../../../ground/shell/Toast.ts';
import {DatePicker, type DatePickerHandle} from './DatePicker.tsx';
import {dateWheels, lunarHourData, lunarName} from './dates.ts';
import {RadioSexButton} from './RadioSexButton.tsx';
import {inRows, Ticks} from './Ticks.ts';
import {startText, valuesOf} from './unionChoice.ts';
import {UnionPicker} from './UnionPicker.tsx';

const told: string[] = [];
beforeAll(() => {
  initKit();
  provideToast(text => told.push(text));
});
// Emptied in place, because the callback given to provideToast goes on pushing to this same array.
beforeEach(() => void (told.length = 0));

/**
 * Solar, with hour wheels, unless a test says otherwise. isNamed has an effect only together with
 * isLunar.
 */
const wheelsFor = (settings: Partial<Parameters<typeof dateWheels>[0]> = {}) =>
  dateWheels({
    min: [1900, 1, 31],
    max: [2100, 12, 31],
    isLunar: false,
    isLeap: false,
    isNamed: true,
    isHiddenHour: false,
    ...settings,
  });

test.each([
  ['a solar February', {}, [2023, 2, 1, 0, 0], 28],
  ['a solar February of a leap year', {}, [2024, 2, 1, 0, 0], 29],
  ['the month before its leap month', {isLunar: true}, [2023, 2, 1, 0, 0], 30],
  ['the leap month', {isLunar: true, isLeap: true}, [2023, 2, 1, 0, 0], 29],
])('%s has its own number of days', (_, settings, date, days) => {
  // picked turns the date into rows, and columns turns the rows into lists; place 2 is the days.
  // In lunar 2023 the second month comes twice, with 30 days and then 29 as the leap month.
  const wheels = wheelsFor(settings);
  expect(wheels.columns(wheels.picked(date))[2].rows).toHaveLength(days);
});

test('months and days begin and end with the range', () => {
  // The first year offers only months 3 to 12 and the last one only 1 and 2, so row 0 doesn't mean
  // January in 2000.
  const wheels = wheelsFor({min: [2000, 3, 15], max: [2001, 2, 5]});
  const [, months, days] = wheels.columns(wheels.picked([2000, 3, 15, 0, 0]));
  expect([months.rows[0], days.rows[0]]).toEqual(['3', '15']);
  const last = wheels.columns(wheels.picked([2001, 2, 1, 0, 0]));
  expect([last[1].rows.at(-1), last[2].rows.at(-1)]).toEqual(['2', '5']);
  // Rows count from the edge of the range: month 3 + 0 and day 15 + 0. Hour and minute rows are
  // the numbers themselves.
  expect(wheels.fields([0, 0, 0, 9, 5], [2000, 3, 15, 0, 0])).toEqual([2000, 3, 15, 9, 5]);
});

test('a double hour begins at its even hour, and one that isn’t turned keeps the time', () => {
  const wheels = wheelsFor({isLunar: true});
  // 23:40 belongs to the first double hour, since (23 + 1) / 2 is 12, which wraps to 0.
  const late = [2024, 1, 2, 23, 40];
  const picked = wheels.picked(late);
  expect(lunarHourData[picked[3]]).toBe('子时23:00-00:59');
  expect(wheels.fields(picked, late)).toEqual(late);
  // Row 11 is another double hour than the one before, so the time becomes 2 * 11 = 22 with 0
  // minutes, and the 40 is dropped.
  expect(wheels.fields([...picked.slice(0, 3), 11], late).slice(3)).toEqual([22, 0]);
  expect(lunarName('2024-01-02 09:30')).toBe('2024年正月初二巳时');
});

/**
 * The last element with the label gets the key, should there be several. The event has to bubble,
 * because React listens at the root and not at the element.
 */
const key = (label: string, name: string) =>
  change(() =>
    [...document.querySelectorAll(`[aria-label=${label}]`)]
      .at(-1)!
      .dispatchEvent(new KeyboardEvent('keydown', {key: name, bubbles: true})),
  );

/**
 * The import has to settle first, since the sheet is shown only after it; the time then passed
 * lets the sheet come up.
 */
async function open(text: string) {
  await press(text);
  await vi.dynamicImportSettled();
  await pass(1000);
}

test('a panel that is cancelled changes nothing, and opens again where it was left', async () => {
  const heard: unknown[] = [];
  const picker = createRef<DatePickerHandle>();
  await draw(
    <DatePicker
      ref={picker}
      time="2024-03-31 10:20"
      isShowLunar
      isShowLunarText
      onTypeChange={isLunar => heard.push(isLunar)}
      onLeapMonthChange={list => heard.push(list)}
      timeCallbackValue={time => heard.push(time)}
    />,
  );
  await open('2024-03-31 10:20');
  // One month back from 31 March is February, which has 29 days in 2024, so the day comes to stand
  // on 29.
  await key('月', 'ArrowUp');
  await press('农历');
  await press('取消');
  await pass(1000);
  expect(heard).toEqual([]);

  // The field still shows the old date, but the panel stands on February. Confirming without
  // another turn gives that date, and neither the calendar type nor a leap month list is told.
  await open('2024-03-31 10:20');
  await press('确定');
  await pass(1000);
  expect(heard).toEqual(['2024-02-29 10:20']);
  // February 2024 has no 30th: the update answers false and the field keeps its text.
  expect(picker.current!.updateDate('2024-02-30 10:20')).toBe(false);
  expect(shown()).toContain('2024-02-29 10:20');
});

test('a date without a time has no wheels for one', async () => {
  const chosen = vi.fn();
  await draw(<DatePicker time="2024-03-31 " isHiddenHour timeCallbackValue={chosen} />);
  await open('2024-03-31 ');
  expect(document.querySelectorAll('[role=slider]')).toHaveLength(3);
  await press('确定');
  await pass(1000);
  // The space after the date stays, just as it was in the given time.
  expect(chosen).toHaveBeenCalledWith('2024-03-31 ');
});

test('a category is chosen once its wheels have been turned', async () => {
  const chosen = vi.fn();
  await draw(<UnionPicker pickerData={typeData} pickerTitle={['类别', '方向']} onPickerConfirm={chosen} />);
  await open('忽略/忽略');
  await press('确定');
  await pass(1000);
  expect(chosen).not.toHaveBeenCalled();

  // Finding the old text again also shows that the first confirming left the field as it was.
  await open('忽略/忽略');
  // Four steps lead from 忽略 at row 0 to the entry with the value 4; one step on the second wheel
  // then gives 402.
  for (let turn = 0; turn < 4; turn++) await key('类别', 'ArrowDown');
  await key('方向', 'ArrowDown');
  await press('确定');
  await pass(1000);
  expect(chosen).toHaveBeenCalledWith(['财运/生意', '生意盈亏'], [4, 402]);
  // A chosen pair is joined by the separator, a space by default, while the start text of a tree
  // has a slash.
  expect(shown()).toContain('财运/生意 生意盈亏');
});

test('a choice that the tree doesn’t have has no names; names without values are a choice too', () => {
  // No entry has the value 99, so both names are empty and only the separator is left.
  expect(startText(typeData, {defaultSelectedValue: [99, 1], separate: '-'})).toBe('-');
  const map = {六爻: ['铜钱', '时间'], 四柱: []};
  // The start text of a map joins its first names with a space and takes no notice of the
  // separator.
  expect(startText(map, {separate: '-'})).toBe('六爻 铜钱');
  expect(valuesOf(map, ['六爻', '时间'])).toEqual([]);
});

test('a sex is told at each press, and there is none at first', async () => {
  const chosen = vi.fn();
  await draw(<RadioSexButton onRadioChange={chosen} />);
  expect(document.querySelector('[aria-checked=true]')).toBeNull();
  await press('女');
  await press('女');
  expect(chosen.mock.calls).toEqual([[2], [2]]);
});

// The second entry is ticked from the start, so it stays ahead of the first one, which is ticked
// later: the order is that of ticking, not of the list.
test('ticks keep their order and their limit, and one too many can still be taken away', () => {
  const datas = [1, 2, 3].map(selectId => ({selectId, name: String(selectId), checked: selectId === 2}));
  const ticks = new Ticks(datas);
  const limits = {maxSelectNum: 2, maxPlaceholder: '最多选两项'};
  ticks.toggle(datas[0], limits);
  expect(ticks.returnArray.map(({selectId}) => selectId)).toEqual([2, 1]);
  // Two ticks are the limit, so the third is refused with undefined and the toast; an entry that
  // is ticked already passes the same check and can be taken away.
  expect(ticks.toggle(datas[2], limits)).toBeUndefined();
  expect(told).toEqual(['最多选两项']);
  ticks.toggle(datas[1], limits);
  expect(ticks.returnArray).toEqual([datas[0]]);
  expect(inRows([1, 2, 3, 4, 5, 6, 7], 4)).toEqual([
    [1, 2, 3, 4],
    [5, 6, 7],
  ]);
});
