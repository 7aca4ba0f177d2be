/*
 * Checks the geometry of the two tab bars, the page numbers they report and that a hidden page
 * stays empty.
 */
import {draw, press, shown} from '../testing/index.tsx';
import {Animated, Dimensions, Text} from 'react-native';
import {expect, test, vi} from 'vitest';
import {SimpleTabBar} from '../SimpleTabBar.tsx';
import {TabBar} from '../TabBar.tsx';
import {TabView} from './TabView.tsx';

const tabs = ['全部', '已读', '未读'];

// On 360 each tab is 120 wide, so the middles of the first two lie at 60 and 180. A beginning of
// 54 or 174 is 6 before that, and page 0.5 lies halfway at 114.
test.each([
  [0, 54],
  [0.5, 114],
  [1, 174],
])('at page %d the line of three equal tabs begins at %d', async (page, left) => {
  const {width} = Dimensions.get('window');
  await draw(<SimpleTabBar tabs={tabs} activeTab={0} goToPage={() => {}} scrollValue={new Animated.Value(page)} />);
  const line = document.querySelector<HTMLElement>('[style*="translateX"]')!;
  // The line's place is its fixed left plus the shift, so both are read.
  const moved = Number(/translateX\((.*)px\)/.exec(line.style.transform)![1]);
  // Told for a window of 360.
  expect(Number.parseFloat(line.style.left) + 6 + moved).toBeCloseTo(((left + 6) / 360) * width);
});

// A larger active font makes the bar higher unless a height is given, which wins.
test.each([
  [{}, 40],
  [{activeFontSize: 18}, 52],
  [{activeFontSize: 18, height: 30}, 30],
])('a bar with %o is %i high', async (settings, height) => {
  await draw(<TabBar tabs={tabs} activeTab={0} goToPage={() => {}} {...settings} />);
  expect(document.querySelector<HTMLElement>('[style*="height"]')!.style.height).toBe(`${height}px`);
});

test('the pinned first tab leads to the first page', async () => {
  const goToPage = vi.fn();
  await draw(<TabBar tabs={tabs} activeTab={2} goToPage={goToPage} topFirst />);
  await press('全部');
  await press('已读');
  // Pinning doesn't shift the numbers: the second tab still leads to page 1.
  expect(goToPage.mock.calls).toEqual([[0], [1]]);
});

test('a hidden page draws nothing', async () => {
  await draw(
    <TabView hide>
      <Text>页</Text>
    </TabView>,
  );
  expect(shown()).toBe('');
});
