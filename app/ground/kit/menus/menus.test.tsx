/*
 * Checks menus, title bars, the private component's entry points and the layout of pictures.
 * Before each test a user is logged in, every element measures 25 by 25 in the corner, and size
 * observers report at once, so that whatever waits for a measurement can go on. The tests then
 * press by label or text and compare what is shown, or what the callbacks noted. Several of them
 * set app-wide state first, such as the login, the navigation, the skin or the root's gradient.
 */
import {change, draw, pass, press, shown} from '../testing/index.tsx';
import {createRef} from 'react';
import {Dimensions, Image} from 'react-native';
import {beforeEach, expect, test, vi} from 'vitest';
import {Config} from '../../shell/Config.ts';
import {LinearGradientColor} from '../../shell/LinearGradientColor.ts';
import {provideLogin} from '../../shell/login.ts';
import {initNavigation} from '../../shell/navigation.ts';
import {COLUMN} from '../../shell/screen.ts';
import {setSkin, skinNames} from '../../skins/index.ts';
import {AutoLockButton} from '../AutoLockButton.tsx';
import {CountMenu} from './CountMenu.tsx';
import {DropDownList} from '../DropDownList.tsx';
import {dropDownListItem} from './dropDownListItem.ts';
import type {MenuRef} from './MenuButton.tsx';
import {columnsOf, PicturesView} from '../PicturesView.tsx';
import {placeMenu} from './placeMenu.ts';
import {PrivateComponent} from '../PrivateComponent.ts';
import {NewTitle, OldTitle, Title} from '../Title.tsx';

const SCREEN = 667;

beforeEach(() => {
  // Set anew each time, because one of the tests turns the user into a guest.
  provideLogin({isLogged: () => true});
  // Nothing is measured in the test browser: every view stands at its upper left corner.
  vi.spyOn(HTMLElement.prototype, 'getBoundingClientRect').mockReturnValue(new DOMRect(0, 0, 25, 25));
  vi.stubGlobal(
    'ResizeObserver',
    class {
      readonly tell: (entries: object[]) => void;
      constructor(tell: (entries: object[]) => void) {
        this.tell = tell;
      }
      /**
       * Reports at once and only this one time, with an entry that holds nothing but the target;
       * sizes have to come from the mocked rectangle above.
       */
      observe(target: object) {
        this.tell([{target}]);
      }
      unobserve() {}
      disconnect() {}
    },
  );
});

const anchor = (pageX: number, pageY: number) => ({pageX, pageY, buttonWidth: 30, buttonHeight: 30});

// The menu is 120 wide. At the left it begins with the button at 50; at the right it ends with it,
// 300 + 30 - 120 = 210. Below means 100 + 30 = 130 from the top. For the button at 567, three rows
// of 40 would reach 717 on a screen of 667, so the menu stands 667 - 567 = 100 from the bottom.
test.each([
  [
    'below, from the left edge of a button at the left',
    anchor(50, 100),
    {top: 130, left: 50},
    {up: false, atLeft: true},
  ],
  [
    'below, up to the right edge of a button at the right',
    anchor(300, 100),
    {top: 130, left: 210},
    {up: false, atLeft: false},
  ],
  ['above a button near the bottom', anchor(300, SCREEN - 100), {bottom: 100, left: 210}, {up: true, atLeft: false}],
])('a menu opens %s', (_, button, box, rest) =>
  expect(placeMenu(button, SCREEN, 3)).toMatchObject({...rest, box: {...box, width: 120}}),
);

test('a menu lists what the page uses in the configured order, then its own, and closes unless the action keeps it', async () => {
  // All three get a text, but the page below uses only two, so 收藏 must not appear.
  Object.assign(dropDownListItem.Itmes, {share: {text: '分享'}, message: {text: '消息'}, collect: {text: '收藏'}});
  const told: string[] = [];
  const menu = createRef<MenuRef>();
  await draw(
    <DropDownList
      ref={menu}
      ifUseitmes={{share: true, message: true}}
      listDiyItems={[{value: '自己的'}]}
      data={[
        {key: 'share', function: () => told.push('share'), notHideModal: true},
        {key: '0', function: () => told.push('own')},
      ]}
    />,
  );
  await press('更多');
  await pass(1000);
  // 消息 comes before 分享 although the page names `share` first: the order is that of the table. The
  // page's own item follows, and its action is found under its index, '0'.
  expect(shown()).toBe('消息分享自己的');
  await press('分享');
  await pass(1000);
  // `notHideModal` has kept the menu open after the action.
  expect(shown()).toBe('消息分享自己的');
  await press('自己的');
  await pass(1000);
  expect([shown(), told]).toEqual(['', ['share', 'own']]);
  // The menu is closed by now, so the toggle opens it, without a press on the button.
  await change(() => menu.current!.displayDownList());
  await pass(300);
  expect(shown()).toBe('消息分享自己的');
});

test('a count list runs the choice once and tells when it opens and closes', async () => {
  const choose = vi.fn();
  const onVisibleChange = vi.fn();
  await draw(
    <CountMenu buttonImg="edit.png" data={[{value: 66, function: choose}]} onVisibleChange={onVisibleChange} />,
  );
  await press('选择数量');
  await pass(300);
  await press('66个');
  await pass(300);
  // One opening and one closing were told, and the choice ran once.
  expect([choose.mock.calls.length, onVisibleChange.mock.calls, shown()]).toEqual([1, [[true], [false]], '']);
});

// An object with `page: true` closes the page, and a string names the page to open. A callback
// that returns true stops the move; one that returns undefined lets it go ahead.
test.each([
  ['closes its page', {that: {page: true}}, ['close']],
  ['opens the page that it names', {that: '排盘'}, ['排盘']],
  ['does nothing without a page', {}, []],
  ['asks first and stays', {that: '排盘', callback: () => true}, []],
  ['asks first and goes', {that: '排盘', callback: () => undefined}, ['排盘']],
])('the back button %s', async (_, props, expected) => {
  const told: string[] = [];
  // Notes the moves instead of making them; a named page is noted by its name.
  initNavigation({closePage: () => told.push('close'), gotoPage: name => void told.push(name)});
  await draw(<Title text="题" {...(props as object)} />);
  await press('返回');
  expect(told).toEqual(expected);
});

test('a guest sees no left button unless the page insists, and a disabled right button is only that for users', async () => {
  const callBack = vi.fn();
  // The key follows the flag, so each change in this test mounts a fresh bar instead of updating
  // the old one.
  const bar = (isHiddenLeftButton: boolean) => (
    <NewTitle
      key={String(isHiddenLeftButton)}
      isStackPage={false}
      isHiddenLeftButton={isHiddenLeftButton}
      leftFunction={{textValue: '左'}}
      rightFunction={{textValue: '右', disabled: true, callBack}}
    />
  );
  provideLogin({isLogged: () => false});
  const redraw = await draw(bar(false));
  expect(shown()).toBe('右');
  // For a guest the button works in spite of `disabled`. This is the one call counted at the end;
  // the user's press adds none.
  await press('右');
  await redraw(bar(true));
  expect(shown()).toBe('左右');
  provideLogin({isLogged: () => true});
  await redraw(bar(false));
  await press('右');
  expect(callBack).toHaveBeenCalledTimes(1);
});

test('a locked right button is free again once the title is drawn anew', async () => {
  const callBack = vi.fn();
  // A new element on every call, since React may skip one that it has already drawn, and then
  // nothing would be drawn anew.
  const bar = () => (
    <OldTitle rightBtnMode={AutoLockButton.mode.lock} rightFunction={{textValue: '右', disabled: false, callBack}} />
  );
  const redraw = await draw(bar());
  await press('右');
  // Falls on the locked button and is lost, so two of the three presses count.
  await press('右');
  await redraw(bar());
  await press('右');
  expect(callBack).toHaveBeenCalledTimes(2);
});

test('a white bar whitens the root while it is there, also when the next page comes before it leaves', async () => {
  const blue = ['#00F', '#00F', '#00F', '#00F'];
  LinearGradientColor.init(blue);
  const redraw = await draw(<NewTitle key="1" />);
  // Both bars are there for a moment, as when one page follows another. When the first then
  // leaves, it must not bring the blue back under the second.
  await redraw([<NewTitle key="1" />, <NewTitle key="2" />]);
  await redraw([<NewTitle key="2" />]);
  expect(LinearGradientColor.getCurrentGradient()).toEqual(['#FFF', '#FFF', '#FFF', '#FFF']);
  // The last white bar goes and the new one has another colour, so the root gets back the gradient
  // it had before.
  await redraw(<NewTitle key="3" backgroundColor="#EEE" />);
  expect(LinearGradientColor.getCurrentGradient()).toEqual(blue);
});

test('the signs of a white bar can be seen in every theme', async () => {
  const redraw = await draw();
  for (const name of Object.values(skinNames)) {
    setSkin({name});
    // The key makes a new bar for each skin, so nothing drawn under the previous one is left.
    await redraw(<NewTitle key={name} rightFunction={{imgSource: 'edit.png', label: '修改'}} />);
    const sign = document.querySelector('[aria-label="修改"] svg')!;
    // The skin's name is the message, so a failure tells which theme it was.
    expect(sign.getAttribute('stroke'), name).toBe('#333333');
  }
});

test('the app may bring its own title bar, which gets every property', async () => {
  Object.assign(Config, {isUserNewTitleStyle: true});
  PrivateComponent.initTitle(({text}: {text: string}) => `自己的${text}`);
  await draw(<Title text="题" />);
  // Taken out before the expectation, so that a failing one does not leave this bar to the tests
  // that follow.
  PrivateComponent.initTitle(undefined);
  expect(shown()).toBe('自己的题');
});

test('an empty place for data refuses, so that whoever waits for it hears of it', async () => {
  const alert = vi.spyOn(window, 'alert').mockReturnValue();
  // Both must happen: the promise rejects for the code that waits, and the alert tells the person
  // at the screen.
  await expect(PrivateComponent.getShanCeDataSource(1)).rejects.toThrow();
  expect(alert).toHaveBeenCalledWith('请在私有文件中初始化后使用');
});

test('pictures stand in two or three columns, and more than nine in none', () => {
  // Two and four pictures stand in two columns, three, five and nine in three; from ten on no
  // number of columns is given.
  expect([2, 3, 4, 5, 9, 10].map(count => columnsOf(count))).toEqual([2, 3, 2, 3, 3, undefined]);
  // With the second argument true, ten pictures stand in one column.
  expect(columnsOf(10, true)).toBe(1);
});

test('on a desk three pictures fill the app’s column, not the window', async () => {
  // Much wider than a phone: measured by this window, a picture would be 1280 / 3 - 5, about 422,
  // wide.
  vi.spyOn(Dimensions, 'get').mockReturnValue({width: 1280, height: 800, scale: 1, fontScale: 1});
  await draw(<PicturesView sources={PicturesView.formatResource(['a', 'b', 'c'], 'image')} maxWidth={200} />);
  const {width} = document.querySelector<HTMLElement>('[aria-label="第1张图片"]')!.style;
  expect(Number.parseFloat(width)).toBe(COLUMN / 3 - 5);
});

test('a picture file without measures stays a square', async () => {
  const measure = vi.spyOn(Image, 'getSize');
  const side = () => document.querySelector<HTMLElement>('[aria-label="第1张图片"]')!.style.height;
  const redraw = await draw();
  // A width of 0 gives no ratio, so the height stays at the 200 of `maxWidth`. With 400 by 300 it
  // is 200 * 300 / 400 = 150.
  for (const [width, height, expected] of [
    [0, 300, '200px'],
    [400, 300, '150px'],
  ] as const) {
    // Answers within the call, so the size is known without waiting for a picture to load.
    measure.mockImplementation((_, tell) => tell?.(width, height) as never);
    await redraw(<PicturesView key={width} sources={[{url: 'a.jpg', type: 'image'}]} maxWidth={200} />);
    expect(side()).toBe(expected);
  }
});

test('viewer items tell videos from pictures by their address', () => {
  // The ending counts in capitals too. Without any addresses the result is an empty list, not
  // undefined.
  const types = PicturesView.formatResourceAutoGetType(['a/b.MP4', 'a/b.jpg']).map(item => item.type);
  expect([types, PicturesView.formatResource(undefined, 'image')]).toEqual([['video', 'image'], []]);
});
