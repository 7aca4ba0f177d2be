import {Keyboard} from 'react-native';
import {waitedFor} from '../../ground/network/indicators.ts';
import {Log} from '../../ground/shell/Log.ts';

let isOpening = false;

/** Opens a sheet whose code comes with its first use. A second press meanwhile opens no second one. */
export async function openSheet(show: () => Promise<void>) {
  if (isOpening) return;
  isOpening = true;
  Keyboard.dismiss();
  try {
    await waitedFor(show());
  } catch {
    Log.warn('网络不通，请稍后再试');
  } finally {
    isOpening = false;
  }
}
