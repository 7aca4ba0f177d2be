/*
 * Draws one row per stage: name and note, a bar on a small track, and a remark. The sign of
 * `weight` picks the half of the track and its size sets the length, so bars of either kind grow
 * outwards from the middle line. A weight of 0 leaves just that line.
 */
import {StyleSheet, View} from 'react-native';
import {colours, type} from '../skins/look.ts';
import {AdaptorText} from './AdaptorText.tsx';

export type Stage = {
  /**
   * Together with `note` it makes the row's key, so no two stages in a list may share both.
   */
  name: string;
  /** Below the name, such as when it begins. */
  note: string;
  /** From −3, with everything against one, to 3. */
  weight: number;
  says: string;
};

/**
 * The full length of a bar. Its negative is also the one weight drawn in red; −1 and −2 stay in
 * the outline colour.
 */
const MOST = 3;

/** Stretches of time, each with a bar to the side to which it leans: to the right where things go well. */
export const Stages = ({stages}: {stages: readonly Stage[]}) => (
  <View style={styles.list}>
    {stages.map(({name, note, weight, says}) => (
      <View key={name + note} style={styles.row}>
        <View style={styles.when}>
          <AdaptorText style={styles.name}>{name}</AdaptorText>
          <AdaptorText style={styles.note}>{note}</AdaptorText>
        </View>
        <View style={styles.track}>
          <View style={styles.half}>
            {weight < 0 && <Bar weight={-weight} colour={weight === -MOST ? colours.red : colours.outline} />}
          </View>
          <View style={styles.middle} />
          <View style={[styles.half, styles.good]}>
            {weight > 0 && <Bar weight={weight} colour={colours.accentStrong} />}
          </View>
        </View>
        <AdaptorText style={styles.says}>{says}</AdaptorText>
      </View>
    ))}
  </View>
);

/**
 * Takes the weight without its sign, as a width below zero would mean nothing. A weight of 2 fills
 * two thirds of its half, 24 of 36.
 */
const Bar = ({weight, colour}: {weight: number; colour: string}) => (
  <View style={[styles.bar, {width: `${(weight / MOST) * 100}%`, backgroundColor: colour}]} />
);

/**
 * The track's 73 is two halves of 36 and the middle line of 1; change them together, or the line
 * leaves the centre.
 */
const styles = StyleSheet.create({
  list: {gap: 10},
  row: {flexDirection: 'row', alignItems: 'center', gap: 12},
  when: {width: 72},
  name: {fontSize: type.text, lineHeight: 20, fontWeight: '500', color: colours.ink},
  note: {fontSize: type.caption, lineHeight: 16, color: colours.faint},
  track: {flexDirection: 'row', alignItems: 'center', width: 73},
  half: {width: 36, alignItems: 'flex-end'},
  good: {alignItems: 'flex-start'},
  middle: {width: 1, height: 28, backgroundColor: colours.hairline},
  bar: {height: 8, borderRadius: 4},
  says: {flex: 1, fontSize: type.side, lineHeight: 18, color: colours.soft},
});
