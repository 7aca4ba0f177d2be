/*
 * Two pairs of fields that account forms share: an account with its code, and a new password with
 * its repetition. Values, tried texts and setters all live in the form that is passed in, and the
 * observers render again when the fields they read change. In each pair the first field's keyboard
 * key leads to the second, and the second gets the key that the caller provides.
 */
import {observer} from 'mobx-react-lite';
import {type Ref, useRef} from 'react';
import type {TextInputInstance} from 'react-native';
import {t} from '../../shell/I18n.ts';
import type {AccountForm, PasswordForm} from '../forms/AccountForm.ts';
import {AccountInput} from './AccountInput.tsx';
import {CodeInput} from './CodeInput.tsx';
import {type EnterKey, leadsTo} from './enterKey.ts';
import {PasswordInput} from './PasswordInput.tsx';

/**
 * The `ref` reaches the first field of a pair, so a caller can focus where the user begins.
 */
type Props<Form> = {
  ref?: Ref<TextInputInstance>;
  form: Form;
  /** The act of the keyboard's own key in the last field. */
  enterKey: EnterKey;
};

/**
 * Naming just the members in use lets any form that has them serve here. The setters are handed
 * over as bare functions, so they must work without being called on the form.
 */
type CodeForm = Pick<
  AccountForm,
  'principal' | 'principalTypes' | 'credential' | 'tried' | 'setPrincipal' | 'setCredential' | 'setTried'
>;

/** An account and the code that proves it. */
export const AccountFields = observer(function AccountFields(props: Props<CodeForm> & {error?: string}) {
  const {ref, form, enterKey, error} = props;
  const {principal, principalTypes, credential, tried} = form;
  const code = useRef<TextInputInstance>(null);
  // `onWrongAccount` marks the present principal as tried, and that text comes back to
  // AccountInput as `tried`: a fault found from the code field shows at the account field.
  return (
    <>
      <AccountInput
        {...leadsTo(() => code.current)}
        ref={ref}
        accountTypes={principalTypes}
        value={principal}
        tried={tried.principal}
        onChangeText={form.setPrincipal}
      />
      <CodeInput
        {...enterKey}
        ref={code}
        account={principal}
        accountTypes={principalTypes}
        value={credential}
        error={error}
        tried={tried.credential}
        onWrongAccount={() => form.setTried({principal})}
        onChangeText={form.setCredential}
      />
    </>
  );
});

/** A new password, twice. */
export const NewPasswordFields = observer(function NewPasswordFields({ref, form, enterKey}: Props<PasswordForm>) {
  // The ref is still null during the first render, so `leadsTo` gets a function that reads it when
  // the key is pressed.
  const second = useRef<TextInputInstance>(null);
  // The second field gets the first password as `repeats`, so a later change to the first reaches
  // the second field as well.
  return (
    <>
      <PasswordInput
        {...leadsTo(() => second.current)}
        ref={ref}
        autoComplete="new-password"
        tried={form.tried.firstPassword}
        value={form.firstPassword}
        onChangeText={form.setFirstPassword}
      />
      <PasswordInput
        {...enterKey}
        ref={second}
        aria-label={t('ModuleLogin.UpdateView.PasswordInputPrefix2')}
        placeholder={t('ModuleLogin.UpdateView.PasswordInputPrefix2')}
        autoComplete="new-password"
        repeats={form.firstPassword}
        tried={form.tried.secondPassword}
        value={form.secondPassword}
        onChangeText={form.setSecondPassword}
      />
    </>
  );
});
