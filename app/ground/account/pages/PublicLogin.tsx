import {observer} from 'mobx-react-lite';
import {useEffect, useState} from 'react';
import type {StyleProp, TextStyle, ViewStyle} from 'react-native';
import {SmsCodeButton} from '../SmsCodeButton.ts';
import {usePause} from '../usePause.ts';
import {CodeButton} from './CodeButton.tsx';

type Props = {
  phoneNumber: string;
  /** Seconds until another code may be asked for. */
  waitTime?: number;
  textValue?: string;
  style?: StyleProp<ViewStyle>;
  textStyle?: StyleProp<TextStyle>;
  onSuccess?(): void;
  /** The number is no phone number. */
  onError?(): void;
  /** Takes the service's reason for sending nothing, which a toast tells otherwise. */
  onRefused?(reason: string): void;
};

/** Sends a code to a phone and counts down to the next one. */
export const PublicLogin = observer(function PublicLogin({phoneNumber, style, textStyle, ...options}: Props) {
  const [{button, textValue}] = useState(() => ({
    button: new SmsCodeButton(options),
    textValue: options.textValue ?? '获取验证码',
  }));
  useEffect(() => () => button.dispose(), [button]);
  usePause(phoneNumber, left => button.resume(left));
  return (
    <CodeButton
      text={textValue}
      left={button.restTime}
      busy={button.isLocked}
      onPress={() => void button.press(phoneNumber)}
      style={style}
      textStyle={textStyle}
    />
  );
});
