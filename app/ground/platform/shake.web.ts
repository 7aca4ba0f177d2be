import {shakeDetector} from './shakeDetector.ts';

const GRAVITY = 9.81;

/** Safari asks its user first, and only while a press is being handled. */
type Asking = {requestPermission?(): Promise<'granted' | 'denied'>};

/** Calls back at every shake of the phone until the returned function is called. */
export function onShake(callback: () => void): () => void {
  const detect = shakeDetector(callback);
  const read = ({accelerationIncludingGravity: reading, timeStamp}: DeviceMotionEvent) => {
    const {x, y, z} = reading ?? {};
    if (x != null && y != null && z != null) detect(x / GRAVITY, y / GRAVITY, z / GRAVITY, timeStamp);
  };
  (globalThis.DeviceMotionEvent as unknown as Asking | undefined)?.requestPermission?.().catch(() => {});
  window.addEventListener('devicemotion', read);
  return () => window.removeEventListener('devicemotion', read);
}

/** A browser may stand on a desk, and doesn't tell. */
export const canShake = false;
