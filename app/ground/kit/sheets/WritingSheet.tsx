/*
 * Shows a text field with a send button beside it, as the content of a bottom sheet. The text
 * lives in this component and goes out in two ways: `onChangeText` hears every change while it is
 * written, `onSend` gets the final text by way of the modal's `answer`.
 */
import {useEffect, useRef, useState} from 'react';
import {Keyboard, StyleSheet, type TextInputInstance, type TextInputProps} from 'react-native';
import {colours} from '../../skins/look.ts';
import {Input} from '../Input.tsx';
import {PlainButton} from '../press/PlainButton.tsx';
import {useModal} from '../overlays/KitModal.tsx';
import {SheetBody} from './SheetBody.tsx';

type Props = Pick<TextInputProps, 'placeholder' | 'maxLength' | 'aria-label'> & {
  /**
   * Read at mounting; a later change doesn't touch what is written.
   */
  defaultValue?: string;
  onChangeText?(text: string): void;
  /** What the button says that sends the text and closes the sheet. */
  action: string;
  /**
   * Gets the text as written, with blanks at its ends: trimming just decides whether the button
   * can be pressed.
   */
  onSend(text: string): void;
  /** The button can be pressed before anything is written. */
  sendsBlank?: boolean;
};

/** A few lines to write at the bottom of the screen, above the keyboard. */
export function WritingSheet({defaultValue = '', onChangeText, action, onSend, sendsBlank, ...field}: Props) {
  const [text, setText] = useState(defaultValue);
  const input = useRef<TextInputInstance>(null);
  const modal = useModal();
  // Runs on unmounting, so the keyboard goes however the sheet was closed.
  useEffect(() => () => Keyboard.dismiss(), []);

  const send = () => {
    // The field gives up the focus before the modal is told to answer.
    input.current?.blur();
    modal.answer(() => onSend(text));
  };
  return (
    <SheetBody style={styles.sheet}>
      <Input
        {...field}
        ref={input}
        autoFocus
        multiline
        numberOfLines={4}
        value={text}
        onChangeText={typed => {
          // The field shows the state, so without this line typing would change nothing.
          setText(typed);
          onChangeText?.(typed);
        }}
        style={styles.input}
      />
      <PlainButton
        fill="contained"
        reach={7}
        disabled={!sendsBlank && !text.trim()}
        text={action}
        textStyle={{fontSize: 14}}
        style={styles.button}
        onPress={send}
      />
    </SheetBody>
  );
}

const styles = StyleSheet.create({
  sheet: {
    maxHeight: 300,
    flexDirection: 'row',
    alignItems: 'flex-end',
    gap: 10,
    padding: 10,
    borderTopLeftRadius: 14,
    borderTopRightRadius: 14,
    backgroundColor: colours.card,
  },
  input: {
    flex: 1,
    height: 108,
    padding: 10,
    borderRadius: 10,
    fontSize: 16,
    lineHeight: 22,
    textAlignVertical: 'top',
    backgroundColor: '#F3F3F3',
  },
  button: {width: 60, height: 30, minHeight: 30, paddingHorizontal: 0, borderRadius: 15},
});
