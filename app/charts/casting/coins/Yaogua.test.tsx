/*
 * Checks that coins thrown before their page is suspended move again once it is shown, by
 * comparing their transforms at two moments.
 */
import {Suspense, use} from 'react';
import {beforeAll, expect, test} from 'vitest';
import {change, draw, pass} from '../../../testing/screen.tsx';
import {addBusSkinAll, setSkin} from '../../../ground/skins/index.ts';
import {Yaogua} from './Yaogua.tsx';
import {YaoguaAction} from './YaoguaAction.ts';

beforeAll(() => {
  addBusSkinAll();
  setSkin({name: 'blue'} as never);
});

/**
 * A promise that doesn't settle keeps the Suspense boundary on its fallback, so the page is hidden
 * but stays mounted.
 */
const never = new Promise<never>(() => {});
/** Hides a page as the navigator hides the tabs that are not shown. */
const Hidden = ({when}: {when: boolean}) => (when ? use(never) : null);

const places = () => [...document.querySelectorAll('svg')].map(coin => coin.parentElement!.style.transform).join();

test('coins in the air still spin after a look at another tab', async () => {
  const action = new YaoguaAction();
  const page = (isHidden: boolean) => (
    <Suspense>
      <Hidden when={isHidden} />
      <Yaogua action={action} />
    </Suspense>
  );
  const redraw = await draw(page(false));
  await change(() => action.start());
  await pass(500);
  await redraw(page(true));
  await pass(500);
  await redraw(page(false));
  await pass(100);
  // The first coin turns once in 300 ms, so 100 ms later it should be a third of a turn further
  // on.
  const before = places();
  await pass(100);
  expect(places()).not.toBe(before);
});
