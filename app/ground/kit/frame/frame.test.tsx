/*
 * Draws components into the test document and checks what comes of them: width and text of a
 * badge, the top colour of the app's ground while status bars come and go, and the place of a
 * shadow.
 */
import {act} from 'react';
import {createRoot} from 'react-dom/client';
import {expect, test} from 'vitest';
import {LinearGradientColor} from '../../shell/LinearGradientColor.ts';
import {RedDot} from '../RedDot.tsx';
import {StatusBarAdapter} from './StatusBarAdapter.tsx';
import {BoxShadowCard} from '../BoxShadowCard.tsx';

// React expects this flag where `act` is used, and warns without it.
(globalThis as {IS_REACT_ACT_ENVIRONMENT?: boolean}).IS_REACT_ACT_ENVIRONMENT = true;

/**
 * `act` runs the effects before it returns, so a test can look at their results at once. `change`
 * renders into the same root: elements whose key stays keep their state, the others are unmounted
 * and clean up.
 */
function draw(element: React.ReactNode) {
  const place = document.body.appendChild(document.createElement('div'));
  const root = createRoot(place);
  act(() => root.render(element));
  return {place, root, change: (next: React.ReactNode) => act(() => root.render(next))};
}

test.each([
  [undefined, '8px', ''],
  [0, '8px', ''],
  [5, '12px', '5'],
  [10, '16px', '10'],
  [100, '20px', '99+'],
])('the badge for %s is %s wide and says %j', (number, width, text) => {
  const badge = draw(<RedDot number={number} />).place.firstElementChild as HTMLElement;
  expect([getComputedStyle(badge).width, badge.textContent]).toEqual([width, text]);
});

test('the ground gets its colours back from status bars in any order, and keeps them under one without a colour', () => {
  const [top] = LinearGradientColor.currentGradient;
  const now = () => LinearGradientColor.currentGradient[0];
  // The second bar has no colour, so it must leave the tint of the first alone.
  const bars = draw([<StatusBarAdapter key="a" backgroundColor="#111111" />, <StatusBarAdapter key="plain" />]);
  expect(now()).toBe('#111111');
  bars.change([
    <StatusBarAdapter key="a" backgroundColor="#111111" />,
    <StatusBarAdapter key="b" backgroundColor="#222222" />,
  ]);
  expect(now()).toBe('#222222');
  // The bar that goes was the first to tint, not the last: its leaving must not bring back the old
  // ground under the one that remains.
  bars.change([<StatusBarAdapter key="b" backgroundColor="#222222" />]);
  expect(now()).toBe('#222222');
  bars.change([]);
  expect(now()).toBe(top);
});

// Only `x` is given, so the shadow moves 10 to the right and its top stays at 0.
test('a shadow starts at its first height, moved by its offset', () => {
  const {place} = draw(<BoxShadowCard defaultHeight={0} boxShadowWidth={100} shadowOffset={{x: 10}} />);
  const {height, left, top} = getComputedStyle(place.firstElementChild?.firstElementChild as HTMLElement);
  expect([height, left, top]).toEqual(['200px', '10px', '0px']);
});
