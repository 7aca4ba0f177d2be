/*
 * Draws one sheet with an account, a code and a new password typed twice, all held by a single
 * ResetForm. Enter leads through the four fields and sends on the last one, as the button does.
 * The failure text of useOutcome goes to the Popup.
 */
import {observer} from 'mobx-react-lite';
import {useRef, useState} from 'react';
import type {TextInputInstance} from 'react-native';
import {t} from '../../../ground/shell/I18n.ts';
import type {Start} from '../forms/AccountForm.ts';
import {ResetForm} from '../forms/ResetForm.ts';
import {CommonButton} from './buttons.tsx';
import {EditAccountView, EditPasswordView} from './EditAccountView.tsx';
import {leadsTo, sends} from './enterKey.ts';
import {Popup, type PopupProps, useOutcome} from './Popup.tsx';

/** Sets a new password. It logs nobody in. */
export const ForgotPasswordPopup = observer(function ForgotPasswordPopup(props: PopupProps & Start) {
  const {failure, attempt, ...outcome} = useOutcome(props);
  // The props fill the form once, at the first render; later ones do not overwrite what has been
  // typed.
  const [form] = useState(() => new ResetForm(props, outcome));
  const send = attempt(() => form.doReset());
  // Joins the two groups: EditPasswordView hangs this ref on its first field, and Enter in the
  // code field leads there.
  const password = useRef<TextInputInstance>(null);
  return (
    <Popup
      {...props}
      title={t('ModuleLogin.ForgotPasswordPopup.Title')}
      failure={failure}
      button={
        <CommonButton
          type="primary"
          text={t('ModuleLogin.ForgotPasswordPopup.Btn')}
          loading={form.loading}
          disabled={!form.available}
          onPress={send}
        />
      }
    >
      <EditAccountView form={form} enterKey={leadsTo(() => password.current)} />
      <EditPasswordView ref={password} form={form} enterKey={sends(send)} />
    </Popup>
  );
});
