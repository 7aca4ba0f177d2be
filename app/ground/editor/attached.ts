import {DomainUtil} from '../network/DomainUtil.ts';
import {withPictures} from './keptPictures.ts';
import {sendable} from './sendable.ts';

/** A picture that the service has already. */
export type Attached = {id: number; address: string};

/** A text of the service as the editor takes it: its pictures stand there by their numbers. */
export const withAttached = (html: string, pictures: readonly Attached[]) =>
  html.replace(/\[attachment=(\d+)\]/g, (_, number: string) => {
    const picture = pictures[Number(number) - 1];
    return picture ? `<img src="${DomainUtil.getImgUrl(picture.address)}">` : '';
  });

/** The way back: pictures that came from the service are only named, new ones are brought. */
export function sendableAgain(html: string, pictures: readonly Attached[], bring: Parameters<typeof sendable>[1]) {
  const known = Object.fromEntries(pictures.map(({address, id}) => [address, id]));
  // The app may have changed to another host since.
  const own = withPictures(html, address => {
    const path = DomainUtil.getPathFromUrl(address);
    return known[path] ? `<img src="${path}">` : undefined;
  });
  return sendable(own, bring, known);
}
