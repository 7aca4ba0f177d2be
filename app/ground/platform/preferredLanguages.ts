/** What the phone or the browser is set to, such as "en-GB"; a browser names several, the best first. */
export const preferredLanguages = (): readonly string[] =>
  globalThis.navigator?.languages ?? [Intl.DateTimeFormat().resolvedOptions().locale];
