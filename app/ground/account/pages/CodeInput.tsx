import {observer} from 'mobx-react-lite';
import {type RefObject, useEffect, useEffectEvent, useState} from 'react';
import type {TextInputInstance} from 'react-native';
import {Field, type FieldProps} from '../../kit/Field.tsx';
import {t} from '../../shell/I18n.ts';
import {CommonUtil} from '../formats.ts';
import type {AccountType} from '../LoginType.ts';
import {SendCode} from '../SendCode.ts';
import {usePause} from '../usePause.ts';
import {CodeButton} from './CodeButton.tsx';
import {codeOf} from './pasted.ts';
import {useHint} from './useHint.ts';

type Sending = {
  /** The address to which the code is sent. */
  account: string;
  accountTypes?: readonly AccountType[];
  /** Seconds until another code may be asked for. */
  countDown?: number;
  onCountdownEnd?(): void;
  /** Asks for a code as soon as the field is there. */
  autoSend?: boolean;
};

/** Sends codes to the account that is typed at the moment of the press. */
function useSendCode({account, accountTypes, countDown, onCountdownEnd, autoSend = false}: Sending) {
  const [sender] = useState(() => new SendCode({countDown, onCountdownEnd}));
  const sendFirst = useEffectEvent(() => autoSend && account && sender.sendCode(account, accountTypes));
  useEffect(() => {
    void sendFirst();
    return () => sender.dispose();
  }, [sender]);
  usePause(account, left => sender.resume(left));
  return {
    sendCode: () => sender.sendCode(account, accountTypes),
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
    /** The user wanted to go on with this text. */
    tried?: string;
    /** A code was asked for with something that is no account; its own field says so. */
    onWrongAccount?(): void;
  };

/** Takes a verification code, and sends it. */
export const CodeInput = observer(function CodeInput({ref, btnTxt, btnAlign = 'right', ...props}: Props) {
  const {account, accountTypes, countDown, onCountdownEnd, autoSend, onWrongAccount, tried, ...field} = props;
  const sending = {account, accountTypes, countDown, onCountdownEnd, autoSend};
  const {sendCode, sendCodeState, sendCodeCountdown, isSending} = useSendCode(sending);
  // A refusal is about what stood there, and goes as soon as something else does.
  const typed = JSON.stringify([account, field.value]);
  const [refused, setRefused] = useState({text: '', of: ''});
  const findFault = (code: string) => (CommonUtil.isCode(code) ? undefined : t('ModuleLogin.InputValidator.CodeError'));
  const {hint, onBlur} = useHint(field.value, findFault, tried);
  const press = async () => {
    const sent = sendCode();
    // While the keyboard is up, the phone offers the code as soon as its message is there.
    if (isSending()) ref.current?.focus();
    const fault = await sent;
    if (fault?.field === 'account') onWrongAccount?.();
    setRefused({text: fault?.field === 'code' ? fault.text : '', of: typed});
  };
  const button = (
    <CodeButton
      text={btnTxt ?? t('ModuleLogin.CodeInput.Btn')}
      left={sendCodeState === 'SENT' ? sendCodeCountdown : undefined}
      busy={sendCodeState === 'SENDING'}
      onPress={() => void press()}
    />
  );
  return (
    <Field
      ref={ref}
      placeholder={t('ModuleLogin.CodeInput.Placeholder')}
      autoComplete="one-time-code"
      onBlur={onBlur}
      {...field}
      error={field.error || (refused.of === typed && refused.text) || hint}
      inputMode="numeric"
      {...{[btnAlign]: button}}
      onChangeText={text => field.onChangeText(codeOf(text))}
    />
  );
});
