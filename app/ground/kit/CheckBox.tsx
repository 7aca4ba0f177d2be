import {type StyleProp, StyleSheet, type ViewStyle} from 'react-native';
import {colours, type} from '../skins/look.ts';
import {AdaptorText} from './AdaptorText.tsx';
import {CheckMark} from './CheckMark.tsx';
import {Lacking} from './Lacking.tsx';
import type {Lack} from './lacks.ts';
import {Press} from './Press.tsx';

type Props = {
  /** The box never changes by itself: its owner sets `isChecked`. */
  onClick(): void;
  isChecked: boolean;
  rightText?: string;
  disabled?: boolean;
  /** What the user reads who would go on without it. */
  lacks?: Lack;
  style?: StyleProp<ViewStyle>;
  /** Names a box without words. */
  'aria-label'?: string;
};

/** A mark with the words that it stands for. */
export function CheckBox({lacks, ...box}: Props) {
  return lacks === undefined ? (
    <Box {...box} />
  ) : (
    <Lacking words={lacks}>
      <Box {...box} />
    </Lacking>
  );
}

const Box = ({onClick, isChecked, rightText, disabled, style, 'aria-label': label}: Props) => (
  <Press
    role="checkbox"
    aria-checked={isChecked}
    aria-label={label}
    disabled={disabled}
    style={[styles.row, style]}
    onPress={() => onClick()}
  >
    <CheckMark checked={isChecked} />
    {rightText !== undefined && (
      <AdaptorText style={[styles.text, disabled && {color: colours.faint}]}>{rightText}</AdaptorText>
    )}
  </Press>
);

const styles = StyleSheet.create({
  row: {flexDirection: 'row', alignItems: 'center', justifyContent: 'flex-start', gap: 10},
  text: {flexShrink: 1, fontSize: type.text, lineHeight: 22, color: colours.ink},
});
