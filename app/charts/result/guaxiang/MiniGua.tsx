/*
 * Draws a chart as bars without any words, one small figure or two, and hides them from screen
 * readers. The second figure needs both a moving line and a changed hexagram in the record.
 */
import {StyleSheet, View} from 'react-native';
import type {LyGua} from '../../../../almanac/liuyao/index.ts';
import {guaxiangRules, Yao} from '../../paipan/index.ts';
import {colours} from '../../../ground/skins/look.ts';
import type {Guaxiang} from './LyGuaxiangVm.ts';

const {DONG, YANG} = guaxiangRules;

/** The figures of a chart alone: the main hexagram, and behind it what it changes to. */
export function MiniGua({guaxiang: {zhugua, biangua}}: {guaxiang: Guaxiang}) {
  // Undefined without a `zhugua`, which keeps the second figure away too.
  const moves = zhugua?.yaos.some(({fadong}) => fadong === DONG);
  return (
    <View aria-hidden style={styles.pair}>
      {zhugua && <Figure gua={zhugua} color={colours.ink} />}
      {moves && biangua && <Figure gua={biangua} color={colours.outline} />}
    </View>
  );
}

/**
 * Red for a moving line goes before the figure's own colour, which is left for the other lines.
 */
const Figure = ({gua, color}: {gua: LyGua; color: string}) => (
  <View style={styles.figure}>
    {gua.yaos.map(({yingyang, fadong}, index) => (
      <Yao key={index} yang={yingyang === YANG} width={24} height={3} color={fadong === DONG ? colours.red : color} />
    ))}
  </View>
);

const styles = StyleSheet.create({
  pair: {flexDirection: 'row', gap: 5},
  figure: {gap: 2},
});
