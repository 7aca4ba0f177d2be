import ChevronRight from 'lucide-react-native/icons/chevron-right';
import type {ReactNode} from 'react';
import {StyleSheet, View} from 'react-native';
import {colours, space, type} from '../skins/look.ts';
import {AdaptorText} from './AdaptorText.tsx';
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
};

/** One line of a settings-like list. It opens something when it has an `onPress`. */
export function Row({title, note, value, dot = false, icon, right, onPress}: RowProps) {
  const content = (
    <>
      {icon}
      <View style={styles.texts}>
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
      {right ?? (onPress && <Sign icon={ChevronRight} size={18} color="#C4C8CE" />)}
    </>
  );
  if (!onPress) return <View style={styles.row}>{content}</View>;
  return (
    <Press style={styles.row} pressedStyle={styles.pressed} onPress={onPress}>
      {content}
    </Press>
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
  line: {flexDirection: 'row', alignItems: 'center', gap: 6},
  title: {flexShrink: 1, fontSize: type.text, color: colours.ink},
  note: {fontSize: type.side, color: colours.faint, marginTop: 2},
  value: {flexShrink: 1, fontSize: type.side, color: colours.faint},
  dot: {width: 8, height: 8, borderRadius: 4, backgroundColor: colours.red},
});
