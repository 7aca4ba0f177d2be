/*
 * Follows drafts through a failed send, a restart and a successful send, against the test service.
 * Finished judgements must survive until they are taken, and an unfinished one must outlast even
 * that.
 */
import {expect, test, vi} from 'vitest';
import {createUser} from '../../../service/ground/account/index.ts';
import {startApp} from '../../testing/app.ts';
import {goOffline, goOnline} from '../../testing/network.ts';
import {ask} from '../../ground/network/ask.ts';
import {drafts} from '../../ground/shell/drafts.ts';
import {AssertionStore, assertionsOf} from './AssertionStore.ts';

const {service, logIn} = await startApp();

const grounds = {inference: '妻财持世'};

test('what could not be sent is there after a restart, and goes the next time', async () => {
  logIn();
  const {pid: paiPanId} = await ask('lyPaipan', 'savePaipan', {
    qigua: 2,
    qiguaData: '0,1,1,2,0,1',
    inputTime: '2026-12-20 09:00',
    type1: 4,
  });
  service.db.update('chart', paiPanId, {paipantype: 0});
  logIn(createUser(service.db, {nickName: '周'}, {isNewEnterState: 1, masterLevel: 3}));
  const page = {paiPanId, type1: 4, type2: 0};
  const store = assertionsOf(page);
  for (const id of ['126', '132', '10']) store.write(id, {...grounds, assertion: `断${id}`});
  // Without grounds 136 is unfinished, so it is neither ready nor sent.
  store.write('136', {assertion: '还没写依据'});

  goOffline();
  await expect(store.send()).rejects.toThrow();
  goOnline();
  await vi.waitFor(async () => expect(await drafts.get('assertions', store.name)).toBeDefined());
  // Built directly, because assertionsOf would answer with the store still in memory and prove
  // nothing about the draft.
  const again = new AssertionStore(page);
  await vi.waitFor(() => expect(again.ready).toHaveLength(3));
  // Ready aspects follow the order 126, 132, 10, and the sent list turns it round.
  expect(JSON.parse(again.assertionObjArray)).toEqual(
    ['10', '132', '126'].map(id => ({id, replyId: '', assertion: `断${id}`, ...grounds, suggestion: ''})),
  );
  expect((await again.send())[0].labels).toHaveLength(3);
  // The send kept only 136 as a draft, so a third store finds nothing ready.
  const next = new AssertionStore(page);
  await vi.waitFor(() => expect(next.isUnfinished('136')).toBe(true));
  expect(next.ready).toEqual([]);
});
