import {t} from '../../shell/I18n.ts';
import {AccountType} from '../LoginType.ts';
import {AccountInput} from './AccountInput.tsx';
import {CodeInput} from './CodeInput.tsx';
import {PasswordInput} from './PasswordInput.tsx';

const text = (key: string) => t(`ModuleLogin.UpdateView.${key}`);

/** How the fields of the sheets look; what has a star must be given. */
const row = (name: string) =>
  ({inline: true, label: `${name} *`, 'aria-label': name, placeholder: text('InputPlaceholder')}) as const;

type AccountProps = {
  account: string;
  code: string;
  accountTypes?: readonly AccountType[];
  /** The label of the code says where it is sent: for forms that ask for two. */
  isDetailCodePrefix?: boolean;
  onAccountChange(account: string): void;
  onCodeChange(code: string): void;
};

/** An account and the code that proves it. */
export function EditAccountView({
  accountTypes = [AccountType.EMAIL],
  isDetailCodePrefix = false,
  ...props
}: AccountProps) {
  const {account, code, onAccountChange, onCodeChange} = props;
  const name = accountTypes.map(type => text(`AccountInputPrefix${type}`)).join('/');
  return (
    <>
      <AccountInput {...row(name)} accountTypes={accountTypes} value={account} onChangeText={onAccountChange} />
      <CodeInput
        {...row(text(`CodeInputPrefix${isDetailCodePrefix ? accountTypes[0] : ''}`))}
        account={account}
        accountTypes={accountTypes}
        btnTxt={text('CodeBtn')}
        btnAlign="left"
        value={code}
        onChangeText={onCodeChange}
      />
    </>
  );
}

type PasswordProps = {
  firstPassword: string;
  secondPassword: string;
  onFirstPasswordChange(password: string): void;
  onSecondPasswordChange(password: string): void;
};

/** A new password, twice. */
export function EditPasswordView(props: PasswordProps) {
  const {firstPassword, secondPassword, onFirstPasswordChange, onSecondPasswordChange} = props;
  const {placeholder: _, ...first} = row(text('PasswordInputPrefix1'));
  return (
    <>
      <PasswordInput
        {...first}
        autoComplete="new-password"
        value={firstPassword}
        onChangeText={onFirstPasswordChange}
      />
      <PasswordInput
        {...row(text('PasswordInputPrefix2'))}
        autoComplete="new-password"
        repeats={firstPassword}
        value={secondPassword}
        onChangeText={onSecondPasswordChange}
      />
    </>
  );
}
