import {useState} from 'react';
import {ActivityIndicator, type StyleProp, StyleSheet, type ViewStyle} from 'react-native';
import {colours, space, type} from '../skins/look.ts';
import {AdaptorText} from './AdaptorText.tsx';
import {Press} from './Press.tsx';

const looks = {
  main: {ground: colours.accent, off: colours.accentOff, text: '#FFFFFF'},
  soft: {ground: colours.accentSoft, off: colours.accentSoft, text: colours.accent},
  plain: {ground: colours.ground, off: colours.ground, text: colours.soft},
  danger: {ground: '#FDECEB', off: '#FDECEB', text: colours.red},
};

export type ButtonProps = {
  /** What it says. */
  children: string;
  kind?: keyof typeof looks;
  /** While a promise that this returns is open, the button is busy and takes no further press. */
  onPress?(): unknown;
  busy?: boolean;
  disabled?: boolean;
  /** As high and as square as the fields of the form that it ends. */
  large?: boolean;
  style?: StyleProp<ViewStyle>;
};

export function Button({
  children,
  kind = 'main',
  onPress,
  busy = false,
  disabled = false,
  large = false,
  style,
}: ButtonProps) {
  const [running, setRunning] = useState(false);
  const {ground, off, text} = looks[kind];
  const working = busy || running;
  const press = async () => {
    const result = onPress?.();
    if (!(result instanceof Promise)) return;
    setRunning(true);
    // Whoever gave the action tells of its failure.
    await result.catch(() => {}).finally(() => setRunning(false));
  };
  return (
    <Press
      disabled={disabled || working}
      aria-busy={working}
      style={[styles.button, large && styles.large, {backgroundColor: disabled || working ? off : ground}, style]}
      onPress={press}
    >
      {working && <ActivityIndicator aria-hidden size="small" color={text} />}
      <AdaptorText
        style={[styles.text, large && styles.largeText, {color: text}, disabled && kind !== 'main' && styles.off]}
        numberOfLines={1}
      >
        {children}
      </AdaptorText>
    </Press>
  );
}

const styles = StyleSheet.create({
  button: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    minHeight: space.button,
    borderRadius: space.button / 2,
    paddingHorizontal: 20,
  },
  large: {minHeight: space.row, borderRadius: 10},
  text: {fontSize: type.text, fontWeight: '600'},
  largeText: {fontSize: type.bar, letterSpacing: 2},
  off: {opacity: 0.4},
});
