/*
 * Draws the whole login form: the fields, the switch between password and code, the buttons, the
 * agreement and the logins through other apps. useLoginView supplies the form and the actions;
 * this view observes the form, draws it again when its loginType or available changes, and hands
 * presses back. The tick travels both ways: the agreement reports it to the form through onAgree,
 * and isTickMissing returns as isMissing.
 */
import Bird from 'lucide-react-native/icons/bird';
import MessageCircle from 'lucide-react-native/icons/message-circle';
import {observer} from 'mobx-react-lite';
import {useState} from 'react';
import {StyleSheet, View} from 'react-native';
import {AdaptorText} from '../../../ground/kit/AdaptorText.tsx';
import {PlainButton} from '../../../ground/kit/press/PlainButton.tsx';
import {t} from '../../../ground/shell/I18n.ts';
import {colours, type} from '../../../ground/skins/look.ts';
import {LoginConfigStore} from '../LoginConfigStore.ts';
import {ThirdPlatform} from '../LoginType.ts';
import {CommonButton, IconButton, LinkButton, LoginButton} from './buttons.tsx';
import {CodeLoginView, PasswordLoginView} from './loginFields.tsx';
import {UserAgreement} from './UserAgreement.tsx';
import {useLoginView} from './useLoginView.ts';

const text = (key: string) => t(`ModuleLogin.LoginView.${key}`);

export const LoginView = observer(function LoginView() {
  const {form, error, isTickMissing, otherWay, ...actions} = useLoginView();
  const {doLogin, doThirdLogin, doForgotPassword, doNotReceived, doCreateAccount} = actions;
  const {userAgreementTopicId, privatePolicyTopicId} = LoginConfigStore.getConfig();
  // loginType settles the heading, the fields and the help link together. 'Password' gives the
  // heading key ModuleLogin.LoginView.PasswordLogin, the password fields and the link for a
  // forgotten password; any other value gives the code fields and the link for a code that did not
  // come.
  const isPassword = form.loginType === 'Password';
  // The two are different components, so a switch unmounts one and mounts the other. What must
  // survive it has to live in form, not in the state of the fields.
  const Fields = isPassword ? PasswordLoginView : CodeLoginView;
  // onDone asks form.available itself, because it does not pass through the login button, whose
  // disabled state stops a press.
  return (
    <View style={styles.view}>
      <View style={styles.above} />
      <AdaptorText role="heading" style={styles.title}>
        {text(`${form.loginType}Login`)}
      </AdaptorText>
      <Fields form={form} error={error} onDone={() => form.available && doLogin()} />
      <View style={styles.links}>
        <PlainButton
          text={otherWay}
          textStyle={styles.link}
          style={styles.touch}
          onPress={() => form.switchLoginType()}
        />
        {isPassword ? (
          <LinkButton text={text('ForgotPassword')} onPress={() => void doForgotPassword()} />
        ) : (
          <LinkButton text={t('ModuleLogin.Common.NotReceived')} onPress={() => void doNotReceived()} />
        )}
      </View>
      <View style={styles.buttons}>
        <LoginButton type="primary" text={text('Login')} disabled={!form.available} onPress={doLogin} />
        <CommonButton text={text('Register')} onPress={doCreateAccount} />
      </View>
      <UserAgreement
        userAgreementTopicId={userAgreementTopicId}
        privatePolicyTopicId={privatePolicyTopicId}
        isMissing={isTickMissing}
        onAgree={isAgreed => form.onAgree(isAgreed)}
      />
      <OtherLogins onPress={doThirdLogin} />
    </View>
  );
});

/**
 * name is the React key and also ends the key of the spoken label: 'qq' gives bus.account.qq.
 */
const apps = {
  wechat: {platform: ThirdPlatform.WECHAT, name: 'weChat', icon: MessageCircle},
  qq: {platform: ThirdPlatform.QQ, name: 'qq', icon: Bird},
};

/** Logins through other apps, where the edition has any. */
function OtherLogins({onPress}: {onPress(platform: number): void}) {
  // The offer is settled when the view is mounted: a config that changes later neither adds nor
  // removes a button. An app without an entry counts as not enabled, and WeChat comes before QQ
  // whatever the order in the config.
  const [offered] = useState(() => {
    const {wechat, qq} = LoginConfigStore.getConfig();
    return [...(wechat?.enable ? [apps.wechat] : []), ...(qq?.enable ? [apps.qq] : [])];
  });
  // With no app on offer the tip goes too, so no heading stands over an empty row.
  if (!offered.length) return null;
  // space-between sends two icons to the ends of the 213 wide row. A single one would end up at
  // the left, so oneApp centres it.
  return (
    <View style={styles.others}>
      <AdaptorText style={styles.tip}>{text('OtherLogin.Tip')}</AdaptorText>
      <View style={[styles.apps, offered.length === 1 && styles.oneApp]}>
        {offered.map(({platform, name, icon}) => (
          <IconButton
            key={name}
            frequencyEnable
            aria-label={t(`bus.account.${name}`)}
            source={icon}
            onPress={() => onPress(platform)}
          />
        ))}
      </View>
    </View>
  );
}

/**
 * view grows with the scrolling page, and above takes the height left over, up to its limit: with
 * 50 to spare it is 50 high, with 200 it stops at 72 and the rest stays below the form. With
 * nothing to spare it vanishes.
 */
const styles = StyleSheet.create({
  view: {flexGrow: 1, paddingHorizontal: 25, paddingTop: 28, paddingBottom: 24},
  /** On a tall phone the form comes down to the thumb. */
  above: {flexGrow: 1, maxHeight: 72},
  title: {fontSize: 20, fontWeight: '600', color: colours.ink, marginBottom: 24},
  links: {flexDirection: 'row', justifyContent: 'space-between', marginTop: 14},
  touch: {minHeight: 44, justifyContent: 'center'},
  link: {fontSize: type.side, color: colours.soft},
  buttons: {gap: 12, marginTop: 14, marginBottom: 12},
  others: {alignItems: 'center', gap: 19, marginTop: 100},
  tip: {fontSize: type.side, color: colours.faint},
  apps: {flexDirection: 'row', justifyContent: 'space-between', width: 213},
  oneApp: {justifyContent: 'center'},
});
