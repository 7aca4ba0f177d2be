import {StyleSheet, Text, View} from 'react-native';
import {readable} from '../shell/I18n.ts';
import {colours, type} from '../skins/look.ts';
import {NewDot} from './NewDot.tsx';
import {webStyle} from './webStyle.ts';

/**
 * At the upper right corner of what it stands in: how much is new, or a plain dot where nobody counts. `label` says what is counted,
 * where nothing else does.
 */
export function Badge({count, label}: {count?: number; label?: string}) {
  if (count === undefined) return <NewDot style={[styles.badge, styles.dot]} />;
  if (count <= 0) return null;
  return (
    <View {...(label && {role: 'img', 'aria-label': readable(label, true)})} style={[styles.badge, styles.count]}>
      {/* The badge doesn't grow with the screen, so neither does its text. */}
      <Text allowFontScaling={false} style={styles.text}>
        {count > 99 ? '99+' : count}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  badge: {position: 'absolute', zIndex: 1, borderColor: colours.card, backgroundColor: colours.red},
  dot: {top: -2, right: -2, width: 10, height: 10, borderRadius: 5, borderWidth: 1},
  // Grows to the right, away from what it belongs to.
  count: {
    top: -6,
    left: '100%',
    marginLeft: -14,
    minWidth: 20,
    height: 20,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 4,
    borderRadius: 10,
    borderWidth: 2,
  },
  text: {
    fontSize: type.caption,
    fontWeight: '600',
    color: colours.onStrong,
    includeFontPadding: false,
    // Fonts keep room below a line that digits don't use.
    ...webStyle({textBox: 'trim-both cap alphabetic'}),
  },
});
