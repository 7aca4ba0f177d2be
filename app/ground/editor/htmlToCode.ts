import {type Element, type Node, parseHtml} from '../../../markup/parseHtml.ts';
import {typed} from '../../../markup/typed.ts';

const SAME = new Map<string, string>([
  ...['b', 'i', 'u', 'strike', 'sub', 'sup', 'pre'].map((tag): [string, string] => [tag, tag]),
  ['strong', 'b'],
  ['em', 'i'],
  ['s', 'strike'],
]);

/** Turns the editor's HTML into forum markup: words with tags in square brackets, one line to a line. */
export function htmlToCode(html: string): string {
  /** Whether words stand in the present line. Blocks begin a line of their own, and end it. */
  let isLineOpen = false;

  const codeOf = (nodes: readonly Node[]) => nodes.map(code).join('');

  function code(node: Node): string {
    if (typeof node !== 'string') return (Object.hasOwn(blocks, node.tag) ? blocks[node.tag] : inline)(node);
    const words = node.replace(/\r?\n/g, '').replaceAll('\u00A0', ' ');
    isLineOpen ||= words !== '';
    return typed(words);
  }

  const lineEnd = () => {
    const end = isLineOpen ? '\n' : '';
    isLineOpen = false;
    return end;
  };
  /** Blocks that are blocks in the markup, too, and need no end of line around them. */
  const block = (content: () => string) => {
    isLineOpen = false;
    const inside = content();
    isLineOpen = false;
    return inside;
  };

  const blocks: Record<string, (element: Element) => string> = {
    br: () => {
      isLineOpen = false;
      return '\n';
    },
    hr: () => block(() => '[hr]'),
    p: ({attributes, children}) =>
      block(() => {
        const marks = Object.entries(attributes).filter(([name]) => !name.startsWith('on'));
        const given = marks.map(([name, value]) => `${name}="${value.replace(/["[\]]/g, '')}"`).join(' ');
        return `[p${given && `=${given}`}]${codeOf(children)}[/p]`;
      }),
    blockquote: ({children}) => block(() => `[blockquote]${codeOf(children)}[/blockquote]`),
    li: ({children}) => block(() => `[li]${codeOf(children).replace(/\n$/, '')}[/li]`),
    ul: ({children}) => block(() => `[list]${codeOf(children)}[/list]`),
    ol: ({attributes: {type = ''}, children}) =>
      block(() => `[list=${/^[a1]$/i.test(type) ? type : 1}]${codeOf(children)}[/list]`),
    div(element) {
      const before = lineEnd();
      const [content, side] = styled(element, codeOf(element.children));
      if (!side) return before + content + lineEnd();
      isLineOpen = false;
      return `${before}[align=${side}]${content}[/align]`;
    },
  };
  for (const level of [1, 2, 3, 4, 5, 6]) {
    blocks[`h${level}`] = ({attributes, children}) => {
      const before = lineEnd();
      const words = marked('size', marked('b', codeOf(children)), 7 - level);
      const side = sideOf(attributes);
      if (!side) return before + words + lineEnd();
      isLineOpen = false;
      return `${before}[align=${side}]${words}[/align]`;
    };
  }

  function inline(element: Element): string {
    const {tag, attributes, children} = element;
    if (tag === 'img') {
      const picture = pictureCode(attributes);
      isLineOpen ||= picture !== '';
      return picture;
    }
    // When a line is moved, browsers put the look of its words on whatever mark stands next to them.
    const [content] = styled(element, codeOf(children));
    const same = SAME.get(tag);
    if (same) return marked(same, content);
    if (tag === 'a' && attributes.href && content) {
      const [, address] = /^mailto:(.*)/i.exec(attributes.href) ?? [];
      const link = (address ?? attributes.href).replaceAll('[', '%5B').replaceAll(']', '%5D');
      return marked(address === undefined ? 'url' : 'email', content, link);
    }
    return content;
  }

  return codeOf(parseHtml(html));
}

/** A mark around nothing but ends of lines would only be in the way of the next writer. */
const marked = (tag: string, content: string, value?: string | number) =>
  /^\n*$/.test(content) ? content : `[${tag}${value === undefined ? '' : `=${value}`}]${content}[/${tag}]`;

function pictureCode({smile = '', type = '', src = ''}: Record<string, string>) {
  if (/^\d+$/.test(smile)) return `[s:${smile}]`;
  const [, kind, number] = /^(attachment|upload)_(\d+)$/.exec(type) ?? [];
  if (kind) return `[${kind}=${number}]`;
  return src && !src.startsWith('data:image/png;base64,') ? `[img]${src.replaceAll('[', '%5B')}[/img]` : '';
}

const rulesOf = (style = '') =>
  new Map(
    style
      .toLowerCase()
      .split(';')
      .map(rule => {
        const [name, ...value] = rule.split(':');
        return [name.trim(), value.join(':').replace(/["']/g, '').trim()];
      }),
  );

const sideOf = ({align, style}: Record<string, string>) => rulesOf(style).get('text-align') || align?.toLowerCase();

/** The marks that an element puts around its content, and the side on which it stands. Later marks stand around earlier ones. */
function styled({tag, attributes}: Element, written: string): [content: string, side?: string] {
  const rules = rulesOf(attributes.style);
  // The browser adds its own look to what is joined with the line above. Nobody has chosen that.
  if (rules.has('caret-color')) return [written];
  let content = written;
  const mark = (name: string, value: string | number | undefined) => {
    if (value) content = marked(name, content, value);
  };
  if (tag === 'font') mark('size', attributes.size);
  if (/bold/.test(rules.get('font-weight') ?? '')) content = marked('b', content);
  if (/italic/.test(rules.get('font-style') ?? '')) content = marked('i', content);
  const decoration = rules.get('text-decoration') ?? '';
  if (decoration.includes('underline')) content = marked('u', content);
  if (decoration.includes('line-through')) content = marked('strike', content);
  mark('backcolor', rules.get('background-color'));
  mark('color', attributes.color?.toLowerCase() || rules.get('color'));
  mark('font', attributes.face?.toLowerCase() || rules.get('font-family'));
  if (rules.has('font-size')) mark('size', sizeChange(rules.get('font-size')!));
  const [indent, more] = rules.get('margin-left')?.match(/\d+/g) ?? [];
  if (indent && !more)
    for (let level = 0; level < Math.min(Number(indent) / 40, 10); level++) content = marked('blockquote', content);
  return [content, tag === 'div' ? sideOf(attributes) : undefined];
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
