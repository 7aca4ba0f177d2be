import * as SecureStore from 'expo-secure-store';

/** Older phones refuse values above 2048 bytes; no character takes more than four. */
const PIECE = 500;

/** Small texts that nobody else may read, in the phone's protected storage. */
export const vault = {
  async read(name: string): Promise<string | undefined> {
    const head = await SecureStore.getItemAsync(name);
    if (!head) return undefined;
    const pieces = await Promise.all(placesOf(name, head).map(place => SecureStore.getItemAsync(place)));
    return pieces.join('');
  },

  async write(name: string, text: string) {
    const former = await SecureStore.getItemAsync(name);
    const signs = [...text];
    const head = `${former?.startsWith('a') ? 'b' : 'a'}.${Math.ceil(signs.length / PIECE)}`;
    for (const [index, place] of placesOf(name, head).entries())
      await SecureStore.setItemAsync(place, signs.slice(index * PIECE, (index + 1) * PIECE).join(''));
    // The head comes last: an app that is killed on the way still finds the former text whole.
    await SecureStore.setItemAsync(name, head);
    if (former) await removeAll(placesOf(name, former));
  },

  async remove(name: string) {
    const head = await SecureStore.getItemAsync(name);
    await SecureStore.deleteItemAsync(name);
    if (head) await removeAll(placesOf(name, head));
  },
};

/** The head names one of two sets of places, which take turns, and the number of pieces. */
function placesOf(name: string, head: string) {
  const [set, count] = head.split('.');
  return Array.from({length: Number(count)}, (_, index) => `${name}.${set}.${index}`);
}

const removeAll = (places: string[]) => Promise.all(places.map(place => SecureStore.deleteItemAsync(place)));
