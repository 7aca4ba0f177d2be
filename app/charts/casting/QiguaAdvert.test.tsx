/*
 * Checks with a stubbed list of one advert that a press hands on that advert, that closing removes
 * it, and that a logged-in user sees none.
 */
import {expect, test, vi} from 'vitest';
import {draw, findTarget, pass, press} from '../../testing/screen.tsx';
import {provideAdverts} from '../../entrance/launch/adverts.ts';
import {provideLogin} from '../../ground/shell/login.ts';
import {QiguaAdvert} from './QiguaAdvert.tsx';

test('guests see adverts until they close them, members see none', async () => {
  const jumpAdvertise = vi.fn();
  const picture = {name: '新课', source: {uri: 'data:image/png;base64,'}};
  provideAdverts({listForCasting: async () => [picture], jumpAdvertise});
  const redraw = await draw(<QiguaAdvert />);
  await press('新课');
  expect(jumpAdvertise.mock.calls).toEqual([[picture]]);
  await press('关闭广告');
  expect(findTarget('新课')).toBeUndefined();

  provideLogin({isLogged: () => true});
  // The new key mounts a fresh component. The old one, with its list already emptied, would show
  // nothing even to a guest.
  await redraw(<QiguaAdvert key="member" />);
  // Gives the list time to arrive, so that the login is what hides it.
  await pass(100);
  expect(findTarget('新课')).toBeUndefined();
});
