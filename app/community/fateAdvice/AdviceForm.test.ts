/*
 * Takes advice through the form, the stored drafts and the service: a text that couldn't be sent
 * returns, only changes are sent, and faults hold a save back. All tests write for one seeded
 * answer, whose author is logged in by the first.
 */
import {expect, test, vi} from 'vitest';
import {startApp} from '../../testing/app.ts';
import {goOffline, goOnline} from '../../testing/network.ts';
import {drafts} from '../../ground/shell/drafts.ts';
import {AdviceForm, advicesOf} from './AdviceForm.ts';

const {service, logIn} = await startApp({seed: true});

const {id, userId} = service.db.get<{id: number; userId: number}>('SELECT * FROM answer')!;
service.db.insert('fateSought', {answerId: id, at: 1});
const advice = {adviceContent: '书桌换到窗边，早上先做最难的事', productId: 1};

test('advice that could not be sent is there the next time, and each one goes once', async () => {
  logIn(userId);
  const form = new AdviceForm({paiPanReplyId: id, advices: []});
  form.change(0, advice);
  // Stays empty, so it neither blocks the save nor is sent.
  form.add();
  goOffline();
  await expect(form.save()).rejects.toThrow();
  goOnline();
  // The draft may be stored after save() has failed, so the next form waits for it.
  await vi.waitFor(async () => expect(await drafts.get('fateAdvice', id)).toBeDefined());

  const again = new AdviceForm({paiPanReplyId: id, advices: []});
  await vi.waitFor(() => expect(again.written[0]).toMatchObject(advice));
  expect(await again.save()).toBe('saved');
  const advices = advicesOf({id});
  expect(advices).toEqual([expect.objectContaining(advice)]);

  const later = new AdviceForm({paiPanReplyId: id, advices});
  expect(await later.save()).toBe('same');
  later.add();
  // A product alone makes the advice count as begun, and its missing content now blocks the save
  // until it is dropped.
  later.change(1, {productId: 1});
  expect(await later.save()).toBeUndefined();
  later.drop();
  expect(await later.save()).toBe('same');
  later.add();
  later.change(1, {...advice, direction: '东南'});
  await later.save();
  expect(advicesOf({id}).map(({direction}) => direction)).toEqual(['', '东南']);
});

test.each([
  ['too short', {adviceContent: '多走动'}, 'adviceContent'],
  ['without a product', {productId: 0}, 'product'],
])('no advice %s', async (_, wrong, field) => {
  const form = new AdviceForm({paiPanReplyId: id, advices: []});
  form.change(0, {...advice, ...wrong});
  // The save has to come first in the array, since faultsOf answers with nothing before a try.
  expect([await form.save(), Object.keys(form.faultsOf(0))]).toEqual([undefined, [field]]);
});
