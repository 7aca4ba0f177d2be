import {StyleSheet, Text, View} from 'react-native';
import {webStyle} from './webStyle.ts';

type Props = {
  /** Without a count it is a plain dot. */
  number?: number | string | null;
  top?: number;
  right?: number;
};

/** The red badge at the corner of what it stands in. */
export function RedDot({number, top = 0, right = 0}: Props) {
  const count = Number(number) || 0;
  if (count <= 0) return <View style={[styles.badge, styles.dot, {top, right}]} />;
  const width = count > 99 ? 20 : count > 9 ? 16 : 12;
  return (
    <View style={[styles.badge, styles.count, {top, right, width}]}>
      {/* The badge doesn't grow with the screen, so neither does its text. */}
      <Text allowFontScaling={false} style={styles.text}>
        {count > 99 ? '99+' : count}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  badge: {
    position: 'absolute',
    zIndex: 99,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: '#FE3113',
  },
  dot: {width: 8, height: 8, borderRadius: 4},
  count: {height: 12, borderRadius: 6},
  text: {
    fontSize: 10,
    color: '#FFFFFF',
    textAlignVertical: 'center',
    includeFontPadding: false,
    // Fonts keep room below a line that digits don't use.
    ...webStyle({textBox: 'trim-both cap alphabetic'}),
  },
});
