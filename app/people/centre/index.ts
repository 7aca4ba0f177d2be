import type {Help} from '../../../almanac/liuyao/asked/helpFor.ts';
import {ask} from '../../ground/network/ask.ts';
import {initI18n} from '../../ground/shell/I18n.ts';
import {emitter} from '../../ground/shell/ListenerManager.ts';
import {AccessType, initStackPages, lazyPage} from '../../ground/shell/pages.ts';
import {LoginContext, LoginEvent} from '../../ground/account/index.ts';

declare module '../../ground/shell/pages.ts' {
  interface Pages {
    /** `isGuest` for who can't log in. */
    feedbackPage: {isDudevi?: boolean; isGuest?: boolean} | void;
    feedbackSuccessPage: {isGuest?: boolean; help?: Help} | void;
    invitationPage: void;
  }
}

/** The tab of the logged user. */
export const MinePage = lazyPage(() => import('./MinePage.tsx'), 'MinePage');

export function initCentre() {
  const feedback = () => import('./FeedbackPage.tsx');
  initI18n({zh_CN: {public: {location: {locationError: '没有找到您所在的城市，请看看是否允许了定位'}}}});
  initStackPages({
    feedbackPage: {
      access: AccessType.ANON,
      screen: lazyPage(feedback, 'FeedbackPage'),
      formerNames: ['feedback'],
    },
    feedbackSuccessPage: {access: AccessType.ANON, screen: lazyPage(feedback, 'FeedbackSuccessPage')},
    invitationPage: {screen: lazyPage(() => import('./InvitationPage.tsx'), 'InvitationPage')},
  });
  // Users who have come by invitation get what they were promised as soon as the service knows their number.
  emitter.addListener(LoginEvent.LOGIN_WITHOUT_MANUAL, () => {
    const {phoneNum: phone} = LoginContext.getLoginUser();
    if (phone) ask('invitation', 'receiveInviterReward', {phone}).catch(() => {});
  });
}
