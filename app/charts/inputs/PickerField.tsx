import ChevronRight from 'lucide-react-native/icons/chevron-right';
import {type StyleProp, StyleSheet, type TextStyle, View, type ViewStyle} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Press} from '../../ground/kit/Press.tsx';
import {Sign} from '../../ground/kit/Sign.tsx';
import {colours, type} from '../../ground/skins/look.ts';

export type PickerLook = {
  /** Says what is asked for: to screen readers, and above the choices. */
  title: string;
  /** Begins the line, all of which takes presses then, with the choice at its end. */
  label?: string;
  /** Read while nothing is chosen. */
  placeholder?: string;
  hasArrow?: boolean;
  style?: StyleProp<ViewStyle>;
  textStyle?: StyleProp<TextStyle>;
};

type Props = PickerLook & {
  /** The choice as it is read. Parts that find no room beside each other stand in lines. */
  chosen: readonly string[] | undefined;
  onPress(): void;
};

/** Shows a choice, and opens the sheet on which it is made. */
export function PickerField({
  title,
  label,
  placeholder = '请选择',
  hasArrow = true,
  style,
  textStyle,
  ...choice
}: Props) {
  const {chosen = [placeholder], onPress} = choice;
  return (
    <Press
      aria-label={label === undefined ? `${title}：${chosen.join(' ')}` : undefined}
      style={[styles.field, label !== undefined && styles.whole, style]}
      onPress={onPress}
    >
      <View style={styles.row}>
        {label !== undefined && <AdaptorText style={styles.label}>{label}</AdaptorText>}
        <View style={[styles.parts, label !== undefined && styles.atEnd]}>
          {chosen.map((part, index) => (
            <AdaptorText key={part} style={[styles.text, !choice.chosen && styles.empty, textStyle]}>
              {/* Without the blank they would be one word to whoever is told what stands here. */}
              {index < chosen.length - 1 ? `${part} ` : part}
            </AdaptorText>
          ))}
        </View>
        {hasArrow && (
          <View style={styles.arrow}>
            <Sign icon={ChevronRight} size={18} color={colours.outline} />
          </View>
        )}
      </View>
    </Press>
  );
}

const styles = StyleSheet.create({
  field: {flexGrow: 1, flexShrink: 1},
  whole: {alignSelf: 'stretch'},
  row: {flexDirection: 'row', alignItems: 'center'},
  label: {marginRight: 12, fontSize: type.body, color: colours.ink},
  parts: {flexGrow: 1, flexShrink: 1, flexDirection: 'row', flexWrap: 'wrap', paddingVertical: 4},
  atEnd: {justifyContent: 'flex-end'},
  text: {fontSize: type.text, color: colours.ink},
  empty: {color: colours.faint},
  // As in a `Row`: its tip stands in line with the hairlines.
  arrow: {flexShrink: 0, marginLeft: 6, marginRight: -5},
});
