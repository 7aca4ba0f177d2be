import type {LocationSubscription} from 'expo-location';
import type {PermissionStatus} from './permissions';

export type Position = {longitude: number; latitude: number};

/** To the kilometre, and told again after ten: enough for a city, and easy on the battery. */
const ROUGHLY = {accuracy: 2, distanceInterval: 10_000};

/** Its code throws where an edition is built without it. */
const kit = () => import('expo-location');

let watches = 0;
const running = new Map<number, Promise<LocationSubscription>>();

export const position = {
  /** Asks nobody: "denied" may still be asked, "blocked" has said no for good. */
  async permission(): Promise<PermissionStatus> {
    try {
      const {granted, canAskAgain} = await (await kit()).getForegroundPermissionsAsync();
      return granted ? 'granted' : canAskAgain ? 'denied' : 'blocked';
    } catch {
      return 'unavailable';
    }
  },

  /** The first time the phone asks its user. */
  async current(): Promise<Position> {
    const {requestForegroundPermissionsAsync, getCurrentPositionAsync} = await kit();
    const {granted} = await requestForegroundPermissionsAsync();
    if (!granted) throw new Error('The user keeps their position to themselves');
    return (await getCurrentPositionAsync(ROUGHLY)).coords;
  },

  watch(moved: (at: Position) => void, failed: () => void): number {
    const id = ++watches;
    const watch = kit().then(({watchPositionAsync}) =>
      watchPositionAsync(ROUGHLY, ({coords}) => moved(coords), failed),
    );
    watch.catch(failed);
    running.set(id, watch);
    return id;
  },

  clearWatch(id: number) {
    running.get(id)?.then(
      watch => watch.remove(),
      () => {},
    );
    running.delete(id);
  },
};
