/*
 * Draws a round sign of three lines for an empty, failed or loading state, from a table with one
 * entry for each line, top to bottom. Only the loading sign moves: its lines get a `turn`, and
 * each then runs its own endless fade, timed so that the three stay in step.
 */
import {useLayoutEffect, useState} from 'react';
import {Animated, Easing, StyleSheet, View} from 'react-native';
import {colours} from '../skins/look.ts';
import {isStill, nativeDriver} from './motion.ts';

/** Three lines of a hexagram that tell how things stand. */
const lines = {
  empty: [{}, {broken: true}, {color: '#D5DAE2'}],
  failed: [{}, {broken: true, color: colours.red, left: 14}, {}],
  loading: [{}, {broken: true}, {}],
} satisfies Record<string, {broken?: boolean; color?: string; left?: number}[]>;

export function Trigram({of}: {of: keyof typeof lines}) {
  return (
    <View style={styles.ground} aria-hidden>
      {lines[of].map((line, index) => (
        <Line key={index} {...line} turn={of === 'loading' ? index : undefined} />
      ))}
    </View>
  );
}

/**
 * Without `turn` a line stands still. `left` shifts it sideways without moving the others.
 */
type LineProps = {broken?: boolean; color?: string; left?: number; turn?: number};

function Line({broken, color = colours.accent, left, turn}: LineProps) {
  const [opacity] = useState(() => new Animated.Value(1));
  // Runs again whenever the tab is shown: leaving it stops what moves on it.
  useLayoutEffect(() => {
    // Leaves the line at full opacity, its starting value.
    if (turn === undefined || isStill()) return;
    const fade = (toValue: number) =>
      Animated.timing(opacity, {
        toValue,
        duration: 350,
        easing: Easing.inOut(Easing.ease),
        useNativeDriver: nativeDriver,
      });
    // A hexagram is read from the bottom: the lowest line begins.
    const loop = Animated.loop(
      Animated.sequence([Animated.delay((2 - turn) * 200), fade(0.2), fade(1), Animated.delay(turn * 200 + 300)]),
    );
    // Each round lasts 1400 ms whatever the `turn`, or the lines would drift apart. The top line
    // (0) waits 400, fades for 700 and rests 300; the lowest (2) waits 0, fades for 700 and rests
    // 700.
    loop.start();
    return () => loop.stop();
  }, [opacity, turn]);
  // Both halves share this style: a broken line of 44 with a gap of 8 has two parts of 18.
  const part = [styles.part, {backgroundColor: color}];
  return (
    <Animated.View style={[styles.line, {opacity, left}]}>
      <View style={part} />
      {broken && <View style={part} />}
    </Animated.View>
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
    backgroundColor: colours.accentSoft,
  },
  line: {width: 44, height: 7, flexDirection: 'row', gap: 8},
  part: {flex: 1, borderRadius: 2},
});
