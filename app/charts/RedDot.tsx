import {StyleSheet, Text, View} from 'react-native';

type Props = {
  /** Without a count it is a plain dot. */
  number?: number | string;
  top?: number;
  right?: number;
};

/** The red badge at the corner of what it stands in. */
export function RedDot({number, top, right = 0}: Props) {
  const count = Number(number) || 0;
  const width = count > 99 ? 20 : count > 9 ? 16 : 12;
  return (
    <View style={[styles.badge, count ? {width, height: 12, borderRadius: 6} : styles.dot, {right, top}]}>
      {count > 0 && (
        <Text allowFontScaling={false} style={styles.count}>
          {count > 99 ? '99+' : count}
        </Text>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  badge: {position: 'absolute', alignItems: 'center', justifyContent: 'center', backgroundColor: '#FE3113'},
  dot: {width: 8, height: 8, borderRadius: 4},
  count: {fontSize: 9, lineHeight: 12, color: '#FFFFFF', textAlignVertical: 'center', includeFontPadding: false},
});
