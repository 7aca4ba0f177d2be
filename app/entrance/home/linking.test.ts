/*
 * Checks which routes `linking` makes of an address, for a page behind a login check and for one
 * open to everybody, before and after login.
 */
import {expect, test} from 'vitest';
import {provideLogin} from '../../ground/shell/login.ts';
import {addPages, watchPages} from '../../testing/pages.ts';
import {AccessType} from '../../ground/shell/pages.ts';
import {initPowerConfig, needsLoginFor} from '../../ground/shell/powers.ts';
import {linking} from './linking.ts';

watchPages();

test('the browser’s own buttons open a private page for its user alone', () => {
  addPages({bill: {screen: () => null}, help: {screen: () => null, access: AccessType.ANON}});
  initPowerConfig({gotoConfig: {bill: needsLoginFor('登录后查看账单')}});
  const pagesAt = (name: string) =>
    linking.getStateFromPath!(`/?name=${name}&pageParams={}`, undefined)!.routes.map(route => route.name);
  // A page that fails its check is dropped without an error, which leaves the tabs alone.
  expect([pagesAt('bill'), pagesAt('help')]).toEqual([['Home'], ['Home', 'help']]);
  // Login is the one check that `linking` can pass; a page with any other stays left out.
  provideLogin({isLogged: () => true});
  expect(pagesAt('bill')).toEqual(['Home', 'bill']);
});
