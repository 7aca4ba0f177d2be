import {type ReactNode, useMemo, useState} from 'react';
import {Linking, StyleSheet, type TextStyle, View} from 'react-native';
import {colours, type as sizes} from '../../skins/look.ts';
import {AdaptorText} from '../AdaptorText.tsx';
import {FittedImage} from '../pictures/FittedImage.tsx';
import {Press} from '../Press.tsx';
import {type Element, type Node, parseHtml} from '../../../../markup/parseHtml.ts';
import {pictureLink} from './pictureLink.ts';
import type {RichTextProps} from './RichTextProps.ts';
import {writtenStyle} from './writtenStyle.ts';

const bold: TextStyle = {fontWeight: '700'};
const italic: TextStyle = {fontStyle: 'italic'};
const underlined: TextStyle = {textDecorationLine: 'underline'};
const struck: TextStyle = {textDecorationLine: 'line-through'};
const plain: TextStyle = {};
/** Read when a text is drawn: the theme may be another by then. */
const lookOf = (tag: string): TextStyle | undefined => (tag === 'a' ? {color: colours.accentStrong} : INLINE.get(tag));

/** Elements that stand within a line, and how they look. */
const INLINE = new Map<string, TextStyle>([
  ['a', plain],
  ['b', bold],
  ['strong', bold],
  ['i', italic],
  ['em', italic],
  ['u', underlined],
  ['ins', underlined],
  ['s', struck],
  ['del', struck],
  ['strike', struck],
  ['mark', {backgroundColor: colours.goldSoft}],
  ['code', {backgroundColor: colours.ground}],
  // The last ones are our forum's own.
  ...'br span font small sub sup label abbr time wbr text size color backcolor'
    .split(' ')
    .map((tag): [string, TextStyle] => [tag, plain]),
]);
/** Blocks of HTML, whose content is always text. */
const HTML = new Set(
  (
    'address article aside blockquote center dd details div dl dt figcaption figure footer form header li main nav ol p pre ' +
    'section summary table tbody td tfoot th thead tr ul h1 h2 h3 h4 h5 h6'
  ).split(' '),
);
/** How much larger than the text. */
const HEADINGS = new Map([
  ['h1', 1.4],
  ['h2', 1.2],
  ['h3', 1.1],
  ['h4', 1],
  ['h5', 1],
  ['h6', 1],
]);

type Inherited = {text: TextStyle; link?: string};
type Run = {text: string; style: TextStyle; link?: string};
type Draw = RichTextProps & {base: TextStyle; width: number};
/** Elements that the page draws itself. */
type Drawn = Element & {view: ReactNode};

/**
 * Draws an HTML text with our own views. Elements that are not known here lend their content and nothing else, so none of the
 * text is ever run.
 */
export function Fragment(props: RichTextProps) {
  const {html, gap} = props;
  const [measured, setMeasured] = useState(0);
  const width = props.width ?? measured;
  const nodes = useMemo(() => parseHtml(html), [html]);
  const base: TextStyle = {
    fontSize: sizes.body,
    lineHeight: 26,
    color: colours.ink,
    ...StyleSheet.flatten(props.textStyle),
  };
  const prepared = prepare(nodes, props);
  return (
    <View style={{width: props.width ?? '100%', gap}} onLayout={event => setMeasured(event.nativeEvent.layout.width)}>
      {blocks(prepared, {text: base}, {...props, base, width})}
    </View>
  );
}

/** Asks the page for each node once, in reading order: pictures are counted by it. */
const prepare = (nodes: readonly Node[], rules: Pick<RichTextProps, 'drawNode' | 'only' | 'keeps'>): Node[] =>
  nodes.flatMap((written): Node[] => {
    const {drawNode, only, keeps = ['src']} = rules;
    let node = written;
    if (only && typeof node !== 'string') {
      if (!only.has(node.tag)) return isData(node) ? [] : prepare(node.children, rules);
      const kept = Object.entries(node.attributes).filter(
        ([name, value]) => keeps.includes(name) && (name !== 'href' || /^https?:\/\//i.test(value)),
      );
      node = {...node, attributes: Object.fromEntries(kept)};
    }
    const view = drawNode?.(node);
    if (view !== undefined) {
      const drawn: Drawn = {tag: 'drawn', attributes: {}, children: [], view};
      return [drawn];
    }
    if (typeof node === 'string') return [node];
    return isData(node) ? [] : [{...node, children: prepare(node.children, rules)}];
  });

/** Features write charts and the like into their texts, as an element around JSON. It is no text for readers. */
const isData = ({tag, children: [first]}: Element) =>
  !INLINE.has(tag) && !HTML.has(tag) && typeof first === 'string' && /^\s*[[{]/.test(first);

const isInline = (node: Node): boolean =>
  typeof node === 'string' || (INLINE.has(node.tag) && node.children.every(isInline));

/** Lines and blocks in their order; neighbours that stand within a line flow together. */
function blocks(nodes: Node[], inherited: Inherited, draw: Draw): ReactNode[] {
  const drawn: ReactNode[] = [];
  let line: Node[] = [];
  const endLine = () => {
    const runs = flow(line, inherited);
    if (runs.length) drawn.push(<Line key={drawn.length} runs={runs} text={inherited.text} draw={draw} />);
    line = [];
  };
  for (const node of nodes) {
    if (isInline(node)) line.push(node);
    else {
      endLine();
      drawn.push(<View key={drawn.length}>{block(node as Element, inherited, draw)}</View>);
    }
  }
  endLine();
  return drawn;
}

function block(element: Element, inherited: Inherited, draw: Draw): ReactNode {
  const {tag, attributes, children} = element;
  if ('view' in element) return (element as Drawn).view;
  if (tag === 'img') return <Picture src={attributes.src} alt={attributes.alt} draw={draw} />;
  if (tag === 'hr') return <View style={styles.rule} />;
  const scale = HEADINGS.get(tag);
  const {fontSize = sizes.body, lineHeight = 26} = draw.base;
  const text = {
    ...inherited.text,
    ...lookOf(tag),
    ...(scale && {fontSize: fontSize * scale, lineHeight: lineHeight * scale, fontWeight: '600', color: colours.ink}),
    ...writtenStyle(attributes),
  } as TextStyle;
  const inside = {text, link: (tag === 'a' && attributes.href) || inherited.link};
  if (tag === 'ul' || tag === 'ol') {
    return (
      <View style={styles.list}>
        <List list={element} inherited={inside} draw={draw} />
      </View>
    );
  }
  const content = blocks(children, inside, draw);
  if (tag === 'blockquote') return <View style={styles.quote}>{content}</View>;
  if (tag === 'tr') {
    return (
      <View style={styles.tableRow}>
        {content.map((cell, at) => (
          <View key={at} style={styles.cell}>
            {cell}
          </View>
        ))}
      </View>
    );
  }
  return scale ? <View style={styles.heading}>{content}</View> : content;
}

function List({list, inherited, draw}: {list: Element; inherited: Inherited; draw: Draw}) {
  let number = (Number.parseInt(list.attributes.start ?? '1', 10) || 1) - 1;
  return list.children.map((item, index) => {
    // Lines between items only part them in their source.
    if (typeof item === 'string' || item.tag === 'br') return null;
    // Editors put a list within a list straight into it.
    const isItem = item.tag === 'li';
    if (isItem) number++;
    return (
      <View key={index} style={styles.item}>
        <AdaptorText style={[inherited.text, styles.mark]}>
          {isItem && (list.tag === 'ol' ? `${number}.` : '•')}
        </AdaptorText>
        <View style={styles.itemText}>{blocks(isItem ? item.children : [item], inherited, draw)}</View>
      </View>
    );
  });
}

function Picture({src, alt, draw}: {src?: string; alt?: string; draw: Draw}) {
  const {address, page, params} = pictureLink(src);
  if (!address) return null;
  // A picture keeps the measures that it is first drawn with.
  if (!draw.width) return null;
  const picture = <FittedImage source={{uri: address}} width={draw.width} resizeMode="contain" aria-label={alt} />;
  const {gotoPage, openPicture} = draw;
  if (openPicture) {
    return (
      <Press aria-label={alt || '看大图'} style={styles.picture} onPress={() => openPicture(address)}>
        {picture}
      </Press>
    );
  }
  if (!page || !gotoPage) return <View style={styles.picture}>{picture}</View>;
  return (
    <Press role="link" aria-label={alt || '打开'} style={styles.picture} onPress={() => gotoPage(page, {...params})}>
      {picture}
    </Press>
  );
}

const openOutside = (link: string) => void Linking.openURL(link).catch(() => {});

function Line({runs, text, draw: {openLink, byApp}}: {runs: Run[]; text: TextStyle; draw: Draw}) {
  return (
    <AdaptorText selectable style={text}>
      {runs.map(({text: words, style, link}, index) => {
        const open = openLink ?? (/^(https?:\/\/|mailto:|tel:)/i.test(link ?? '') ? openOutside : undefined);
        return (
          <AdaptorText
            byPeople={!byApp}
            key={index}
            style={style}
            {...(link && open && {role: 'link', onPress: () => open(link)})}
          >
            {words}
          </AdaptorText>
        );
      })}
    </AdaptorText>
  );
}

/** The texts of one paragraph with white space as browsers treat it. A paragraph of a single line break is an empty line. */
function flow(nodes: Node[], inherited: Inherited): Run[] {
  const runs: Run[] = [];
  const collect = (node: Node, {text, link}: Inherited) => {
    if (typeof node === 'string') return void runs.push({text: node.replace(/[ \t\r\n\f]+/g, ' '), style: text, link});
    if (node.tag === 'br') return void runs.push({text: '\n', style: text});
    const style = {...text, ...lookOf(node.tag), ...writtenStyle(node.attributes)};
    for (const child of node.children) collect(child, {text: style, link: node.attributes.href ?? link});
  };
  for (const node of nodes) collect(node, inherited);

  let afterSpace = true;
  for (const run of runs) {
    if (afterSpace) run.text = run.text.replace(/^ /, '');
    if (run.text) afterSpace = /[ \n]$/.test(run.text);
  }
  const shown = runs.filter(run => run.text);
  while (shown.at(-1)?.text === ' ') shown.pop();
  if (shown.at(-1)?.text === '\n') {
    // The last break only ends its line; a line that holds nothing else needs something to stand on.
    const end = shown.pop()!;
    if (!shown.length || shown.at(-1)!.text === '\n') shown.push({...end, text: '\u00A0'});
  }
  const last = shown.at(-1);
  if (last) last.text = last.text.replace(/ $/, '');
  return withGaps(shown);
}

/** Each run is drawn by itself. Thousands of empty lines are one, or their page would stand still for seconds. */
function withGaps(runs: readonly Run[]) {
  const drawn: Run[] = [];
  let gap: Run | undefined;
  for (const run of runs) {
    const isBreak = run.text === '\n';
    if (isBreak && gap) gap.text += '\n';
    else drawn.push(run);
    gap = isBreak ? (gap ?? run) : undefined;
  }
  return drawn;
}

const styles = StyleSheet.create({
  // Writers part paragraphs by empty lines, but not what looks different anyway.
  picture: {alignSelf: 'center', marginVertical: 8},
  heading: {marginTop: 8, marginBottom: 4},
  rule: {height: 1, backgroundColor: colours.hairline, marginVertical: 12},
  quote: {borderLeftWidth: 3, borderLeftColor: colours.outline, paddingLeft: 12, marginVertical: 6},
  list: {gap: 4, marginVertical: 6},
  item: {flexDirection: 'row'},
  itemText: {flex: 1},
  mark: {width: 24},
  tableRow: {flexDirection: 'row', borderBottomWidth: 1, borderColor: colours.hairline},
  cell: {flex: 1, padding: 6},
});
