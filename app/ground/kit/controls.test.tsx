import {change, draw, pass, press, shown} from './testing/index.tsx';
import {createRef} from 'react';
import {expect, test, vi} from 'vitest';
import {FontSizeStore} from '../shell/FontSizeStore.ts';
import {I18n, init, prepareLocale} from '../shell/I18n.ts';
import {provideToast} from '../shell/Toast.ts';
import {AdaptorText} from './AdaptorText.tsx';
import {AutoLockButton} from './AutoLockButton.tsx';
import {CheckImageButton} from './press/CheckImageButton.tsx';
import {completed} from './press/completed.ts';
import {ExButton} from './press/ExButton.tsx';
import {FrequencyControlButton} from './press/FrequencyControlButton.tsx';
import {PrimaryButton} from './press/PrimaryButton.tsx';
import {RadioButton} from './press/RadioButton.tsx';
import {countPages} from './base/ScrollView.tsx';
import {Button} from './Button.tsx';
import {NumberUtil} from './NumberUtil.ts';
import {Press} from './Press.tsx';
import {Row} from './Row.tsx';

const {mode} = AutoLockButton;
const text = <AdaptorText>好</AdaptorText>;

/** Presses at these times and tells how many reached the handler. */
async function pressAt(times: number[], onPress: ReturnType<typeof vi.fn>) {
  let now = 0;
  for (const time of times) {
    await pass(time - now);
    now = time;
    await press('好');
  }
  return onPress.mock.calls.length;
}

test.each([
  ['releases itself after a second', {}, [0, 900, 1010], 2],
  ['takes a time of 0 for none', {delayTime: 0}, [0, 900], 1],
  ['waits for its owner', {mode: mode.lock, delayTime: 10}, [0, 5000], 1],
  ['never locks', {mode: mode.unlocked}, [0, 1, 2], 3],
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
  const down = (repeat: boolean) => new KeyboardEvent('keydown', {key, repeat, bubbles: true, cancelable: true});
  // What isn't prevented scrolls the page.
  expect([down(false), down(true)].map(event => element.dispatchEvent(event))).toEqual([false, false]);
  expect([element.tabIndex, onPress.mock.calls.length]).toEqual([0, 1]);
});

test('the time of a lock that the owner released early does not cut the next one short', async () => {
  const button = createRef<AutoLockButton>();
  const onPress = vi.fn();
  await draw(
    <AutoLockButton ref={button} onPress={onPress}>
      {text}
    </AutoLockButton>,
  );
  await press('好');
  await pass(200);
  await change(() => button.current!.releaseButton());
  await pass(700);
  await press('好');
  await pass(200);
  await press('好');
  expect(onPress).toHaveBeenCalledTimes(2);
});

test('a handler that fails does not leave the button locked', async () => {
  const onPress = vi.fn(() => {
    throw new Error('失败');
  });
  const expected = (event: ErrorEvent) => event.preventDefault();
  window.addEventListener('error', expected);
  await draw(<AutoLockButton onPress={onPress}>{text}</AutoLockButton>);
  expect(await pressAt([0, 1100], onPress)).toBe(2);
  window.removeEventListener('error', expected);
});

test('an owner that redraws with `disabled` false releases the lock, one that says nothing does not', async () => {
  const onPress = vi.fn();
  const button = (disabled?: boolean) => (
    <AutoLockButton mode={mode.lock} disabled={disabled} onPress={onPress}>
      {text}
    </AutoLockButton>
  );
  const redraw = await draw(button());
  await press('好');
  await redraw(button());
  await press('好');
  expect(onPress).toHaveBeenCalledTimes(1);
  await redraw(button(false));
  await press('好');
  expect(onPress).toHaveBeenCalledTimes(2);
});

test('a skinned button stays dead until its page releases it', async () => {
  const button = createRef<AutoLockButton>();
  const onPress = vi.fn();
  await draw(<ExButton ref={button} text textValue="好" onPress={onPress} />);
  expect(await pressAt([0, 5000], onPress)).toBe(1);
  await change(() => button.current!.setDisabled(false));
  expect(await pressAt([0], onPress)).toBe(2);
});

test('a busy button takes no second press, also when its work fails', async () => {
  const onPress = vi.fn(() => new Promise((_, fail) => setTimeout(fail, 500)));
  await draw(<Button onPress={onPress}>好</Button>);
  expect(await pressAt([0, 400, 600], onPress)).toBe(2);
});

test.each([
  ['every third of a fast run', {}, [0, 400, 800, 1200, 1600, 2000, 2400], 3, ['你当前点击过快', '你当前点击过快']],
  ['an interval of 0 as the usual one', {interval: 0, onFrequent: '慢点'}, [0, 300, 600], 1, ['慢点']],
  ['all without the guard', {frequentEnable: false}, [0, 1, 2], 3, []],
])('the press guard accepts %s', async (_, props, times, count, warnings) => {
  const told: string[] = [];
  provideToast(message => void told.push(message));
  const onPress = vi.fn();
  await draw(
    <FrequencyControlButton {...props} onPress={onPress}>
      {text}
    </FrequencyControlButton>,
  );
  expect([await pressAt(times, onPress), told]).toEqual([count, warnings]);
});

test('a clock that is set back does not lock a guarded button', async () => {
  const onPress = vi.fn();
  await draw(<FrequencyControlButton onPress={onPress}>{text}</FrequencyControlButton>);
  await press('好');
  await pass(1100);
  vi.setSystemTime(0);
  await press('好');
  expect(onPress).toHaveBeenCalledTimes(2);
});

test('a chip turns with each press and follows its owner', async () => {
  const told: unknown[] = [];
  const chip = (selected: boolean) => (
    <PrimaryButton selected={selected} onPress={() => told.push('press')} onSelected={on => told.push(on)}>
      好
    </PrimaryButton>
  );
  const redraw = await draw(chip(false));
  await press('好');
  await press('好');
  await redraw(chip(true));
  await press('好');
  expect(told).toEqual(['press', true, 'press', false, 'press', false]);
});

test('a radio button reports presses, not what its owner sets', async () => {
  const onValueChange = vi.fn();
  const radio = (value: boolean) => <RadioButton aria-label="好" value={value} onValueChange={onValueChange} />;
  const redraw = await draw(radio(false));
  await redraw(radio(true));
  await press('好');
  expect(onValueChange.mock.calls).toEqual([[false]]);
});

test('a checked button without a checked caption keeps the plain one, and counts only from 1', async () => {
  const button = (selectedSum: number) => (
    <CheckImageButton checked image="public/img/star.png" text="赞" selectedSum={selectedSum} onPress={() => {}} />
  );
  const redraw = await draw(button(0));
  expect(shown()).toBe('赞');
  await redraw(button(12_999));
  expect(shown()).toBe('1.2万赞');
});

test.each([
  [9999, '9999'],
  [10_000, '1万'],
  [99_999, '9.9万'],
  [123_456, '12万'],
])('%d is shown as %s', (count, text) => expect(NumberUtil.formatNumber(count)).toBe(text));

test('the skin fills what a style leaves out or holds as 0, but not a list of styles', () => {
  const skin = {width: 40, height: 40};
  expect(completed({width: 0, color: 'red'}, skin)).toEqual({width: 40, height: 40, color: 'red'});
  expect(completed([{width: 0}], skin)).toEqual([{width: 0}]);
  expect(completed(undefined, skin)).toBe(skin);
});

test.each([
  ['the last size of a list', [{fontSize: 12}, undefined, {fontSize: 16}, {color: 'red'}], 17],
  ['a size of 0 as none', {fontSize: 0}, 15],
])('a text takes %s, and follows its style and the font step', async (_, style, size) => {
  const drawn = () => Number.parseFloat(document.querySelector<HTMLElement>('[dir]')!.style.fontSize);
  const redraw = await draw(<AdaptorText style={style}>字</AdaptorText>);
  expect(drawn()).toBe(size);
  await change(() => FontSizeStore.setFontS(-2));
  await redraw(<AdaptorText style={{fontSize: 30}}>字</AdaptorText>);
  expect(drawn()).toBe(29);
  FontSizeStore.setFontS(0);
});

test('a reader of traditional Chinese finds labels in their own signs, and people as they write themselves', async () => {
  await init();
  await prepareLocale('zh_TW');
  I18n.switch('zh_TW');
  const [name, count] = ['范于', 2];
  await draw(
    <AdaptorText>
      回复{count}条：<AdaptorText asWritten>{name}</AdaptorText>
    </AdaptorText>,
  );
  expect(shown()).toBe('回覆2條：范于');
  I18n.switch('zh_CN');
});

test.each([
  ['empty entries are no pages', ['甲', null, '乙'], 5, 2, 1],
  ['a single page has no dots', '甲', 5, 0, 0],
  ['an empty list counts as one page', [], 0, 1, 0],
])('%s', (_, pages, initial, total, index) => expect(countPages(pages, initial)).toMatchObject({total, index}));
