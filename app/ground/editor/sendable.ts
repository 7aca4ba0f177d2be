import {isFormatted} from '../../../markup/bbcodeToHtml.ts';
import {htmlToCode} from './htmlToCode.ts';
import {isKept, picturesIn, withPictures} from './keptPictures.ts';

/**
 * What an editor has made, for the service: forum markup, and the pictures that stand in it by their numbers. `known` are the
 * addresses of those that the service has already; of these, `kept` still stand in the text.
 */
export function sendable(html: string, known: readonly string[] = []) {
  const used = new Set(picturesIn(html));
  const kept = known.filter(address => used.has(address));
  const own = [...used].filter(isKept);
  const all = [...kept, ...own];
  const numbered = withPictures(html, address =>
    all.includes(address) ? `<img type="attachment_${all.indexOf(address) + 1}">` : undefined,
  );
  const code = htmlToCode(numbered).trim();
  return {
    // Its marks tell an article from plain lines.
    code: !code || isFormatted(code) ? code : `[p]${code}[/p]`,
    kept,
    pictures: own.map(path => {
      const name = path.slice('kept:'.length);
      return {path, name, mime: `image/${name.split('.').at(-1)!.replace('jpg', 'jpeg')}`, type: 'image' as const};
    }),
  };
}
