import {NavigationProvider} from '@react-navigation/native';
import {type ComponentProps, type ReactNode, Suspense} from 'react';
import {createRoot, type Root} from 'react-dom/client';
import {SafeAreaFrameContext, SafeAreaInsetsContext} from 'react-native-safe-area-context';
import {afterEach, beforeEach, expect, vi} from 'vitest';
import {OverlayHost} from '../ground/kit/overlay.tsx';
import {getStackPages, type PageData, type PageName} from '../ground/shell/pages.ts';
import {pageOnTop} from './pages.ts';

/**
 * Draws pages and elements, and uses them as a finger does:
 * ```ts
 * test('a saved note leads back to its chart', async () => {
 *   logIn();
 *   initNotes(); // registers the page
 *   await openPage('notesPage', {chartId: 88});
 *   await write('笔记', '房东只给三天');
 *   await press('保存');
 *   await see('已保存');
 *   expect(opened).toEqual([['back']]);
 * });
 * ```
 * A page's code is loaded when it is opened: `see`, `press` and `write` wait for what isn't there yet.
 *
 * Time stands still here until `see()` or `pass()` lets it go on. Test stores without this file: that is quicker, and their time
 * runs.
 */
const realImmediate = setImmediate;
const frame = {x: 0, y: 0, width: 375, height: 667};
const insets = {top: 0, right: 0, bottom: 0, left: 0};
const roots: Root[] = [];

beforeEach(() => void vi.useFakeTimers());
afterEach(async () => {
  roots.splice(0).forEach(root => root.unmount());
  // Overlays that closed with them have left before the next test begins, and toasts with them.
  await pass(5000);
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

/** Draws a page that a feature has registered, as the app opens it. It takes the place of what was drawn before. */
export function openPage<Name extends PageName>(name: Name, ...[pageData]: PageData<Name>) {
  const Screen = getStackPages()[name]?.screen;
  if (!Screen) throw new Error(`${name} isn't registered: call its feature's init…()`);
  const page = pageOnTop(name, pageData);
  roots.splice(0).forEach(root => root.unmount());
  return draw(
    <NavigationProvider {...(page as object as ComponentProps<typeof NavigationProvider>)}>
      <Suspense>
        <Screen {...page} />
      </Suspense>
    </NavigationProvider>,
  );
}

/** Lets this many milliseconds pass, with everything that falls into them. */
export async function pass(time: number) {
  // Pages that were asked for are drawn before the time begins to run, and their results after that.
  await drawn();
  await vi.advanceTimersByTimeAsync(time);
  await drawn();
}

/** React draws between tasks, of which one drawing may take several. */
async function drawn() {
  for (let task = 0; task < 4; task++) await new Promise(realImmediate);
}

/** Lets time go on until this can be read: the service takes as long as it takes, and so does the code of a page. */
export const see = (text: string) =>
  vi.waitFor(
    async () => {
      await pass(20);
      expect(shown()).toContain(text);
    },
    // On a busy machine the code of a page alone can take some seconds.
    {timeout: 15_000},
  );

export const shown = () => document.body.textContent ?? '';

/**
 * Presses what has this text or label, the topmost where there are several. As a finger does, it waits for what isn't there yet or is
 * still busy.
 */
export async function press(name: string) {
  await vi.waitFor(async () => {
    const target = findTarget(name);
    const isOff = ['aria-busy', 'aria-disabled'].some(state => target?.getAttribute(state) === 'true');
    if (target && !isOff) return target.click();
    await pass(20);
    throw new Error(target ? `${name} stays busy or off` : `Nothing to press says ${name}`);
  });
  await pass(0);
}

/** Presses it at once, also while it is busy, covered or about to be gone. */
export function pressNow(name: string) {
  targets(name).at(-1)!.click();
  return pass(0);
}

/** Also tells whether there is anything to press. */
export const findTarget = (name: string) => targets(name).findLast(isReachable);

const targets = (name: string) =>
  [...document.querySelectorAll<HTMLElement>('[role], button')].filter(
    element =>
      !['dialog', 'alertdialog', 'heading', 'menu'].includes(element.getAttribute('role')!) &&
      (element.getAttribute('aria-label') === name || element.textContent === name),
  );

/** What a dialog covers takes no press, nor does a dialog that is about to be gone. */
function isReachable(element: HTMLElement) {
  let covered: HTMLElement | null = element;
  while (covered && !covered.inert) covered = covered.parentElement;
  return !covered;
}

/** Writes into the input of this label, once it is there. */
export async function write(label: string, text: string) {
  const input = await vi.waitFor(async () => {
    const found = document.querySelector<HTMLInputElement>(`[aria-label="${label}"]`);
    if (found) return found;
    await pass(20);
    throw new Error(`Nothing to write in is called ${label}`);
  });
  // React hears only of what goes past its own way of setting the value.
  Object.getOwnPropertyDescriptor(Object.getPrototypeOf(input), 'value')!.set!.call(input, text);
  input.dispatchEvent(new Event('input', {bubbles: true}));
  return pass(0);
}

export function backKey() {
  document.dispatchEvent(new KeyboardEvent('keydown', {key: 'Escape', bubbles: true}));
  return pass(0);
}

export function change(run: () => unknown) {
  run();
  return pass(0);
}
