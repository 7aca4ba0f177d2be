/*
 * A popup that binds a phone number or an e-mail address by means of a code. BindForm holds the
 * input, the progress and the failure, and this component draws them and starts the binding.
 * Success goes to the caller's handler, or simply closes the popup, and it also closes when the
 * user is no longer logged in.
 */
import {observer} from 'mobx-react-lite';
import {useEffect, useState} from 'react';
import {View} from 'react-native';
import {Button} from '../../kit/Button.tsx';
import {t} from '../../shell/I18n.ts';
import type {Start} from '../forms/AccountForm.ts';
import {BindForm} from '../forms/BindForm.ts';
import {LoginConfigStore} from '../LoginConfigStore.ts';
import {LoginContext} from '../LoginContext.ts';
import type {AccountType} from '../LoginType.ts';
import {AccountFields} from './AccountFields.tsx';
import {LinkButton} from './buttons.tsx';
import {sends} from './enterKey.ts';
import {useShowFaqDetailPage} from './FaqDetailPage.tsx';
import {Popup, type PopupProps} from './Popup.tsx';

/**
 * With a single type its number is part of the key, so type 1 gives Title1; several types share
 * the plain Title.
 */
export const bindTitle = (types: readonly AccountType[]) =>
  t(`ModuleLogin.BindAccountPopup.Title${types.length === 1 ? types[0] : ''}`);

/** Binds a phone number or an e-mail address to the logged user's account. */
export const BindAccountPopup = observer(function BindAccountPopup(props: PopupProps & Start) {
  // A caller that passes its own `onSuccess` replaces the default, so closing after success is
  // then up to that caller.
  const {close, onSuccess = close, onError} = props;
  // The initializer runs once. The form keeps the props and callbacks of the first render, and
  // later ones don't reach it.
  const [form] = useState(() => new BindForm(props, {onSuccess, onError}));
  const isLogged = LoginContext.isLogged();
  useEffect(() => {
    // The account has gone, and the sheet must not stand over the login page.
    if (!isLogged) close?.();
  }, [isLogged, close]);
  const showFaqDetailPage = useShowFaqDetailPage();
  // The button and the last field's keyboard key share this, so both submit in the same way.
  const send = () => void form.doBind();
  // The title and reason stand after the spread and so win over the props; a caller's title still
  // gets through by way of `??`. The help topic is read at the press, so it follows the
  // configuration of that moment.
  return (
    <Popup
      {...props}
      title={props.title ?? bindTitle(form.principalTypes)}
      reason={t('ModuleLogin.BindAccountPopup.Reason')}
    >
      <AccountFields form={form} error={form.failure} enterKey={sends(send)} />
      <Button busy={form.loading} missing={!form.available} onPress={send}>
        {t('ModuleLogin.BindAccountPopup.Btn')}
      </Button>
      <View style={{alignItems: 'center'}}>
        <LinkButton
          text={t('ModuleLogin.Common.NotReceived')}
          onPress={() => showFaqDetailPage(LoginConfigStore.getConfig().codeNotReceivedTopicId)}
        />
      </View>
    </Popup>
  );
});
