/*
 * Starts the app with the circle's pages, sends page names through the web entrance, and compares
 * the pages that were opened, with their data, in order.
 */
import {expect, test} from 'vitest';
import {PageUtil} from '../../entrance/web/index.ts';
import {startApp} from '../../testing/app.ts';
import {initForum, openForum} from './index.ts';

const {logIn, opened} = await startApp();
initForum();

test('web pages and older links open the circle by the names that they know', async () => {
  logIn();
  PageUtil.init(undefined, openForum);
  const jump = (pageName: string, pageData?: object) => PageUtil.toPage('toBbS', {pageName, pageData});
  await jump('topicPage', {topicId: 5});
  await jump('homePage', {bbs: {gid: 108}});
  // Plain objects inherit this name, so a lookup with `in` could find it. Nothing may open.
  await jump('constructor');
  expect(opened).toEqual([
    ['topicPage', {topicId: 5}],
    ['zyCirclehomePage', {bbs: {gid: 108}}],
  ]);
});
