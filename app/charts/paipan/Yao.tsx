import {StyleSheet, View} from 'react-native';
import {readable} from '../../ground/shell/I18n.ts';
import {colours} from '../../ground/skins/look.ts';

type Props = {yang: boolean; width: number; height: number; color?: string};

/** One line of a hexagram: whole for yang, broken for yin. */
export function Yao({yang, width, height, color = colours.ink}: Props) {
  const part = {flex: 1, borderRadius: height / 5, backgroundColor: color};
  // Leaves both halves whole points: otherwise one of them is drawn wider.
  const gap = width - 2 * Math.round((width * 5) / 12);
  return (
    <View role="img" aria-label={readable(yang ? '阳' : '阴')} style={[styles.line, {width, height, gap}]}>
      <View style={part} />
      {!yang && <View style={part} />}
    </View>
  );
}

const styles = StyleSheet.create({line: {flexDirection: 'row'}});
