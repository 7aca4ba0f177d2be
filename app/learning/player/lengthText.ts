/** "5:36", and "1:02:05" from an hour on. */
export function lengthText(ms: number) {
  // Rounding comes before the split, so 59,600 ms counts as 60 seconds and reads "1:00" rather
  // than "0:60".
  const seconds = Math.round(ms / 1000);
  const [hours, minutes, rest] = [Math.floor(seconds / 3600), Math.floor(seconds / 60) % 60, seconds % 60];
  const two = (part: number) => String(part).padStart(2, '0');
  // Hours run on past a day: 90,000,000 ms reads "25:00:00".
  return hours ? `${hours}:${two(minutes)}:${two(rest)}` : `${minutes}:${two(rest)}`;
}

/** "1 分钟", "15 秒" */
export const spanText = (ms: number) =>
  ms >= 60_000 ? `${Math.round(ms / 60_000)} 分钟` : `${Math.max(1, Math.round(ms / 1000))} 秒`;
