import {change, draw, pass, press, shown} from './testing/index.tsx';
import {Text} from 'react-native';
import {beforeEach, expect, test} from 'vitest';
import {layOut} from './ui/layOut.fixture.ts';
import {Pager, type TabBarControls} from './Pager.tsx';

const WIDTH = 300;
const tabs = ['一', '二', '三', '四'];
const changes: number[] = [];
const Bar = ({activeTab, goToPage}: TabBarControls) => (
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
    <Pager tabs={tabs} tabBar={Bar} onChangeTab={index => changes.push(index)}>
      {tabs.map(tab => (
        <Text key={tab}>{tab}</Text>
      ))}
    </Pager>,
  );
  await pass(100);
});

test('a swipe draws the page that comes into sight, and changes the tab once it has come to rest', async () => {
  expect(shown()).toBe('0:一');
  await scrollTo(WIDTH / 2);
  expect(shown()).toBe('0:一二');
  await scrollTo(WIDTH);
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
  await scrollTo(WIDTH * 2.5);
  await scrollTo(WIDTH * 3);
  await pass(400);
  expect(shown()).toBe('3:一四');
  expect(changes).toEqual([3]);
});
