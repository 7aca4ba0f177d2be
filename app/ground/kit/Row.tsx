import ChevronRight from 'lucide-react-native/icons/chevron-right';
import {type ReactNode, useEffect, useState} from 'react';
import {Animated, StyleSheet, View} from 'react-native';
import {colours, space, type} from '../skins/look.ts';
import {AdaptorText} from './AdaptorText.tsx';
import {move} from './motion/motion.ts';
import {Press} from './Press.tsx';
import {Sign} from './Sign.tsx';

export type RowProps = {
  title: string;
  /** A side note below the title. */
  note?: string;
  /** The present value, at the right end. */
  value?: string;
  /** A red dot after the title: something new waits behind it. */
  dot?: boolean;
  /** Drawn before the title. */
  icon?: ReactNode;
  /** Drawn at the right end in place of the arrow. */
  right?: ReactNode;
  onPress?(): void;
  /** Makes the row a switch: whether it is on, and what a press turns it to. */
  on?: boolean;
  onToggle?(on: boolean): void;
};

/** One line of a settings-like list. It opens something when it has an `onPress`. */
export function Row({title, note, value, dot = false, icon, right, onPress, on, onToggle}: RowProps) {
  const content = (
    <>
      {icon}
      <View style={[styles.texts, value !== undefined && styles.besideValue]}>
        <View style={styles.line}>
          <AdaptorText style={styles.title}>{title}</AdaptorText>
          {dot && <View style={styles.dot} role="img" aria-label="有更新" />}
        </View>
        {note !== undefined && <AdaptorText style={styles.note}>{note}</AdaptorText>}
      </View>
      {value !== undefined && (
        <AdaptorText style={styles.value} numberOfLines={1}>
          {value}
        </AdaptorText>
      )}
      {on !== undefined && <Toggle on={on} />}
      {right ??
        (onPress && (
          <View style={styles.arrow}>
            <Sign icon={ChevronRight} size={18} color="#C4C8CE" />
          </View>
        ))}
    </>
  );
  const isSwitch = on !== undefined;
  if (!isSwitch && !onPress) return <View style={styles.row}>{content}</View>;
  return (
    <Press
      role={isSwitch ? 'switch' : 'button'}
      aria-checked={on}
      aria-label={isSwitch ? title : undefined}
      disabled={isSwitch && !onToggle}
      style={styles.row}
      pressedStyle={styles.pressed}
      onPress={() => (isSwitch ? onToggle?.(!on) : onPress?.())}
    >
      {content}
    </Press>
  );
}

function Toggle({on}: {on: boolean}) {
  const [place] = useState(() => new Animated.Value(on ? 1 : 0));
  useEffect(() => void move(place, on ? 1 : 0), [on, place]);
  const translateX = place.interpolate({inputRange: [0, 1], outputRange: [0, 20]});
  return (
    <View style={[styles.track, on && styles.on]}>
      <Animated.View style={[styles.knob, {transform: [{translateX}]}]} />
    </View>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    minHeight: space.row,
    paddingHorizontal: space.padding,
    paddingVertical: 8,
  },
  pressed: {backgroundColor: colours.ground},
  texts: {flexGrow: 1, flexShrink: 1},
  /** A long value is cut before the title breaks. */
  besideValue: {flexShrink: 0, maxWidth: '70%'},
  line: {flexDirection: 'row', alignItems: 'center', gap: 6},
  title: {flexShrink: 1, fontSize: type.text, color: colours.ink},
  note: {fontSize: type.side, color: colours.faint, marginTop: 2},
  /** Fills the row, since the title stops growing before it does. */
  value: {flexGrow: 1, flexShrink: 1, fontSize: type.side, color: colours.faint, textAlign: 'right'},
  // Its tip stands in line with the hairlines: the sign has some air of its own.
  arrow: {flexShrink: 0, marginRight: -5},
  track: {flexShrink: 0, width: 48, height: 28, borderRadius: 14, padding: 2, backgroundColor: '#DEE0E3'},
  on: {backgroundColor: colours.accent},
  knob: {width: 24, height: 24, borderRadius: 12, backgroundColor: '#FFFFFF', boxShadow: '0 1px 3px #00000033'},
  dot: {width: 8, height: 8, borderRadius: 4, backgroundColor: colours.red},
});
