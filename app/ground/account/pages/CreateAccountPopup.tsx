import {observer} from 'mobx-react-lite';
import {useRef, useState} from 'react';
import type {TextInputInstance} from 'react-native';
import {t} from '../../shell/I18n.ts';
import {type Start, withReason} from '../forms/AccountForm.ts';
import {afterLoginError} from '../forms/LoginForm.ts';
import {RegisterForm} from '../forms/RegisterForm.ts';
import type {Registration} from '../loginActions.ts';
import {LoginContext} from '../LoginContext.ts';
import {AccountFields, NewPasswordFields} from './AccountFields.tsx';
import {LoginButton} from './buttons.tsx';
import {leadsTo, sends} from './enterKey.ts';
import {Popup, type PopupProps, showPopup} from './Popup.tsx';
import {useLoginOutcome} from './useLoginOutcome.ts';
import {WhoseAccountPopup} from './WhoseAccountPopup.tsx';

type Props = PopupProps &
  Start &
  Pick<Registration, 'thirdBindInfo' | 'isNewHolder'> & {
    /** A code that the account has been sent already, and that hasn't been used for a login. */
    credential?: string;
    /** The code has been found right: a password is all that is missing. */
    isProved?: boolean;
    /** The reason that led here, if not the user's own wish. */
    reason?: string;
  };

/** Makes an account and logs its owner in. */
export const CreateAccountPopup = observer(function CreateAccountPopup({credential = '', ...props}: Props) {
  const {title = t('ModuleLogin.CreateAccountPopup.Title'), close, onSuccess, onError} = props;
  const [form] = useState(() => {
    const made = new RegisterForm(props);
    if (made.principal) made.setCredential(credential);
    return made;
  });
  const [isProved, setProved] = useState(props.isProved && form.principal !== '');
  const password = useRef<TextInputInstance>(null);
  useLoginOutcome('Register', {
    onSuccess: onSuccess ?? (() => close?.()),
    onError(event) {
      const next = afterLoginError(event);
      if ('askWhose' in next) {
        const onNewHolder = () => {
          form.isNewHolder = true;
          send();
        };
        return showPopup(WhoseAccountPopup, {
          ...next.askWhose,
          principal: form.principal,
          onNewHolder,
          onSuccess: close,
        });
      }
      const {loginError} = event;
      const text = t('ModuleLogin.Register.Error');
      // The code may have run out meanwhile.
      setProved(false);
      if (onError) onError(text);
      else form.fail(withReason(text, loginError?.msg));
    },
  });
  const send = () => {
    // The kept login may have come back meanwhile, and nobody logs in twice.
    if (LoginContext.isLogged()) close?.();
    else form.doRegister();
  };
  return (
    <Popup {...props} title={title}>
      {!isProved && <AccountFields form={form} error={form.failure} enterKey={leadsTo(() => password.current)} />}
      <NewPasswordFields ref={password} form={form} enterKey={sends(send)} />
      <LoginButton missing={!form.available} onPress={send}>
        {t('ModuleLogin.CreateAccountPopup.Btn')}
      </LoginButton>
    </Popup>
  );
});
