/*
 * Runs LiveVm against one started app whose service, database and list of told words are shared by
 * the tests. What one test leaves there, the later ones find.
 */
import {expect, test} from 'vitest';
import {startApp} from '../../testing/app.ts';
import {LiveVm} from './LiveVm.ts';

const {service, logIn, told} = await startApp({seed: true});

test.each([
  ['装卦口诀.pdf', 1000, '装卦口诀.pdf', undefined],
  ['讲义.PDF', 1000, '讲义.PDF', undefined],
  ['讲义.docx', 1000, '', '请选择 PDF'],
  ['讲义.pdf', 21 * 1024 * 1024, '', '只允许选择小于20M的 PDF'],
])('courseware %s of %i bytes', (name, size, kept, fault) => {
  // Size is judged before the ending, and a refused file leaves the name as it was, here empty.
  const live = new LiveVm();
  live.setCourseware({name, size, path: 'file:///a'});
  expect([live.courseWareName, live.missing.courseware]).toEqual([kept, fault]);
});

test('the camera stays off for a user who has left before the page was ready', async () => {
  logIn('沈知微');
  const live = new LiveVm();
  // Not awaited, so that leave() sets the phase to finished before the room's answer is used.
  const getsReady = live.liveInit();
  live.leave();
  await getsReady;
  // It would say that this machine has no camera.
  expect([live.cameraFault, live.liveRoom]).toEqual(['', undefined]);
});

test('the form comes filled from the last time, and says by its rows what the service would refuse', async () => {
  const userId = logIn('沈知微');
  const live = new LiveVm();
  await live.liveInit();
  expect(live.title).toBe('寻物三例：先取用神，再看方位');
  // This machine has none.
  expect(live.cameraFault).toBe('missing');
  live.setLiveRoomInfo({title: ' ', hasAgreed: true});
  expect(live.isReady()).toBe(false);
  expect(Object.values(live.missing).filter(Boolean)).toEqual(['请输入直播间名称']);
  live.setLiveRoomInfo({title: '寻物'});
  expect(live.isReady()).toBe(true);
  // Changed behind the loaded form, so isReady() still passes and only the service can refuse.
  service.db.run('UPDATE liveRoom SET state = 2 WHERE userId = ?', userId);
  // With a camera fault onStartBroadcast would return before asking the service.
  live.cameraFault = '';
  await live.onStartBroadcast();
  expect([told, live.phase]).toEqual([['直播被封禁了！'], 'setUp']);
  live.leave();
});
