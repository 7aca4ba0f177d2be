import {expect, test, vi} from 'vitest';
import {startApp} from '../../testing/app.ts';
import {type Address, Location} from './Location.ts';

await startApp();

test('each move of the phone tells its city, over one watch that ends with the page', async () => {
  let move = (_at: {coords: object}) => {};
  const watchPosition = vi.fn((moved: typeof move) => {
    move = moved;
    // The count of calls serves as the watch's id, so the first watch is 1, the id `clearWatch`
    // must get below.
    return watchPosition.mock.calls.length;
  });
  const clearWatch = vi.fn();
  vi.stubGlobal('navigator', Object.assign(navigator, {geolocation: {watchPosition, clearWatch}}));
  const cities: string[] = [];
  const tell = ({city}: Address) => void cities.push(city);
  // Asking twice must still open a single watch.
  for (const _ of [1, 2]) Location.getLocationInfo(tell);
  for (const [latitude, longitude] of [
    [30.2, 120.2],
    [48.9, 2.4],
    [31.2, 121.4],
  ])
    move({coords: {latitude, longitude}});
  // Nobody knows an address in Paris.
  await expect.poll(() => cities.toSorted()).toEqual(['上海', '杭州']);
  Location.clearWatchPosition();
  Location.getLocationInfo(tell);
  // Two watches in all: one before the clearing and one after it.
  expect([watchPosition.mock.calls.length, clearWatch.mock.calls]).toEqual([2, [[1]]]);
});
