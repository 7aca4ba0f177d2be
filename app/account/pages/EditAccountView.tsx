import {observer} from 'mobx-react-lite';
import {t} from '../../shell/I18n.ts';
import type {AccountForm, PasswordForm} from '../forms/AccountForm.ts';
import {AccountInput} from './AccountInput.tsx';
import {CodeInput} from './CodeInput.tsx';
import {PasswordInput} from './PasswordInput.tsx';

const text = (key: string) => t(`ModuleLogin.UpdateView.${key}`);

/** How the fields of the sheets look; what has a star must be given. */
const row = (name: string) =>
  ({inline: true, label: `${name} *`, 'aria-label': name, placeholder: text('InputPlaceholder')}) as const;

type Sending = {
  /** The user has finished writing: for the last field of a form. */
  onDone?(): void;
};

const done = ({onDone}: Sending) => onDone && ({enterKeyHint: 'go', onSubmitEditing: onDone} as const);

type AccountProps = {
  form: AccountForm;
  /** The label of the code says where it is sent: for sheets that ask for two. */
  isDetailCodePrefix?: boolean;
} & Sending;

/** An account and the code that proves it. */
export const EditAccountView = observer(function EditAccountView(props: AccountProps) {
  const {form, isDetailCodePrefix = false} = props;
  const {principal, principalTypes, credential} = form;
  return (
    <>
      <AccountInput
        {...row(principalTypes.map(type => text(`AccountInputPrefix${type}`)).join('/'))}
        accountTypes={principalTypes}
        value={principal}
        onChangeText={form.setPrincipal}
      />
      <CodeInput
        {...row(text(`CodeInputPrefix${isDetailCodePrefix ? principalTypes[0] : ''}`))}
        account={principal}
        accountTypes={principalTypes}
        btnTxt={text('CodeBtn')}
        btnAlign="left"
        {...done(props)}
        value={credential}
        onChangeText={form.setCredential}
      />
    </>
  );
});

/** A new password, twice. */
export const EditPasswordView = observer(function EditPasswordView(props: {form: PasswordForm} & Sending) {
  const {form} = props;
  const {placeholder: _, ...first} = row(text('PasswordInputPrefix1'));
  return (
    <>
      <PasswordInput
        {...first}
        autoComplete="new-password"
        value={form.firstPassword}
        onChangeText={form.setFirstPassword}
      />
      <PasswordInput
        {...row(text('PasswordInputPrefix2'))}
        autoComplete="new-password"
        repeats={form.firstPassword}
        {...done(props)}
        value={form.secondPassword}
        onChangeText={form.setSecondPassword}
      />
    </>
  );
});
