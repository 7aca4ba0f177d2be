import {useRef, useState} from 'react';
import {StyleSheet, type TextInputInstance, type TextInputProps, View} from 'react-native';
import {colours, space, type} from '../skins/look.ts';
import {Button} from './Button.tsx';
import {CheckBox} from './CheckBox.tsx';
import {useBottomInset} from './frame/useBottomInset.ts';
import {Input} from './Input.tsx';
import {useOverlay} from './overlay.tsx';
import {showSheet} from './Sheet.tsx';

type Props = Pick<TextInputProps, 'placeholder' | 'maxLength'> & {
  defaultValue?: string;
  onChangeText?(text: string): void;
  /** What the button says that sends the text and closes the sheet. */
  action?: string;
  /** A choice that goes with the text, such as 匿名. */
  option?: string;
  isOptionOn?: boolean;
  /** Hears of the choice as it is made, for whoever keeps it with an unsent text. */
  onOption?(isOn: boolean): void;
  /** Runs once the sheet is gone. */
  onSend(text: string, isOptionOn: boolean): void;
};

/** A few lines to write right above the keyboard: a message, a reply. */
export function WritingSheet({
  defaultValue = '',
  onChangeText,
  action = '发送',
  option,
  isOptionOn = false,
  onOption,
  onSend,
  placeholder,
  maxLength,
}: Props) {
  const [text, setText] = useState(defaultValue);
  const [isOn, choose] = useState(isOptionOn);
  const input = useRef<TextInputInstance>(null);
  const overlay = useOverlay();
  const inset = useBottomInset();
  const toggle = () => {
    choose(!isOn);
    onOption?.(!isOn);
  };
  const send = () => {
    input.current?.blur();
    overlay.close(() => onSend(text, isOn));
  };
  return (
    <View role="dialog" aria-label={placeholder} style={[styles.sheet, {paddingBottom: inset + 10}]}>
      <Input
        ref={input}
        autoFocus
        multiline
        aria-label={placeholder}
        placeholder={placeholder}
        maxLength={maxLength}
        value={text}
        onChangeText={typed => {
          setText(typed);
          onChangeText?.(typed);
        }}
        style={styles.input}
      />
      <View style={styles.acts}>
        {option !== undefined && <CheckBox rightText={option} isChecked={isOn} onClick={toggle} />}
        <Button small disabled={!text.trim()} onPress={send}>
          {action}
        </Button>
      </View>
    </View>
  );
}

WritingSheet.show = (props: Props) => showSheet(<WritingSheet {...props} />);

const styles = StyleSheet.create({
  sheet: {
    flexDirection: 'row',
    alignItems: 'flex-end',
    gap: 12,
    padding: 10,
    paddingRight: space.margin,
    borderTopLeftRadius: 16,
    borderTopRightRadius: 16,
    backgroundColor: colours.card,
  },
  acts: {alignItems: 'center', gap: 8},
  input: {
    flex: 1,
    height: 108,
    padding: 12,
    borderRadius: 10,
    fontSize: type.body,
    lineHeight: 24,
    textAlignVertical: 'top',
    backgroundColor: colours.ground,
  },
});
