/*
 * Follows pictures through steps that cross component lifetimes: a viewer that loses its last
 * picture and then gets another, and a form that is closed and opened again with its draft. The
 * app is started once, before both tests.
 */
import {expect, test, vi} from 'vitest';
import {startApp} from '../../testing/app.ts';
import {change, draw, pass, press, shown} from '../../testing/screen.tsx';
import {drafts} from '../shell/drafts.ts';
import {MediaList, MediaView, useMediaDraft} from './index.ts';

await startApp();
const picture = (name: string) => ({path: `blob:${name}`, name, mime: 'image/png', type: 'image' as const});

test('the viewer that its last picture was taken out of stays closed when another one is added', async () => {
  const list = new MediaList();
  list.push(picture('a'));
  await draw(<MediaView list={list} />);
  await press('第 1 个');
  expect(shown()).toContain('1/1');
  await press('移除');
  await change(() => list.push(picture('b')));
  // The new picture would read 1/1 as well, so its absence shows that the viewer is closed.
  expect(shown()).not.toContain('1/1');
});

test('pictures outlive their form until the service has taken them, and what was removed does not', async () => {
  // `open` replaces this list each time, and `names` reads whichever is current.
  let list = new MediaList();
  let sent = () => {};
  const Form = () => {
    sent = useMediaDraft(list, 'topicPictures', 108);
    return null;
  };
  const names = () => list.getMedias().map(({name}) => name);
  const settled = (expected: string[]) =>
    vi.waitFor(async () => {
      await pass(20);
      const kept = await drafts.get<{name: string}[]>('topicPictures', 108);
      // The list and the stored draft have to agree; a draft that is missing counts as empty.
      expect([names(), kept?.map(({name}) => name) ?? []]).toEqual([expected, expected]);
    });
  const open = async () => {
    list = new MediaList();
    const redraw = await draw(<Form />);
    return () => redraw(null);
  };

  const close = await open();
  for (const name of ['a', 'b']) {
    const path = URL.createObjectURL(new Blob([name]));
    list.push({path, name, mime: 'image/png', type: 'image'});
  }
  await settled(['a', 'b']);
  await close();
  const closeAgain = await open();
  // The list is new and nothing was pushed to it, so both names must have come from the draft.
  await settled(['a', 'b']);
  // Reads the content too, as a name could come back with an address that leads nowhere.
  expect(await (await fetch(list.medias[1].path)).text()).toBe('b');
  list.removeItem(0);
  await settled(['b']);
  sent();
  await closeAgain();
  await open();
  await settled([]);
});
