/*
 * Checks how adverts are chosen: by place, reader and switch for a strip, and by weight for a
 * single draw. The first test supplies its adverts through the settings, which are used when no
 * stored advert of the place has a usable picture.
 */
import {expect, test} from 'vitest';
import {startApp} from '../../testing/app.ts';
import {Config} from './Config.ts';
import {ADVERTISING_LOCATION, AdvertiseController, getAdvertisesByWeight} from './AdvertiseController.ts';
import {type Advert} from './Advert.ts';

await startApp();

test('a place shows what is meant for its reader, the weightiest first, and nothing while it is turned off', async () => {
  const {OFFER_HALL, RANK_TOP} = ADVERTISING_LOCATION;
  const advert = {placeCode: OFFER_HALL, userType: 0, weight: 1};
  Config.defaultAdvertiseArray = [
    {...advert, id: 1},
    {...advert, id: 2, weight: 5},
    {...advert, id: 3, userType: 1},
    {...advert, id: 4, userType: 2},
    {...advert, id: 5, placeCode: RANK_TOP},
  ] as Advert[];
  const shown = async () => (await AdvertiseController.getAdvertisesByLocationId(OFFER_HALL)).map(({id}) => id);
  // 5 belongs to another place and 3 to masters, which this reader is not. 2 leads with weight 5;
  // 1 and 4 tie, and the stable sort keeps their order.
  expect(await shown()).toEqual([2, 1, 4]);
  Config.advertise.isShow.offerHallEnable = false;
  expect(await shown()).toEqual([]);
});

// The weights add up to 4, so the draw is floor(drawn * 5). 0.79 gives 3, which a's weight brings
// to 0; 0.8 gives 4, which leaves 1 after a and so falls to b.
test.each([
  [0, 'a'],
  [0.79, 'a'],
  [0.8, 'b'],
  [0.999, 'b'],
])('of the weights 3 and 1, %d draws %s', (drawn, name) => {
  const adverts = [
    {name: 'a', weight: 3},
    {name: 'b', weight: 1},
  ];
  expect(getAdvertisesByWeight(adverts, drawn)?.name).toBe(name);
});
