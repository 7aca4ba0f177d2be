/*
 * Draws a `Pager` of four pages, each 300 wide, and checks which pages are drawn and when the tab
 * changes. The bar prints the active index and a colon, so `shown()` reads as that index followed
 * by the labels of the pages drawn so far. Swipes are played by moving the scroller and sending
 * its scroll event; presses and the handle go through `goToPage`.
 */
import {change, draw, pass, press, shown} from '../../testing/screen.tsx';
import {createRef} from 'react';
import {Text} from 'react-native';
import {beforeEach, expect, test} from 'vitest';
import {Pager, type PagerRef, type TabBarControls} from './Pager.tsx';
import {layOut} from './testing/layOut.ts';

const WIDTH = 300;
const tabs = ['一', '二', '三', '四'];
const changes: number[] = [];
const pager = createRef<PagerRef>();
const bar = ({activeTab, goToPage}: TabBarControls) => (
  <Text role="button" aria-label="last" onPress={() => goToPage(3)}>
    {`${activeTab}:`}
  </Text>
);

const scroller = () => [...document.querySelectorAll('div')].find(element => /snap/i.test(element.className))!;
const scrollTo = (x: number) =>
  change(() => {
    scroller().scrollLeft = x;
    scroller().dispatchEvent(new Event('scroll'));
  });

beforeEach(async () => {
  layOut({width: WIDTH});
  changes.length = 0;
  await draw(
    <Pager ref={pager} tabs={tabs} bar={bar} onChangeTab={index => changes.push(index)}>
      {tabs.map(tab => (
        <Text key={tab}>{tab}</Text>
      ))}
    </Pager>,
  );
  await pass(100);
});

test('a swipe draws the page that comes into sight, and changes the tab once it has come to rest', async () => {
  expect(shown()).toBe('0:一');
  // 150 / 300 is position 0.5: `follow` rounds it to pages 0 and 1 and draws both, but the tab
  // waits for `settle`.
  await scrollTo(WIDTH / 2);
  expect(shown()).toBe('0:一二');
  await scrollTo(WIDTH);
  // Outlasts the 120 of `SILENCE`, which each scroll event starts anew.
  await pass(400);
  expect(shown()).toBe('1:一二');
  expect(changes).toEqual([1]);
  // The keyboard would walk on into pages that nobody sees.
  const pages = [...scroller().firstElementChild!.children].map(place => place.firstElementChild as HTMLElement);
  expect(pages.map(page => page.inert)).toEqual([true, false, true, true]);
});

test('a press changes the tab at once and does not draw the pages that it passes', async () => {
  await press('last');
  await scrollTo(WIDTH);
  // Position 2.5 would draw 三 in a swipe; `wanted`, set by the press, prevents it.
  await scrollTo(WIDTH * 2.5);
  await scrollTo(WIDTH * 3);
  await pass(400);
  expect(shown()).toBe('3:一四');
  // Only one entry: when `settle` comes to 3, that tab is already active.
  expect(changes).toEqual([3]);
});

test('a page opens another tab by its handle', async () => {
  await change(() => pager.current!.goToPage(2));
  expect([shown(), changes]).toEqual(['2:一三', [2]]);
});
