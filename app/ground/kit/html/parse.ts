/**
 * Turns HTML text into a tree of elements and strings in one pass from left to right. The parser
 * keeps a stack of open elements: text and new elements go into the last one, and a closing tag
 * cuts the stack back. Opening tags may close others first, as browsers do for paragraphs, list
 * items and table cells. Nothing is filtered by what may be shown, except that the content of
 * silent elements is dropped.
 */
export type Element = {tag: string; attributes: Record<string, string>; children: Node[]};
export type Node = Element | string;

/** Their content is no text for readers. */
const SILENT = new Set('script style title head template iframe object noscript textarea select svg math'.split(' '));
/**
 * These have no content, so they never go on the stack; otherwise all that follows would land
 * inside them.
 */
const EMPTY = new Set('area base br col embed hr img input link meta param source track wbr'.split(' '));
const BLOCKS =
  'address article aside blockquote div dl fieldset footer form h1 h2 h3 h4 h5 h6 header hr main nav ol p pre';
const ENDS_PARAGRAPH = new Set(`${BLOCKS} section table ul`.split(' '));
/** An opening tag that ends an open one of these, up to the list or table that holds both. */
const SIBLINGS = new Map([
  ['li', {ends: ['li'], within: ['ul', 'ol']}],
  ['dt', {ends: ['dt', 'dd'], within: ['dl']}],
  ['dd', {ends: ['dt', 'dd'], within: ['dl']}],
  ['tr', {ends: ['tr'], within: ['table']}],
  ['td', {ends: ['td', 'th'], within: ['tr', 'table']}],
  ['th', {ends: ['td', 'th'], within: ['tr', 'table']}],
]);
/** The usual ones, each name before its sign; numbers serve for all others. */
const ENTITIES = new Map(
  (
    'amp& lt< gt> quot" apos\' nbsp\u00A0 ensp\u2002 emsp\u2003 hellip… mdash— ndash– ldquo“ rdquo” lsquo‘ rsquo’ laquo« raquo» ' +
    'middot· bull• times× divide÷ deg° plusmn± copy© reg® trade™ yen¥ euro€ pound£ sect§ larr← rarr→ uarr↑ darr↓'
  )
    .split(' ')
    .map(entry => [entry.slice(0, -1), entry.slice(-1)]),
);
/** Deeper than anybody writes; what lies deeper is drawn as if it lay here. */
const DEPTH = 60;

/** Reads an HTML fragment as forgivingly as browsers do. What may be shown of it is for the one who draws it to say. */
export function parseHtml(html: string): Node[] {
  const root: Element = {tag: '', attributes: {}, children: []};
  const open = [root];
  // Drops the element at this depth and all within it: with root, p and b open, "</p>" cuts to
  // length 1 and ends b too.
  const closeTo = (depth: number) => void (open.length = depth);
  // Finds the innermost open element of these tags, or -1 if one of `within` lies nearer. The root
  // stands at 0 and is never found, so it can't be closed.
  const openAt = (tags: readonly string[], within: readonly string[] = []) => {
    const at = open.findLastIndex(({tag}) => tags.includes(tag) || within.includes(tag));
    return at > 0 && tags.includes(open[at].tag) ? at : -1;
  };
  const text = (part: string) => {
    if (part) open.at(-1)!.children.push(decodeEntities(part));
  };

  let at = 0;
  while (at < html.length) {
    const start = html.indexOf('<', at);
    if (start < 0) {
      text(html.slice(at));
      break;
    }
    text(html.slice(at, start));
    if (html.startsWith('<!--', start)) {
      at = after(html, '-->', start);
      continue;
    }
    const name = /^<(\/?)([a-z][\w:-]*)/i.exec(html.slice(start, start + 40));
    if (!name) {
      // Doctypes and the like are skipped up to their ">". Any other "<" is plain text, as in "1 <
      // 2".
      if (/[!?]/.test(html[start + 1] ?? '')) at = after(html, '>', start);
      else {
        text('<');
        at = start + 1;
      }
      continue;
    }
    // Without a closing ">" this is the length of the text, so the tag takes all the rest and the
    // loop ends.
    const end = tagEnd(html, start);
    const inside = html.slice(start + name[0].length, end);
    const tag = name[2].toLowerCase();
    at = end + 1;

    if (name[1]) {
      const depth = openAt([tag]);
      if (depth > 0) closeTo(depth);
      continue;
    }
    // Jumps past the closing tag without parsing what lies between. If there is none, the rest of
    // the text is dropped.
    if (SILENT.has(tag)) {
      const closing = html.slice(at).search(new RegExp(`</${tag}`, 'i'));
      at = inside.endsWith('/') ? at : closing < 0 ? html.length : after(html, '>', at + closing);
      continue;
    }
    if (ENDS_PARAGRAPH.has(tag)) {
      // A paragraph outside the current cell or item stays open: a block in there must not close
      // what holds it.
      const paragraph = openAt(['p'], ['td', 'th', 'li']);
      if (paragraph > 0) closeTo(paragraph);
    }
    const siblings = SIBLINGS.get(tag);
    if (siblings) {
      // In "<li>a<li>b" the second item ends the first. In "<li>a<ul><li>b" the inner list is met
      // first, so the outer item stays open.
      const sibling = openAt(siblings.ends, siblings.within);
      if (sibling > 0) closeTo(sibling);
    }
    const element: Element = {tag, attributes: attributesOf(inside), children: []};
    open.at(-1)!.children.push(element);
    // At the limit an element is still added but not opened, so what follows becomes its sibling.
    // This bounds the recursion of those who walk the tree.
    if (!EMPTY.has(tag) && !inside.endsWith('/') && open.length < DEPTH) open.push(element);
  }
  return root.children;
}

const after = (html: string, mark: string, from: number) => {
  const at = html.indexOf(mark, from);
  return at < 0 ? html.length : at + mark.length;
};

/** The ">" that closes the tag; one within quotes does not. */
function tagEnd(html: string, from: number) {
  let quote = '';
  for (let at = from; at < html.length; at++) {
    const sign = html[at];
    // A quote counts only right after "=", so a stray one can't swallow the ">" of its tag.
    if (quote) {
      if (sign === quote) quote = '';
    } else if (sign === '>') return at;
    else if ((sign === '"' || sign === "'") && html[at - 1] === '=') quote = sign;
  }
  return html.length;
}

function attributesOf(text: string) {
  const attributes: Record<string, string> = {};
  for (const [, name, double, single, bare] of text.matchAll(
    /([^\s"'<>/=]+)(?:\s*=\s*(?:"([^"]*)"|'([^']*)'|([^\s"'<>]+)))?/g,
  )) {
    // The first of two equal names wins, and a name without a value gets an empty string.
    attributes[name.toLowerCase()] ??= decodeEntities(double ?? single ?? bare ?? '');
  }
  return attributes;
}

/**
 * Decodes in a single pass, so "&amp;amp;" becomes "&amp;" and is not decoded again. Unknown names
 * stay as written.
 */
const decodeEntities = (text: string) =>
  text.replace(/&(?:#(\d{1,7})|#x([\da-f]{1,6})|([a-z]{2,8}));?/gi, (all, decimal, hex, name) => {
    if (name) return ENTITIES.get(name.toLowerCase()) ?? all;
    const code = decimal ? Number(decimal) : Number.parseInt(hex, 16);
    // String.fromCodePoint throws above 0x10ffff, so numbers out of range, and 0, give no text.
    return code > 0 && code <= 0x10ffff ? String.fromCodePoint(code) : '';
  });
