/*
 * Frames the login form as a full page with a title bar and, where there is one, the reason for
 * the login. The page does not wait for the form to report success: it watches LoginContext and
 * closes itself once someone is logged in. However it goes, its unmounting calls loginPageLeft.
 */
import {when} from 'mobx';
import {useEffect, useEffectEvent, useState} from 'react';
import {ScrollView, StatusBar, StyleSheet, View} from 'react-native';
import {useSafeAreaInsets} from 'react-native-safe-area-context';
import {AdaptorText} from '../../../ground/kit/AdaptorText.tsx';
import {Page} from '../../../ground/kit/Page.tsx';
import {t} from '../../../ground/shell/I18n.ts';
import {loginPageLeft, loginReason} from '../../../ground/shell/loggedIn.ts';
import {getNavigation, type Page as Screen} from '../../../ground/shell/navigation.ts';
import {router} from '../../../ground/shell/router.ts';
import {colours, type} from '../../../ground/skins/look.ts';
import {LoginContext} from '../LoginContext.ts';
import {LoginView} from './LoginView.tsx';
import {Navbar} from './Navbar.tsx';
import {StatusBarUtil} from './StatusBarUtil.ts';

export function LoginPage(page: Screen) {
  const {top, bottom} = useSafeAreaInsets();
  // Taken at the first render and kept: a reason that changes while the page stands does not alter
  // the line shown.
  const [reason] = useState(loginReason);
  useLeaving(page);
  // The page keeps clear of the status bar that the phone reports; older phones report none.
  const unreported = StatusBarUtil.getStatusBarHeight() - top;
  // Only the missing part is added: a status bar of 24 with a reported inset of 0 gives a spacer
  // of 24, with an inset of 24 none. Math.max keeps a larger inset from giving a negative height.
  return (
    <Page name="loginPage" scrolls={false} ground={colours.card}>
      <StatusBar barStyle="dark-content" />
      <View style={{height: Math.max(0, unreported)}} />
      <Navbar title={t('ModuleLogin.LoginPage.Title')} leftOnBack={() => router.goBack()} />
      <ScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={{flexGrow: 1, paddingBottom: bottom}}>
        {reason && <AdaptorText style={styles.reason}>{reason}</AdaptorText>}
        <LoginView />
      </ScrollView>
    </Page>
  );
}

/** The page leaves with the login, whichever way that has come: the kept one may be back, or another tab's. */
function useLeaving(page: Screen) {
  // As an effect event it closes the page of the latest render, although the effect below is set
  // up just once.
  const leave = useEffectEvent(() => getNavigation().closePage(page));
  useEffect(() => {
    // Fires at once if the login is already there, otherwise when it comes, and a single time in
    // either case.
    const stop = when(LoginContext.isLogged, () => leave());
    // stop() ends a watch that has not fired yet, so a login that comes after the user went back
    // does not try to close this page.
    return () => {
      stop();
      loginPageLeft();
    };
  }, []);
}

const styles = StyleSheet.create({
  reason: {
    paddingVertical: 10,
    paddingHorizontal: 25,
    fontSize: type.body,
    textAlign: 'center',
    color: colours.accentStrong,
    backgroundColor: colours.accentSoft,
  },
});
