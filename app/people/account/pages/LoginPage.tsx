import {ScrollView, StatusBar, View} from 'react-native';
import {useSafeAreaInsets} from 'react-native-safe-area-context';
import {Page} from '../../../ground/kit/Page.tsx';
import {t} from '../../../ground/shell/I18n.ts';
import {router} from '../../../ground/shell/router.ts';
import {colours} from '../../../ground/skins/look.ts';
import {LoginView} from './LoginView.tsx';
import {Navbar} from './Navbar.tsx';
import {StatusBarUtil} from './StatusBarUtil.ts';

export function LoginPage() {
  const {top, bottom} = useSafeAreaInsets();
  // The page keeps clear of the status bar that the phone reports; older phones report none.
  const unreported = StatusBarUtil.getStatusBarHeight() - top;
  return (
    <Page name="loginPage" scrolls={false} ground={colours.card}>
      <StatusBar barStyle="dark-content" />
      <View style={{height: Math.max(0, unreported)}} />
      <Navbar title={t('ModuleLogin.LoginPage.Title')} leftOnBack={() => router.goBack()} />
      <ScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={{flexGrow: 1, paddingBottom: bottom}}>
        <LoginView />
      </ScrollView>
    </Page>
  );
}
