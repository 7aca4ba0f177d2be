import {observer} from 'mobx-react-lite';
import type {Ref} from 'react';
import {StyleSheet, TextInput, type TextInputInstance, type TextInputProps} from 'react-native';
import {readable} from '../shell/I18n.ts';
import {adapterSize} from '../shell/scaling.ts';
import {colours, type} from '../skins/look.ts';

/** The base of every place to write in: its text grows with the user's font step. The field around it shows the focus. */
export const Input = observer(function Input({
  style,
  placeholder,
  'aria-label': label,
  ...settings
}: TextInputProps & {ref?: Ref<TextInputInstance>}) {
  const {fontSize = type.body} = StyleSheet.flatten(style) ?? {};
  return (
    <TextInput
      allowFontScaling={false}
      placeholder={readable(placeholder, true)}
      aria-label={readable(label, true)}
      placeholderTextColor={colours.faint}
      {...settings}
      style={[styles.input, style, {fontSize: adapterSize(fontSize)}]}
    />
  );
});

const styles = StyleSheet.create({
  // Browsers heed the width only of an outline that has a style.
  input: {minWidth: 0, color: colours.ink, outlineStyle: 'solid', outlineWidth: 0},
});
