import {Config} from './Config.ts';
import {slot} from './slot.ts';

/** The network knows which host serves pictures; until it is set up, that is the service itself. */
const host = slot({address: () => Config.network.domain});
export const provideImageHost = host.fill;

/** The full address of a user's picture. */
export function getAvatar(path: string) {
  if (path.startsWith('http')) return path;
  return `${Config.network.agreement}${host.use.address()}${path.startsWith('/tem') ? '' : '/images/avatar'}${path}`;
}
