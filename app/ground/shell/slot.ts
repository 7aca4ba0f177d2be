/**
 * A place that a higher layer fills, so that a lower one can use what it must not import: the shell opens the login page
 * without knowing accounts, the request client shows an overlay without knowing the kit.
 */
export function slot<T extends object>(fallback: T) {
  const filled: T = {...fallback};
  return {use: filled as Readonly<T>, fill: (parts: Partial<T>) => void Object.assign(filled, parts)};
}
