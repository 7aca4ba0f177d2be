/*
 * A text with a thousand beginnings and no end must not keep everybody waiting. So no expression here looks further than the
 * next bracket for the end of what it has begun.
 */

/** Code stays as it was written. */
const CODE = /\[code\]([^[]*(?:\[(?!\/?code\])[^[]*)*)\[\/code\]/gi;
/** Lines of the markup part the cells of a table, and mean nothing else there. */
const BETWEEN_CELLS = /(\[\/t[dr]\])?\s+(\[t[dr]\])?/gi;
const MARKS = new RegExp(
  [
    String.raw`\[(?:video|audio) src="[^"[]+" poster="([^"[]+)"\][^[]*\[/(?:video|audio)\]`,
    String.raw`\[img\]([^[]*)\[/img\]`,
    String.raw`\[url=([^[\]]*)\](?=[^[]+\[/url\])`,
    String.raw`\[color=([^[\]<]+)\]\s*`,
    String.raw`\[(/?)([a-z]+[1-6]?)(?:=([^[\]]+))?\]`,
  ].join('|'),
  'gi',
);

/** Tags that mean the same in both. */
const SAME = new Set('sub sup u i strike b blockquote li p h1 h2 h3 h4 h5 h6 table tr td'.split(' '));
/** Tags with a value. With any other value they stay as they were written. */
const VALUED = new Map<string, (value: string) => string | false>([
  ['align', side => /^(left|center|right|justify)$/i.test(side) && `<div align="${side}">`],
  ['size', size => /^\d+$/.test(size) && `<font size="${size}">`],
  ['backcolor', colour => `<font style="background-color:${quotable(colour)}">`],
  ['font', face => `<font face="${quotable(face)}">`],
  // The editor's own attributes, and nothing that runs.
  ['p', attributes => (/[<>]|\bon/i.test(attributes) ? '<p>' : `<p ${attributes}>`)],
  ...['table', 'tr', 'td'].map((tag): [string, () => string] => [tag, () => `<${tag}>`]),
]);
const ENDS = new Map([['align', 'div'], ...['size', 'color', 'backcolor', 'font'].map(tag => [tag, 'font'] as const)]);

const quotable = (value: string) => value.replaceAll('"', '&quot;');

/**
 * Turns forum markup, words with tags in square brackets and one line to a line, into HTML. A tag that isn't ours stays as it was
 * written. To show it to others, draw it from parsed nodes.
 */
export function bbcodeToHtml(text: string): string {
  const lists: string[] = [];
  let isLink = false;

  const list = (type: string | undefined) => {
    if (type && !/^[a1]$/i.test(type)) return false;
    lists.push(type ? 'ol' : 'ul');
    return type ? `<ol type="${type}">` : '<ul>';
  };
  const endOf = (tag: string) => {
    if (tag === 'list') return `</${lists.pop() ?? 'ul'}>`;
    if (tag !== 'url') return (SAME.has(tag) || ENDS.has(tag)) && `</${ENDS.get(tag) ?? tag}>`;
    const wasLink = isLink;
    isLink = false;
    return wasLink && '</a>';
  };
  const startOf = (tag: string, value?: string) => {
    if (tag === 'list') return list(value);
    if (value) return VALUED.get(tag)?.(value);
    return tag === 'hr' ? '<hr />' : SAME.has(tag) && `<${tag}>`;
  };
  const marked = (words: string) =>
    words.replace(MARKS, (whole, poster, picture, link, colour, end, name, value) => {
      if (poster) return `<img src="${quotable(poster)}" alt="" width="100%"/>`;
      if (picture !== undefined) return `<img src="${quotable(picture)}" border="0" />`;
      if (colour) return `<font color="${quotable(colour)}">`;
      if (name) return (end ? endOf(name.toLowerCase()) : startOf(name.toLowerCase(), value)) || whole;
      isLink = true;
      return `<a href="${quotable(link)}">`;
    });

  const parts = text
    .replace(/&(?!#\d+;|[a-z]+;)/gi, '&amp;')
    .replace(BETWEEN_CELLS, (blanks, before = '', behind = '') => before + behind || blanks)
    .split(CODE);
  return parts
    .map((part, place) => (place % 2 ? `[code]${part.replace(/<\/p>/gi, '\n')}[/code]` : marked(part)))
    .join('')
    .replaceAll('\n', '<br />');
}

const TAGS =
  /\[\/?(?:p|b|i|u|strike|sub|sup|pre|blockquote|size|color|backcolor|font|align|list|li|hr|img|url|email|h[1-6]|attachment)(?:=[^[\]]*)?\]/i;

/** Whether a text was written in the editor, and not as plain lines. */
export const isFormatted = (text: string) => TAGS.test(text);
