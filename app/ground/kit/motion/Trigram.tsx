/*
 * Draws a round badge with three lines, one above the other, chosen from a table by state. A line
 * is a Pulse that holds one bar or two, and a turn is handed down while loading alone, so the
 * lines rest in the other states.
 */
import {StyleSheet, View} from 'react-native';
import {colours} from '../../skins/look.ts';
import {Pulse} from './Pulse';

/** Three lines of a hexagram that tell how things stand. */
const lines = {
  empty: [{}, {broken: true}, {color: colours.outline}],
  failed: [{}, {broken: true, color: colours.red, left: 14}, {}],
  loading: [{}, {broken: true}, {}],
} satisfies Record<string, {broken?: boolean; color?: string; left?: number}[]>;

export function Trigram({of}: {of: keyof typeof lines}) {
  // The index doubles as the turn: while loading, the bottom line (2) starts at once, the top one
  // (0) 400 ms later.
  return (
    <View style={[styles.ground, {backgroundColor: colours.accentSoft}]} aria-hidden>
      {lines[of].map((line, index) => (
        <Line key={index} {...line} turn={of === 'loading' ? index : undefined} />
      ))}
    </View>
  );
}

type LineProps = {broken?: boolean; color?: string; left?: number; turn?: number};

function Line({broken, color = colours.accent, left, turn}: LineProps) {
  // Used twice in a broken line: two parts share 44 less a gap of 8, so 18 each.
  const part = [styles.part, {backgroundColor: color}];
  return (
    <Pulse turn={turn} style={[styles.line, {left}]}>
      <View style={part} />
      {broken && <View style={part} />}
    </Pulse>
  );
}

const styles = StyleSheet.create({
  ground: {
    width: 92,
    height: 92,
    borderRadius: 46,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
  },
  line: {width: 44, height: 7, flexDirection: 'row', gap: 8},
  part: {flex: 1, borderRadius: 2},
});
