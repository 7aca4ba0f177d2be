/*
 * Checks that drafts outlive a change of user, a failed read and a full phone, and that their
 * files go when they do. Saves and clears aren't awaited: the reads that follow wait for their
 * turn in the same store, so they see what was asked for before them. What ends in a callback or a
 * removed file is polled with `vi.waitFor`. `logIn` changes the user in the middle of a test, and
 * the last test runs the reply delays on a fake clock.
 */
import AsyncStorage from '@react-native-async-storage/async-storage';
import {beforeEach, expect, onTestFinished, test, vi} from 'vitest';
import {keptFiles} from '../platform/keptFiles';
import {openLocalFile} from '../platform/localFile';
import {Draft, drafts} from './drafts.ts';
import {emitter, ListenerManager} from './ListenerManager.ts';
import {provideLogin} from './login.ts';
import {replyDelayTimer} from './replyDelayTimer.ts';
import {clearAll, put} from './storage.ts';
import {provideToast} from './Toast.ts';

/**
 * Shared by all tests and not emptied between them, so the full-phone test also needs the earlier
 * ones to have shown no toast.
 */
const told: string[] = [];
provideToast(text => void told.push(text));

function logIn(userId?: number) {
  // The login has to be in place before the event, because the listener in `drafts.ts` asks it for
  // the user id at once.
  provideLogin({isLogged: () => userId !== undefined, userId: () => userId});
  emitter.emit(ListenerManager.NAME.login, userId !== undefined);
}

beforeEach(() => logIn());

test('two drafts that are kept at once in one record are both there', async () => {
  drafts.save('feedback', '一', 'title', 7);
  // Both saves merge one member into record 7. If they didn't take turns, both could read the
  // record while it is empty, and the later write would lose the title.
  drafts.save('feedback', '二', 'text', 7);
  expect(await drafts.get('feedback', undefined, 7)).toEqual({title: '一', text: '二'});
  drafts.clear('feedback', 'title', 7);
  expect([await drafts.get('feedback', 'title', 7), await drafts.get('feedback', 'text', 7)]).toEqual([
    undefined,
    '二',
  ]);
});

test('a page that closes keeps what is written and clears what is empty', async () => {
  drafts.firmWind('reply', '会录用', 88);
  expect(await drafts.get('reply', 88)).toBe('会录用');
  // An object with a key counts as written even if its text is empty, so it is saved, whereas a
  // bare '' clears the record.
  drafts.firmWind('reply', {text: ''}, 89);
  expect(await drafts.get('reply', 89)).toEqual({text: ''});
  drafts.firmWind('reply', '', 88);
  expect([await drafts.get('reply', 88), await drafts.get('reply')]).toEqual([undefined, undefined]);
});

test('nobody finds what the last user of the phone has written, also when their page closes after them', async () => {
  logIn(1);
  drafts.save('topic', '我家的事', 108);
  // The page takes its owner when it is made, so closing it under another login still writes to
  // user 1. The second `close` finds nothing left to keep.
  const page = new Draft<string>('reply', 5, () => {});
  page.write('写到一半');
  for (const next of [undefined, 2]) {
    logIn(next);
    page.close();
    expect([await drafts.get('topic', 108), await drafts.get('reply', 5), await drafts.all('topic')]).toEqual([
      undefined,
      undefined,
      [],
    ]);
  }
  logIn(1);
  expect([await drafts.get('topic', 108), await drafts.get('reply', 5)]).toEqual(['我家的事', '写到一半']);
});

test('a deleted account leaves no drafts on the phone, and takes nobody else’s along', async () => {
  logIn(12);
  drafts.save('topic', '我家的事', 108);
  const picture = await drafts.keepFile('topic', 108, {path: 'data:image/png;base64,AAAA', name: 'a.png'});
  const open = () => openLocalFile(picture, 'a.png', 'image/png');
  expect(await open()).toBeDefined();
  logIn(1);
  drafts.save('topic', '别人的事', 108);
  emitter.emit('accountDeleted', 12);
  // Deleting the account is one turn, files included, and this read waits behind it. That is why
  // the picture can be expected to be gone below without polling.
  expect(await drafts.get('topic', 108)).toBe('别人的事');
  logIn(12);
  expect(await drafts.get('topic', 108)).toBeUndefined();
  await expect(open()).rejects.toBeDefined();
});

test('a guest who logs in takes along what is open, and finds their earlier draft when that has been sent', async () => {
  logIn(1);
  drafts.save('reply', '上周写的', 5);
  logIn();
  drafts.save('reply', '别处写的', 6);
  const page = new Draft<string>('reply', 5, () => {});
  page.write('刚写的');
  // The open page moves its words to user 1 and puts last week's draft under `earlier`. Record 6
  // has no open page, so it stays with the guest.
  logIn(1);
  // Emptying the field must not drop the record while it holds an `earlier` draft, or last week's
  // words would go with it.
  for (const text of ['', '刚写的']) {
    page.write(text);
    page.keep();
  }
  expect([await drafts.get('reply', 5), await drafts.get('reply', 6)]).toEqual(['刚写的', undefined]);
  const restored = vi.fn();
  const again = new Draft<string>('reply', 5, restored);
  again.sent();
  // The last call counts, since `again` may first restore '刚写的' on loading, before `sent` brings
  // the earlier draft back.
  await vi.waitFor(() => expect(restored).toHaveBeenLastCalledWith('上周写的'));
  logIn();
  expect([await drafts.get('reply', 5), await drafts.get('reply', 6)]).toEqual([undefined, '别处写的']);
});

test('a draft that could not be read at first outlives the next one', async () => {
  drafts.save('reply', '上周写的', 7);
  // Waits for the save to finish, so that the failure set up next hits the page's own loading.
  expect(await drafts.get('reply', 7)).toBe('上周写的');
  vi.spyOn(AsyncStorage, 'multiGet').mockRejectedValueOnce(new Error('The disk is busy'));
  const restored = vi.fn();
  const page = new Draft<string>('reply', 7, restored);
  await vi.waitFor(() => expect(AsyncStorage.multiGet).toHaveBeenCalled());
  // The first `keep` finds the unread draft and puts it under `earlier`; the second takes the
  // ordinary way and has to carry it along.
  for (const text of ['刚', '刚写的']) {
    page.write(text);
    page.keep();
  }
  expect(await drafts.get('reply', 7)).toBe('刚写的');
  page.sent();
  await vi.waitFor(() => expect(restored.mock.calls).toEqual([['上周写的']]));
});

test('drafts outlive a full phone and an emptied cache; whoever writes is told when there is no room', async () => {
  const megabyte = 'x'.repeat(1_000_000);
  drafts.save('long', megabyte, 1);
  for (const id of [1, 2, 3]) put('reply', id, megabyte, null, true);
  drafts.save('long', megabyte, 2);
  clearAll(true);
  expect((await drafts.all('long')).map(({id}) => id)).toEqual([1, 2]);
  expect(told).toEqual([]);
  // However many of these fail, the toast comes once, because `isFull` stays set until a change
  // succeeds.
  for (const id of [3, 4, 5, 6]) drafts.save('long', megabyte, id);
  await vi.waitFor(() => expect(told).toEqual([expect.stringContaining('草稿没有保存')]));
  expect(await drafts.get('long', 1)).toBe(megabyte);
  for (const id of [1, 2, 3, 4]) drafts.clear('long', id);
});

test('a film that a draft holds is read in slices, and goes with its draft', async () => {
  const draft = new Draft<string>('film', 1, () => {});
  const path = `data:video/mp4;base64,${btoa('0123456789')}`;
  const [film, other] = await Promise.all(['a.mp4', 'b.mp4'].map(name => draft.keepFile({path, name})));
  draft.keepOnly([film]);
  // `keepOnly` removes the file that the record no longer lists, and the other one stays readable.
  await vi.waitFor(async () => expect(await keptFiles.picture(other)).toBeUndefined());
  const file = await openLocalFile(film, 'a.mp4', 'video/mp4');
  // The end of a slice is exclusive: 3 to 6 gives bytes 3, 4 and 5. The size is that of the
  // decoded film, not of its base64 text.
  expect([file.size, new TextDecoder().decode(await file.read(3, 6))]).toEqual([10, '345']);
  draft.sent();
  await vi.waitFor(async () => expect(await keptFiles.picture(film)).toBeUndefined());
});

test('a delay that was changed counts from its beginning, and one that was taken back never ends', () => {
  vi.useFakeTimers();
  onTestFinished(() => void vi.useRealTimers());
  const done: string[] = [];
  const [first, second, third] = ['first', 'second', 'third'].map(name =>
    replyDelayTimer.start(() => done.push(name), 1000),
  );
  vi.advanceTimersByTime(400);
  replyDelayTimer.remove(second);
  // Counted from the start, 700 leaves 300 ms after the 400 that have passed, so 299 more aren't
  // enough. The 100 of `third` are over already.
  replyDelayTimer.update(first, 700);
  replyDelayTimer.update(third, 100);
  vi.advanceTimersByTime(299);
  expect(done).toEqual(['third']);
  vi.advanceTimersByTime(5000);
  expect(done).toEqual(['third', 'first']);
});
