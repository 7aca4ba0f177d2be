/*
 * Hooks the kit's components and pages into places that the shell, network and platform layers
 * offer, so that those layers can ask questions, show toasts or indicators and open these pages
 * without importing the kit. One call of `initKit` makes all the registrations.
 */
import {providePublicState, provideStatusIndicator} from '../network/indicators.ts';
import {NETWORK_FAILURE} from '../network/request.ts';
import {onMissingCode} from '../platform/missingCode';
import {AccessType, initStackPages, lazyPage} from '../shell/pages.ts';
import {providePrompts} from '../shell/prompts.ts';
import {provideToast} from '../shell/Toast.ts';
import {confirm, showCustomConfirm} from './Confirm.tsx';
import {PublicState} from './overlays/PublicState.tsx';
import {StatusIndicator} from './overlays/StatusIndicator.tsx';
import {Toast} from './Toast.tsx';

declare module '../shell/pages.ts' {
  interface Pages {
    gallery: void;
  }
}

/** Gives the layers below what only the kit can draw. */
export function initKit() {
  // `__DEV__` is false in release bundles, so the gallery has no page there, though its name is
  // declared for every build.
  if (__DEV__) {
    const screen = lazyPage(() => import('./gallery/GalleryPage.tsx'), 'GalleryPage');
    initStackPages({gallery: {screen, access: AccessType.ANON}});
  }
  initStackPages({pdfSelectPage: {screen: lazyPage(() => import('./files/PdfSelectPage.tsx'), 'PdfSelectPage')}});
  provideToast(text => Toast.show(text));
  providePrompts({showCustomConfirm: question => void showCustomConfirm(question), confirm});
  providePublicState(PublicState);
  provideStatusIndicator(StatusIndicator);
  onMissingCode(() => Toast.show(NETWORK_FAILURE));
}
