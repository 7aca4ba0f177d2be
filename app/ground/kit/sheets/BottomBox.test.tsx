/*
 * Checks the sums behind the bottom box: the height of its spacer and the width kept for icons.
 */
import {draw} from '../testing/index.tsx';
import type {ViewStyle} from 'react-native';
import {expect, test} from 'vitest';
import {IconSource} from '../ui/IconSource.tsx';
import {BottomButtonWithIcon, BottomView} from './BottomBox.tsx';

// The spacer adds 15 above and below: 60 + 30 = 90, and 48 + 30 = 78 where no usable height is
// given.
test.each([
  ['the last height that is a number', [{height: 60}, {height: '100%'}] as ViewStyle[], 90],
  ['a height of 0 counts as none', {height: 0}, 78],
  ['none', undefined, 78],
])('the spacer is as high as the box: %s', async (_, style, height) => {
  await draw(<BottomView style={style} />);
  expect(document.querySelector<HTMLElement>('[style*="height"]')!.style.height).toBe(`${height}px`);
});

// With text 30 + 25 + 2 * 24 = 103, without it 30 + 15 + 2 * 44 = 133.
test.each([
  [2, '赞', 103],
  [2, undefined, 133],
  [0, undefined, 0],
])('%i icons with the text %s take %i', async (count, text, width) => {
  const icons = Array.from({length: count}, () => ({source: IconSource.add, text, label: '赞'}));
  await draw(<BottomButtonWithIcon button={{text: '写'}} icons={icons} />);
  expect(document.body.innerHTML).toContain(`width: ${width}px`);
});
