/*
 * Has the user enter a password or a code before onProved is called. ProofForm holds the ways
 * there are, the one chosen and the text typed. Choosing another way redraws the popup with the
 * matching input, and a successful proof calls onProved and then closes.
 */
import {observer} from 'mobx-react-lite';
import {useRef, useState} from 'react';
import {StyleSheet, type TextInputInstance, View} from 'react-native';
import {Button} from '../../kit/Button.tsx';
import {t} from '../../shell/I18n.ts';
import {maskEmail, maskPhoneNumber} from '../../shell/masks.ts';
import {ProofForm} from '../forms/ProofForm.ts';
import {AccountType} from '../LoginType.ts';
import {LinkButton} from './buttons.tsx';
import {CodeInput} from './CodeInput.tsx';
import {sends} from './enterKey.ts';
import {PasswordInput} from './PasswordInput.tsx';
import {Popup, type PopupProps} from './Popup.tsx';

/**
 * The password has a key of its own; for a code, the value of the account type is appended to
 * CodeInputPrefix.
 */
const nameOf = (type: 'password' | AccountType) =>
  t(`ModuleLogin.UpdateView.${type === 'password' ? 'PasswordInputPrefix1' : `CodeInputPrefix${type}`}`);

/** Asks the user to show that the account is theirs, before the ways into it change. */
export const OwnerProofPopup = observer(function OwnerProofPopup(props: PopupProps & {onProved(): void}) {
  const onSuccess = () => {
    props.onProved();
    props.close?.();
  };
  // The form is made once and keeps the onSuccess of the first draw, so a later change of onProved
  // or close doesn't reach it.
  const [form] = useState(() => new ProofForm({onSuccess}));
  const input = useRef<TextInputInstance>(null);
  const prove = () => void form.prove();
  const {type, address} = form.way;
  // Shared by both inputs, so that text, failure and enter key work alike whichever is shown.
  const field = {
    ...sends(prove),
    ref: input,
    'aria-label': nameOf(type),
    placeholder: nameOf(type),
    value: form.credential,
    error: form.failure,
    tried: form.tried,
    onChangeText: form.setCredential,
  } as const;
  const masked = type === AccountType.EMAIL ? maskEmail(address) : maskPhoneNumber(address);
  // CodeInput makes its sender only once. Keyed by type, it is mounted anew when the user changes
  // between two kinds of address, and no countdown is carried over.
  return (
    <Popup
      {...props}
      title="确认是您本人"
      reason={type === 'password' ? '为了账号安全，请输入这个账号的密码' : `为了账号安全，请用 ${masked} 收取验证码`}
    >
      {type === 'password' ? (
        <PasswordInput {...field} />
      ) : (
        <CodeInput key={type} {...field} account={address} accountTypes={[type]} />
      )}
      <Button busy={form.loading} missing={!form.available} onPress={prove}>
        验证
      </Button>
      <View style={styles.others}>
        {form.ways.map(
          way =>
            way !== form.way && (
              <LinkButton key={way.type} text={`改用${nameOf(way.type)}`} onPress={() => form.choose(way)} />
            ),
        )}
      </View>
    </Popup>
  );
});

const styles = StyleSheet.create({others: {flexDirection: 'row', justifyContent: 'center', gap: 24}});
