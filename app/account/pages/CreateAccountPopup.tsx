/*
 * Draws the registration form and reacts to the login that follows from it. The press goes through
 * `RegisterForm` to `register`, which hands nothing back here; the result arrives through
 * `useLoginOutcome`. On success the caller's handler runs, or else the title bar's back action, or
 * else `leave`. On failure a text goes to `onError` or into the frame.
 */
import {observer} from 'mobx-react-lite';
import {useState} from 'react';
import {t} from '../../shell/I18n.ts';
import {router} from '../../shell/router.ts';
import {RegisterForm} from '../forms/RegisterForm.ts';
import type {Registration} from '../loginActions.ts';
import {LoginButton} from './buttons.tsx';
import {EditAccountView, EditPasswordView} from './EditAccountView.tsx';
import {Popup, type PopupProps} from './Popup.tsx';
import {useLoginOutcome} from './useLoginOutcome.ts';

type Props = PopupProps &
  Partial<Pick<Registration, 'principal' | 'principalTypes' | 'thirdBindInfo'>> & {
    /** A code that the account has been sent already and that no login has used up. */
    credential?: string;
  };

/** Makes an account and logs its owner in. */
export const CreateAccountPopup = observer(function CreateAccountPopup({credential = '', ...props}: Props) {
  const {navbarProps, navbarHide, close, onSuccess, onError} = props;
  const [form] = useState(() => {
    const made = new RegisterForm(props);
    // A code belongs to the address it was sent to, so it is filled in only if the form took over
    // a `principal`.
    if (made.principal) made.setCredential(credential);
    return made;
  });
  const [failure, setFailure] = useState('');
  // Last choice after a success: closes the sheet, if the form stands in one, before the page
  // beneath it is left.
  const leave = () => {
    close?.();
    // The page below had sent the user here to log in.
    router.goBack();
  };
  useLoginOutcome('Register', {
    onSuccess: onSuccess ?? navbarProps?.leftOnBack ?? leave,
    // A caller's `onError` gets the general text alone. The frame also shows the login's own `msg`
    // after a colon; without one, `filter` drops the gap and no colon remains.
    onError({loginError}) {
      const text = t('ModuleLogin.Register.Error');
      if (onError) onError(text);
      else setFailure([text, loginError?.msg].filter(Boolean).join('：'));
    },
  });
  const register = () => {
    setFailure('');
    form.doRegister();
  };
  return (
    <Popup
      title={t('ModuleLogin.CreateAccountPopup.Title')}
      navbarHide={navbarHide}
      navbarProps={navbarProps}
      leftOnBack={close}
      failure={failure}
      button={
        <LoginButton
          type="primary"
          text={t('ModuleLogin.CreateAccountPopup.Btn')}
          disabled={!form.available}
          onPress={register}
        />
      }
    >
      <EditAccountView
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
