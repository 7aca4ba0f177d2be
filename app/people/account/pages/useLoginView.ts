import {useState} from 'react';
import {t} from '../../../ground/shell/I18n.ts';
import {Toast} from '../../../ground/shell/Toast.ts';
import {afterLoginError, LoginForm, type NewAccount} from '../forms/LoginForm.ts';
import {bindAccount} from '../loginActions.ts';
import {LoginConfigStore} from '../LoginConfigStore.ts';
import {LoginContext} from '../LoginContext.ts';
import {AccountType, LoginType} from '../LoginType.ts';
import {bindTitle} from './BindAccountPopup.tsx';
import {CreateAccountPopup} from './CreateAccountPopup.tsx';
import {useShowFaqDetailPage} from './FaqDetailPage.tsx';
import {ForgotPasswordPopup} from './ForgotPasswordPopup.tsx';
import {showPopup} from './Popup.tsx';
import {useLoginOutcome} from './useLoginOutcome.ts';

/** What the login page does. */
export function useLoginView() {
  const [form] = useState(() => new LoginForm());
  const [failure, setFailure] = useState({text: '', of: ''});
  // A failure is about what was sent, and goes as soon as something else stands there.
  const typed = JSON.stringify([form.loginType, form.principal, form.credential]);
  const [isPressed, setPressed] = useState(false);
  const showFaqDetailPage = useShowFaqDetailPage();
  const {codeAccountTypes, codeNotReceivedTopicId} = LoginConfigStore.getConfig();

  const createAccount = (why: NewAccount = {}) => {
    const {principal, loginType, credential} = form;
    // The code that found no account is still good.
    const code = loginType === 'Code' ? credential : '';
    const given = {...why, principal, principalTypes: codeAccountTypes, credential: code};
    if (!why.thirdBindInfo) return showPopup(CreateAccountPopup, given);
    showPopup(CreateAccountPopup, {...given, navbarProps: {title: bindTitle(codeAccountTypes)}}, false);
  };

  useLoginOutcome('Login', {
    onSuccess({loginType}) {
      // Once the kept login has come back under the page, the offer follows from that.
      if (loginType !== LoginType.AUTO) bindAccount({principal: form.principal, principalTypes: [AccountType.EMAIL]});
    },
    onError(event) {
      const next = afterLoginError(event);
      if ('createAccount' in next) return createAccount(next.createAccount);
      if (!LoginContext.isThirdLogin()) return setFailure({text: next.text, of: typed});
      // A failure without a reason has been told where the other app was opened.
      if (event.loginError?.msg) Toast.show(next.text);
    },
  });

  return {
    form,
    error: failure.of === typed ? failure.text : '',
    /** A login was refused for want of the tick. */
    isTickMissing: isPressed && !form.isAgreed,
    /** Names the other way in. */
    otherWay: t(`ModuleLogin.LoginView.${form.reversedLoginType}Login`),
    doLogin() {
      form.doLogin();
      setPressed(true);
    },
    doThirdLogin(platform: number) {
      form.doThirdLogin(platform);
      setPressed(true);
    },
    doForgotPassword: () =>
      showPopup(ForgotPasswordPopup, {principal: form.principal, principalTypes: codeAccountTypes}),
    doNotReceived: () => showFaqDetailPage(codeNotReceivedTopicId),
    doCreateAccount: () => createAccount(),
  };
}
