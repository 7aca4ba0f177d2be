/*
 * Lets a person either log in to the old account, by password or mailed code, or go on to one of
 * their own. A single LoginForm holds what they write and does the login. Its flow 'Return' is
 * also what useLoginOutcome listens for here, while the login page behind waits for 'Login'.
 * Success closes the window, and a failure becomes a text at the field.
 */
import {observer} from 'mobx-react-lite';
import {useState} from 'react';
import {StyleSheet, View} from 'react-native';
import {AdaptorText} from '../../kit/AdaptorText.tsx';
import {Button} from '../../kit/Button.tsx';
import {maskPhoneNumber} from '../../shell/masks.ts';
import {leadTo} from '../../shell/powers.ts';
import {colours, type} from '../../skins/look.ts';
import {afterLoginError, LoginForm} from '../forms/LoginForm.ts';
import {AccountType} from '../LoginType.ts';
import {AccountFields} from './AccountFields.tsx';
import {LinkButton, LoginButton} from './buttons.tsx';
import {sends} from './enterKey.ts';
import {PasswordInput} from './PasswordInput.tsx';
import {Popup, type PopupProps} from './Popup.tsx';
import {useLoginOutcome} from './useLoginOutcome.ts';

type Props = PopupProps & {
  principal: string;
  /** The account has an e-mail address, too. */
  hasMail: boolean;
  /** Makes an account of their own. */
  onNewHolder(): void;
};

/**
 * Nobody has used the account of this phone number for half a year. Whoever reads its codes may be its owner, with a new phone, or
 * somebody who was given the number since.
 */
export const WhoseAccountPopup = observer(function WhoseAccountPopup(props: Props) {
  const {close, onSuccess, principal, hasMail, onNewHolder} = props;
  // Made once and kept through every redraw; a principal that changes later would not reach it.
  const [form] = useState(() => new LoginForm({principal, codeTypes: [AccountType.EMAIL], flow: 'Return'}));
  // The link to customer service runs this as well, so onSuccess means that the window is done
  // with, not always that somebody has logged in.
  const leave = () => {
    close?.();
    onSuccess?.();
  };
  useLoginOutcome('Return', {
    onSuccess: leave,
    onError(event) {
      // The answer may name a next step instead of a text. This window opens no further form for
      // it and says at the field that the address has no account.
      const next = afterLoginError(event);
      form.fail('text' in next ? next.text : '这个邮箱没有账号');
    },
  });
  // The keyboard's key and the button share doLogin. It is handed on as a bare function, so it has
  // to work without the form as its receiver.
  const enterKey = sends(form.doLogin);
  const isPassword = form.loginType === 'Password';
  // The props are spread first, so the title below wins over one from the caller.
  return (
    <Popup
      {...props}
      title="以前的账号是您的吗？"
      reason={`${maskPhoneNumber(principal)} 有一个半年多没用的账号。手机号可能换过主人，只凭验证码打不开它。`}
    >
      <AdaptorText role="heading" style={styles.head}>
        是我的
      </AdaptorText>
      {isPassword ? (
        <PasswordInput
          {...enterKey}
          tried={form.tried.credential}
          value={form.credential}
          error={form.failure}
          onChangeText={form.setCredential}
        />
      ) : (
        <AccountFields form={form} error={form.failure} enterKey={enterKey} />
      )}
      <LoginButton missing={!form.available} onPress={form.doLogin}>
        {isPassword ? '用密码登录' : '用邮箱登录'}
      </LoginButton>
      <View style={styles.others}>
        {hasMail && <LinkButton text={isPassword ? '改用邮箱验证码' : '改用密码'} onPress={form.switchLoginType} />}
        <LinkButton
          text="都不行？写信给客服"
          onPress={() => {
            leave();
            leadTo('feedbackPage', {isGuest: true});
          }}
        />
      </View>
      <AdaptorText role="heading" style={styles.head}>
        不是我的
      </AdaptorText>
      <Button
        kind="soft"
        onPress={() => {
          // Closes this sheet before onNewHolder opens the next form. onSuccess stays silent, as
          // nothing is finished yet.
          close?.();
          onNewHolder();
        }}
      >
        创建自己的账号
      </Button>
    </Popup>
  );
});

const styles = StyleSheet.create({
  head: {marginTop: 4, fontSize: type.body, fontWeight: '600', color: colours.ink},
  others: {flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center', columnGap: 24},
});
