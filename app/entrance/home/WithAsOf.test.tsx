/*
 * Checks that the strip of `WithAsOf` waits for a lifted finger before it appears, and goes once
 * its question is answered anew.
 */
import {expect, test} from 'vitest';
import {emitter} from '../../ground/platform/emitter.ts';
import {change, draw, pass, shown} from '../../testing/screen.tsx';
import {WithAsOf} from './WithAsOf.tsx';

test('no button moves away under a finger when the page has to say as of when it is', async () => {
  await draw(
    <WithAsOf isSeen={() => true} onRefresh={() => {}}>
      {null}
    </WithAsOf>,
  );
  const touch = (type: string) => change(() => void window.dispatchEvent(new Event(type)));
  await touch('pointerdown');
  // With `isPressed` true the answer would be kept for the next page to open, and this one would
  // show nothing.
  await change(() => emitter.emit('answeredByPhone', {question: '签到', at: Date.now(), isPressed: false}));
  await pass(1000);
  expect(shown()).toBe('');
  await touch('pointerup');
  await pass(1000);
  expect(shown()).toContain('内容截至');
  // The question is the key: removing the only one leaves no times, so the strip goes.
  await change(() => emitter.emit('answeredAnew', '签到'));
  await pass(1000);
  expect(shown()).toBe('');
});
