import {observer} from 'mobx-react-lite';
import {type RefObject, useEffect, useEffectEvent, useState} from 'react';
import {StyleSheet, type TextInputInstance} from 'react-native';
import {AdaptorText} from '../../../ground/kit/AdaptorText.tsx';
import {Field, type FieldProps} from '../../../ground/kit/Field.tsx';
import {PlainButton} from '../../../ground/kit/press/PlainButton.tsx';
import {t} from '../../../ground/shell/I18n.ts';
import {colours, type} from '../../../ground/skins/look.ts';
import {CommonUtil} from '../formats.ts';
import type {AccountType} from '../LoginType.ts';
import {SendCode} from '../SendCode.ts';
import {codeOf} from './pasted.ts';
import {useHint} from './useHint.ts';

type Sending = {
  /** Where the code is sent. */
  account: string;
  accountTypes?: readonly AccountType[];
  /** Seconds until another code may be asked for. */
  countDown?: number;
  onCountdownEnd?(): void;
  /** Asks for a code as soon as the field is there. */
  autoSend?: boolean;
};

/** Sends codes to the account that is typed at the moment of the press. */
export function useSendCode({account, accountTypes, countDown, onCountdownEnd, autoSend = false}: Sending) {
  const [sender] = useState(() => new SendCode({countDown, onCountdownEnd}));
  const sendFirst = useEffectEvent(() => autoSend && account && sender.sendCode(account, accountTypes));
  useEffect(() => {
    void sendFirst();
    return () => sender.dispose();
  }, [sender]);
  return {
    sendCode: () => void sender.sendCode(account, accountTypes),
    sendCodeState: sender.sendCodeState,
    sendCodeCountdown: sender.sendCodeCountdown,
    /** Whether a code is on its way right now, not when the view was drawn. */
    isSending: () => sender.sendCodeState !== 'IDLE',
  };
}

type Props = Sending &
  Omit<FieldProps, 'ref' | 'left' | 'right' | 'inputMode'> & {
    ref: RefObject<TextInputInstance | null>;
    btnTxt?: string;
    /** The side on which the button stands. */
    btnAlign?: 'left' | 'right';
  };

/** Takes a verification code, and sends it. */
export const CodeInput = observer(function CodeInput({ref, btnTxt, btnAlign = 'right', ...props}: Props) {
  const {account, accountTypes, countDown, onCountdownEnd, autoSend, ...field} = props;
  const sending = {account, accountTypes, countDown, onCountdownEnd, autoSend};
  const {sendCode, sendCodeState, sendCodeCountdown, isSending} = useSendCode(sending);
  const {hint, onBlur} = useHint(field.value, code =>
    CommonUtil.isCode(code) ? undefined : t('ModuleLogin.InputValidator.CodeError'),
  );
  const isIdle = sendCodeState === 'IDLE';
  const press = () => {
    sendCode();
    // With the keyboard up the phone offers the code as soon as its message is there.
    if (isSending()) ref.current?.focus();
  };
  const button = (
    <PlainButton frequencyEnable disabled={!isIdle} style={styles.button} onPress={press}>
      {sendCodeState === 'SENT' && <AdaptorText style={styles.text}>{sendCodeCountdown}s</AdaptorText>}
      <AdaptorText style={[styles.text, !isIdle && styles.off]}>{btnTxt ?? t('ModuleLogin.CodeInput.Btn')}</AdaptorText>
    </PlainButton>
  );
  return (
    <Field
      ref={ref}
      placeholder={t('ModuleLogin.CodeInput.Placeholder')}
      autoComplete="one-time-code"
      onBlur={onBlur}
      {...field}
      error={field.error || hint}
      inputMode="numeric"
      {...{[btnAlign]: button}}
      onChangeText={text => field.onChangeText(codeOf(text))}
    />
  );
});

const styles = StyleSheet.create({
  button: {flexDirection: 'row', alignItems: 'center', gap: 6, minHeight: 44, paddingHorizontal: 14},
  text: {fontSize: type.side, fontWeight: '500', color: colours.accent},
  off: {opacity: 0.4},
});
