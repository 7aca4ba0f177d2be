/*
 * Functions that the script engine of phones lacks, though our code or a package calls them. The bundler puts this file before
 * everything else of the phone editions, so it imports nothing. `npm test` runs them without anything else that engine lacks.
 */

const add = (owner: object, name: string, value: unknown) => {
  if (!(name in owner)) Object.defineProperty(owner, name, {value, writable: true, configurable: true});
};

add(Array.prototype, 'toSorted', function <Item>(this: readonly Item[], order?: (one: Item, other: Item) => number) {
  return Array.from(this).sort(order);
});
