/** The numbers of a date text, whatever stands between them. */
const numbersOf = (text: string) => (text.match(/\d+/g) ?? []).map(Number);

/** A date text of the service in milliseconds; NaN when it is none. */
export function dateStrToLong(text: string) {
  const [year, month, day = 1, hour = 0, minute = 0, second = 0] = numbersOf(text);
  return new Date(year, month - 1, day, hour, minute, second).getTime();
}

/** Whole months from a time until now. */
export function monthsSince(time: number) {
  const [from, now] = [new Date(time), new Date()];
  const months = 12 * (now.getFullYear() - from.getFullYear()) + now.getMonth() - from.getMonth();
  return now.getDate() < from.getDate() ? months - 1 : months;
}

/** Whole years since a birthday, with or without its time; -1 for one to come. */
export function getAge(birthday: string) {
  const [year, month, day] = numbersOf(birthday);
  const now = new Date();
  const years = now.getFullYear() - year;
  if (years === 0) return 0;
  if (years < 0) return -1;
  const isBefore = now.getMonth() + 1 === month ? now.getDate() < day : now.getMonth() + 1 < month;
  return isBefore ? years - 1 : years;
}
