import {showSheet} from '../../kit/Sheet.tsx';
import type {neighbours} from '../neighbours.ts';
import {AccountType} from '../LoginType.ts';
import {PhoneNumBindAction} from '../phoneBinding.ts';
import {BindAccountPopup} from './BindAccountPopup.tsx';
import {ForgotPasswordPopup} from './ForgotPasswordPopup.tsx';
import {ImageSliderCaptcha} from './ImageSliderCaptcha.tsx';
import {OwnerProofPopup} from './OwnerProofPopup.tsx';
import {PhoneNumBindPage} from './PhoneNumBindPage.tsx';
import {showPopup} from './Popup.tsx';

type Neighbours = typeof neighbours;

// What the login opens by itself, over any page.

export const showBindAccount: Neighbours['showBindAccount'] = (props, modal) =>
  showPopup(BindAccountPopup, props, modal);

export const showResetPassword: Neighbours['showResetPassword'] = (principal, title) =>
  showPopup(ForgotPasswordPopup, {principal, title, principalTypes: [AccountType.EMAIL, AccountType.PHONE]});

export const showOwnerProof: Neighbours['showOwnerProof'] = onEnd => {
  let isProved = false;
  const props = {onProved: () => void (isProved = true)};
  showPopup(OwnerProofPopup, props, {onClose: () => onEnd(isProved)});
};

export const showSliderCheck: Neighbours['showSliderCheck'] = ImageSliderCaptcha.show;

export const showPhoneBind = (...[userInfo, propsData]: Parameters<Neighbours['showPhoneBind']>) =>
  showSheet(<PhoneNumBindPage userInfo={userInfo} propsData={propsData} />, {onClose: PhoneNumBindAction.onDismissed})
    .close;
