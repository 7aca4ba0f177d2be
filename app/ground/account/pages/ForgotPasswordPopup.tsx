/*
 * Resets a password through one ResetForm, which is made when the popup first draws and lives as
 * long as it does. The fields write into that form, and the enter key of the new password fields
 * and the button start the same doReset.
 */
import {observer} from 'mobx-react-lite';
import {useRef, useState} from 'react';
import type {TextInputInstance} from 'react-native';
import {Button} from '../../kit/Button.tsx';
import {t} from '../../shell/I18n.ts';
import type {Start} from '../forms/AccountForm.ts';
import {ResetForm} from '../forms/ResetForm.ts';
import {AccountFields, NewPasswordFields} from './AccountFields.tsx';
import {leadsTo, sends} from './enterKey.ts';
import {Popup, type PopupProps} from './Popup.tsx';

/** Sets a new password. It logs nobody in. */
export const ForgotPasswordPopup = observer(function ForgotPasswordPopup(props: PopupProps & Start) {
  // When the caller passes no onSuccess, close takes its place, so a finished reset shuts the
  // popup.
  const {title = t('ModuleLogin.ForgotPasswordPopup.Title'), close, onSuccess = close, onError} = props;
  const [form] = useState(() => new ResetForm(props, {onSuccess, onError}));
  const password = useRef<TextInputInstance>(null);
  const send = () => void form.doReset();
  return (
    <Popup {...props} title={title}>
      <AccountFields form={form} error={form.failure} enterKey={leadsTo(() => password.current)} />
      <NewPasswordFields ref={password} form={form} enterKey={sends(send)} />
      <Button busy={form.loading} missing={!form.available} onPress={send}>
        {t('ModuleLogin.ForgotPasswordPopup.Btn')}
      </Button>
    </Popup>
  );
});
