import {showOverlay} from '../../../ground/kit/overlay.tsx';
import type {neighbours} from '../neighbours.ts';
import {BindAccountPopup} from './BindAccountPopup.tsx';
import {ImageSliderCaptcha} from './ImageSliderCaptcha.tsx';
import {PhoneNumBindPage} from './PhoneNumBindPage.tsx';
import {showPopup} from './Popup.tsx';

type Neighbours = typeof neighbours;

// What the login opens by itself, over any page.

export const showBindAccount: Neighbours['showBindAccount'] = (props, {maskClosable}) =>
  showPopup(BindAccountPopup, props, maskClosable);

export const showSliderCheck: Neighbours['showSliderCheck'] = ImageSliderCaptcha.show;

export const showPhoneBind = (...[userInfo, propsData]: Parameters<Neighbours['showPhoneBind']>) =>
  showOverlay(<PhoneNumBindPage userInfo={userInfo} propsData={propsData} />, {dismissible: false}).close;
