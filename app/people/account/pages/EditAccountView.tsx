/*
 * Supplies the groups of fields that the account sheets share: an account with its code, and a new
 * password typed twice. The values live in the form that is passed in; the views read them as
 * observers and write back through its setters. Enter leads from the first field of a group to the
 * second, and on the second does what the caller's enterKey says. So one group can lead on to the
 * next, or send.
 */
import {observer} from 'mobx-react-lite';
import {type Ref, useRef} from 'react';
import type {TextInputInstance} from 'react-native';
import {t} from '../../../ground/shell/I18n.ts';
import type {AccountForm, PasswordForm} from '../forms/AccountForm.ts';
import {AccountInput} from './AccountInput.tsx';
import {CodeInput} from './CodeInput.tsx';
import {type EnterKey, leadsTo} from './enterKey.ts';
import {PasswordInput} from './PasswordInput.tsx';

const text = (key: string) => t(`ModuleLogin.UpdateView.${key}`);

/** How the fields of the sheets look; what has a star must be given. */
const row = (name: string) =>
  ({inline: true, label: `${name} *`, 'aria-label': name, placeholder: text('InputPlaceholder')}) as const;

type Props<Form> = {
  /** Of the first field. */
  ref?: Ref<TextInputInstance>;
  form: Form;
  /** Of the last field. */
  enterKey: EnterKey;
};

/** An account and the code that proves it. */
export const EditAccountView = observer(function EditAccountView({ref, form, enterKey}: Props<AccountForm>) {
  // The same principalTypes go to the label, to the account field and to the sending of the code,
  // so the three agree on what may be typed. Two types give a label of two names with a slash
  // between them.
  const {principal, principalTypes, credential} = form;
  // Handed to leadsTo inside a function, because current is still null while the first render
  // runs.
  const code = useRef<TextInputInstance>(null);
  return (
    <>
      <AccountInput
        {...row(principalTypes.map(type => text(`AccountInputPrefix${type}`)).join('/'))}
        {...leadsTo(() => code.current)}
        ref={ref}
        accountTypes={principalTypes}
        value={principal}
        onChangeText={form.setPrincipal}
      />
      <CodeInput
        {...row(text('CodeInputPrefix'))}
        {...enterKey}
        ref={code}
        account={principal}
        accountTypes={principalTypes}
        btnTxt={text('CodeBtn')}
        btnAlign="left"
        value={credential}
        onChangeText={form.setCredential}
      />
    </>
  );
});

/** A new password, twice. */
export const EditPasswordView = observer(function EditPasswordView({ref, form, enterKey}: Props<PasswordForm>) {
  // The second field also receives the first password as repeats, and gets the new value whenever
  // the first one changes.
  const second = useRef<TextInputInstance>(null);
  // Takes the common placeholder out of the row, so that only the second field is given it from
  // here.
  const {placeholder: _, ...first} = row(text('PasswordInputPrefix1'));
  return (
    <>
      <PasswordInput
        {...first}
        {...leadsTo(() => second.current)}
        ref={ref}
        autoComplete="new-password"
        value={form.firstPassword}
        onChangeText={form.setFirstPassword}
      />
      <PasswordInput
        {...row(text('PasswordInputPrefix2'))}
        {...enterKey}
        ref={second}
        autoComplete="new-password"
        repeats={form.firstPassword}
        value={form.secondPassword}
        onChangeText={form.setSecondPassword}
      />
    </>
  );
});
