import {Accelerometer} from 'expo-sensors';
import {shakeDetector} from './shakeDetector.ts';

const INTERVAL = 50;

/** Calls back at every shake of the phone until the returned function is called. */
export function onShake(callback: () => void): () => void {
  const detect = shakeDetector(callback);
  Accelerometer.setUpdateInterval(INTERVAL);
  const subscription = Accelerometer.addListener(({x, y, z}) => detect(x, y, z, Date.now()));
  return () => subscription.remove();
}

/** Without a sensor something else has to stand in for the shaking. */
export const canShake = true;
