import {type Position, position} from '../../ground/platform/position';
import {DomainUtil} from '../../ground/network/DomainUtil.ts';
import {t} from '../../ground/shell/I18n.ts';
import {Config} from './Config.ts';

type Place = Record<'country' | 'province' | 'city' | 'district' | 'street', string>;
export type Address = Place & Position;
type Tell = (address: Address) => void;

/** Turns where the phone is into an address. */
export const Location = {
  /** The watch that runs: there is never more than one. */
  watchID: null as number | null,

  beginWatch(moved: (longitude: number, latitude: number) => void, failed?: (text: string) => void) {
    Location.watchID = position.watch(
      ({longitude, latitude}) => moved(longitude, latitude),
      () => failed?.(t('public.location.locationError')),
    );
  },

  /** Each move is told until the watch is cleared. */
  getLocationInfo(tell: Tell, failed?: () => void) {
    if (!Config.isLocation.isOpen || Location.watchID !== null) return;
    Location.beginWatch(
      (longitude, latitude) => void Location.getAddressForLocation(longitude, latitude, tell, failed),
    );
  },

  async getCurrentLocationInfo(tell: Tell, failed?: () => void) {
    try {
      const {longitude, latitude} = await position.current();
      await Location.getAddressForLocation(longitude, latitude, tell, failed);
    } catch {
      failed?.();
    }
  },

  clearWatchPosition() {
    if (Location.watchID !== null) position.clearWatch(Location.watchID);
    Location.watchID = null;
  },

  /** Our service asks the map provider, so that its key stays there. */
  async getAddressForLocation(longitude: number, latitude: number, tell: Tell, failed?: () => void) {
    try {
      const reply = await fetch(DomainUtil.getUrl(`/cloudrgc/v1?location=${latitude},${longitude}`));
      const {address_component: place} = (await reply.json()) as {address_component: Place};
      const {country, province, city, district, street} = place;
      tell({country, province, city, district, street, longitude, latitude});
    } catch {
      failed?.();
    }
  },
};
