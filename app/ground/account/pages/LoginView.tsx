/*
 * Draws the whole login form and leaves its state and actions to useLoginView. The form's
 * loginType chooses the heading, the fields and the link below them, while the login button and
 * the enter key lead to the same doLogin. Changes go back through the form's own functions, and
 * since the views are observers, they redraw with what those change. Logins through other apps
 * stand at the lower edge if the configuration enables any.
 */
import Bird from 'lucide-react-native/icons/bird';
import MessageCircle from 'lucide-react-native/icons/message-circle';
import {observer} from 'mobx-react-lite';
import {useRef, useState} from 'react';
import {StyleSheet, type TextInputInstance, View} from 'react-native';
import {AdaptorText} from '../../kit/AdaptorText.tsx';
import {Button} from '../../kit/Button.tsx';
import {Press} from '../../kit/Press.tsx';
import {Sign} from '../../kit/Sign.tsx';
import {t} from '../../shell/I18n.ts';
import {leadTo} from '../../shell/powers.ts';
import {colours, type} from '../../skins/look.ts';
import type {LoginForm} from '../forms/LoginForm.ts';
import {LoginConfigStore} from '../LoginConfigStore.ts';
import {ThirdPlatform} from '../LoginType.ts';
import {AccountFields} from './AccountFields.tsx';
import {AccountInput} from './AccountInput.tsx';
import {LinkButton, LoginButton} from './buttons.tsx';
import {type EnterKey, leadsTo, sends} from './enterKey.ts';
import {PasswordInput} from './PasswordInput.tsx';
import {UserAgreement} from './UserAgreement.tsx';
import {useLoginView} from './useLoginView.ts';

/**
 * Only for keys below ModuleLogin.LoginView; the shared texts call t with their full key.
 */
const text = (key: string) => t(`ModuleLogin.LoginView.${key}`);

/** `reason` says what the login is for. */
export const LoginView = observer(function LoginView({reason}: {reason?: string}) {
  // What is left after form and otherWay are the handlers for the buttons and links.
  const {form, otherWay, ...actions} = useLoginView();
  const {doLogin, doForgotPassword, doNotReceived, doCreateAccount} = actions;
  const {userAgreementTopicId, privatePolicyTopicId} = LoginConfigStore.getConfig();
  // Any type other than Password gets AccountFields and the link for a code that hasn't arrived.
  const isPassword = form.loginType === 'Password';
  // Goes to whichever fields are shown, so enter in the last of them does the same as the login
  // button.
  const enterKey = sends(doLogin);
  // The heading's key is built from the type: Password gives PasswordLogin, so a new login type
  // needs a text of that pattern. Functions such as switchLoginType, onAgree and doThirdLogin are
  // handed over bare, and so must work when they are called without the form in front of them.
  return (
    <View style={styles.view}>
      <View style={styles.head}>
        <AdaptorText role="heading" style={styles.title}>
          {text(`${form.loginType}Login`)}
        </AdaptorText>
        <LinkButton text={otherWay} onPress={form.switchLoginType} />
      </View>
      {!!reason && <AdaptorText style={styles.reason}>{reason}</AdaptorText>}
      <View style={styles.fields}>
        {isPassword ? (
          <PasswordFields form={form} enterKey={enterKey} />
        ) : (
          <AccountFields form={form} error={form.failure} enterKey={enterKey} />
        )}
      </View>
      <View style={styles.links}>
        {isPassword ? (
          <LinkButton text={text('ForgotPassword')} onPress={doForgotPassword} />
        ) : (
          <LinkButton text={t('ModuleLogin.Common.NotReceived')} onPress={doNotReceived} />
        )}
      </View>
      <View style={styles.buttons}>
        <LoginButton missing={!form.available} onPress={doLogin}>
          {text('Login')}
        </LoginButton>
        <Button kind="soft" onPress={doCreateAccount}>
          {text('Register')}
        </Button>
      </View>
      <UserAgreement
        userAgreementTopicId={userAgreementTopicId}
        privatePolicyTopicId={privatePolicyTopicId}
        isMissing={form.isTickMissing}
        onAgree={form.onAgree}
      />
      <View style={styles.help}>
        <LinkButton text="登录不了？写信给客服" onPress={() => leadTo('feedbackPage', {isGuest: true})} />
      </View>
      <OtherLogins onPress={form.doThirdLogin} />
    </View>
  );
});

/**
 * Enter in the account field leads to the password, and only there does it use the key that was
 * handed in. A failure of the login stands at the password, while tried gives each field its own
 * text that the user wanted to go on with.
 */
const PasswordFields = observer(function PasswordFields({form, enterKey}: {form: LoginForm; enterKey: EnterKey}) {
  // Read only when enter is pressed, because the input isn't there yet during the first draw.
  const password = useRef<TextInputInstance>(null);
  return (
    <>
      <AccountInput
        {...leadsTo(() => password.current)}
        accountTypes={form.principalTypes}
        tried={form.tried.principal}
        value={form.principal}
        onChangeText={form.setPrincipal}
      />
      <PasswordInput
        {...enterKey}
        ref={password}
        tried={form.tried.credential}
        value={form.credential}
        error={form.failure}
        onChangeText={form.setCredential}
      />
    </>
  );
});

/**
 * The names are read out as labels and also serve as keys in the list, so they have to differ.
 */
const apps = {
  wechat: {platform: ThirdPlatform.WECHAT, name: '微信登录', icon: MessageCircle},
  qq: {platform: ThirdPlatform.QQ, name: 'QQ 登录', icon: Bird},
};

/** Logins through other apps, where the edition has any. */
function OtherLogins({onPress}: {onPress(platform: number): void}) {
  // Read once, when the view appears: a configuration that changes later neither adds nor removes
  // a button until the view is mounted again.
  const [offered] = useState(() => {
    const {wechat, qq} = LoginConfigStore.getConfig();
    // A missing entry counts as not enabled. With only qq enabled the list is [apps.qq]; with
    // both, wechat stands first.
    return [...(wechat?.enable ? [apps.wechat] : []), ...(qq?.enable ? [apps.qq] : [])];
  });
  // Without this the line that introduces the other logins would stand above an empty row.
  if (!offered.length) return null;
  return (
    <View style={styles.others}>
      <AdaptorText style={styles.tip}>{text('OtherLogin.Tip')}</AdaptorText>
      <View style={styles.apps}>
        {offered.map(({platform, name, icon}) => (
          <Press key={name} aria-label={name} style={styles.app} onPress={() => onPress(platform)}>
            <Sign icon={icon} size={24} color={colours.soft} />
          </Press>
        ))}
      </View>
    </View>
  );
}

/**
 * The view grows to the full height of its parent, and the automatic margin of the last block
 * takes up what is left, which pushes that block to the bottom.
 */
const styles = StyleSheet.create({
  view: {flexGrow: 1, paddingHorizontal: 24, paddingTop: 16, paddingBottom: 24},
  head: {flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 12},
  title: {flexShrink: 1, fontSize: type.greeting, fontWeight: '600', color: colours.ink},
  reason: {fontSize: type.text, color: colours.soft},
  fields: {gap: 12, marginTop: 20},
  links: {alignItems: 'flex-end', marginVertical: 4},
  buttons: {gap: 12, marginTop: 8, marginBottom: 12},
  help: {alignItems: 'center', marginTop: 12},
  // Most people don't need them: they keep to the lower edge.
  others: {alignItems: 'center', gap: 12, marginTop: 'auto', paddingTop: 40},
  tip: {fontSize: type.side, color: colours.faint},
  apps: {flexDirection: 'row', gap: 40},
  app: {alignItems: 'center', borderWidth: 1, borderRadius: 22, borderColor: colours.outline},
});
