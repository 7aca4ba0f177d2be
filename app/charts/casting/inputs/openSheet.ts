import {Keyboard} from 'react-native';
import {PublicState, waitUnderOverlay} from '../../../ground/network/indicators.ts';
import {Log} from '../../../ground/shell/Log.ts';

/** By then most code is there, and a sign that only flashes up would disturb. */
const PATIENCE = 300;

let isOpening = false;

/** Opens a sheet whose code comes with its first use. A second press meanwhile opens no second one. */
export async function openSheet(show: () => Promise<void>) {
  if (isOpening) return;
  isOpening = true;
  Keyboard.dismiss();
  let done = () => {};
  const sign = setTimeout(() => (done = waitUnderOverlay(() => PublicState.showState())), PATIENCE);
  try {
    await show();
  } catch {
    Log.warn('网络不通，请稍后再试');
  } finally {
    clearTimeout(sign);
    done();
    isOpening = false;
  }
}
