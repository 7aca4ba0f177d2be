import {type StyleProp, StyleSheet, View, type ViewStyle} from 'react-native';

type Props = {
  /** The rule's thickness. With a width of 1 it is the length of an upright one. */
  lineHeight: number;
  color: string;
  style?: StyleProp<ViewStyle>;
  contentStyle?: StyleProp<ViewStyle>;
};

export function SplitLine({lineHeight, color, style, contentStyle}: Props) {
  return (
    <View style={[styles.ground, contentStyle]}>
      <View style={[styles.line, {borderTopWidth: lineHeight, borderTopColor: color}, style]} />
    </View>
  );
}

const styles = StyleSheet.create({
  ground: {backgroundColor: 'white'},
  line: {height: 0, opacity: 0.7, margin: StyleSheet.hairlineWidth},
});
