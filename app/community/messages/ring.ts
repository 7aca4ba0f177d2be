import {isInForeground} from '../../ground/platform/foreground.ts';
import {chime} from '../../ground/platform/chime';
import {vibrate} from '../../ground/platform/shutter';
import {readRinging} from '../../people/settings/index.ts';

const PAUSE = 3000;
let last = 0;

/** A message has come while the app is open; otherwise the phone's own notice is heard. Several at once are one. */
export async function ring() {
  if (!isInForeground() || Date.now() - last < PAUSE) return;
  last = Date.now();
  const {isSound, isShock} = await readRinging();
  if (isShock) vibrate();
  if (isSound) chime();
}
