/** The way back from the editor: what it reports as HTML is kept as forum markup. Tags of one name are worked off from the last. */

const heading = (level: string, attributes: string, text: string) => {
  const bold = `[size=${7 - Number(level)}][b]${text}[/b][/size]`;
  return /align=/i.test(attributes) ? `[align=${findValue(attributes, 'align=')}]${bold}[/align]` : `${bold}\n`;
};

const steps: [RegExp, string | ((...found: string[]) => string)][] = [
  [/\r?\n/g, ''],
  // An empty line may still hold the marks of the one above it.
  [/<div>(?:<(?:font|b|i|u|strike)\b[^>]*>)*<br\s*\/?>(?:<\/(?!div)[^>]*>)*<\/div>/gi, '\n'],
  [/<style>[^<]*<\/style>|<(?:meta|link)\b[^>]*>|<![^>]*>|<xml>[^]*?<\/xml>/gi, ''],
  [/<img\b[^>]*\bsmile="(\d+)"[^>]*>/gi, '[s:$1]'],
  [/<img\b[^>]*\btype="(attachment|upload)_(\d+)"[^>]*>/gi, '[$1=$2]'],
  [/<img\b[^>]*\bsrc="data:image\/png;base64,[^>]*>/gi, ''],
  [/<p>/gi, '[p]'],
  [/<p\s+([^>]*)>/gi, '[p=$1]'],
  [/<\/p>/gi, '[/p]'],
  [/\son\w{3,16}\s?=\s*("[^"]+"|'[^']+')/gi, ''],
  [/<hr\b[^>]*>/gi, '[hr]'],
  [/<s>([^]*?)<\/s>/gi, '<strike>$1</strike>'],
  [/<(sub|sup|u|strike|b|i|pre)(?:\s[^>/]*)?>/gi, (_, name) => `[${name.toLowerCase()}]`],
  [/<\/(sub|sup|u|strike|b|i|pre)>/gi, (_, name) => `[/${name.toLowerCase()}]`],
  [/<(\/?)strong\b[^>]*>/gi, '[$1b]'],
  [/<(\/?)em\b[^>]*>/gi, '[$1i]'],
  [/<(\/?)blockquote\b[^>]*>/gi, '[$1blockquote]'],
  [/<img\b[^>]*\bsrc=["'\s]*([^\s"'>]+)[^>]*>/gi, '[img]$1[/img]'],
  [/<a\b[^>]*\bhref=["'\s]*mailto:([^\s"'>]+)[^>]*>([^]+?)<\/a>/gi, '[email=$1]$2[/email]'],
  [/<a\b[^>]*\bhref=["'\s]*([^\s"'>]+)[^>]*>([^]+?)<\/a>/gi, '[url=$1]$2[/url]'],
  [/<h([1-6])([^>]*)>([^]*?)<\/h\1>/gi, (_, level, attributes, text) => heading(level, attributes, text)],
];

export function htmlToCode(html: string): string {
  let text = html;
  for (const [tag, becomes] of steps) text = text.replace(tag, becomes as string);
  text = searchTag(text, 'font', ofFont);
  text = searchTag(text, 'div', (attributes, content) => ofStyle(attributes, content, true));
  text = searchTag(text, 'span', (attributes, content) => ofStyle(attributes, content, false));
  text = searchTag(text, 'ol', (attributes, content) => `[list=${typeOf(attributes)}]${items(content)}[/list]`);
  text = searchTag(text, 'ul', (_, content) => `[list]${items(content)}[/list]`);
  return text
    .replaceAll('&nbsp;', ' ')
    .replace(/<br\b[^>]*>/gi, '\n')
    .replace(/<[^>]*>/g, '')
    .replaceAll('&amp;', '&')
    .replaceAll('&quot;', '"')
    .replaceAll('&lt;', '<')
    .replaceAll('&gt;', '>')
    .replace(/\s+(?=\[t[dr][^\]]*\])/gi, '')
    .replace(/(?<=\[\/t[dr]\])\s+/gi, '');
}

type Rule = (attributes: string, content: string) => string;

/** From the last tag backwards, so that what stands within another is turned first. */
function searchTag(html: string, name: string, rule: Rule) {
  const opening = new RegExp(`<${name}(?=[\\s>])`, 'gi');
  let text = html;
  let limit = Infinity;
  for (;;) {
    const start = [...text.matchAll(opening)].findLast(({index}) => index < limit)?.index;
    if (start === undefined) return text;
    const end = text.indexOf('>', start);
    const closing = new RegExp(`</${name}>`, 'i').exec(text.slice(end));
    if (end < 0 || !closing) return text;
    const before = text.slice(0, start);
    const result = rule(text.slice(start + 1 + name.length, end), text.slice(end + 1, end + closing.index));
    // A first line that stands in no block of its own ends here.
    const isFirst = name === 'div' && before !== '' && !/<\/(div|p)>/i.test(before);
    text = before + (isFirst ? '\n' : '') + result + text.slice(end + closing.index + closing[0].length);
    limit = start;
  }
}

const wrap = (tag: string, value: string, content: string) => `[${tag}=${value}]${content}[/${tag}]`;

function ofFont(given: string, content: string) {
  let attributes = given.toLowerCase();
  let text = content;
  for (const [key, tag] of [
    ['size=', 'size'],
    ['background-color:', 'backcolor'],
    ['color=', 'color'],
    ['color:', 'color'],
    ['face=', 'font'],
    ['font-family:', 'font'],
  ]) {
    if (!attributes.includes(key)) continue;
    text = wrap(tag, bareValue(attributes, key), text);
    // Its second half would be taken for the colour of the text.
    if (tag === 'backcolor') attributes = attributes.replace(key, '');
  }
  return text;
}

function ofStyle(given: string, content: string, isBlock: boolean) {
  let attributes = given.toLowerCase();
  const end = isBlock ? '\n' : '';
  if (attributes.includes('caret-color')) return content + end;
  let text = content;
  const value = (key: string) => (attributes.includes(key) ? findValue(attributes, key) : '');
  const mark = (key: string, word: string, tag: string) => {
    if (value(key).includes(word)) text = `[${tag}]${text}[/${tag}]`;
  };
  mark('font-weight:', 'bold', 'b');
  mark('font-style:', 'italic', 'i');
  mark('text-decoration:', 'underline', 'u');
  mark('text-decoration:', 'line-through', 'strike');
  if (value('background-color:')) text = wrap('backcolor', value('background-color:'), text);
  attributes = attributes.replace('background-color:', '');
  if (value('color:')) text = wrap('color', value('color:'), text);
  if (value('font-family:')) text = wrap('font', value('font-family:'), text);
  if (value('font-size:')) text = wrap('size', String(sizeChange(value('font-size:'))), text);
  const aligned = [value('align='), value('text-align:')].filter(Boolean);
  for (const side of aligned) text = wrap('align', side, text);
  const [indent, more] = value('margin-left:').match(/\d+/g) ?? [];
  const levels = indent && !more ? Math.ceil(Number(indent) / 40) : 0;
  text = '[blockquote]'.repeat(levels) + text + '[/blockquote]'.repeat(levels);
  return aligned.length ? text : text + end;
}

const typeOf = (attributes: string) =>
  /^[aA1]$/.test(findValue(attributes, 'type=')) ? findValue(attributes, 'type=') : '1';
const items = (content: string) => content.replace(/<li\b[^>]*>/gi, '[li]').replace(/<\/li>/gi, '[/li]');

/** What stands behind a key, with or without quotes. */
function findValue(attributes: string, key: string) {
  const at = attributes.indexOf(key);
  return at < 0 ? '' : (/^ *["']?([^"';]*)/.exec(attributes.slice(at + key.length))?.[1] ?? '');
}

function bareValue(attributes: string, key: string) {
  const rest = attributes.slice(attributes.indexOf(key) + key.length).replace(/^["\s]/, '');
  return /^(?:rgb\([^)]*\)|[^\s"]*)/.exec(rest)![0];
}

const NAMES = ['x-small', 'small', 'medium', 'large', 'x-large', 'xx-large', '-webkit-xxx-large'];
/** Each size ends below the next one. */
const LIMITS: Record<string, number[]> = {
  px: [13, 16, 18, 24, 32, 48],
  pt: [9.5, 12, 14, 18, 24, 36],
  em: [0.8, 1, 1.2, 1.5, 2, 3],
};

/** From 1 to 7, of which 3 is the usual one. */
function sizeChange(value: string) {
  if (NAMES.includes(value)) return NAMES.indexOf(value) + 1;
  const [, digits, unit] = /^(\d+)(px|pt|em)?/.exec(value) ?? [];
  if (!digits) return 2;
  if (!unit) return Number(digits);
  const above = LIMITS[unit].findIndex(limit => limit > Number(digits));
  return above < 0 ? 7 : above + 1;
}
