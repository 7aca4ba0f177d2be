/*
 * What the script engine of phones lacks, though our code or a package calls it. The bundler puts this file before everything
 * else of the phone editions, so it imports nothing. `npm test` runs them without whatever else that engine lacks.
 */

const add = (owner: object, name: string, value: unknown) => {
  if (!(name in owner)) Object.defineProperty(owner, name, {value, writable: true, configurable: true});
};

add(Array.prototype, 'toSorted', function <Item>(this: readonly Item[], order?: (one: Item, other: Item) => number) {
  return Array.from(this).sort(order);
});

add(Uint8Array, 'fromBase64', (text: string) => {
  const signs = atob(text);
  const bytes = new Uint8Array(signs.length);
  // Pictures have millions of them: a call for each would take seconds.
  for (let index = 0; index < signs.length; index++) bytes[index] = signs.charCodeAt(index);
  return bytes;
});
