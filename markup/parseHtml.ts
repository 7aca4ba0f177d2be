import {Parser} from 'htmlparser2';

export type Element = {tag: string; attributes: Record<string, string>; children: Node[]};
export type Node = Element | string;

/** Their content is no text for readers. */
const SILENT = new Set('script style title head template iframe object noscript textarea select svg math'.split(' '));
/** Deeper than anybody writes; what lies deeper is drawn as if it lay here. */
const DEPTH = 60;

/** The parser looks through all open tags for each closing one. A limit for them keeps every text quick. */
class ShallowParser extends Parser {
  private readonly open: readonly unknown[];
  private isTooDeep = false;

  constructor(open: readonly unknown[], ...given: ConstructorParameters<typeof Parser>) {
    super(...given);
    this.open = open;
  }

  override onopentagname(start: number, end: number) {
    this.isTooDeep = this.open.length > DEPTH;
    super.onopentagname(start, end);
  }

  override onclosetag(start: number, end: number) {
    this.isTooDeep = false;
    super.onclosetag(start, end);
  }

  protected override isVoidElement(name: string) {
    return this.isTooDeep || super.isVoidElement(name);
  }
}

/** Reads an HTML fragment as forgivingly as browsers do. The caller that draws it decides which parts may be shown. */
export function parseHtml(html: string): Node[] {
  const root: Element = {tag: '', attributes: {}, children: []};
  const open = [root];
  const parser = new ShallowParser(
    open,
    {
      onopentag(tag, attributes) {
        const element = {tag, attributes, children: []};
        if (!SILENT.has(tag)) open.at(-1)!.children.push(element);
        open.push(element);
      },
      onclosetag: () => void open.pop(),
      ontext(text) {
        const {children} = open.at(-1)!;
        // Signs that are written by their names come one by one.
        if (typeof children.at(-1) === 'string') children[children.length - 1] += text;
        else children.push(text);
      },
    },
    {recognizeSelfClosing: true},
  );
  parser.end(html);
  return root.children;
}
