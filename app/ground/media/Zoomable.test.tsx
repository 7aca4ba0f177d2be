/*
 * Drives the gesture handling of Zoomable with mouse events and reads the resulting transform from
 * the frame around its child.
 */
import {Text} from 'react-native';
import {expect, test} from 'vitest';
import {draw, pass} from '../../testing/screen.tsx';
import {Zoomable} from './Zoomable.tsx';

test('an enlarged picture moves from where it stands, however it was pushed before', async () => {
  await draw(
    <Zoomable>
      <Text>picture</Text>
    </Zoomable>,
  );
  const picture = [...document.querySelectorAll('div')].findLast(element => element.textContent === 'picture')!;
  const frame = picture.parentElement!;
  const point = (type: string, clientY: number, buttons: number) =>
    picture.dispatchEvent(new MouseEvent(type, {bubbles: true, clientX: 100, clientY, buttons}));
  const push = async (distance: number) => {
    point('mousedown', 100, 1);
    if (distance) point('mousemove', 100 + distance, 1);
    point('mouseup', 100 + distance, 0);
    await pass(0);
  };
  // At scale 1 this drag must leave no trace: were its 80 kept, the last push would end at 110px.
  await push(80);
  // Two pushes without distance make the double tap that enlarges.
  await push(0);
  await push(0);
  await pass(2000);
  await push(30);
  expect(frame.style.transform).toContain('translateY(30px)');
});
