/*
 * Checks that activityAddress escapes what would end or split a segment of the path, and gives no
 * address where a part is empty or consists of dots.
 */
import {expect, test} from 'vitest';
import {startApp} from '../../testing/app.ts';
import {activityAddress} from './activityAddress.ts';

await startApp();

test('a campaign is opened under its own address, and its names lead to no other page of the host', () => {
  const {pathname, searchParams} = new URL(activityAddress({path: 'a?b#c', method: 'x/../y', actId: 7})!);
  expect([pathname, searchParams.has('timestamp')]).toEqual(['/a%3Fb%23c/x%2F..%2Fy/125/7.html', true]);
  for (const path of ['..', '.', '']) expect(activityAddress({path, method: 'page', actId: 7})).toBeUndefined();
});
