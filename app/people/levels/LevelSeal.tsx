import {StyleSheet, View} from 'react-native';
import {Drawing} from '../../ground/skins/pictures/Drawing';
import {fill} from '../../ground/skins/pictures/shapes.ts';
import {colours} from '../../ground/skins/look.ts';

const LINES = 6;

/** A hexagram that fills up from below: one whole line for each level, and six for the last. */
const linesOf = (level: number) =>
  Array.from({length: LINES}, (_, line) => {
    const y = 19.25 - line * 3.25;
    return fill(line < level ? `M3 ${y}h18v1.8h-18z` : `M3 ${y}h7.5v1.8h-7.5zM13.5 ${y}h7.5v1.8h-7.5z`);
  });

export const LevelSeal = ({level, size}: {level: number; size: number}) => (
  <View
    style={[styles.seal, {width: size, height: size, borderRadius: size / 5, backgroundColor: colours.accentStrong}]}
  >
    <Drawing shapes={linesOf(level)} color={colours.onStrong} size={size * 0.62} />
  </View>
);

const styles = StyleSheet.create({seal: {alignItems: 'center', justifyContent: 'center'}});
