import type {PermissionStatus} from './permissions';
import {vendorKit} from './vendorKit';

export type Position = {longitude: number; latitude: number};
type Fix = {coords: Position};
type Kit = {
  getForegroundPermissionsAsync(): Promise<{granted: boolean; canAskAgain: boolean}>;
  requestForegroundPermissionsAsync(): Promise<{granted: boolean}>;
  getCurrentPositionAsync(options: object): Promise<Fix>;
  watchPositionImplAsync(id: number, options: object): Promise<void>;
  removeWatchAsync(id: number): Promise<void>;
  addListener(event: string, handler: (event: {watchId: number; location: Fix}) => void): {remove(): void};
};

const withKit = vendorKit<Kit>('ExpoLocation');

/** To the kilometre, and told again after ten: enough for a city, and easy on the battery. */
const ROUGHLY = {accuracy: 2, distanceInterval: 10_000};

let watches = 0;
const ends = new Map<number, () => void>();

export const position = {
  /** Asks nobody: "denied" may still be asked, "blocked" has said no for good. */
  permission: (): Promise<PermissionStatus> =>
    withKit(kit => kit.getForegroundPermissionsAsync()).then(
      ({granted, canAskAgain}) => (granted ? 'granted' : canAskAgain ? 'denied' : 'blocked'),
      () => 'unavailable',
    ),

  /** The first time the phone asks its user. */
  async current(): Promise<Position> {
    const {granted} = await withKit(kit => kit.requestForegroundPermissionsAsync());
    if (!granted) throw new Error('The user keeps their position to themselves');
    return (await withKit(kit => kit.getCurrentPositionAsync(ROUGHLY))).coords;
  },

  watch(moved: (at: Position) => void, failed: () => void): number {
    const id = ++watches;
    withKit(async kit => {
      const listening = kit.addListener('Expo.locationChanged', event => {
        if (event.watchId === id) moved(event.location.coords);
      });
      ends.set(id, () => {
        listening.remove();
        kit.removeWatchAsync(id).catch(() => {});
      });
      await kit.watchPositionImplAsync(id, ROUGHLY);
    }).catch(failed);
    return id;
  },

  clearWatch(id: number) {
    ends.get(id)?.();
    ends.delete(id);
  },
};
