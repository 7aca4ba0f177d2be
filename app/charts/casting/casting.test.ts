import {afterEach, beforeAll, beforeEach, expect, test, vi} from 'vitest';
import {type CastingInput, lyTypeData, QiguaStore} from '../paipan/index.ts';
import {initI18n} from '../../ground/shell/I18n.ts';
import {provideToast} from '../../ground/shell/Toast.ts';
import {DateField} from './inputs/DateField.ts';
import {AutomatedQiguaAction} from './methods/AutomatedQigua.tsx';
import {DivineNameQiguaAction} from './methods/DivineNameQigua.tsx';
import {EvenQiguaAction} from './methods/EvenQigua.tsx';
import {HanziAction} from './methods/HanziQigua.tsx';
import {YaoComponentAction} from './methods/ManualQigua.tsx';
import type {MethodAction, MethodHost} from './methods/MethodAction.ts';
import {OnlineQiguaAction} from './methods/OnlineQiguaAction.ts';
import {qiguaTypeText} from './methods/qiguaTypeText.ts';
import {ShakeQiguaAction} from './methods/ShakeQiguaAction.ts';
import {SingularQiguaAction} from './methods/SingularQigua.tsx';
import {TimeQiguaAction} from './methods/TimeQigua.tsx';
import {QiguaInputAction} from './QiguaInputAction.ts';
import {castingTexts} from './texts.ts';

const told: string[] = [];
beforeAll(() => {
  initI18n(castingTexts);
  provideToast(text => told.push(text));
});
beforeEach(() => {
  vi.useFakeTimers({now: new Date(2024, 2, 31, 10, 20)});
  told.length = 0;
  QiguaStore.remove();
});
afterEach(() => void vi.useRealTimers());

/** A page whose input is right unless a test says otherwise, and what has been cast on it. */
function page(qiguaData?: string) {
  const cast: unknown[] = [];
  const host = {
    qiguaData,
    checkInputDataCallback: vi.fn<MethodHost['checkInputDataCallback']>(() => true),
    goQiguaCallback: (data: unknown) => void cast.push(data),
  };
  return {host, cast};
}

/** Makes the coins fall on these lines, one after another. */
function tossing(...codes: number[]) {
  const coins = [
    [0, 0, 1],
    [0, 1, 1],
    [1, 1, 1],
    [0, 0, 0],
  ];
  const falls = codes.flatMap(code => coins[code]);
  vi.spyOn(Math, 'random').mockImplementation(() => (falls.shift() ? 0.9 : 0.1));
}
afterEach(() => void vi.restoreAllMocks());

const toss = (form: OnlineQiguaAction, times: number) => {
  for (let press = 0; press < 2 * times; press++) form.press();
};

test.each<[string, (host: MethodHost) => MethodAction<any>, unknown]>([
  ['one number', host => Object.assign(new SingularQiguaAction(host), {singularQigua: '0368'}), '0368'],
  [
    'two numbers',
    host => Object.assign(new EvenQiguaAction(host), {evenQigua1: '12', evenQigua2: '7', movingTime: true}),
    '{"evenQigua1":"12","evenQigua2":"7","movingTime":true,"evenNumbersSum":false}',
  ],
  ['characters', host => Object.assign(new HanziAction(host), {hanzi: '平安'}), '平安'],
  [
    'names',
    host => Object.assign(new DivineNameQiguaAction(host), {zhuguaCode: '111110', bianguaCode: '111110'}),
    '{"zhuguaCode":"111110","bianguaCode":"111110"}',
  ],
  [
    'a time',
    host => new TimeQiguaAction({...host, inputTime: '2024-03-31 10:20', timeCallbackValue() {}}),
    {inputTime: '2024-03-31 10:20', dateType: 0, isLeapMonth: false},
  ],
])('%s is cast two seconds after the press, and once however often it is pressed', (_, make, data) => {
  const {host, cast} = page();
  const form = make(host);
  form.goQigua();
  form.goQigua();
  expect(form.isQiguaing).toBe(true);
  vi.advanceTimersByTime(1999);
  expect(cast).toEqual([]);
  vi.advanceTimersByTime(1);
  form.goQigua();
  vi.advanceTimersByTime(5000);
  expect(cast).toEqual([data]);
  expect(host.checkInputDataCallback).toHaveBeenCalledOnce();
});

test.each<[string, (host: MethodHost) => MethodAction<any>, string]>([
  [
    'a sign in a number',
    host => Object.assign(new SingularQiguaAction(host), {singularQigua: '-5'}),
    '请输入1到12位数字',
  ],
  ['two missing numbers', host => new EvenQiguaAction(host), '第一个数请输入1到12位数字'],
  ['letters', host => Object.assign(new HanziAction(host), {hanzi: 'ab'}), '请输入1到10个汉字'],
  ['a missing name', host => new DivineNameQiguaAction(host), '请先选好主卦和变卦'],
  ['a missing line', host => new YaoComponentAction(host), '您还有爻没有选择哟'],
  ['a missing toss', host => new OnlineQiguaAction(host), '请摇完六次再起卦哟'],
  [
    'a lunar day 31',
    host => new TimeQiguaAction({...host, inputTime: '2024-03-31 10:20', dateType: 1, timeCallbackValue() {}}),
    '农历没有这一天，请重新选择时间',
  ],
])('%s is pointed out, and the form can be used again', (_, make, message) => {
  const {host, cast} = page();
  const form = make(host);
  form.goQigua();
  vi.advanceTimersByTime(2000);
  expect(told).toEqual([message]);
  expect(cast).toEqual([]);
  expect(form.isQiguaing).toBe(false);
});

test('the last toss is the top line, and is decided when the coins are stopped', () => {
  const {host, cast} = page();
  const form = new OnlineQiguaAction(host);
  tossing(1, 0, 3, 1, 2, 0);
  form.press();
  expect(form.num).toBe(0);
  form.press();
  expect(form.data).toEqual([{value: 1, index: 0}]);
  toss(form, 5);
  form.press();
  expect(told).toEqual(['已经摇完六次，可以起卦了']);
  form.goQigua();
  vi.advanceTimersByTime(2000);
  expect(cast).toEqual(['0,2,1,3,0,1']);
});

test('after a failure the same lines are cast again; after an answer there are new ones', () => {
  const {host, cast} = page();
  for (const form of [new OnlineQiguaAction(host), new AutomatedQiguaAction(host)]) {
    if (form instanceof OnlineQiguaAction) toss(form, 6);
    cast.length = 0;
    for (const end of ['setDisabledButKeepData', 'setDisabled'] as const) {
      form.goQigua();
      vi.advanceTimersByTime(2000);
      form[end](false);
    }
    expect(cast).toHaveLength(2);
    expect(cast[1]).toBe(cast[0]);
    tossing(3, 3, 3, 3, 3, 3);
    form.goQigua();
    vi.advanceTimersByTime(2000);
    expect(cast.slice(2)).toEqual(form instanceof OnlineQiguaAction ? [] : ['3,3,3,3,3,3']);
  }
});

test('chosen names stay after a failed cast', () => {
  const form = new DivineNameQiguaAction(page().host);
  form.choose({type: 1, value: '010001'});
  form.choose({type: 2, value: '010011'});
  form.goQigua();
  vi.advanceTimersByTime(2000);
  form.setDisabledButKeepData(false);
  expect(form).toMatchObject({zhuguaCode: '010001', bianguaCode: '010011'});
});

test('a form that is left within the pause casts nothing', () => {
  const {host, cast} = page();
  const form = new AutomatedQiguaAction(host);
  form.goQigua();
  form.leave();
  vi.advanceTimersByTime(5000);
  expect(cast).toEqual([]);
});

test('a cast that comes back is ready to be sent again, each line in its place', () => {
  const {host, cast} = page('0,2,1,3,0,1');
  for (const form of [new OnlineQiguaAction(host), new ShakeQiguaAction(host), new YaoComponentAction(host)]) {
    form.goQigua();
    vi.advanceTimersByTime(2000);
  }
  expect(cast).toEqual(Array(3).fill('0,2,1,3,0,1'));
  expect(new OnlineQiguaAction(host).data[0]).toEqual({value: 0, index: 5});
  // Data of another method are no lines.
  expect(new OnlineQiguaAction(page('{"evenQigua1":"1"}').host).num).toBe(0);
  expect(new EvenQiguaAction(page('0,2,1,3,0,1').host).evenQigua1).toBe('');
});

test('shaking throws the coins, only the button lets them land, and closing the window drops the throw alone', () => {
  const form = new ShakeQiguaAction(page().host);
  form.startShake();
  form.shake();
  form.shake();
  expect(form.num).toBe(0);
  form.stopCoin();
  form.shake();
  form.stopShake();
  expect(form).toMatchObject({num: 1, isYaoCoinIng: false, isModal: false});
  form.startShake();
  form.shake();
  form.stopCoin();
  expect(form.data[0].index).toBe(1);
  form.stopShake();
});

test('every method explains itself without repeating its name; a code without a method reads as the automatic one', () => {
  for (const code of [1, 2, 3, 4, 5, 6, 8, 9, 10]) expect(qiguaTypeText(code)).not.toContain('：');
  expect(qiguaTypeText(7)).toBe(qiguaTypeText(6));
});

/** The question form with its date picker, on a page that hears of changes. */
function questionForm(given: {time?: string; dateType?: 0 | 1; isLeapMonth?: boolean} = {}) {
  const timeCallbackValue = vi.fn();
  const {time, dateType = 0, isLeapMonth} = given;
  const form = new QiguaInputAction({dateType, isLeapMonth, timeCallbackValue, callbackQiguaType() {}});
  form.setDatePicker(new DateField({timeCallbackValue: form.onTimePickerChange}, time) as never);
  return {form, timeCallbackValue, record: () => form.getInputData() as CastingInput | undefined};
}

test('a solar 31st gives a cast; read in the lunar calendar there is no such day', () => {
  const {form, timeCallbackValue, record} = questionForm({time: '2024-03-31 10:00'});
  expect(record()).toMatchObject({inputTime: '2024-03-31 10:00', dateType: 0, isLeapMonth: false});
  form.changeLunar();
  expect(timeCallbackValue).toHaveBeenLastCalledWith('2024-03-31 10:00', 1, false);
  expect(record()).toBeUndefined();
  expect(told).toEqual(['农历没有这一天，请重新选择时间']);
});

test('a lunar day without a civil twin is kept, one that its month lacks is refused, and so is a leap month', () => {
  // The second month of 2023 had 30 days, its leap month 29.
  const {form, record} = questionForm({time: '2023-02-30 08:00', dateType: 1});
  expect(record()).toMatchObject({inputTime: '2023-02-30 08:00', dateType: 1});
  form.changeLeap([{checked: true}]);
  expect(record()).toBeUndefined();
  form.receiveProps({qiguaTime: '2023-02-29 08:00', dateType: 1, isLeapMonth: true, isUpdateDate: true});
  expect(record()).toMatchObject({inputTime: '2023-02-29 08:00', isLeapMonth: true});
  form.changeLunar();
  expect(form.isLeapMonth).toBe(false);
});

test('a time that nobody gave follows the clock, one that was given stays', () => {
  const {form, record} = questionForm();
  vi.setSystemTime(new Date(2024, 2, 31, 22, 59, 50));
  const stop = form.runClock();
  expect(record()?.inputTime).toBe('2024-03-31 22:59');
  // The next day begins.
  vi.advanceTimersByTime(10_000);
  expect(record()?.inputTime).toBe('2024-03-31 23:00');
  form.perpetualCalendarCallback('2024-03-01 09:00');
  vi.advanceTimersByTime(60_000);
  expect(record()?.inputTime).toBe('2024-03-01 09:00');
  form.resetTime();
  expect(record()?.inputTime).toBe('2024-03-31 23:01');

  // A cast that failed just before is sent again as it was.
  vi.advanceTimersByTime(60_000);
  form.keepTime('2024-03-31 23:01');
  vi.advanceTimersByTime(60_000);
  expect(record()?.inputTime).toBe('2024-03-31 23:01');
  stop();

  // The page itself may go back to now, as it does when its tab is pressed.
  form.changeLunar();
  form.receiveProps({qiguaTime: '2024-03-31 23:03', dateType: 0, isLeapMonth: false, isUpdateDate: true});
  expect(form.isTimeGiven).toBe(false);
});

test('blanks can be typed, the question is kept without them, and half an emoji leaves it as it was', () => {
  const {form} = questionForm();
  form.onChangeChenke(' 今年 ');
  expect([form.question, QiguaStore.get()]).toEqual([' 今年 ', '今年']);
  form.onChangeChenke('今年\ud83d');
  expect([form.question, form.showDescError]).toEqual([' 今年 ', true]);
  // Written on the page of its description.
  QiguaStore.set('换工作');
  expect(form.question).toBe('换工作');
});

test('another first-level category begins with its first child', () => {
  const {form, record} = questionForm();
  form._onFirstPickerChange(lyTypeData[3].value, 3);
  expect(record()).toMatchObject({type1: lyTypeData[3].value, type2: lyTypeData[3].values[0].value});
});
