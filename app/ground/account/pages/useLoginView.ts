import {useState} from 'react';
import {t} from '../../shell/I18n.ts';
import {Toast} from '../../shell/Toast.ts';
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
import {WhoseAccountPopup} from './WhoseAccountPopup.tsx';

/** Nobody shall leave an account of theirs behind by mistake. */
const NEW_HOLDER = '这是一个新账号，里面没有以前的排盘和易币；以前的账号会和这个手机号分开。';

/** What the login page does. */
export function useLoginView() {
  const [form] = useState(() => new LoginForm());
  const showFaqDetailPage = useShowFaqDetailPage();
  const {codeAccountTypes, codeNotReceivedTopicId} = LoginConfigStore.getConfig();

  const createAccount = (why: NewAccount = {}) => {
    const {principal, loginType, credential} = form;
    // The code that found no account is still good.
    const code = loginType === 'Code' ? credential : '';
    // The service says that there is no account only after it has found the code right.
    const isProved = code !== '' && why.reason !== undefined;
    const reason = isProved && !why.isNewHolder ? '验证码正确，设个密码就好' : why.reason;
    const given = {...why, reason, isProved, principal, principalTypes: codeAccountTypes, credential: code};
    if (!why.thirdBindInfo) return showPopup(CreateAccountPopup, given);
    showPopup(CreateAccountPopup, {...given, title: bindTitle(codeAccountTypes)}, {maskClosable: false});
  };

  useLoginOutcome('Login', {
    onSuccess({loginType}) {
      // Once the kept login has come back under the page, the offer follows from that.
      if (loginType !== LoginType.AUTO) bindAccount({principal: form.principal, principalTypes: [AccountType.EMAIL]});
    },
    onError(event) {
      const next = afterLoginError(event);
      if ('createAccount' in next) return createAccount(next.createAccount);
      if ('askWhose' in next) {
        const onNewHolder = () => createAccount({isNewHolder: true, reason: NEW_HOLDER});
        return showPopup(WhoseAccountPopup, {...next.askWhose, principal: form.principal, onNewHolder});
      }
      if (!LoginContext.isThirdLogin()) return form.fail(next.text);
      // A failure without a reason has been told where the other app was opened.
      if (event.loginError?.msg) Toast.show(next.text);
    },
  });

  return {
    form,
    /** Names the other way in. */
    otherWay: t(`ModuleLogin.LoginView.${form.reversedLoginType}Login`),
    doLogin: form.doLogin,
    doForgotPassword: () =>
      showPopup(ForgotPasswordPopup, {principal: form.principal, principalTypes: codeAccountTypes}),
    doNotReceived: () => showFaqDetailPage(codeNotReceivedTopicId),
    doCreateAccount: () => createAccount(),
  };
}
