/** A count; from ten thousand on in units of that, with one digit after the point, cut and not rounded. */
export function getNumText(count: number): string {
  if (count < 10_000) return String(count);
  const text = String(count / 10_000);
  const length = count < 100_000 ? 3 : count < 1_000_000 ? 4 : count < 10_000_000 ? 5 : text.length;
  return `${text.slice(0, length).replace(/\.0$/, '')}万+`;
}

/** 0 is Sunday. */
export const getWeekDayText = (day: number) => [...'日一二三四五六'][day] ?? '';
