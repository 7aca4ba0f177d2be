/*
 * Chooses and runs the input for an account name according to the kinds that are accepted. A
 * single kind of phone, e-mail or ID gets its own field; everything else goes to NamedInput. The
 * phone and mixed fields share `useCountry`, which splits the form's value into an area code and
 * the local digits on screen and joins them again on each change. `findFault` supplies the hint
 * under the field for all of them.
 */
import ChevronDown from 'lucide-react-native/icons/chevron-down';
import {useState} from 'react';
import {StyleSheet} from 'react-native';
import {AdaptorText} from '../../kit/AdaptorText.tsx';
import {Field, type FieldProps} from '../../kit/Field.tsx';
import {Press} from '../../kit/Press.tsx';
import {Sign} from '../../kit/Sign.tsx';
import {t} from '../../shell/I18n.ts';
import {colours, type} from '../../skins/look.ts';
import {verifyConfig} from '../formats.ts';
import {InputValidator} from '../InputValidator.ts';
import {AccountType} from '../LoginType.ts';
import {HOME, numberIn, partsOf} from '../phoneNumber.ts';
import {chooseAreaCode} from './AreaCodeSheet.tsx';
import {accountOf, digitsOf, phoneOf, withoutSpace} from './pasted.ts';
import {useHint} from './useHint.ts';

const {PHONE, EMAIL, ACCOUNT, ID} = AccountType;
type InputProps = Omit<FieldProps, 'onChangeText' | 'inputMode'> & {
  /** Only a phone number comes with the code of its country. */
  onChangeText(text: string, areaCode?: string): void;
  /** The user wanted to go on with this text. */
  tried?: string;
};

/** Takes everything that names an account, of the given kinds. */
export function AccountInput({
  accountTypes = [EMAIL, PHONE, ACCOUNT, ID],
  tried,
  ...given
}: InputProps & {accountTypes?: readonly AccountType[]}) {
  const {hint, onBlur} = useHint(given.value, account => findFault(account, accountTypes), tried);
  // The order matters: a caller's `clearable` or `onBlur` replaces the ones set here, and a
  // replaced `onBlur` no longer reaches `useHint`. The caller's error goes before the hint, but an
  // empty one lets the hint through.
  const input: InputProps = {clearable: 'always', onBlur, ...given, error: given.error || hint};
  // Undefined for several kinds. A sole ACCOUNT matches none of the branches below and ends in
  // NamedInput too.
  const only = accountTypes.length === 1 ? accountTypes[0] : undefined;
  if (only === PHONE) return <PhoneNumberInput {...input} />;
  if (only === EMAIL) return <EmailInput {...input} />;
  if (only === ID) {
    const change = (text: string) => input.onChangeText(digitsOf(text, verifyConfig.maxIdLen));
    return (
      <Field placeholder={t('ModuleLogin.AccountInput.ID')} {...input} inputMode="numeric" onChangeText={change} />
    );
  }
  return <NamedInput accountTypes={accountTypes} {...input} />;
}

/** Once somebody writes a number, its country stands before it. */
function NamedInput({accountTypes, ...input}: InputProps & {accountTypes: readonly AccountType[]}) {
  const {local, ...field} = useCountry(input, accountOf);
  // Needs at least one digit and nothing else: '138' shows the area code, while '' and '138a' do
  // not.
  const isNumber = accountTypes.includes(PHONE) && /^\d+$/.test(local);
  return (
    <Field
      placeholder={accountTypes.map(type => t(`ModuleLogin.AccountInput.Type${type}`)).join('/')}
      autoComplete="username"
      autoCapitalize="none"
      autoCorrect={false}
      {...input}
      // This keyboard has all that names and numbers are made of, and the sign of addresses at hand.
      inputMode="email"
      value={local}
      left={isNumber && <AreaCode {...field} />}
      onChangeText={field.write}
    />
  );
}

/** A field shows a number as people write it in its country; its value names the country as well. */
function useCountry({value, onChangeText}: InputProps, read: (text: string, areaCode: string) => string) {
  // Remembers the country for the time when the field is empty, because an empty value can't name
  // one.
  const [chosen, choose] = useState(HOME);
  // The default applies only where the value names no country: text without one counts as HOME,
  // and an empty field shows what was chosen last.
  const {areaCode = value ? HOME : chosen, local} = partsOf(value);
  // A text that is not empty decides its own country, whatever `code` says. When a number under 44
  // is cleared, `next` is '' and 44 stays chosen, so the field doesn't jump back to HOME.
  const take = (next: string, code: string) => {
    const country = next ? (partsOf(next).areaCode ?? HOME) : code;
    choose(country);
    onChangeText(next, country);
  };
  return {
    areaCode,
    local,
    // Typing or pasting is read against the country shown now; a pasted number that names another
    // country moves the field to that one through `take`.
    write: (text: string) => take(read(text, areaCode), areaCode),
    // Keeps the local digits and puts them under the newly chosen code.
    change: (code: string) => take(numberIn(code, local), code),
  };
}

/**
 * A caller's `left` takes the place of the area code, and the user then can't change the country
 * here.
 */
export function PhoneNumberInput({left, ...input}: InputProps) {
  const {local, ...field} = useCountry(input, phoneOf);
  return (
    <Field
      placeholder={t('ModuleLogin.AccountInput.Type0')}
      autoComplete="tel"
      {...input}
      inputMode="numeric"
      value={local}
      left={left ?? <AreaCode {...field} />}
      onChangeText={field.write}
    />
  );
}

/**
 * The sheet gets the current code to mark it, and calls `change` with the one that the user picks.
 */
function AreaCode({areaCode, change}: Pick<ReturnType<typeof useCountry>, 'areaCode' | 'change'>) {
  return (
    <Press
      aria-label={`${t('ModuleLogin.PhoneAreaCodePage.Title')}：+${areaCode}`}
      style={styles.areaCode}
      onPress={() => chooseAreaCode(areaCode, change)}
    >
      <AdaptorText style={[styles.code, {color: colours.accentStrong}]}>+{areaCode}</AdaptorText>
      <Sign icon={ChevronDown} size={14} color={colours.faint} />
    </Press>
  );
}

/**
 * The change handler stands after the spread, so the form receives the text only after
 * `withoutSpace`.
 */
function EmailInput(input: InputProps) {
  return (
    <Field
      placeholder={t('ModuleLogin.AccountInput.Type1')}
      autoComplete="email"
      autoCapitalize="none"
      autoCorrect={false}
      {...input}
      inputMode="email"
      onChangeText={text => input.onChangeText(withoutSpace(text))}
    />
  );
}

/**
 * ACCOUNT has no text of its own and falls back to AccountError.
 */
const faults: Partial<Record<AccountType, string>> = {
  [PHONE]: 'PhoneNumberError',
  [EMAIL]: 'EmailError',
  [ID]: 'IDError',
};

/**
 * Gives the text of the hint, or undefined for an account that passes.
 */
function findFault(account: string, accountTypes: readonly AccountType[]) {
  const isNamed = accountTypes.includes(ACCOUNT) || accountTypes.includes(ID);
  // The validator is taken off its object and called bare, so neither of the two may rely on
  // `this`.
  const check = isNamed ? InputValidator.validateAccount : InputValidator.validateCodeAccount;
  if (check({account, accountTypes, tip: false}).state === 'OK') return undefined;
  // Only a single kind can be named in the fault: [EMAIL] gives EmailError, but [PHONE, EMAIL]
  // gives AccountError, as nobody knows which one was meant.
  const fault = accountTypes.length === 1 ? faults[accountTypes[0]] : undefined;
  return t(`ModuleLogin.InputValidator.${fault ?? 'AccountError'}`);
}

const styles = StyleSheet.create({
  areaCode: {flexDirection: 'row', alignItems: 'center', gap: 3, paddingLeft: 14},
  code: {fontSize: type.text, fontWeight: '500'},
});
