/** Forum markup: words with tags in square brackets, one line to a line. The order of the steps is part of the format. */

/** Tags that mean the same in both. */
const SAME = 'sub|sup|u|i|strike|b|blockquote|li';

const steps: [RegExp, string | ((...found: string[]) => string)][] = [
  [/\[hr\]/gi, '<hr />'],
  [/\[\/(size|color|font|backcolor)\]/gi, '</font>'],
  [new RegExp(`\\[(${SAME})\\]`, 'gi'), '<$1>'],
  [new RegExp(`\\[/(${SAME})\\]`, 'gi'), '</$1>'],
  [/\[\/align\]/gi, '</div>'],
  [/\[(\/?)(h[1-6])\]/gi, '<$1$2>'],
  [/\[align=(left|center|right|justify)\]/gi, '<div align="$1">'],
  [/\[size=(\d+)\]/gi, '<font size="$1">'],
  [/\[color=([^[\]<]+)\]\s*/gi, '<font color="$1">'],
  [/\[backcolor=([^[\]<]+)\]/gi, '<font style="background-color:$1">'],
  [/\[font=([^[\]<]+)\]/gi, '<font face="$1">'],
  [/\[list=([aA1])\](.+?)\[\/list\]/gi, '<ol type="$1">$2</ol>'],
  [/\[list\]/gi, '<ul>'],
  [/\[\/list\]/gi, '</ul>'],
  [/\[p\]/gi, '<p>'],
  [/\[p=([^\]]*)\]/gi, '<p $1>'],
  [/\[\/p\]/gi, '</p>'],
  [/\[(video|audio) src="([^"]+)" poster="([^"]+)"\][^[]*\[\/\1\]/gi, '<img src=$3 alt="" width="100%"/>'],
  [/\[img\]([^[]*)\[\/img\]/gi, '<img src="$1" border="0" />'],
  [/\[url=([^\]]*)\]([^[]+)\[\/url\]/gi, '<a href="$1">$2</a>'],
  [/\s+(?=\[t[dr]\])/gi, ''],
  [/(?<=\[\/t[dr]\])\s+/gi, ''],
  // Tables are drawn from the same tags.
  [/\[(\/?)(table|tr|td)(?:=[^\]]*)?\]/gi, '<$1$2>'],
];

/** What a text holds that the editor or a reader's page can draw. Whoever shows it to others draws it from parsed nodes. */
export function bbcodeToHtml(text: string): string {
  const codes: string[] = [];
  // Code stays as it was written: until the end a number stands in its place.
  let html = text.replace(/&(?!#\d+;|[a-z]+;)/gi, '&amp;').replace(/\[code\](.+?)\[\/code\]/gi, (_, code: string) => {
    codes.push(`[code]${code.replace(/<\/p>/gi, '\n')}[/code]`);
    return `[\t${codes.length - 1}\t]`;
  });
  for (const [tag, becomes] of steps) html = html.replace(tag, becomes as string);
  return html.replace(/\[\t(\d+)\t\]/g, (_, place: string) => codes[Number(place)]).replaceAll('\n', '<br />');
}

const TAGS =
  /\[\/?(?:p|b|i|u|strike|sub|sup|pre|blockquote|size|color|backcolor|font|align|list|li|hr|img|url|email|h[1-6]|attachment)(?:=[^\]]*)?\]/i;

/** Whether a text was written in the editor, and not as plain lines. */
export const isFormatted = (text: string) => TAGS.test(text);
