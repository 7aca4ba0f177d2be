import {serviceAddress} from '../../ground/platform/address.ts';

const more = process.env.EXPO_PUBLIC_OWN_WEB_HOSTS;

/** All hosts that have pages of ours; those below them count too. */
export const ownWebHosts: readonly string[] = [...serviceAddress.hosts, ...(more ? more.split(',') : [])];

/** Only pages of ours learn who the user is, and only they may ask something of the app. */
export function isOwnPage(address: string) {
  try {
    // Parsed as the web view will do it: "http://own.host@elsewhere" lies elsewhere.
    const {protocol, host} = new URL(address);
    if (!/^https?:$/.test(protocol)) return false;
    return ownWebHosts.some(own => host === own || host.endsWith(`.${own}`));
  } catch {
    return false;
  }
}
