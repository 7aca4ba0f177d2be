import ChevronRight from 'lucide-react-native/icons/chevron-right';
import {isValidElement, type ReactElement, type ReactNode, useEffect, useState} from 'react';
import {Animated, StyleSheet, View} from 'react-native';
import {colours, space, type} from '../skins/look.ts';
import {AdaptorText} from './AdaptorText.tsx';
import {CheckMark} from './CheckMark.tsx';
import {move} from './move.ts';
import {NewDot} from './NewDot.tsx';
import {Press} from './Press.tsx';
import {Sign} from './Sign.tsx';

type RowProps = {
  title: string;
  /** A side note below the title. */
  note?: string;
  /** At most so many lines of the note are shown: it has all its room where the row leads. */
  noteLines?: number;
  /** The present value, at the right end: words, or a `Price`. */
  value?: string | ReactElement;
  /** Which of them is somebody's name: nobody else may spell it. */
  name?: 'title' | 'value';
  /** Below the value, such as its time. */
  valueNote?: string;
  /** A red dot after the title: something new waits behind it. */
  dot?: boolean;
  /** Drawn before the title: a `Disc`, a picture, a `CheckMark`. */
  icon?: ReactNode;
  /** Drawn at the right end in place of the arrow. */
  right?: ReactNode;
  onPress?(): void;
  /** Makes the row one of several that exclude each other: whether it is the one that holds. */
  chosen?: boolean;
  /** Makes the row a switch: whether it is on, and what a press turns it to. */
  on?: boolean;
  onToggle?(on: boolean): void;
};

/** One line of a list. It opens something when it has an `onPress`. */
export function Row({
  title,
  note,
  noteLines,
  value,
  name,
  valueNote,
  dot = false,
  icon,
  right,
  onPress,
  chosen,
  on,
  onToggle,
}: RowProps) {
  const isFigure = typeof value === 'string' && /^[\d*.,:-]+$/.test(value);
  const content = (
    <>
      {icon}
      <View style={[styles.texts, typeof value === 'string' && !isFigure && styles.besideValue]}>
        <View style={styles.line}>
          <AdaptorText asWritten={name === 'title'} style={styles.title}>
            {title}
          </AdaptorText>
          {dot && <NewDot />}
        </View>
        {note !== undefined && (
          <AdaptorText style={styles.note} numberOfLines={noteLines}>
            {note}
          </AdaptorText>
        )}
      </View>
      {value !== undefined && (
        <View style={[styles.end, (isFigure || isValidElement(value)) && styles.whole]}>
          {isValidElement(value) ? (
            value
          ) : (
            <AdaptorText asWritten={name === 'value'} style={styles.value} numberOfLines={2}>
              {value}
            </AdaptorText>
          )}
          {valueNote !== undefined && <AdaptorText style={styles.note}>{valueNote}</AdaptorText>}
        </View>
      )}
      {on !== undefined && <Toggle on={on} />}
      {chosen !== undefined && <CheckMark checked={chosen} />}
      {right ??
        (onPress && chosen === undefined && (
          <View style={styles.arrow}>
            <Sign icon={ChevronRight} size={18} color={colours.outline} />
          </View>
        ))}
    </>
  );
  const isSwitch = on !== undefined;
  if (!isSwitch && !onPress) return <View style={styles.row}>{content}</View>;
  return (
    <Press
      role={isSwitch ? 'switch' : chosen === undefined ? 'button' : 'radio'}
      aria-checked={on ?? chosen}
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
    <View style={[styles.track, {backgroundColor: on ? colours.accentStrong : colours.outline}]}>
      <Animated.View style={[styles.knob, {transform: [{translateX}]}]} />
    </View>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    minHeight: space.row,
    paddingHorizontal: space.padding,
    paddingVertical: 10,
  },
  pressed: {backgroundColor: colours.ground},
  texts: {flexGrow: 1, flexShrink: 1},
  /** A long value gives way before the title breaks. */
  besideValue: {flexShrink: 0, maxWidth: '60%'},
  line: {flexDirection: 'row', alignItems: 'center', gap: 6},
  title: {flexShrink: 1, fontSize: type.body, lineHeight: 22, color: colours.ink},
  note: {fontSize: type.side, lineHeight: 18, color: colours.faint, marginTop: 2},
  /** Fills the row, since the title stops growing before it does. */
  end: {flexGrow: 1, flexShrink: 1, alignItems: 'flex-end'},
  /** A number that is cut off says another one. */
  whole: {flexShrink: 0},
  value: {fontSize: type.text, textAlign: 'right', color: colours.faint},
  // Its tip stands in line with the hairlines: the sign has some air of its own.
  arrow: {flexShrink: 0, marginLeft: -6, marginRight: -5},
  track: {flexShrink: 0, width: 48, height: 28, borderRadius: 14, padding: 2},
  knob: {width: 24, height: 24, borderRadius: 12, backgroundColor: colours.card},
});
