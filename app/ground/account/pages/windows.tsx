/*
 * Opens the login's windows over whatever page is shown. The account pages' index imports this
 * module only when a window is first wanted, so the popups load late. Forms go through showPopup,
 * while the phone binding uses showSheet itself because its caller needs the close function.
 */
import {confirm} from '../../kit/Confirm.tsx';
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

/**
 * onEnd waits for the closing, however that happens. It gets true only if onProved ran before, so
 * dismissing the window counts as false.
 */
export const showOwnerProof: Neighbours['showOwnerProof'] = onEnd => {
  let isProved = false;
  const props = {onProved: () => void (isProved = true)};
  showPopup(OwnerProofPopup, props, {onClose: () => onEnd(isProved)});
};

export const confirmNewHolder = () =>
  confirm({
    title: '以前的账号是您的吗？',
    content: '这个手机号绑定着一个半年多没用的账号。不是您的，就改绑到现在的账号；是您的，可以用它的密码登录那个账号。',
    action: '不是我的，改绑',
  });

export const showSliderCheck: Neighbours['showSliderCheck'] = ImageSliderCaptcha.show;

/**
 * The returned close lets the caller take the window back. Either way of closing ends in
 * onDismissed.
 */
export const showPhoneBind = (...[userInfo, propsData]: Parameters<Neighbours['showPhoneBind']>) =>
  showSheet(<PhoneNumBindPage userInfo={userInfo} propsData={propsData} />, {onClose: PhoneNumBindAction.onDismissed})
    .close;
