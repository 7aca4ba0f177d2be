import {when} from 'mobx';
import {useEffect, useEffectEvent, useState} from 'react';
import {Page} from '../../kit/Page.tsx';
import {loginPageLeft, loginReason} from '../../shell/loggedIn.ts';
import {getNavigation, type Page as Screen} from '../../shell/navigation.ts';
import {colours} from '../../skins/look.ts';
import {LoginContext} from '../LoginContext.ts';
import {LoginView} from './LoginView.tsx';

export function LoginPage(page: Screen) {
  const [reason] = useState(loginReason);
  useLeaving(page);
  return (
    // The way to log in stands large below, and may be another one soon.
    <Page title="登录" name="loginPage" bar={{hint: ''}} ground={colours.card}>
      <LoginView reason={reason} />
    </Page>
  );
}

/** The page leaves with the login, whichever way that has come: the kept one may be back, or another tab's. */
function useLeaving(page: Screen) {
  const leave = useEffectEvent(() => getNavigation().closePage(page));
  useEffect(() => {
    const stop = when(LoginContext.isLogged, () => leave());
    return () => {
      stop();
      loginPageLeft();
    };
  }, []);
}
