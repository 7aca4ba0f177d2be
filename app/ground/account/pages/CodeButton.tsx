import {type StyleProp, StyleSheet, type TextStyle, type ViewStyle} from 'react-native';
import {AdaptorText} from '../../kit/AdaptorText.tsx';
import {Press} from '../../kit/Press.tsx';
import {colours, type} from '../../skins/look.ts';

type Props = {
  text: string;
  /** Seconds until another code may be asked for. */
  left?: number;
  /** A code is on its way. */
  busy: boolean;
  onPress(): void;
  style?: StyleProp<ViewStyle>;
  textStyle?: StyleProp<TextStyle>;
};

/** Stands in the field that takes the code, and sends it. */
export function CodeButton({text, left, busy, onPress, style, textStyle}: Props) {
  const isOff = busy || left !== undefined;
  return (
    <Press disabled={isOff} aria-busy={busy} style={[styles.button, style]} onPress={onPress}>
      <AdaptorText style={[styles.text, {color: isOff ? colours.faint : colours.accentStrong}, textStyle]}>
        {left === undefined ? text : `${left} 秒后重发`}
      </AdaptorText>
    </Press>
  );
}

const styles = StyleSheet.create({
  button: {flexShrink: 0, paddingHorizontal: 14},
  text: {fontSize: type.side, fontWeight: '600', fontVariant: ['tabular-nums']},
});
