/*
 * Checks that a new GoodsForm takes up what an earlier one left behind, and that forget ends this.
 */
import {expect, test, vi} from 'vitest';
import {drafts} from '../../ground/shell/drafts.ts';
import {GoodsForm} from './GoodsForm.ts';

const kept = () => drafts.get('recommendation', 'new');

test('a recommendation that was left half written goes on where it was, until it has been sent', async () => {
  const written = {recommendReason: '放在桌角三年了，颜色越来越好看，看见它就想起要慢一点。', goodsInfo: '压得住'};
  new GoodsForm().change(written);
  await vi.waitFor(async () => expect(await kept()).toMatchObject(written));

  // Restoring isn't immediate, hence the wait before looking at the second form.
  const later = new GoodsForm();
  await vi.waitFor(() => expect(later.written).toMatchObject(written));
  later.forget();
  expect(await kept()).toBeUndefined();
});
