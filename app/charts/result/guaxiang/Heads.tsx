import {StyleSheet, View} from 'react-native';
import type {LyGua} from '../../../../almanac/liuyao/index.ts';
import {guaxiangRules} from '../../paipan/index.ts';
import {AdaptorText} from '../../../ground/kit/AdaptorText.tsx';
import {colours, type} from '../../../ground/skins/look.ts';
import type {Guaxiang} from './LyGuaxiangVm.ts';
import type {Measures} from './measures.ts';

const {CHONG, HE, YOU_HUN, GUI_HUN} = guaxiangRules;
const souls: Record<number, string> = {[YOU_HUN]: '游魂', [GUI_HUN]: '归魂'};
const bonds: Record<number, string> = {[CHONG]: '六冲', [HE]: '六合'};

const kindsOf = ({gong, youhunguihun, chonghe}: LyGua) => [gong, souls[youhunguihun], bonds[chonghe]].filter(Boolean);

type Props = {guaxiang: Guaxiang; moves: boolean; measures: Measures};

/** The names of both hexagrams, each above its own lines. */
export function Heads({guaxiang: {zhugua, biangua}, moves, measures}: Props) {
  if (!zhugua) return null;
  return (
    <View style={[styles.heads, {paddingLeft: measures.spirit}]}>
      <Head gua={zhugua} measures={measures} />
      {moves && biangua ? (
        <Head gua={biangua} measures={measures} isEnd />
      ) : (
        <AdaptorText style={[styles.kind, styles.whole]}>六爻安静</AdaptorText>
      )}
    </View>
  );
}

const Head = ({gua, measures, isEnd}: {gua: LyGua; measures: Measures; isEnd?: boolean}) => (
  <View style={[styles.head, isEnd && styles.end]}>
    <AdaptorText style={[{fontSize: measures.name}, styles.name]}>{gua.name}</AdaptorText>
    <View style={[styles.kinds, isEnd && styles.end]}>
      {kindsOf(gua).map(kind => (
        <AdaptorText key={kind} style={styles.kind}>
          {kind}
        </AdaptorText>
      ))}
    </View>
  </View>
);

const styles = StyleSheet.create({
  heads: {
    flexDirection: 'row',
    justifyContent: 'space-between',
    alignItems: 'flex-end',
    gap: 8,
    paddingBottom: 6,
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderColor: colours.hairline,
  },
  // The name goes before what kind it is, in a line of its own where there is no room.
  head: {flexShrink: 1, flexDirection: 'row', flexWrap: 'wrap', alignItems: 'baseline', columnGap: 6},
  end: {justifyContent: 'flex-end'},
  name: {fontWeight: '600', color: colours.ink},
  kinds: {flexShrink: 1, flexDirection: 'row', flexWrap: 'wrap', columnGap: 4},
  kind: {fontSize: type.caption, color: colours.faint},
  whole: {flexShrink: 0},
});
