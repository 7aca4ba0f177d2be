/** The first two digits: provinces, the special regions, and 91 for cards from abroad. */
const REGIONS = new Set(
  '11 12 13 14 15 21 22 23 31 32 33 34 35 36 37 41 42 43 44 45 46 50 51 52 53 54 61 62 63 64 65 71 81 82 91'.split(' '),
);
const WEIGHTS = [7, 9, 10, 5, 8, 4, 2, 1, 6, 3, 7, 9, 10, 5, 8, 4, 2];
const CHECKS = '10X98765432';
const OLDEST = 100;

const checkOf = (digits: string) =>
  CHECKS[WEIGHTS.reduce((sum, weight, at) => sum + weight * Number(digits[at]), 0) % 11];

/** A resident identity card's number by GB 11643: 18 signs with a check sign at the end, or the 15 digits of the last century. */
export function isIdCard(number: string, now = new Date()) {
  if (!/^(\d{15}|\d{17}[\dXx])$/.test(number) || !REGIONS.has(number.slice(0, 2))) return false;
  const digits = number.length === 15 ? `${number.slice(0, 6)}19${number.slice(6)}` : number.slice(0, 17);
  const [year, month, day] = [digits.slice(6, 10), digits.slice(10, 12), digits.slice(12, 14)].map(Number);
  const born = new Date(Date.UTC(year, month - 1, day));
  const isDate = born.getUTCMonth() === month - 1 && born.getUTCDate() === day;
  const age = now.getFullYear() - year;
  return isDate && age >= 0 && age <= OLDEST && (number.length === 15 || checkOf(digits) === number[17].toUpperCase());
}
