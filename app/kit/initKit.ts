import {provideToast} from '../shell/Toast.ts';
import {Toast} from './Toast.tsx';

/** Gives the layers below what only the kit can draw. */
export function initKit() {
  provideToast(text => Toast.show(text));
}
