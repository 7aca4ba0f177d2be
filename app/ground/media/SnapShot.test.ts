/*
 * Checks that a permission request which rejects, instead of answering no, ends without a picture
 * and without an error.
 */
import {expect, test, vi} from 'vitest';
import {PermissionUtil} from '../shell/PermissionUtil.ts';
import {SnapShot} from './index.ts';

test('a phone that keeps its album from all apps has no picture to give', async () => {
  vi.spyOn(PermissionUtil, 'checkWriteStoragePermission').mockRejectedValue('unavailable');
  // The refusal comes before the view is used, so null will do for it.
  expect(await SnapShot.snapshot(null as never)).toBeUndefined();
});
