/*
 * Checks that the bar follows the service's settings while it is on screen: it is drawn once with
 * five tabs, then the flag for 易圈 is turned off and `followConfig` runs.
 */
import {expect, test} from 'vitest';
import {change, draw} from '../kit/testing/index.tsx';
import {Config} from '../shell/Config.ts';
import {init as initLanguages, languages} from '../shell/I18n.ts';
import {setSkin} from '../skins/registry.ts';
import {TabBar} from './TabBar.tsx';
import {followConfig, initTabs} from './tabs.ts';

test('a tab that the service takes away leaves the bar that stands already', async () => {
  await initLanguages(languages);
  setSkin({name: 'blue'});
  initTabs();
  await draw(<TabBar selected="排盘" onSelect={() => {}} />);
  // A function, so that each check reads the document anew after the change.
  const tabs = () => [...document.querySelectorAll('[role=tab]')].map(tab => tab.textContent);
  expect(tabs()).toEqual(['排盘', '消息', '易圈', '悬赏', '我的']);
  Config.pageName.yiQuanEnable = false;
  await change(followConfig);
  expect(tabs()).toEqual(['排盘', '消息', '悬赏', '我的']);
});
