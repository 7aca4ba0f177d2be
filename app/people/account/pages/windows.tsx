/*
 * Opens the login's windows with the arguments that `Neighbours` sets: two as sheets through
 * `showPopup`, the slider check by its own `show`, and the phone binding as an overlay.
 */
import {showOverlay} from '../../../ground/kit/overlay.tsx';
import type {neighbours} from '../neighbours.ts';
import {BindAccountPopup} from './BindAccountPopup.tsx';
import {ImageSliderCaptcha} from './ImageSliderCaptcha.tsx';
import {OwnerProofPopup} from './OwnerProofPopup.tsx';
import {PhoneNumBindPage} from './PhoneNumBindPage.tsx';
import {showPopup} from './Popup.tsx';

type Neighbours = typeof neighbours;

// What the login opens by itself, over any page.

export const showBindAccount: Neighbours['showBindAccount'] = (props, {maskClosable}) =>
  showPopup(BindAccountPopup, props, maskClosable);

/**
 * `onProved` only sets the flag. The answer goes out through `beforeClose`, so a sheet closed
 * without proof, even by its mask, gives `false`.
 */
export const showOwnerProof: Neighbours['showOwnerProof'] = onEnd => {
  let isProved = false;
  const props = {onProved: () => void (isProved = true)};
  showPopup(OwnerProofPopup, props, true, () => onEnd(isProved));
};

export const showSliderCheck: Neighbours['showSliderCheck'] = ImageSliderCaptcha.show;

/**
 * Returns `close`, with which the caller takes the overlay down.
 */
export const showPhoneBind = (...[userInfo, propsData]: Parameters<Neighbours['showPhoneBind']>) =>
  showOverlay(<PhoneNumBindPage userInfo={userInfo} propsData={propsData} />, {dismissible: false}).close;
