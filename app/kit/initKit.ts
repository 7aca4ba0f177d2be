/*
 * Hands the kit's toast, dialogs and loading indicators to the network and shell modules, which
 * thus needn't import the kit.
 */
import {providePublicState, provideStatusIndicator} from '../network/indicators.ts';
import {providePrompts} from '../shell/prompts.ts';
import {provideToast} from '../shell/Toast.ts';
import {showCustomConfirm} from './Confirm.tsx';
import {destroyLastSibling, showModal} from './overlayStack.ts';
import {PublicState} from './PublicState.tsx';
import {StatusIndicator} from './StatusIndicator.tsx';
import {Toast} from './Toast.tsx';

/** Gives the layers below what only the kit can draw. */
export function initKit() {
  // Passes the text alone, so these toasts stand for the default 3 seconds.
  provideToast(text => Toast.show(text));
  providePrompts({showCustomConfirm, showModal, destroyLastSibling});
  providePublicState(PublicState);
  provideStatusIndicator(StatusIndicator);
}
