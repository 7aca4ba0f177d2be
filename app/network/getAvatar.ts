import {HttpConfigStore} from './HttpConfigStore.ts';

/** The full address of a user's picture. */
export function getAvatar(path: string) {
  if (path.startsWith('http')) return path;
  const {agreement, imgDomain} = HttpConfigStore.getDefaultDomain();
  return `${agreement}${imgDomain}${path.startsWith('/tem') ? '' : '/images/avatar'}${path}`;
}
