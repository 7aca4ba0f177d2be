/*
 * Checks both directions of the forum markup: `htmlToCode` makes bracket tags from the editor's
 * HTML, and `bbcodeToHtml` makes HTML from the tags. One text goes out and back, two tables hold
 * the edge cases of each direction, and one test sends typed brackets and entities through both.
 * Nearly everything is compared as an exact string, so a moved line end, another nesting of marks
 * or a different letter case fails. No state is shared between the cases.
 */
import {expect, test} from 'vitest';
import {bbcodeToHtml} from '../../../markup/bbcodeToHtml.ts';
import {parseHtml} from '../../../markup/parseHtml.ts';
import {htmlToCode} from './htmlToCode.ts';

test('what the toolbar makes is kept line by line, and comes back', () => {
  // The first line stands bare and the later ones in a `div` each, and colours are font tags, as
  // the page asks for with `defaultParagraphSeparator` and `styleWithCSS`.
  const html =
    '<b>Hello</b><div><font color="#F20000">red</font></div><div><br></div><div style="text-align: center;">mid</div><ol><li>one</li><li>two</li></ol>';
  // The empty entry is the `div` with only a `br`: the `br` gives one line end and closes the
  // line, so the `div` adds none. `[align]` and `[list=1]` share an entry because both are blocks
  // in the markup and need no line end between them. The colour comes out in lower case.
  const code = [
    '[b]Hello[/b]',
    '[color=#f20000]red[/color]',
    '',
    '[align=center]mid[/align][list=1][li]one[/li][li]two[/li][/list]',
  ].join('\n');
  expect(htmlToCode(html)).toBe(code);
  // The way back gives other HTML than the toolbar made: lines end in `br` instead of standing in
  // a `div`, and the side is an `align` attribute. `sideOf` reads that attribute as well as the
  // style, so the side survives when the text is edited again.
  expect(bbcodeToHtml(code)).toBe(
    '<b>Hello</b><br /><font color="#f20000">red</font><br /><br /><div align="center">mid</div><ol type="1"><li>one</li><li>two</li></ol>',
  );
});

// An `h2` gets size 7 - 2 = 5, and `x-large` is the fifth name, so 5 too. Styles are applied
// before the element's own tag, which is why `[b]` ends up outside `[size=5]`. A margin of 80px
// makes 80 / 40 = 2 quotes, and 0px none. `caret-color` discards the whole style, the blue
// included. Marks around a lone `br` are dropped, leaving just its line end. A list without a
// `type` becomes `[list=1]`, whatever its `start`. For a picture, a numbered `type` goes before
// its `src`.
test.each([
  ['<h2>Title</h2>', '[size=5][b]Title[/b][/size]\n'],
  [
    '<span style="font-size: x-large; color: rgb(242, 0, 0);">X</span>',
    '[size=5][color=rgb(242, 0, 0)]X[/color][/size]',
  ],
  ['<b style="font-size: x-large;">X</b>', '[b][size=5]X[/size][/b]'],
  ['<span style="caret-color: red; color: blue">X</span>', 'X'],
  ['<div style="margin-left: 80px">X</div>', '[blockquote][blockquote]X[/blockquote][/blockquote]\n'],
  ['<div style="margin-left: 0px">X</div>', 'X\n'],
  ['<div>X</div><div><font size="5"><b><br></b></font></div><div>Y</div>', 'X\n\nY\n'],
  ['<ol type="a"><li>X</li></ol>', '[list=a][li]X[/li][/list]'],
  ['<ol start="3"><li>X</li></ol>', '[list=1][li]X[/li][/list]'],
  ['a&nbsp;b &lt; c', 'a b < c'],
  ['<img src="data:image/jpeg;base64,AA" type="attachment_2">', '[attachment=2]'],
  ['<a href="mailto:a@b.c">m</a><a href="https://x.y">l</a>', '[email=a@b.c]m[/email][url=https://x.y]l[/url]'],
  ['<img src="x.png" onerror="alert(1)"><script>alert(1)</script>', '[img]x.png[/img]'],
])('%s is kept as %s', (html, code) => expect(htmlToCode(html)).toBe(code));

test('what looks like a mark stays what was typed', () => {
  // This is written as `innerHTML` gives it: `&lt;i&gt;` is a typed `<i>`, and `&amp;lt;` is
  // somebody typing the four characters `&lt;`.
  const typed = '[b]大吉[/b] [size=5] &lt;i&gt;x&lt;/i&gt; &amp;lt; &amp;copy; &amp;#91; [图] a&lt;b';
  const shown = parseHtml(bbcodeToHtml(htmlToCode(`<b>断：</b>${typed}`)));
  // Only the real `<b>` becomes an element. Everything typed has to arrive as one string with
  // exactly one level of escaping removed: `&amp;lt;` ends as `&lt;`, and a `<` here would mean it
  // was decoded twice.
  expect(shown).toEqual([
    {tag: 'b', attributes: {}, children: ['断：']},
    '[b]大吉[/b] [size=5] <i>x</i> &lt; &copy; &#91; [图] a<b',
  ]);
});

// A bare `&` is escaped, but an entity such as `&copy;` is left alone, and tags within `[code]`
// stay as words. A value outside the known sides, like `middle`, leaves its tag unchanged. A video
// is drawn as its poster, `P`, and not as its source. Line ends within lists become `<br />` too.
// A quotation mark in a picture's address turns into `&quot;`, so the address can't end its
// attribute early.
test.each([
  ['a & b &copy;', 'a &amp; b &copy;'],
  ['[code][b]x[/b][/code]', '[code][b]x[/b][/code]'],
  ['[align=middle]x', '[align=middle]x'],
  ['[video src="S" poster="P"]X[/video]', '<img src="P" alt="" width="100%"/>'],
  ['[list]\n[li]x[/li][/list]', '<ul><br /><li>x</li></ul>'],
  ['[list=1]\n[li]x[/li]\n[/list]', '<ol type="1"><br /><li>x</li><br /></ol>'],
  ['[img]x" onerror="alert(1)[/img]', '<img src="x&quot; onerror=&quot;alert(1)" border="0" />'],
])('%s opens as %s', (code, html) => expect(bbcodeToHtml(code)).toBe(html));
