/*
 * Draws a sheet that asks for a password, or for a code sent to an address already known, and lets
 * the user change between the ways that ProofForm offers. The form holds the chosen way and the
 * credential; the type and address of that way settle the label, the field and the explaining
 * line. A success tells the caller first and then closes the sheet.
 */
import {observer} from 'mobx-react-lite';
import {useRef, useState} from 'react';
import {StyleSheet, type TextInputInstance, View} from 'react-native';
import {t} from '../../../ground/shell/I18n.ts';
import {maskEmail, maskPhoneNumber} from '../../../ground/shell/masks.ts';
import {ProofForm} from '../forms/ProofForm.ts';
import {AccountType} from '../LoginType.ts';
import {CommonButton, LinkButton} from './buttons.tsx';
import {CodeInput} from './CodeInput.tsx';
import {sends} from './enterKey.ts';
import {PasswordInput} from './PasswordInput.tsx';
import {Popup, type PopupProps, useOutcome} from './Popup.tsx';

const text = (key: string) => t(`ModuleLogin.UpdateView.${key}`);
/**
 * The password has a key of its own, a code has one for each type: 0 gives CodeInputPrefix0.
 */
const nameOf = (type: 'password' | AccountType) =>
  text(type === 'password' ? 'PasswordInputPrefix1' : `CodeInputPrefix${type}`);

/** Asks the user to show that the account is theirs, before the ways into it change. */
export const OwnerProofPopup = observer(function OwnerProofPopup(props: PopupProps & {onProved(): void}) {
  const {failure, attempt, onSuccess: close, onError} = useOutcome(props);
  // Stands between the form and useOutcome, whose own onSuccess is kept as close. onProved runs
  // first, while the sheet is still there.
  const onSuccess = () => {
    props.onProved();
    close?.();
  };
  const [form] = useState(() => new ProofForm({onSuccess, onError}));
  const input = useRef<TextInputInstance>(null);
  // form.prove, like form.setCredential below, is handed over without its object, so ProofForm has
  // to keep both bound to itself.
  const prove = attempt(form.prove);
  const {type, address} = form.way;
  const name = nameOf(type);
  // Shared by the password and the code input. The failure is shown at the field, as its error,
  // rather than by the Popup.
  const field = {
    ...sends(prove),
    ref: input,
    inline: true,
    label: name,
    placeholder: text('InputPlaceholder'),
    error: failure,
    value: form.credential,
    onChangeText: form.setCredential,
  } as const;
  // For the explaining line only; CodeInput gets the full address, since it has to send there.
  const masked = type === AccountType.EMAIL ? maskEmail(address) : maskPhoneNumber(address);
  // The key on CodeInput gives each type an input of its own: going from phone to mail mounts a
  // new one, with a fresh sender and countdown. The links below leave out the way in use, which is
  // found by identity, so form.way has to be one of the objects in form.ways.
  return (
    <Popup
      {...props}
      title="确认是您本人"
      reason={
        type === 'password' ? '更改登录方式前，请输入这个账号的密码' : `更改登录方式前，请用 ${masked} 收取验证码`
      }
      failure=""
      button={
        <CommonButton type="primary" text="验证" loading={form.loading} disabled={!form.available} onPress={prove} />
      }
    >
      {type === 'password' ? (
        <PasswordInput {...field} />
      ) : (
        <CodeInput
          key={type}
          {...field}
          account={address}
          accountTypes={[type]}
          btnTxt={text('CodeBtn')}
          btnAlign="left"
        />
      )}
      <View style={styles.others}>
        {form.ways.map(
          way =>
            way !== form.way && (
              <LinkButton key={way.type} text={`改用${nameOf(way.type)}`} onPress={attempt(() => form.choose(way))} />
            ),
        )}
      </View>
    </Popup>
  );
});

const styles = StyleSheet.create({
  others: {flexDirection: 'row', justifyContent: 'flex-end', gap: 20, marginBottom: -10},
});
