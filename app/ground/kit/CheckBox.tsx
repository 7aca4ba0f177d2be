import Square from 'lucide-react-native/icons/square';
import SquareCheckBig from 'lucide-react-native/icons/square-check';
import SquareMinus from 'lucide-react-native/icons/square-minus';
import type {ReactNode} from 'react';
import {type StyleProp, StyleSheet, type TextStyle, View, type ViewStyle} from 'react-native';
import {colours} from '../skins/look.ts';
import {AdaptorText} from './AdaptorText.tsx';
import {Press} from './Press.tsx';
import {Sign} from './Sign.tsx';

type Props = {
  /** The box never changes by itself: its owner sets `isChecked` and `isIndeterminate`. */
  onClick(): void;
  isChecked?: boolean;
  isIndeterminate?: boolean;
  disabled?: boolean;
  style?: StyleProp<ViewStyle>;
  leftTextView?: ReactNode;
  leftText?: string;
  leftTextStyle?: StyleProp<TextStyle>;
  rightTextView?: ReactNode;
  rightText?: string;
  rightTextStyle?: StyleProp<TextStyle>;
  indeterminateImage?: ReactNode;
  checkedImage?: ReactNode;
  unCheckedImage?: ReactNode;
  checkImageStyle?: {width?: number; height?: number};
  checkBoxColor?: string;
  checkedCheckBoxColor?: string;
  uncheckedCheckBoxColor?: string;
  'aria-label'?: string;
};

export function CheckBox({onClick, isChecked = false, isIndeterminate = false, disabled, style, ...props}: Props) {
  const {leftTextView, leftText, rightTextView, rightText, checkBoxColor} = props;
  const [icon, image] = isIndeterminate
    ? [SquareMinus, props.indeterminateImage]
    : isChecked
      ? [SquareCheckBig, props.checkedImage]
      : [Square, props.unCheckedImage];
  const colour = isChecked
    ? (props.checkedCheckBoxColor ?? checkBoxColor ?? colours.accent)
    : (props.uncheckedCheckBoxColor ?? checkBoxColor ?? colours.faint);
  return (
    <Press
      role="checkbox"
      aria-checked={isIndeterminate ? 'mixed' : isChecked}
      aria-label={props['aria-label'] ?? rightText ?? leftText}
      disabled={disabled}
      activeOpacity={1}
      style={style}
      onPress={() => onClick()}
    >
      <View style={styles.row}>
        {leftTextView ??
          (!!leftText && <AdaptorText style={[styles.text, props.leftTextStyle]}>{leftText}</AdaptorText>)}
        {image ?? <Sign icon={icon} size={props.checkImageStyle?.width ?? 24} color={colour} />}
        {rightTextView ??
          (!!rightText && (
            <AdaptorText style={[styles.text, styles.right, props.rightTextStyle]}>{rightText}</AdaptorText>
          ))}
      </View>
    </Press>
  );
}

const styles = StyleSheet.create({
  row: {flexDirection: 'row', alignItems: 'center'},
  text: {color: colours.ink},
  right: {marginLeft: 10, flexShrink: 1},
});
