/*
 * Checks how HTML becomes text, links and pictures on the screen, and calls parseHtml and
 * pictureLink directly where no drawing is needed. The drawing helper keeps the pages that
 * pictures ask for in a shared list, which it empties on each call, so a test has to draw first
 * and read the list afterwards.
 */
import {draw, findTarget, pass, press, shown} from '../../../testing/screen.tsx';
import {Text} from 'react-native';
import {expect, test} from 'vitest';
import {addPages} from '../../../testing/pages.ts';
// Loaded before time stands still.
import './Fragment.tsx';
import {DomainUtil} from '../../network/DomainUtil.ts';
import {parseHtml} from '../../../../markup/parseHtml.ts';
import {pictureLink} from './pictureLink.ts';
import {RichText} from '../RichText.tsx';

// The picture test below needs this: pictureLink gives back a page only when it is registered.
addPages({help: {screen: () => null}});

const opened: unknown[] = [];
/**
 * A fixed width is given because Fragment leaves pictures out while its width is 0. The loop lets
 * pending work run until no progress bar is left; before that the text may not be there yet.
 */
const show = async (html: string) => {
  opened.length = 0;
  await draw(<RichText html={html} width={300} gotoPage={(...link) => opened.push(link)} />);
  while (document.querySelector('[role=progressbar]')) await pass(0);
};

// Each row holds a name, the HTML and the text that a reader should see. In "empty lines" the
// break after "a" only ends its line, while a paragraph of one break becomes a no-break space, so
// that it keeps its height.
test.each([
  ['scripts, styles and comments', 'a<script>alert("x</p>")</script><style>p{}</style><!-- <b>n</b> -->b', 'ab'],
  ['unknown elements lend their text', '<form action="/x"><blink onclick="x()">a</blink><input value="v"></form>', 'a'],
  [
    'signs by name and number',
    'a &lt;b&gt; &amp;amp; &#20013;&#x6587; &constructor; &nope;',
    'a <b> &amp; 中文 &constructor; &nope;',
  ],
  ['a sign that opens no tag', '1 < 2 > 0', '1 < 2 > 0'],
  ['white space', '  a \n\t <b> b</b>  <i></i> c  ', 'a b c'],
  ['empty lines', '<p>a<br></p> <p><br></p><p>b<br><br></p>', 'a\u00A0b\n\u00A0'],
  ['numbered items without end tags', '<ol start=3><li>a<li>b</ol>', '3.a4.b'],
  ['items with a line to each', '<ul><br><li>a</li><br><li>b</li><br></ul>', '•a•b'],
  ['a tag that never ends', 'a<img src="x', 'a'],
])('%s', async (_, html, text) => {
  await show(html);
  expect(shown()).toBe(text);
  expect(document.body.querySelector('script, style, form, input')).toBeNull();
});

test('a page draws what only it knows, each once and in order, and nobody reads the rest of its data', async () => {
  const asked: string[] = [];
  const html = '<p>甲<b>乙<img src="a.png"></b></p><paipan>{"id": 1}</paipan><vote>[2]</vote><topic>丙</topic>';
  await draw(
    <RichText
      html={html}
      width={300}
      drawNode={node => {
        // Texts are answered before the tag is noted, so the list below holds elements alone.
        if (typeof node === 'string') return node === '甲' ? <Text>〔付费〕</Text> : undefined;
        asked.push(node.tag);
        return {img: <Text>〔图〕</Text>, paipan: <Text>〔盘〕</Text>}[node.tag];
      }}
    />,
  );
  await pass(0);
  // Fragment asks again whenever it is rendered, so just the first round of six is compared. The
  // vote is asked about too, but its content starts like JSON and is left out.
  expect(asked.slice(0, 6)).toEqual(['p', 'b', 'img', 'paipan', 'vote', 'topic']);
  expect(shown()).toBe('〔付费〕乙〔图〕〔盘〕丙');
});

test('links lead out of the app only by harmless schemes', async () => {
  await show('<a href="https://example.org">a</a><a href="javascript:alert(1)">b</a>');
  expect([...document.querySelectorAll('[role=link]')].map(link => link.textContent)).toEqual(['a']);
});

test('a picture opens the page that it names, with every pair as it stands', async () => {
  await show(
    '<img alt="帮助" src="/a.png?page=help&id=3&q=%20?page=other"><img alt="无" src="/b.png?page=constructor">',
  );
  await press('帮助');
  // The link ends at the second "?", so "page=other" is dropped, and "%20" is not decoded.
  expect(opened).toEqual([['help', {page: 'help', id: '3', q: '%20'}]]);
  // "constructor" is a property that every plain object inherits, not a registered page, so this
  // picture is drawn without a press target.
  expect(findTarget('无')).toBeUndefined();
});

// An empty address means that nothing is loaded. Browsers read a backslash like a slash, and
// whatever stands before "@" is a user name, so those rows name another host despite how they
// begin.
test.each([
  ['/a.png', DomainUtil.getImgUrl('/a.png')],
  [DomainUtil.getImgUrl('/a.png'), DomainUtil.getImgUrl('/a.png')],
  ['http://stranger.example/a.png', ''],
  ['//stranger.example/a.png', ''],
  ['/\\stranger.example/a.png', ''],
  ['https:stranger.example/a.png', ''],
  [`${DomainUtil.getImgUrl('/').slice(0, -1)}@stranger.example/a.png`, ''],
  ['javascript:alert(1)', ''],
  [undefined, ''],
])('the picture at %s is loaded from "%s"', (source, address) => {
  expect(pictureLink(source).address).toBe(address);
});

test('hostile nesting neither hangs nor overflows', () => {
  const deep = '<div>'.repeat(50_000);
  const quotes = '<a "'.repeat(50_000);
  const start = performance.now();
  // All 50,000 elements lie within the first one, and the parser stops nesting at its depth limit.
  expect(parseHtml(deep)).toHaveLength(1);
  parseHtml(quotes);
  parseHtml(`${'<script>'.repeat(50_000)}</script>`);
  expect(performance.now() - start).toBeLessThan(2000);
});

test('a text of empty lines holds up its page no longer than another', async () => {
  await show(`<p>a${'<br>'.repeat(3000)}b</p>`);
  expect(shown()).toBe(`a${'\n'.repeat(3000)}b`);
  // The 3000 breaks are joined into one run; an element for each would go far beyond this bound.
  expect(document.body.querySelectorAll('*').length).toBeLessThan(100);
});
