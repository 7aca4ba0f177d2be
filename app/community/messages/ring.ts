import {isInForeground} from '../../ground/platform/foreground.ts';
import {chime} from '../../ground/platform/chime';
import {vibrate} from '../../ground/platform/shutter';
import {get} from '../../ground/shell/storage.ts';

/** How the user wants to be told of new messages. */
export type Ringing = {isSound: boolean; isShock: boolean};

export const RINGING = 'UserSet';
export const readRinging = (): Promise<Ringing> =>
  get<Partial<Ringing>>(RINGING, 1).then(
    ({isSound = true, isShock = true}) => ({isSound, isShock}),
    () => ({isSound: true, isShock: true}),
  );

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
