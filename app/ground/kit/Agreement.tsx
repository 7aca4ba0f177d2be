import type {ReactNode} from 'react';
import {type StyleProp, StyleSheet, type TextStyle, View} from 'react-native';
import {colours, type} from '../skins/look.ts';
import {AdaptorText} from './AdaptorText.tsx';
import {CheckBox} from './CheckBox.tsx';

type Props = {
  /** Missing where there is nothing to tick. */
  isTicked?: boolean;
  onToggle(): void;
  /** Names the box. */
  label: string;
  /** Of the words, where they don't stand on white. */
  style?: StyleProp<TextStyle>;
  /** The sentence, with a `TextLink` to what is agreed to. */
  children: ReactNode;
};

/** "I agree to …" with a box that is never ticked beforehand. */
export const Agreement = ({isTicked, onToggle, label, style, children}: Props) => (
  <View style={styles.line}>
    {isTicked !== undefined && (
      <CheckBox isChecked={isTicked} aria-label={label} style={styles.box} onClick={onToggle} />
    )}
    {/* The words tick, too. Whoever hears them has the box for it. */}
    <AdaptorText role="none" {...({tabIndex: -1} as object)} style={[styles.text, style]} onPress={onToggle}>
      {children}
    </AdaptorText>
  </View>
);

const styles = StyleSheet.create({
  line: {flexDirection: 'row', alignItems: 'center', justifyContent: 'center'},
  // As wide as a finger, of which the mark takes half.
  box: {marginRight: -14},
  text: {flexShrink: 1, fontSize: type.side, lineHeight: 22, color: colours.soft},
});
