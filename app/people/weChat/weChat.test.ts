/*
 * Follows the invitation's dot through the real store, from notices switched off to two users
 * taking turns.
 */
import {expect, test} from 'vitest';
import {startApp} from '../../testing/app.ts';
import {Config} from './Config.ts';
import {WeChatNoticeCommon as notices} from './WeChatNoticeCommon.ts';

const {logIn} = await startApp();

test('the dot invites each user once, and nobody as long as there is no official account', async () => {
  const first = logIn();
  await notices.load();
  expect(notices.isShowDot()).toBe(false);
  Config.weChatNoticeEnable = true;
  await notices.load();
  expect(notices.isShowDot()).toBe(true);
  notices.enterWeChatNoticePage();
  expect(notices.isShowDot()).toBe(false);

  logIn();
  await notices.load();
  expect(notices.isShowDot()).toBe(true);
  // The first user is back after `logIn()` brought another; their stored visit must still count,
  // although the store was loaded anew.
  logIn(first);
  await notices.load();
  expect(notices.isShowDot()).toBe(false);
});
