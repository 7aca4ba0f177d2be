/*
 * Checks that `lastDayOf` names the earlier of a coupon's own end and that of its kind, or the
 * only one there is.
 */
import {expect, test} from 'vitest';
import type {UserCoupon} from './coupons.ts';
import {lastDayOf} from './couponTexts.ts';

/**
 * Without a zone this is read as local time, and noon keeps it far from a change of day.
 */
const at = (day: string) => Date.parse(`${day}T12:00:00`);

test.each([
  ['2026-03-05', undefined, '2026-03-05'],
  ['2026-03-05', '2026-03-02', '2026-03-02'],
  [undefined, '2026-03-02', '2026-03-02'],
])('a coupon that was given until %s, of a kind that ends on %s, serves until %s', (given, kind, last) => {
  const userCoupon = {expirationTime: given && at(given), coupon: {endTime: kind && at(kind)}} as UserCoupon;
  expect(lastDayOf(userCoupon)).toContain(last);
});
