/*
 * Takes a password, strips spaces through withoutSpace before the caller gets it, and shows what
 * is wrong with it. The caller owns the text; only whether it is visible is kept here. An error
 * from the caller comes before the hint of the field itself.
 */
import Eye from 'lucide-react-native/icons/eye';
import EyeOff from 'lucide-react-native/icons/eye-off';
import {useState} from 'react';
import {Field, type FieldProps} from '../../kit/Field.tsx';
import {Press} from '../../kit/Press.tsx';
import {Sign} from '../../kit/Sign.tsx';
import {t} from '../../shell/I18n.ts';
import {colours} from '../../skins/look.ts';
import {CommonUtil, verifyConfig} from '../formats.ts';
import {withoutSpace} from './pasted.ts';
import {useHint} from './useHint.ts';

type Props = Omit<FieldProps, 'right' | 'secureTextEntry'> & {
  /** Whether the user may look at what they have typed. */
  viewable?: boolean;
  /** The password that this one has to repeat. */
  repeats?: string;
  /** The user wanted to go on with this text. */
  tried?: string;
};

export function PasswordInput({viewable = true, repeats, tried, ...field}: Props) {
  const [isVisible, setVisible] = useState(false);
  const {hint, onBlur} = useHint(field.value, password => findFault(password, repeats), tried);
  // The icon shows the present state, while the label says what a press will do.
  const eye = (
    <Press
      aria-label={isVisible ? '隐藏密码' : '显示密码'}
      style={{alignItems: 'center'}}
      onPress={() => setVisible(visible => !visible)}
    >
      <Sign icon={isVisible ? Eye : EyeOff} size={20} color={colours.faint} />
    </Press>
  );
  // What stands before the spread is a default that a caller may replace, such as autoComplete for
  // a new password. What follows it always holds.
  return (
    <Field
      aria-label={t('ModuleLogin.UpdateView.PasswordInputPrefix1')}
      placeholder={rule()}
      autoComplete="current-password"
      autoCapitalize="none"
      autoCorrect={false}
      clearable="never"
      onBlur={onBlur}
      {...field}
      error={field.error || hint}
      secureTextEntry={!isVisible}
      right={viewable && eye}
      onChangeText={text => field.onChangeText(withoutSpace(text))}
    />
  );
}

/**
 * The comparison comes first, and even an empty repeats counts; a matching password must still
 * pass isPwd.
 */
function findFault(password: string, repeats?: string) {
  if (repeats !== undefined && password !== repeats) return t('ModuleLogin.InputValidator.PwdDifferent');
  return CommonUtil.isPwd(password) ? undefined : rule();
}

/** How long a password is. */
function rule() {
  const {minPwdLen: minLen, maxPwdLen: maxLen} = verifyConfig;
  return t('ModuleLogin.PasswordInput.Placeholder', {minLen, maxLen});
}
