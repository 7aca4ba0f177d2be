import {isFormatted} from '../../../markup/bbcodeToHtml.ts';
import {htmlToCode} from './htmlToCode.ts';
import {picturesIn, withPictures} from './keptPictures.ts';

/**
 * What an editor has made, for the service: forum markup, and the pictures that stand in it by their numbers. `before` counts those
 * that the service has already.
 */
export function sendable(html: string, before = 0) {
  const addresses = picturesIn(html);
  const numbered = withPictures(html, address => `<img type="attachment_${before + addresses.indexOf(address) + 1}">`);
  const code = htmlToCode(numbered).trim();
  return {
    // Its marks tell an article from plain lines.
    code: !code || isFormatted(code) ? code : `[p]${code}[/p]`,
    pictures: addresses.map(path => {
      const name = path.slice('kept:'.length);
      return {path, name, mime: `image/${name.split('.').at(-1)!.replace('jpg', 'jpeg')}`, type: 'image' as const};
    }),
  };
}
