import {type ReactNode, useRef, useState} from 'react';
import {StyleSheet, type TextInputInstance, type TextInputProps, View} from 'react-native';
import {colours, space, type} from '../skins/look.ts';
import {AdaptorText} from './AdaptorText.tsx';
import {Button} from './Button.tsx';
import {useBottomInset} from './frame/useBottomInset.ts';
import {Input} from './Input.tsx';
import {useOverlay} from './overlay.tsx';
import {showSheet} from './Sheet.tsx';

type Props = Pick<TextInputProps, 'placeholder' | 'maxLength'> & {
  defaultValue?: string;
  onChangeText?(text: string): void;
  /** What the button says that sends the text and closes the sheet. */
  action?: string;
  /** Choices that go with the text, such as 匿名. They stand above the button. */
  choices?: ReactNode;
  /** More to say, below the text. */
  children?: ReactNode;
  /** Runs once the sheet is gone. */
  onSend(text: string): void;
};

/** So many signs before the end the writer learns of it. */
const NEAR = 50;

/** A few lines to write right above the keyboard: a message, a reply. */
export function WritingSheet({
  defaultValue = '',
  onChangeText,
  action = '发送',
  choices,
  children,
  onSend,
  placeholder,
  maxLength,
}: Props) {
  const [text, setText] = useState(defaultValue);
  const input = useRef<TextInputInstance>(null);
  const overlay = useOverlay();
  const inset = useBottomInset();
  const send = () => {
    input.current?.blur();
    overlay.close(() => onSend(text));
  };
  return (
    <View role="dialog" aria-label={placeholder} style={[styles.sheet, {paddingBottom: inset + 10}]}>
      <View style={styles.row}>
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
          {maxLength !== undefined && text.length > maxLength - NEAR && (
            <AdaptorText style={styles.count}>
              {text.length}/{maxLength}
            </AdaptorText>
          )}
          {choices}
          <Button small disabled={!text.trim()} onPress={send}>
            {action}
          </Button>
        </View>
      </View>
      {children}
    </View>
  );
}

WritingSheet.show = (props: Props) => showSheet(<WritingSheet {...props} />);

const styles = StyleSheet.create({
  sheet: {
    gap: 10,
    padding: 10,
    paddingRight: space.margin,
    borderTopLeftRadius: 16,
    borderTopRightRadius: 16,
    backgroundColor: colours.card,
  },
  row: {flexDirection: 'row', gap: 12},
  acts: {justifyContent: 'flex-end', gap: 8},
  count: {alignSelf: 'center', fontSize: type.caption, color: colours.faint, fontVariant: ['tabular-nums']},
  input: {
    flex: 1,
    minHeight: 108,
    padding: 12,
    borderRadius: 10,
    fontSize: type.body,
    lineHeight: 24,
    textAlignVertical: 'top',
    backgroundColor: colours.ground,
  },
});
