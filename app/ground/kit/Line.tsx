import {observer} from 'mobx-react-lite';
import {Platform, StyleSheet, View, type ViewProps} from 'react-native';
import {lineSize} from './AdaptorText.tsx';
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
export const Spare = observer(function Spare({style, children, ...rest}: ViewProps) {
  const height = lineSize(20);
  return (
    <View {...rest} style={[styles.spare, {height}, style]}>
      {/* Only what comes after something else goes to the next line, which isn't seen. */}
      <View style={{height}} />
      {children}
    </View>
  );
});

const styles = StyleSheet.create({
  line: {...inFront, flexDirection: 'row', alignItems: 'center', columnGap: 12, rowGap: 4},
  wraps: {flexWrap: 'wrap', alignContent: 'center'},
  spare: {
    flexGrow: 1,
    flexShrink: 1,
    flexBasis: 0,
    // Whatever it stands in asks for no room for it either.
    width: 0,
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    // Phones would break a text that is longer than a view which doesn't scroll.
    overflow: Platform.OS === 'web' ? 'hidden' : 'scroll',
  },
});
