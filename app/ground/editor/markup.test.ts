import {expect, test} from 'vitest';
import {bbcodeToHtml} from './bbcodeToHtml.ts';
import {htmlToCode} from './htmlToCode.ts';

test('what the toolbar makes is kept line by line, and comes back', () => {
  const html =
    '<b>Hello</b><div><font color="#F20000">red</font></div><div><br></div><div style="text-align: center;">mid</div><ol><li>one</li><li>two</li></ol>';
  const code = [
    '[b]Hello[/b]',
    '[color=#f20000]red[/color]',
    '',
    '[align=center]mid[/align][list=1][li]one[/li][li]two[/li][/list]',
  ].join('\n');
  expect(htmlToCode(html)).toBe(code);
  expect(bbcodeToHtml(code)).toBe(
    '<b>Hello</b><br /><font color="#f20000">red</font><br /><br /><div align="center">mid</div><ol type="1"><li>one</li><li>two</li></ol>',
  );
});

test.each([
  ['<h2>Title</h2>', '[size=5][b]Title[/b][/size]\n'],
  [
    '<span style="font-size: x-large; color: rgb(242, 0, 0);">X</span>',
    '[size=5][color=rgb(242, 0, 0)]X[/color][/size]',
  ],
  ['<span style="caret-color: red; color: blue">X</span>', 'X'],
  ['<div style="margin-left: 80px">X</div>', '[blockquote][blockquote]X[/blockquote][/blockquote]\n'],
  ['<div style="margin-left: 0px">X</div>', 'X\n'],
  ['<div>X</div><div><font size="5"><b><br></b></font></div><div>Y</div>', 'X\n\nY\n'],
  ['<ol type="a"><li>X</li></ol>', '[list=a][li]X[/li][/list]'],
  ['<ol start="3"><li>X</li></ol>', '[list=1][li]X[/li][/list]'],
  ['a&nbsp;b &lt;i&gt;', 'a b <i>'],
  ['<img src="data:image/jpeg;base64,AA" type="attachment_2">', '[attachment=2]'],
  ['<a href="mailto:a@b.c">m</a><a href="https://x.y">l</a>', '[email=a@b.c]m[/email][url=https://x.y]l[/url]'],
  ['<img src="x.png" onerror="alert(1)"><script>alert(1)</script>', '[img]x.png[/img]alert(1)'],
])('%s is kept as %s', (html, code) => expect(htmlToCode(html)).toBe(code));

test.each([
  ['a & b &copy;', 'a &amp; b &copy;'],
  ['[code][b]x[/b][/code]', '[code][b]x[/b][/code]'],
  ['[align=middle]x', '[align=middle]x'],
  ['[video src="S" poster="P"]X[/video]', '<img src=P alt="" width="100%"/>'],
  ['[list]\n[li]x[/li][/list]', '<ul><br /><li>x</li></ul>'],
])('%s opens as %s', (code, html) => expect(bbcodeToHtml(code)).toBe(html));
