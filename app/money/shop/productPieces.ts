/**
 * Cuts a product's description, written with marks such as [p]…[/p] or with a video element, into
 * typed pieces to be shown one after another. The text between two matches becomes a paragraph of
 * its own, and pieces without content are dropped.
 */
export type Piece =
  {kind: 'paragraph' | 'title' | 'picture'; content: string} | {kind: 'video'; content: string; poster: string};

const kinds: Record<string, 'paragraph' | 'title' | 'picture'> = {p: 'paragraph', title: 'title', img: 'picture'};
const ELEMENT =
  /\[(p|title|img)\]([^[]*)\[\/\1\]|[[<]video src="([^"]+)" poster="([^"]+)"[\]>][^[<]*[[<]\/video[\]>]/gi;

/** The pieces of a product's description, in their order. Words outside of all elements are a paragraph. */
export function productPieces(code: string): Piece[] {
  const text = code.replace(/[\r\n]/g, '');
  const pieces: Piece[] = [];
  const add = (piece: Piece) => void (piece.content && pieces.push(piece));
  let end = 0;
  for (const found of text.matchAll(ELEMENT)) {
    const [whole, tag, content = '', video, poster] = found;
    add({kind: 'paragraph', content: text.slice(end, found.index).trim()});
    // The pattern ignores case, so [IMG] matches too and has to be lowercased before `kinds` knows
    // it.
    add(video ? {kind: 'video', content: video, poster} : {kind: kinds[tag.toLowerCase()], content: content.trim()});
    end = found.index + whole.length;
  }
  add({kind: 'paragraph', content: text.slice(end).trim()});
  return pieces;
}
