/*
 * Draws a button that asks for a code, leaving the sending and the counting to one `SmsCodeButton`
 * kept for as long as the component is mounted. A render shows that object's state: seconds such
 * as `42s` while it waits, the label otherwise. The phone number is handed over with the press.
 */
import {observer} from 'mobx-react-lite';
import {useEffect, useState} from 'react';
import {type StyleProp, StyleSheet, type TextStyle, type ViewStyle} from 'react-native';
import {AdaptorText} from '../../../ground/kit/AdaptorText.tsx';
import {AutoLockButton} from '../../../ground/kit/AutoLockButton.tsx';
import {getThemeColor} from '../../../ground/skins/index.ts';
import {SmsCodeButton} from '../SmsCodeButton.ts';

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
};

/** Sends a code to a phone and counts down to the next one. */
export const PublicLogin = observer(function PublicLogin({phoneNumber, style, textStyle, ...options}: Props) {
  // Built at the first render only, so later changes to `waitTime`, `textValue` or the callbacks
  // have no effect, while `phoneNumber` is read afresh at each press.
  const [{button, textValue}] = useState(() => ({
    button: new SmsCodeButton(options),
    textValue: options.textValue ?? '获取验证码',
  }));
  useEffect(() => () => button.dispose(), [button]);
  // Read during render, since `observer` tracks only what is read there.
  const {isWaiting, isDisabled, restTime} = button;
  return (
    <AutoLockButton
      disabled={isDisabled}
      reach={10}
      style={[styles.button, style, {backgroundColor: isWaiting ? '#a7a8a6' : getThemeColor()}]}
      onPress={() => void button.press(phoneNumber)}
    >
      <AdaptorText style={[styles.text, textStyle]}>{isWaiting ? `${restTime}s` : textValue}</AdaptorText>
    </AutoLockButton>
  );
});

const styles = StyleSheet.create({
  button: {height: 25, paddingHorizontal: 10, borderRadius: 5, alignItems: 'center', justifyContent: 'center'},
  text: {fontSize: 10, color: '#FFFFFF'},
});
