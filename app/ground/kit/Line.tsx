import {Platform, StyleSheet, View, type ViewProps} from 'react-native';
import {inFront} from './Press.tsx';

type LineProps = ViewProps & {
  /** It begins with a name, which gives way to what follows (`numberOfLines={1}`, `flexShrink: 1`). */
  named?: boolean;
};

/**
 * Short things side by side, such as a time, a count and a price. In every language and size of letters they stay whole: what finds
 * no room stands in the next line, and what is `Spare` is left out before.
 */
export const Line = ({named = false, style, ...rest}: LineProps) => (
  <View testID="line" {...rest} style={[styles.line, !named && styles.wraps, style]} />
);

/** A text in a `Line` that can be done without. It takes the room that the others leave. */
export const Spare = ({style, children, ...rest}: ViewProps) => (
  <View {...rest} style={[styles.spare, style]}>
    {/* Only what comes after something else goes to the next line, which isn't seen. */}
    <View style={styles.first} />
    {children}
  </View>
);

const styles = StyleSheet.create({
  line: {...inFront, flexDirection: 'row', alignItems: 'center', columnGap: 12, rowGap: 4},
  wraps: {flexWrap: 'wrap'},
  spare: {
    flexGrow: 1,
    flexShrink: 1,
    flexBasis: 0,
    flexDirection: 'row',
    flexWrap: 'wrap',
    height: 20,
    // Phones would break a text that is longer than a view which doesn't scroll.
    overflow: Platform.OS === 'web' ? 'hidden' : 'scroll',
  },
  first: {width: 0, height: 20},
});
