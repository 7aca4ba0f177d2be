/*
 * Draws a chip that holds its own selected state, yet follows the `selected` prop whenever that
 * changes. A press flips the state and then tells `onPress` and `onSelected`, in this order.
 */
import {useState} from 'react';
import {type StyleProp, StyleSheet, type TextStyle} from 'react-native';
import {AdaptorText} from '../AdaptorText.tsx';
import {FrequencyControlButton, type FrequencyControlProps} from './FrequencyControlButton.tsx';

type Props = FrequencyControlProps & {
  selected?: boolean;
  selectedColor?: string;
  unselectedColor?: string;
  onSelected?(selected: boolean): void;
  textStyle?: StyleProp<TextStyle>;
};

/** An outlined chip that each press selects or unselects. */
export function PrimaryButton({
  selected: given = false,
  selectedColor = '#2F86FE',
  unselectedColor = '#999',
  onPress,
  onSelected,
  style,
  textStyle,
  children,
  ...rest
}: Props) {
  // `from` is the prop's value that the state was last taken from; it tells a change by the owner
  // from a press.
  const [{selected, from}, setState] = useState({selected: given, from: given});
  // An owner that keeps passing false doesn't undo a press, since `from` is false too; a change to
  // true sets the chip.
  if (from !== given) setState({selected: given, from: given});
  const color = selected ? selectedColor : unselectedColor;
  return (
    <FrequencyControlButton
      frequentEnable={false}
      activeOpacity={1}
      aria-pressed={selected}
      {...rest}
      style={[styles.chip, style, {borderColor: color}]}
      onPress={event => {
        setState({selected: !selected, from});
        onPress?.(event);
        // `selected` is still the value of the render that was pressed, so its opposite is the new
        // one.
        onSelected?.(!selected);
      }}
    >
      <AdaptorText style={[styles.text, textStyle, {color}]}>{children}</AdaptorText>
    </FrequencyControlButton>
  );
}

const styles = StyleSheet.create({
  chip: {borderWidth: 1, borderRadius: 5, alignItems: 'center', justifyContent: 'center', paddingHorizontal: 12},
  text: {fontSize: 15},
});
