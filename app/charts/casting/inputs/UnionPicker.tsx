/*
 * Keeps the text, the two names and whether anything was chosen, and shows the text in a field
 * that opens two linked wheels. The wheels get the current names, report the first turn through
 * onTurn, and give back two names on confirming. These become the new state, and the owner hears
 * them together with the values that valuesOf finds. The owner can also open the wheels or go back
 * to the start through the ref.
 */
import ChevronRight from 'lucide-react-native/icons/chevron-right';
import {type ReactNode, type Ref, useImperativeHandle, useRef, useState} from 'react';
import {type StyleProp, StyleSheet, type TextStyle, type ViewStyle} from 'react-native';
import {AdaptorText} from '../../../ground/kit/AdaptorText.tsx';
import {Press} from '../../../ground/kit/Press.tsx';
import {Sign} from '../../../ground/kit/Sign.tsx';
import {openSheet} from './openSheet.ts';
import {defaultNames, type Names, startText, type UnionData, valuesOf} from './unionChoice.ts';

export type UnionPickerHandle = {showPickerModal(): void; reset(): void};

type Props = {
  ref?: Ref<UnionPickerHandle>;
  pickerData: UnionData;
  /** One for each column. */
  pickerTitle?: readonly string[];
  /** Two values of a tree, or two names of a map. */
  defaultSelectedValue?: readonly (number | string)[];
  /**
   * Shown only when there is no defaultSelectedValue, which comes first in startText.
   */
  placeholder?: string;
  separate?: string;
  textSize?: number;
  textColor?: string;
  placeholderTextColor?: string;
  inputViewStyle?: StyleProp<ViewStyle>;
  inputTextStyle?: StyleProp<TextStyle>;
  rightImg?: ReactNode;
  leftStyle?: TextStyle;
  rightStyle?: TextStyle;
  /**
   * The values are empty for a map, which has names only.
   */
  onPickerConfirm(names: Names, values: number[]): void;
};

/** A choice on two levels, such as a question's category. */
export function UnionPicker({ref, pickerData, onPickerConfirm, separate = ' ', ...props}: Props) {
  const {defaultSelectedValue, textSize = 14, textColor = '#101010', placeholderTextColor = '#A3A0A0'} = props;
  // Without a default the text can still name the first entries, such as 忽略/忽略, but isChosen is
  // false and the text takes the placeholder's colour.
  const atStart = () => ({
    text: startText(pickerData, {...props, separate}),
    names: defaultNames(pickerData, defaultSelectedValue),
    isChosen: defaultSelectedValue !== undefined,
  });
  const [{text, names, isChosen}, choose] = useState(atStart);
  // Confirming wheels that were never turned chooses nothing.
  const isTurned = useRef(false);

  const confirm = (next: Names) => {
    if (!isTurned.current) return;
    choose({text: next.join(separate), names: next, isChosen: true});
    onPickerConfirm(next, valuesOf(pickerData, next));
  };
  const showPickerModal = () =>
    void openSheet(async () => {
      // Imported at the first opening, inside openSheet, which shows a sign when loading takes
      // long and a warning when it fails.
      const {UnionPickerModal} = await import('./UnionPickerModal.tsx');
      const {pickerTitle, leftStyle, rightStyle} = props;
      const onTurn = () => void (isTurned.current = true);
      UnionPickerModal.show({
        pickerData,
        pickerTitle,
        leftStyle,
        rightStyle,
        names,
        onTurn,
        onPickerConfirm: confirm,
      });
    });
  // The start is worked out anew from the props of the latest render. The owner isn't told of a
  // reset, as onPickerConfirm isn't called.
  useImperativeHandle(ref, () => ({showPickerModal, reset: () => choose(atStart())}));

  // A given inputTextStyle replaces the size and both colours, so chosen and unchosen text then
  // look alike.
  const style = props.inputTextStyle ?? {fontSize: textSize, color: isChosen ? textColor : placeholderTextColor};
  return (
    <Press style={[styles.field, props.inputViewStyle]} onPress={showPickerModal}>
      <AdaptorText numberOfLines={1} style={[styles.text, style]}>
        {text}
      </AdaptorText>
      {props.rightImg ?? <Sign icon={ChevronRight} size={20} color="#B1B1B1" />}
    </Press>
  );
}

const styles = StyleSheet.create({
  field: {flexDirection: 'row', alignItems: 'center', height: 50},
  text: {flex: 1},
});
