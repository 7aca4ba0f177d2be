/*
 * Draws a strip of thin bars in which one group rises and falls when the volume changes. The
 * measured size of the view decides, through layoutOf, how many bars there are and how far they
 * rise; before the first layout there are none. The animated values and the queue of volumes
 * belong to a strip object, which is replaced as a whole when the layout changes.
 */
import {useEffect, useState} from 'react';
import {Animated, type StyleProp, StyleSheet, View, type ViewStyle} from 'react-native';
import {isStill, nativeDriver} from '../../ground/kit/move.ts';
import {colours} from '../../ground/skins/look.ts';
import {groupsOf, hillOf, layoutOf, REST} from './volumeBars.ts';

type Props = {
  volume: number;
  style?: StyleProp<ViewStyle>;
};

const DURATION = 300;

/** Thin bars that jump as loud as somebody speaks. */
export function AnimatedVolumeChange({volume, style}: Props) {
  const [strip, lay] = useState(() => stripOf(0, 0));
  useEffect(() => strip.stop, [strip]);
  useEffect(() => {
    // The effect runs for a changed volume or a new strip, so two equal volumes in a row lift one
    // group, not two.
    if (!isStill()) strip.play(volume);
  }, [strip, volume]);
  return (
    <View
      aria-hidden
      style={[styles.strip, style]}
      onLayout={({nativeEvent: {layout}}) => {
        const {count, unit} = layoutOf(layout.width, layout.height);
        if (count !== strip.bars.length || unit !== strip.unit) lay(stripOf(count, unit));
      }}
    >
      {strip.bars.map((scaleY, index) => (
        <Animated.View
          key={index}
          style={[styles.bar, {backgroundColor: colours.accentStrong, transform: [{scaleY}]}]}
        />
      ))}
    </View>
  );
}

/** Each group plays one hill at a time; what comes while all are busy waits for its turn. */
function stripOf(count: number, unit: number) {
  // These are scales of the resting height: at unit 6 a volume of 20 rises to 140, which is 140 /
  // 20 = 7.
  const bars = Array.from({length: count}, () => new Animated.Value(1));
  const idle = groupsOf(count).map((group, rank) => ({rank, bars: group.map(index => bars[index])}));
  const waiting: number[] = [];
  const running = new Set<Animated.CompositeAnimation>();

  function play(volume: number) {
    const group = idle.shift();
    if (!group) {
      // Without bars no group would ever come free to empty the queue, so the volume is dropped.
      if (count) waiting.push(volume);
      return;
    }
    const hill = hillOf(volume, unit);
    const to = (bar: Animated.Value, toValue: number) =>
      Animated.timing(bar, {toValue, duration: DURATION, useNativeDriver: nativeDriver});
    const jump = Animated.parallel(
      group.bars.map((bar, key) => Animated.sequence([to(bar, hill[key] / REST), to(bar, 1)])),
    );
    running.add(jump);
    jump.start(({finished}) => {
      running.delete(jump);
      idle.push(group);
      // Groups end in any order; sorting by rank lets the middle go first again.
      idle.sort((a, b) => a.rank - b.rank);
      const next = finished ? waiting.shift() : undefined;
      if (next !== undefined) play(next);
    });
  }

  function stop() {
    waiting.length = 0;
    running.forEach(jump => jump.stop());
  }

  return {bars, unit, play, stop};
}

const styles = StyleSheet.create({
  strip: {flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', overflow: 'hidden'},
  bar: {width: 1, height: REST},
});
