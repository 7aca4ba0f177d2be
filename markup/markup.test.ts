/*
 * Checks which words and pictures are read out of a text, be it written in HTML or with tags in
 * square brackets.
 */
import {expect, test} from 'vitest';
import {typed} from './typed.ts';
import {picturesIn, wordsOf} from './words.ts';

// Names of signs are decoded once: &amp;lt; reads &lt; and doesn't go on to become a bracket.
test.each([
  ['甲&lt;乙&gt; &amp;lt; <b>重点</b><br>下一行', '甲<乙> &lt; 重点\n下一行'],
  ['[p][size=5][b]标题[/b][/size]\n[url=https://x.y]链接[/url][attachment=1][/p]', '标题\n链接'],
  ['甲<script>alert("</p>")</script><paipan>{"id":1}</paipan>乙<img src="x', '甲乙'],
  [typed('[b]不是粗体[/b] [1] <乙>'), '[b]不是粗体[/b] [1] <乙>'],
])('of %s one reads %s', (markup, words) => expect(wordsOf(markup)).toBe(words));

test('pictures of a text are found in either markup', () => {
  expect([picturesIn('甲<p><img alt=x src=a.png></p>'), picturesIn('[p][img]b.png[/img][/p]')]).toEqual([
    ['a.png'],
    ['b.png'],
  ]);
});
