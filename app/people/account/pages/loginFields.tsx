/*
 * Lays out the two sets of login fields over one `LoginForm`, which holds everything typed; the
 * views themselves keep only a ref. Text goes from a field through the form's setters and comes
 * back as the field's value when the observed form changes. The enter key leads from the account
 * to the second field, and from there to `onDone`. The error stands at the second field.
 */
import {observer} from 'mobx-react-lite';
import {useRef} from 'react';
import {StyleSheet, type TextInputInstance, View} from 'react-native';
import type {LoginForm} from '../forms/LoginForm.ts';
import {AccountInput} from './AccountInput.tsx';
import {CodeInput} from './CodeInput.tsx';
import {leadsTo, sends} from './enterKey.ts';
import {PasswordInput} from './PasswordInput.tsx';

type Props = {
  form: LoginForm;
  /** Why the last login failed. */
  error?: string;
  /** The user has finished writing. */
  onDone(): void;
};

/** The fields of a login with a password. */
export const PasswordLoginView = observer(function PasswordLoginView({form, error, onDone}: Props) {
  // Passed on as a function below, because `current` is still null while the first render runs and
  // is filled once the input is mounted.
  const password = useRef<TextInputInstance>(null);
  return (
    <View style={styles.fields}>
      <AccountInput
        accountTypes={form.principalTypes}
        value={form.principal}
        onChangeText={text => form.setPrincipal(text)}
        {...leadsTo(() => password.current)}
      />
      <PasswordInput
        ref={password}
        value={form.credential}
        onChangeText={text => form.setCredential(text)}
        error={error}
        {...sends(onDone)}
      />
    </View>
  );
});

/** The fields of a login with a code. */
export const CodeLoginView = observer(function CodeLoginView({form, error, onDone}: Props) {
  // Both views write to `form.credential`, so whether it holds a password or a code depends on the
  // form's login type; `useLoginView` checks that before it reuses a code.
  const code = useRef<TextInputInstance>(null);
  return (
    <View style={styles.fields}>
      <AccountInput
        accountTypes={form.principalTypes}
        value={form.principal}
        onChangeText={text => form.setPrincipal(text)}
        {...leadsTo(() => code.current)}
      />
      <CodeInput
        ref={code}
        account={form.principal}
        accountTypes={form.principalTypes}
        value={form.credential}
        onChangeText={text => form.setCredential(text)}
        error={error}
        {...sends(onDone)}
      />
    </View>
  );
});

const styles = StyleSheet.create({fields: {gap: 15}});
