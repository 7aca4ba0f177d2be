import {aside} from './aside.ts';

/**
 * The pictures of what has none of its own: one of the 64 hexagrams, by its id. Each is drawn once, when it is first asked for.
 * `draw` is an export of `file`.
 */
export function hexagramPictures(file: string, draw: (hexagram: number) => Buffer) {
  const drawAside = aside(file, draw);
  const drawn = new Map<number, Promise<Buffer>>();
  return (id: number) => {
    const hexagram = id % 64;
    const known = drawn.get(hexagram);
    if (known) return known;
    // Buffers lose their kind on the way between threads.
    const picture = drawAside(hexagram).then(bytes => Buffer.from(bytes));
    drawn.set(hexagram, picture);
    picture.catch(() => drawn.delete(hexagram));
    return picture;
  };
}
