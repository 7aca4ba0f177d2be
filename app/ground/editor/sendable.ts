import {isFormatted} from '../../../markup/bbcodeToHtml.ts';
import {htmlToCode} from './htmlToCode.ts';
import {isKept, picturesIn, withPictures} from './keptPictures.ts';

type Picture = {path: string; name: string; mime: string; type: 'image'};

function pictureAt(path: string): Picture {
  const name = path.slice('kept:'.length);
  return {path, name, mime: `image/${name.split('.').at(-1)!.replace('jpg', 'jpeg')}`, type: 'image'};
}

/**
 * Turns the editor's text into forum markup for the service. `bring` uploads the pictures of the draft; `known` are the ids of
 * those that the service has already, by their addresses.
 */
export async function sendable(
  html: string,
  bring: (pictures: readonly Picture[]) => Promise<readonly number[]>,
  known: Readonly<Record<string, number>> = {},
) {
  const own = picturesIn(html).filter(isKept);
  const brought = await bring(own.map(pictureAt));
  const ids = {...known, ...Object.fromEntries(own.map((address, place) => [address, brought[place]]))};
  // Pictures are numbered as they came to the service, wherever they stand in the text.
  const attachIds = picturesIn(html)
    .flatMap(address => ids[address] ?? [])
    .sort((one, other) => one - other);
  const numbered = withPictures(html, address =>
    ids[address] ? `<img type="attachment_${attachIds.indexOf(ids[address]) + 1}">` : undefined,
  );
  const code = htmlToCode(numbered).trim();
  // Its marks tell an article from plain lines.
  return {content: !code || isFormatted(code) ? code : `[p]${code}[/p]`, attachIds: attachIds.join()};
}
