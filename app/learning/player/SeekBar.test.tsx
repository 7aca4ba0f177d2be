/*
 * Draws a `SeekBar` into a document and taps it with mouse events, to check where the tap leads.
 */
import {View} from 'react-native';
import {expect, test, vi} from 'vitest';
import {draw, pass} from '../../testing/screen.tsx';
import {SeekBar} from './SeekBar.tsx';

test('a tap that is over before the phone has measured the bar leads to its place, not to the end', async () => {
  const sought = vi.fn();
  await draw(
    <View>
      <SeekBar position={0} buffered={0} length={60_000} onSeek={sought} onHold={() => {}} />
    </View>,
  );
  const bar = document.querySelector('[role=slider]')!;
  bar.getBoundingClientRect = () => ({left: 100, top: 0, width: 200, height: 44, x: 100, y: 0}) as DOMRect;
  for (const type of ['mousedown', 'mouseup'])
    bar.dispatchEvent(
      new MouseEvent(type, {bubbles: true, clientX: 150, clientY: 20, buttons: type === 'mousedown' ? 1 : 0}),
    );
  await pass(100);
  // (150 - 100) / 200 of 60,000 ms. Reckoned with the bar's first `{start: 0, size: 1}`, the share
  // would be cut to 1, which is the end.
  expect(sought.mock.calls).toEqual([[15_000]]);
});
