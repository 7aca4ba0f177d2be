/*
 * Opens a bar at the bottom of the screen with a text input and a send button. The draft lives in
 * the bar's own state, so each opening starts empty. Sending goes through the modal that holds the
 * bar, which is handed the caller's `submit` as a callback.
 */
import {useState} from 'react';
import {StyleSheet, TextInput, View} from 'react-native';
import {colours} from '../../skins/look.ts';
import {BottomModalContainer} from '../sheets/BottomModalContainer.tsx';
import {Button} from '../ui/Button.tsx';
import {useModal} from '../ui/ModalUtil.tsx';
import {useBottomInset} from '../ui/useBottomInset.ts';
import {noOutline} from '../ui/webStyle.ts';

type Props = {placeholder?: string; submit(text: string): void};

/** A line for a message at the bottom of the screen, above the keyboard. */
export const TextInputModule = {
  show: (props: Props) => BottomModalContainer.show(<Message {...props} />, {duration: 200}),
};

/**
 * Must be drawn inside a modal, since `useModal` supplies the one that it answers to.
 */
function Message({placeholder, submit}: Props) {
  const [text, setText] = useState('');
  const modal = useModal();
  // Added to the fixed 10 of padding, so some space remains below the input even when the inset is
  // 0.
  const inset = useBottomInset();
  // Blanks and line breaks alone keep the button disabled. Only this check trims: " hi " is
  // submitted with its spaces.
  const empty = text.trim() === '';
  return (
    <View style={[styles.bar, {paddingBottom: 10 + inset}]}>
      <TextInput
        autoFocus
        multiline
        aria-label={placeholder ?? '消息'}
        allowFontScaling={false}
        placeholder={placeholder}
        placeholderTextColor={colours.faint}
        value={text}
        onChangeText={setText}
        style={styles.input}
      />
      <Button
        fill="contained"
        rounded
        height={40}
        text="发送"
        disabled={empty}
        onPress={() => modal.choose(() => submit(text))}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  bar: {flexDirection: 'row', alignItems: 'flex-end', gap: 10, padding: 10, backgroundColor: colours.card},
  input: {
    flex: 1,
    minWidth: 0,
    height: 80,
    padding: 10,
    ...noOutline,
    borderRadius: 10,
    fontSize: 16,
    lineHeight: 22,
    textAlignVertical: 'top',
    color: colours.ink,
    backgroundColor: colours.ground,
  },
});
