/** Pictures of a draft stand in its text by the addresses under which the phone keeps them. */
const PICTURE = /<img\b[^>]*\bsrc="(kept:[^"]+)"[^>]*>/g;

export const picturesIn = (html: string) => [...new Set([...html.matchAll(PICTURE)].map(([, address]) => address))];

/** The text with something else in the place of each. */
export const withPictures = (html: string, pictureOf: (address: string) => string) =>
  html.replace(PICTURE, (_, address: string) => pictureOf(address));
