/*
 * Draws posts with PostContent and checks both the words a reader sees and the elements left in
 * the document. One table holds texts with scripts, forms, frames and broken tags, another a
 * section that is sold, and the last test follows links out of the app and within it.
 */
import {Linking} from 'react-native';
import {expect, test, vi} from 'vitest';
import {ownWebHosts} from '../../entrance/web/ownPages.ts';
// Loaded before time stands still.
import '../../ground/kit/html/Fragment.tsx';
import {AccessType} from '../../ground/shell/pages.ts';
import {addPages, watchPages} from '../../testing/pages.ts';
import {draw, pass, press, see, shown} from '../../testing/screen.tsx';
import {typed} from '../../../markup/typed.ts';
import {PostContent} from './PostContent.tsx';

const opened = watchPages();
addPages({help: {screen: () => null, access: AccessType.ANON}});

/**
 * A price of 30 is read as 3 易币 on the button of the sold section below.
 */
async function show(text: string, isBuy = true) {
  const post = {text, realAttachments: [], contentRealImgs: [], isBuy, price: 30};
  await draw(<PostContent post={post} onBuy={() => {}} />);
  // Waits until no progress indicator is left, or the checks could read a half-drawn post.
  while (document.querySelector('[role=progressbar]')) await pass(0);
}

// Each row gives a name, the text of the post and the exact words that may remain on the screen.
test.each([
  ['a script', '甲<script>alert(1)</script><img src=x onerror=alert(1)>乙', '甲乙'],
  ['a script without an end', '甲<script>alert(1)', '甲'],
  ['a tag that is broken over two lines', '甲<body\nonload="alert(1)">乙</body>', '甲乙'],
  [
    'a form that asks for a password',
    '<form action="//evil.example">密码<input name="p"><button>登录</button></form>',
    '密码登录',
  ],
  [
    'a link that is a script',
    '<a href="javascript:alert(1)" onclick="x()">领取</a><a href="file:///x">易币</a>',
    '领取易币',
  ],
  ['a frame over the page', '<iframe src="https://evil.example" style="position:fixed;inset:0"></iframe>甲', '甲'],
  ['words that can’t be seen', '<b style="color:#fff;font-size:1px" onclick="x()">甲</b>', '甲'],
  ['a picture by a script', '<img src="javascript:alert(1)"><img src="file:///etc/passwd"><img>甲', '甲'],
  ['a chart that is none', '甲<paipan>{"paipan": {"id": </paipan><paipan>坏</paipan>乙', '甲乙'],
  ['a chart that never ends', '甲<paipan>{"id":1}', '甲'],
  ['ten thousand open tags', `${'<b>'.repeat(10_000)}甲`, '甲'],
  ['words in angle brackets', typed('甲<乙>丙 & <script>'), '甲<乙>丙 & <script>'],
  [
    'an article that runs scripts',
    '[p]甲[url=javascript:alert(1)]领取[/url][img]javascript:alert(1)[/img][/p]',
    '甲领取',
  ],
  ['an article with a script', '[p]甲<img src=x onerror=alert(1)><script>alert(1)</script>[/p]', '甲'],
  ['lines as they were typed', '甲\n\n乙', '甲\n\n乙'],
])('a post with %s harms no reader', async (_, text, read) => {
  await show(text);
  expect(shown()).toBe(read);
  // The words alone can be right while an element or a handler is still there, so the document is
  // searched as well. Links are on the list because those in this table must come out as plain
  // words.
  expect(
    document.body.querySelector('script, iframe, form, input, a, [onclick], [onerror], [onload], [role=link]'),
  ).toBeNull();
  const loaded = [...document.images].map(({src}) => new URL(src).protocol);
  // Once http and https are taken out nothing may remain, so a picture with a javascript: or file:
  // address fails here.
  expect(loaded.filter(protocol => !/^https?:$/.test(protocol))).toEqual([]);
  for (const element of document.querySelectorAll<HTMLElement>('[style]'))
    expect(element.style.position).not.toBe('fixed');
});

// The wall has to stand between 前言 and 后记, where the sold section belongs, and not at the end.
test.each([
  ['has the way to it in its place', '前言<paid></paid>后记', false, '前言作者为这部分内容设了价格3 易币 阅读全文后记'],
  ['reads as one text once it is bought', '前言<paid>谜底</paid>后记', true, '前言谜底后记'],
])('a section that is sold %s', async (_, text, isBuy, read) => {
  await show(text, isBuy);
  expect(shown()).toBe(read);
});

test('a link tells its reader where it leads, and leads there when they agree; our own stay in the app', async () => {
  const left = vi.spyOn(Linking, 'openURL').mockResolvedValue(undefined);
  await show(
    `[p][url=https://evil.example/a]领取易币[/url]和[url=https://${ownWebHosts[0]}/?name=help&pageParams={}]钱包[/url][/p]`,
  );
  await press('领取易币');
  await see('https://evil.example/a');
  // The tap alone only shows the address; nothing may be opened before the reader agrees.
  expect(left).not.toHaveBeenCalled();
  await press('打开');
  await vi.waitFor(() => pass(20).then(() => expect(left).toHaveBeenCalledWith('https://evil.example/a')));
  await press('钱包');
  await vi.waitFor(() => pass(20).then(() => expect(opened).toEqual([['help', {}]])));
  // Still one call: the second link, on one of our own hosts, opened the help page without going
  // through openURL.
  expect(left).toHaveBeenCalledOnce();
});
