import {PLACES} from '../../almanac/calendar/tables/places.ts';

const KILOMETRES_A_DEGREE = 111;
/** Beyond it somebody is abroad, or in a desert. */
const FARTHEST = 150;

/**
 * The address of a position, laid out as map providers answer. Until we have one, our own table tells the nearest city, and nobody
 * else learns where our users are.
 */
export function addressAt(latitude: number, longitude: number) {
  const width = Math.cos((latitude * Math.PI) / 180);
  const [nearest] = Object.entries(PLACES)
    .map(([city, [east, north]]) => ({city, distance: Math.hypot((east - longitude) * width, north - latitude)}))
    .sort((one, other) => one.distance - other.distance);
  if (!(nearest.distance * KILOMETRES_A_DEGREE < FARTHEST)) return {};
  return {address_component: {country: '中国', province: '', city: nearest.city, district: '', street: ''}};
}
