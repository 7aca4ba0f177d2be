/** The page itself shows its sign from the first byte on. */
export const holdSplash = () => {};

export function closeSplash({duration, delay}: {duration: number; delay: number}) {
  const sign = document.getElementById('splash');
  setTimeout(() => sign?.classList.add('gone'), delay);
  setTimeout(() => sign?.remove(), delay + duration);
}
