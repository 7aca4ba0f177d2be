/*
 * Shows the binding form in the shared `Popup` frame and joins the two through state. `BindForm`
 * holds the input and sends it; the observer redraws the button as its `loading` and `available`
 * change. A failure text travels back through `setFailure` to the frame, unless the caller passed
 * `onError`.
 */
import {observer} from 'mobx-react-lite';
import {useState} from 'react';
import {t} from '../../shell/I18n.ts';
import {BindForm} from '../forms/BindForm.ts';
import {LoginConfigStore} from '../LoginConfigStore.ts';
import type {AccountType} from '../LoginType.ts';
import {CommonButton, LinkButton} from './buttons.tsx';
import {EditAccountView} from './EditAccountView.tsx';
import {showFaqDetailPage} from './FaqDetailPage.tsx';
import {Popup, type PopupProps} from './Popup.tsx';

type Props = PopupProps & {principal?: string; principalTypes?: readonly AccountType[]};

/**
 * A single type is added to the key, for a title of its own; none or several take the general
 * title.
 */
export const bindTitle = (types: readonly AccountType[]) =>
  t(`ModuleLogin.BindAccountPopup.Title${types.length === 1 ? types[0] : ''}`);

/** Binds a phone number or an e-mail address to the logged user's account. */
export const BindAccountPopup = observer(function BindAccountPopup(props: Props) {
  const {navbarProps, navbarHide, close, onSuccess, onError} = props;
  const [failure, setFailure] = useState('');
  // The initializer runs on the first render only, so the form keeps what was typed, and later
  // props or handlers don't reach it.
  const [form] = useState(
    () =>
      new BindForm(props, {onSuccess: onSuccess ?? navbarProps?.leftOnBack ?? close, onError: onError ?? setFailure}),
  );
  const bind = () => {
    // `doBind` may stop at its check without calling a handler, so the old text is cleared here.
    setFailure('');
    void form.doBind();
  };
  return (
    <Popup
      title={bindTitle(form.principalTypes)}
      navbarHide={navbarHide}
      navbarProps={navbarProps}
      leftOnBack={close}
      failure={failure}
      button={
        <CommonButton
          type="primary"
          text={t('ModuleLogin.BindAccountPopup.Btn')}
          loading={form.loading}
          disabled={!form.available}
          onPress={bind}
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
      <LinkButton
        style={{alignSelf: 'flex-end', marginBottom: -10}}
        text={t('ModuleLogin.Common.NotReceived')}
        onPress={() => showFaqDetailPage(LoginConfigStore.getConfig().codeNotReceivedTopicId)}
      />
    </Popup>
  );
});
