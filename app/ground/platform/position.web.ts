import type {PermissionStatus} from './permissions';
import type {Position} from './position.ts';

/** Only pages that come over a safe way may ask for it. */
const finder = () => (isSecureContext ? navigator.geolocation : undefined);

export const position = {
  async permission(): Promise<PermissionStatus> {
    if (!finder()) return 'unavailable';
    // Older browsers tell nobody what they would answer.
    const {state} = (await navigator.permissions?.query({name: 'geolocation'})) ?? {state: 'prompt'};
    return ({granted: 'granted', denied: 'blocked', prompt: 'denied'} as const)[state];
  },

  current: () =>
    new Promise<Position>((resolve, reject) => {
      const found = finder();
      if (found) found.getCurrentPosition(({coords}) => resolve(coords), reject);
      else reject(new Error('This page may not ask for the position'));
    }),

  watch: (moved: (at: Position) => void, failed: () => void): number =>
    navigator.geolocation.watchPosition(({coords}) => moved(coords), failed),

  clearWatch: (id: number) => navigator.geolocation.clearWatch(id),
};
