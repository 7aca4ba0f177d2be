/*
 * Submits a new album while replies are held back, then releases them and looks at the navigation
 * that follows. The page has to go back once if its user stayed, and not at all if another page
 * lies on top by then.
 */
import {expect, test} from 'vitest';
import {startApp} from '../../testing/app.ts';
import {holdReplies} from '../../testing/network.ts';
import {pageOnTop} from '../../testing/pages.ts';
import {openPage, pass, press} from '../../testing/screen.tsx';
import {initContributions} from './index.ts';

const {service, logIn, opened} = await startApp({seed: true});
initContributions();

test.each([
  ['closes its page', true, [['back']]],
  ['leaves the page alone to which its user has gone meanwhile', false, []],
])('a late answer to a new album %s', async (_, stays, closed) => {
  const picture = {name: String(stays), ext: 'png', realName: 'p.png', size: 1, md5: '', business: 'course', at: 1};
  const cover = String(service.db.insert('file', {...picture, userId: logIn()}));
  await openPage('videoAlbumsAdd', {
    videoAlbum: {title: '失物怎么找', desc: '从方位到时辰。', cover},
  });
  await press('断卦');
  await press('我已阅读并接受免责声明');
  const release = holdReplies();
  await press('提交审核');
  // Without this wait, the other page could come up before the request is on its way.
  await expect.poll(() => release.held()).toBeGreaterThan(0);
  if (!stays) pageOnTop('centre', undefined, 'other');
  release();
  // That nothing happens can't be awaited, so time is let pass.
  await pass(1000);
  expect(opened).toEqual(closed);
});
