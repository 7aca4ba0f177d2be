import {expect, test} from 'vitest';
import {startApp} from '../../testing/app.ts';
import {change, draw, press, shown} from '../../testing/screen.tsx';
import {MediaList, MediaView} from './index.ts';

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
  expect(shown()).not.toContain('1/1');
});
