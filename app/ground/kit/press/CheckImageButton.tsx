import {type StyleProp, StyleSheet, type TextStyle, View} from 'react-native';
import {AdaptorText} from '../AdaptorText.tsx';
import {NumberUtil} from '../NumberUtil.ts';
import {type PictureSource, type PictureStyle, PictureView} from '../PictureView.tsx';
import {FrequencyControlButton} from './FrequencyControlButton.tsx';

type Props = {
  onPress(): void;
  disabled?: boolean;
  checked?: boolean;
  image?: PictureSource;
  /** Everything named "selected" takes the place of the plain one while the button is checked. */
  selectImages?: PictureSource;
  imageStyle?: StyleProp<PictureStyle>;
  imageSelectedStyle?: StyleProp<PictureStyle>;
  text?: string;
  textSelected?: string;
  textStyle?: StyleProp<TextStyle>;
  textSelectedStyle?: StyleProp<TextStyle>;
  /** A count at the picture's corner. */
  selectedSum?: number;
  selectedSumThenTenThousand?: string;
  /** Says what a button without text does. */
  'aria-label'?: string;
};

/** A picture over a caption that both tell whether the button is checked. */
export function CheckImageButton({onPress, disabled = false, checked = false, ...props}: Props) {
  const {image, text, selectedSum = 0} = props;
  const either = <T,>(plain: T, selected: T | undefined) => (checked && selected ? selected : plain);
  return (
    <FrequencyControlButton
      aria-label={props['aria-label']}
      aria-pressed={checked}
      disabled={disabled}
      style={styles.button}
      onPress={() => onPress()}
    >
      {image !== undefined && (
        <View>
          <PictureView
            source={either(image, props.selectImages)}
            style={either(props.imageStyle, props.imageSelectedStyle)}
          />
          {selectedSum > 0 && (
            <AdaptorText style={styles.sum}>
              {NumberUtil.formatNumber(selectedSum, props.selectedSumThenTenThousand)}
            </AdaptorText>
          )}
        </View>
      )}
      {!!text && (
        <AdaptorText style={either(props.textStyle, props.textSelectedStyle)}>
          {either(text, props.textSelected)}
        </AdaptorText>
      )}
    </FrequencyControlButton>
  );
}

const styles = StyleSheet.create({
  button: {alignItems: 'center'},
  // Wider than the picture, which it would be cut off at.
  sum: {position: 'absolute', left: 17, width: 60, top: -8, fontSize: 10, color: '#000'},
});
