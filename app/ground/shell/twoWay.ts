/** Names to numbers and back, as callers read them both ways. */
export function twoWay<const Members extends Record<string, number>>(members: Members) {
  const names = Object.fromEntries(Object.entries(members).map(([name, value]) => [value, name]));
  return {...names, ...members} as Members & {readonly [value: number]: keyof Members & string};
}
