/*
 * Draws a line as one bar or two, which share the given width by flex.
 */
import {StyleSheet, View} from 'react-native';
import {colours} from '../../skins/look.ts';

type Props = {isYang: boolean; color?: string; width?: number};

/** A line of a hexagram: whole for yang, broken for yin. */
export function YaoLine({isYang, color = colours.ink, width = 64}: Props) {
  const part = [styles.part, {backgroundColor: color}];
  // At the usual width of 64 the gap is 10.24, which leaves 26.88 for each half. A whole line has
  // a single child, so no gap shows.
  return (
    <View style={[styles.line, {width, gap: width * 0.16}]}>
      <View style={part} />
      {!isYang && <View style={part} />}
    </View>
  );
}

const styles = StyleSheet.create({
  line: {height: 8, flexDirection: 'row'},
  part: {flex: 1, borderRadius: 2},
});
