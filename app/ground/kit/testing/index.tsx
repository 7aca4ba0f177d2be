// Before anything that animates or measures.
import './browser.ts';
import type {ReactNode} from 'react';
import {createRoot, type Root} from 'react-dom/client';
import {SafeAreaFrameContext, SafeAreaInsetsContext} from 'react-native-safe-area-context';
import {afterEach, beforeEach, vi} from 'vitest';
import {OverlayHost} from '../overlay.tsx';

const realImmediate = setImmediate;
const frame = {x: 0, y: 0, width: 375, height: 667};
const insets = {top: 0, right: 0, bottom: 0, left: 0};
const roots: Root[] = [];

beforeEach(() => void vi.useFakeTimers());
afterEach(async () => {
  roots.splice(0).forEach(root => root.unmount());
  // What closed with them has left before the next test begins.
  await pass(1000);
  document.body.replaceChildren();
});

/** Draws an element as a page below the overlays. Returns how to draw it anew. Time stands still until `pass`. */
export async function draw(element: ReactNode = null) {
  const root = createRoot(document.body.appendChild(document.createElement('div')));
  roots.push(root);
  const redraw = (next: ReactNode) => {
    root.render(
      <SafeAreaFrameContext value={frame}>
        <SafeAreaInsetsContext value={insets}>
          <OverlayHost>{next}</OverlayHost>
        </SafeAreaInsetsContext>
      </SafeAreaFrameContext>,
    );
    return pass(0);
  };
  await redraw(element);
  return redraw;
}

/** Lets this many milliseconds pass, with everything that falls into them. */
export async function pass(time: number) {
  // What was asked for is drawn before the time begins to run, and what came of it after that.
  await drawn();
  await vi.advanceTimersByTimeAsync(time);
  await drawn();
}

/** React draws between tasks, of which one drawing may take several. */
async function drawn() {
  for (let task = 0; task < 4; task++) await new Promise(realImmediate);
}

export const shown = () => document.body.textContent ?? '';

/** Presses what has this text or label, the topmost where there are several. */
export async function press(name: string) {
  const all = [...document.querySelectorAll<HTMLElement>('[role], button')];
  const target = all.findLast(
    element =>
      !['dialog', 'alertdialog', 'heading', 'menu'].includes(element.getAttribute('role')!) &&
      (element.getAttribute('aria-label') === name || element.textContent === name),
  );
  if (!target) throw new Error(`Nothing to press says ${name}`);
  target.click();
  await pass(0);
}

export function backKey() {
  document.dispatchEvent(new KeyboardEvent('keydown', {key: 'Escape', bubbles: true}));
  return pass(0);
}

export function change(run: () => unknown) {
  run();
  return pass(0);
}
