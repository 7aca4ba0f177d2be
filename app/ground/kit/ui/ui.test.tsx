/*
 * Checks the kit's pure helpers against tables of numbers, and its title bars by drawing them,
 * pressing what shows a given text or label and looking at which callbacks ran.
 */
import {draw, press, shown} from '../testing/index.tsx';
import {expect, test, vi} from 'vitest';
import {ThemeConfig} from '../../skins/index.ts';
import {IconSource} from './IconSource.tsx';
import {fit} from './Image.tsx';
import {TitleWithButtons} from './TitleWithButtons.tsx';
import {Title} from './Title.tsx';
import {getHexWithAlpha} from './theme.ts';

// A given side of 0 means that it is left open. 300 wide, a picture of 1000 by 10 comes to 300 *
// 10 / 1000 = 3 high; the endless one would come to 300,000 and has to stop at 9000.
test.each([
  ['a flat picture', [300, 0], [1000, 10], [300, 3]],
  ['an endless one', [300, 0], [100, 100_000], [300, 9000]],
  ['one that is smaller than its place', [300, 0], [150, 300], [300, 300]],
  ['a given height', [0, 100], [400, 200], [200, 100]],
  ['nothing given', [0, 0], [40, 20], [40, 20]],
  ['both given', [10, 10], [40, 20], [10, 10]],
  ['a picture without a size', [300, 0], [0, 20], [300, 0]],
])('%s is drawn at the right size', (_, [width, height], [w, h], expected) => {
  expect(Object.values(fit({width, height}, {width: w, height: h}))).toEqual(expected);
});

// 0.1 * 255 = 25.5 is rounded to 26, which is 1a; 0 needs padding to two digits.
test.each([
  [1, '#2F86FFff'],
  [0, '#2F86FF00'],
  [0.1, '#2F86FF1a'],
])('a colour at %d', (opacity, colour) => expect(getHexWithAlpha('#2F86FF', opacity)).toBe(colour));

test('the title bar leaves the page first and reports it then', async () => {
  // Both callbacks write into one list, so that their order can be compared.
  const order: string[] = [];
  ThemeConfig.setTheme({back: () => order.push('back')});
  await draw(<Title title="报告" onBack={() => order.push('onBack')} />);
  await press('返回');
  expect(order).toEqual(['back', 'onBack']);
});

test('the right text reports one press, and none while it is disabled', async () => {
  const pressed = vi.fn();
  const redraw = await draw(<Title rightText="管理" rightShowAsButton onRightTextPress={pressed} />);
  await press('管理');
  expect(pressed).toHaveBeenCalledTimes(1);
  await redraw(<Title rightText="管理" rightButtonDisable onRightTextPress={pressed} />);
  await press('管理');
  // Both drawings share the spy, so a second press that got through would make this 2.
  expect(pressed).toHaveBeenCalledTimes(1);
});

test('a picture at the right takes the text as its caption, and buttons ask whether they may be pressed', async () => {
  const pressed = vi.fn();
  await draw(
    <TitleWithButtons
      rightText="unseen"
      rightButtons={[
        {icon: IconSource.add, text: '新建', onPress: pressed},
        {text: '删除', onPress: pressed, onDisable: () => true},
      ]}
    />,
  );
  expect(shown()).toBe('新建删除');
  await press('删除');
  await press('新建');
  expect(pressed).toHaveBeenCalledTimes(1);
});
