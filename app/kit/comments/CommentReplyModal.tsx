/*
 * Opens a sheet at the bottom of the screen for writing a reply of up to 300 characters. The
 * caller may give a text to start from and follow each change, for instance to keep a draft.
 * Publishing checks the text and hands it to `onSubmit`, or shows a toast if it is blank; both go
 * through the modal that holds the sheet.
 */
import {useEffect, useRef, useState} from 'react';
import {Keyboard, StyleSheet, TextInput, type TextInputInstance, View} from 'react-native';
import {useScreen} from '../../shell/screen.ts';
import {colours} from '../../skins/look.ts';
import {Modal} from '../modals/Modal.tsx';
import {Toast} from '../Toast.tsx';
import {Button} from '../ui/Button.tsx';
import {useModal} from '../ui/ModalUtil.tsx';
import {useBottomInset} from '../ui/useBottomInset.ts';

export type ReplyData = {defaultValue?: string; placeHolder?: string};

type ReplyProps = {
  replyData?: ReplyData;
  onSubmit(text: string): void;
  onChangeText?(text: string): void;
  /** Runs however the sheet is closed. */
  onClose?(): void;
};

export const EMPTY = '评论不可为空';

/** Asks for a reply at the bottom of the screen. */
export const CommentReplyModal = {
  // `onClose` is taken out of the props and given to the modal, so the sheet itself never calls
  // it.
  show: ({onClose, ...props}: ReplyProps) => Modal.showBottom(<ReplyModal {...props} />, {beforeClose: onClose}),
  // Names no particular sheet: it asks `Modal` to close its last one.
  close: () => Modal.closeLast(),
};

function ReplyModal({replyData: {defaultValue = '', placeHolder} = {}, onSubmit, onChangeText}: ReplyProps) {
  // `defaultValue` counts only at the first render, and `onChangeText` isn't told of it; the
  // caller hears nothing until the user types.
  const [text, setText] = useState(defaultValue);
  const input = useRef<TextInputInstance>(null);
  const modal = useModal();
  const inset = useBottomInset();
  // The input gets the width less 90: 20 for the sheet's padding, 60 for the button and 10 between
  // them. On a screen of 375 it is 285 wide.
  const {width} = useScreen();
  // Runs on unmount, so the keyboard goes down however the sheet was closed.
  useEffect(() => () => Keyboard.dismiss(), []);

  const publish = () => {
    input.current?.blur();
    // Trimmed only for the check: "  " brings the toast, while " ok " reaches `onSubmit` with its
    // spaces.
    modal.answer(() => (text.trim() ? onSubmit(text) : Toast.show(EMPTY)));
  };
  return (
    <View style={[styles.sheet, {paddingBottom: 10 + inset}]}>
      <TextInput
        ref={input}
        autoFocus
        multiline
        numberOfLines={4}
        maxLength={300}
        allowFontScaling={false}
        aria-label={placeHolder || '评论'}
        placeholder={placeHolder || '说说你的看法'}
        placeholderTextColor="#BBBBBB"
        value={text}
        onChangeText={typed => {
          setText(typed);
          onChangeText?.(typed);
        }}
        style={[styles.input, {width: width - 90}]}
      />
      <Button fill="contained" text="发布" textStyle={{fontSize: 14}} style={styles.button} onPress={publish} />
    </View>
  );
}

const styles = StyleSheet.create({
  sheet: {
    width: '100%',
    maxHeight: 300,
    flexDirection: 'row',
    justifyContent: 'space-between',
    padding: 10,
    borderTopLeftRadius: 14,
    borderTopRightRadius: 14,
    backgroundColor: colours.card,
  },
  input: {
    height: 108,
    padding: 10,
    borderRadius: 10,
    fontSize: 16,
    lineHeight: 22,
    textAlignVertical: 'top',
    color: colours.ink,
    backgroundColor: '#F3F3F3',
    // Nothing else on the sheet could have the focus.
    outlineStyle: 'solid',
    outlineWidth: 0,
  },
  button: {width: 60, height: 30, minHeight: 30, paddingHorizontal: 0, borderRadius: 15, alignSelf: 'flex-end'},
});
