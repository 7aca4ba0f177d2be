const PICTURE = /<img\b[^>]*\bsrc="([^"]+)"[^>]*>/g;

/** Pictures of a draft stand in its text by the addresses under which the phone keeps them. */
export const isKept = (address: string) => address.startsWith('kept:');

export const picturesIn = (html: string) => [...new Set([...html.matchAll(PICTURE)].map(([, address]) => address))];

/** The text with something else in the place of pictures. */
export const withPictures = (html: string, inPlaceOf: (address: string) => string | undefined) =>
  html.replace(PICTURE, (picture: string, address: string) => inPlaceOf(address) ?? picture);
