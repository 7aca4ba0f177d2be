import {backKey, draw, pass, press, shown} from '../../testing/screen.tsx';
import {beforeEach, expect, test} from 'vitest';
import {DropDownList} from './DropDownList.tsx';
import {dropDownListItem} from './menus/dropDownListItem.ts';
import {placeMenu} from './menus/placeMenu.ts';
import {layOut} from './testing/layOut.ts';

const SCREEN = 667;

beforeEach(() => layOut({width: 300, height: 300}));

const anchor = (pageX: number, pageY: number) => ({pageX, pageY, buttonWidth: 30, buttonHeight: 30});

test.each([
  ['below, from the left edge of a button at the left', anchor(50, 100), {top: 134, left: 50}],
  ['below, up to the right edge of a button at the right', anchor(300, 100), {top: 134, left: 162}],
  ['above a button near the bottom', anchor(300, 567), {bottom: 104, left: 162}],
])('a menu opens %s', (_, button, place) => expect(placeMenu(button, SCREEN, 156)).toMatchObject(place));

test('a menu lists what the page uses in the configured order, then its own, and acts once it is gone', async () => {
  Object.assign(dropDownListItem.Itmes, {share: {text: '分享'}, message: {text: '消息'}, collect: {text: '收藏'}});
  const told: string[] = [];
  await draw(
    <DropDownList
      ifUseitmes={{share: true, message: true}}
      listDiyItems={[{value: '自己的'}]}
      data={[{key: '0', function: () => told.push(`own ${shown()}`)}]}
    />,
  );
  await press('更多');
  await pass(1000);
  expect(shown()).toBe('消息分享自己的');
  await press('自己的');
  await pass(1000);
  expect(told).toEqual(['own ']);
  await press('更多');
  await pass(1000);
  await backKey();
  await pass(1000);
  expect([shown(), told.length]).toEqual(['', 1]);
});
