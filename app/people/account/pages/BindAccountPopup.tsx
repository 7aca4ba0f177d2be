/*
 * Draws a sheet that takes an account and its code and leaves the binding to a BindForm. The form
 * gets the callbacks of useOutcome, and the failure text from there is shown by the Popup. The
 * button and the Enter key of the last field run the same send. The sheet also closes itself once
 * nobody is logged in.
 */
import {observer} from 'mobx-react-lite';
import {useEffect, useState} from 'react';
import {t} from '../../../ground/shell/I18n.ts';
import type {Start} from '../forms/AccountForm.ts';
import {BindForm} from '../forms/BindForm.ts';
import {LoginConfigStore} from '../LoginConfigStore.ts';
import {LoginContext} from '../LoginContext.ts';
import type {AccountType} from '../LoginType.ts';
import {CommonButton, LinkButton} from './buttons.tsx';
import {EditAccountView} from './EditAccountView.tsx';
import {sends} from './enterKey.ts';
import {useShowFaqDetailPage} from './FaqDetailPage.tsx';
import {Popup, type PopupProps, useOutcome} from './Popup.tsx';

/**
 * A single type has a title of its own: [0] gives the key ModuleLogin.BindAccountPopup.Title0.
 * Several types, or none, give the plain Title key.
 */
export const bindTitle = (types: readonly AccountType[]) =>
  t(`ModuleLogin.BindAccountPopup.Title${types.length === 1 ? types[0] : ''}`);

/** Binds a phone number or an e-mail address to the logged user's account. */
export const BindAccountPopup = observer(function BindAccountPopup(props: PopupProps & Start) {
  const {close} = props;
  const {failure, attempt, ...outcome} = useOutcome(props);
  // Built for the first render and then kept: what has been typed outlives each redraw, and props
  // that change later do not reach the form.
  const [form] = useState(() => new BindForm(props, outcome));
  // Read while drawing, so that the observer draws again when the login ends and the effect below
  // sees the new value.
  const isLogged = LoginContext.isLogged();
  useEffect(() => {
    // The account has gone, and the sheet must not stand over the login page.
    if (!isLogged) close?.();
  }, [isLogged, close]);
  const showFaqDetailPage = useShowFaqDetailPage();
  const send = attempt(() => form.doBind());
  return (
    <Popup
      {...props}
      title={bindTitle(form.principalTypes)}
      failure={failure}
      button={
        <CommonButton
          type="primary"
          text={t('ModuleLogin.BindAccountPopup.Btn')}
          loading={form.loading}
          disabled={!form.available}
          onPress={send}
        />
      }
    >
      <EditAccountView form={form} enterKey={sends(send)} />
      <LinkButton
        style={{alignSelf: 'flex-end', marginBottom: -10}}
        text={t('ModuleLogin.Common.NotReceived')}
        onPress={() => showFaqDetailPage(LoginConfigStore.getConfig().codeNotReceivedTopicId)}
      />
    </Popup>
  );
});
