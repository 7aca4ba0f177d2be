import {bbcodeToHtml, isFormatted} from './bbcodeToHtml.ts';
import {type Node, parseHtml} from './parseHtml.ts';

/** Tags of articles that stand for something else than words, and have no HTML. */
const UNSPOKEN = /\[(?:\/?(?:pre|email)(?:=[^[\]]*)?|(?:attachment|upload)=\d+|s:\d+)\]/gi;

const nodesOf = (markup: string) =>
  parseHtml(isFormatted(markup) ? bbcodeToHtml(markup.replace(UNSPOKEN, '')) : markup);

/** The words of what people have written, with their lines: for lists, messages and the search. */
export function wordsOf(markup: string) {
  const words = (node: Node): string => {
    if (typeof node === 'string') return node;
    if (node.tag === 'br') return '\n';
    // It holds the data of a chart.
    return node.tag === 'paipan' ? '' : node.children.map(words).join('');
  };
  return nodesOf(markup).map(words).join('');
}

/** The addresses of the pictures that stand in a text. */
export function picturesIn(markup: string) {
  const pictures = (node: Node): string[] => {
    if (typeof node === 'string') return [];
    if (node.tag === 'img') return [node.attributes.src ?? ''].filter(Boolean);
    return node.children.flatMap(pictures);
  };
  return nodesOf(markup).flatMap(pictures);
}
