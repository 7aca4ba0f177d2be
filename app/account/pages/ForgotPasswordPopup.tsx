/*
 * Shows the reset form, with a first pair of account and code only when `mainPrincipal` was given.
 * `ResetForm` checks and sends the input, while this component keeps the failure text for the
 * frame. On success the first one present of `onSuccess`, the title bar's `leftOnBack` and `close`
 * runs.
 */
import {observer} from 'mobx-react-lite';
import {useState} from 'react';
import {t} from '../../shell/I18n.ts';
import {ResetForm} from '../forms/ResetForm.ts';
import type {AccountType} from '../LoginType.ts';
import {CommonButton} from './buttons.tsx';
import {EditAccountView, EditPasswordView} from './EditAccountView.tsx';
import {Popup, type PopupProps} from './Popup.tsx';

type Props = PopupProps & {
  /** Given when the account has to be named by its phone number first. */
  mainPrincipal?: string;
  /**
   * Left out, these are the phone number alone, and e-mail alone for `principalTypes`: `ResetForm`
   * sets both defaults.
   */
  mainPrincipalTypes?: readonly AccountType[];
  principal?: string;
  principalTypes?: readonly AccountType[];
};

/** Sets a new password. It logs nobody in. */
export const ForgotPasswordPopup = observer(function ForgotPasswordPopup(props: Props) {
  const {navbarProps, navbarHide, close, onSuccess, onError} = props;
  const [failure, setFailure] = useState('');
  // Built once, from the first props, which also settles `hasMain`. A caller must therefore know
  // whether the phone number is needed before it shows the popup.
  const [form] = useState(
    () =>
      new ResetForm(props, {onSuccess: onSuccess ?? navbarProps?.leftOnBack ?? close, onError: onError ?? setFailure}),
  );
  const reset = () => {
    // A check that fails ends `doReset` without a handler, and the text of an earlier failure
    // would stay.
    setFailure('');
    void form.doReset();
  };
  return (
    <Popup
      title={t('ModuleLogin.ForgotPasswordPopup.Title')}
      navbarHide={navbarHide}
      navbarProps={navbarProps}
      leftOnBack={close}
      failure={failure}
      button={
        <CommonButton
          type="primary"
          text={t('ModuleLogin.ForgotPasswordPopup.Btn')}
          loading={form.loading}
          disabled={!form.available}
          onPress={reset}
        />
      }
    >
      {form.hasMain && (
        <EditAccountView
          isDetailCodePrefix
          accountTypes={form.mainPrincipalTypes}
          account={form.mainPrincipal}
          code={form.mainCredential}
          onAccountChange={text => form.setMainPrincipal(text)}
          onCodeChange={text => form.setMainCredential(text)}
        />
      )}
      <EditAccountView
        isDetailCodePrefix={form.hasMain}
        accountTypes={form.principalTypes}
        account={form.principal}
        code={form.credential}
        onAccountChange={text => form.setPrincipal(text)}
        onCodeChange={text => form.setCredential(text)}
      />
      <EditPasswordView
        firstPassword={form.firstPassword}
        secondPassword={form.secondPassword}
        onFirstPasswordChange={text => form.setFirstPassword(text)}
        onSecondPasswordChange={text => form.setSecondPassword(text)}
      />
    </Popup>
  );
});
