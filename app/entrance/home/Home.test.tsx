/*
 * Tests how `Home` hands over from its own tab bar and first form to the loaded pages. Each test
 * holds back a promise and resolves it by hand, so that a setting, a touch or a press can fall
 * exactly between drawing and arrival.
 */
import {type ComponentType, lazy} from 'react';
import {expect, test} from 'vitest';
import {change, draw, pass, press, shown} from '../../testing/screen.tsx';
import {Config} from './Config.ts';
import {init as initLanguages, languages} from '../../ground/shell/I18n.ts';
import {setSkin} from '../../ground/skins/registry.ts';
import {Home, type Pages} from './Home.tsx';
import {followConfig, initTabs} from './tabs.ts';

test('a tab that the service takes away leaves the bar that stands already, and the pages begin with another', async () => {
  await initLanguages(languages);
  setSkin({name: 'blue'});
  initTabs();
  let arrive = (_pages: Pages) => {};
  // The executor runs at once, so `arrive` is the real resolver before anything is drawn.
  const pages = new Promise<Pages>(resolve => (arrive = resolve));
  await draw(<Home load={() => pages} />);
  const tabs = () => [...document.querySelectorAll('[role=tab]')].map(tab => tab.textContent);
  expect(tabs()).toEqual(['排盘', '消息', '易圈', '悬赏', '我的']);
  await press('易圈');
  Config.pageName.yiQuanEnable = false;
  await change(followConfig);
  expect(tabs()).toEqual(['排盘', '消息', '悬赏', '我的']);
  // The chosen 易圈 is no longer among the shown tabs, so `Home` falls back to the first one, 排盘.
  await change(() => arrive(({firstTab}) => `从${firstTab}开始`));
  expect(shown()).toBe('从排盘开始');
});

test('somebody who begins to write while the pages are being drawn keeps the first form until they are done', async () => {
  initTabs();
  let isInUse = false;
  let touch = () => {};
  const first = {
    Form: () => '起卦',
    isInUse: () => isInUse,
    onTouch: (listener: () => void) => void (touch = listener),
  };
  let draws = (_page: {default: ComponentType}) => {};
  // `Slow` suspends until `draws` is called, which keeps the transition that removes the form
  // pending.
  const Slow = lazy(() => new Promise<{default: ComponentType}>(resolve => (draws = resolve)));
  await draw(<Home load={async () => () => <Slow />} loadFirst={async () => first} />);
  await pass(200);
  isInUse = true;
  // The touch sets the form again after the pending removal, so the form still stands when `Slow`
  // can be drawn.
  await change(touch);
  await change(() => draws({default: () => '页面'}));
  await pass(200);
  expect(shown()).toContain('起卦');
  // `Home` asks again every 100 ms, so 200 ms are enough for it to notice that the form is free.
  isInUse = false;
  await pass(200);
  expect(shown()).toBe('页面');
});

test('a tab that is being pressed when the pages arrive opens', async () => {
  initTabs();
  let arrive = (_pages: Pages) => {};
  const pages = new Promise<Pages>(resolve => (arrive = resolve));
  await draw(<Home load={() => pages} />);
  const tab = [...document.querySelectorAll('[role=tab]')].find(({textContent}) => textContent === '我的')!;
  const finger = (type: string) => change(() => tab.dispatchEvent(new MouseEvent(type, {bubbles: true, buttons: 1})));
  await finger('mousedown');
  await change(() => arrive(({firstTab}) => `从${firstTab}开始`));
  // Lifting starts the 300 ms after which the hold ends. The click comes after 100, while the old
  // bar still stands, so it selects 我的 before the pages take over.
  await finger('mouseup');
  // On a busy phone the click comes a moment later.
  await pass(100);
  await finger('click');
  expect(shown()).toBe('从我的开始');
});
