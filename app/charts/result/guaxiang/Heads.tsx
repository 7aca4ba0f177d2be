/*
 * Sets the name and the kinds of the main hexagram at the left and those of the changed one at the
 * right, or a note that all lines are still. Where signs are spelled, the names share one row and
 * the kinds the next; otherwise each hexagram keeps its name and kinds together in a Head. Both
 * layouts are built from the same Name and Kinds.
 */
import {StyleSheet, View} from 'react-native';
import type {LyGua} from '../../../../almanac/liuyao/index.ts';
import {guaxiangRules} from '../../paipan/index.ts';
import {AdaptorText} from '../../../ground/kit/AdaptorText.tsx';
import {colours, type} from '../../../ground/skins/look.ts';
import type {Guaxiang} from './LyGuaxiangVm.ts';
import type {Measures} from './measures.ts';

const {CHONG, HE, YOU_HUN, GUI_HUN} = guaxiangRules;
/**
 * Only the codes worth a word are listed here and in `bonds`; another code finds undefined.
 */
const souls: Record<number, string> = {[YOU_HUN]: '游魂', [GUI_HUN]: '归魂'};
const bonds: Record<number, string> = {[CHONG]: '六冲', [HE]: '六合'};

/**
 * The filter drops what the tables don't know, so a hexagram with neither trait shows its `gong`
 * alone.
 */
const kindsOf = ({gong, youhunguihun, chonghe}: LyGua) => [gong, souls[youhunguihun], bonds[chonghe]].filter(Boolean);

type Props = {guaxiang: Guaxiang; moves: boolean; measures: Measures};

/** The names of both hexagrams, each above its own lines. */
export function Heads({guaxiang: {zhugua, biangua}, moves, measures}: Props) {
  // Charts of other types have no hexagrams, and so no heads.
  if (!zhugua) return null;
  // Takes the place of the changed hexagram. It doesn't shrink, so a long name beside it has to
  // give way.
  const still = <AdaptorText style={[styles.kind, styles.whole]}>六爻安静</AdaptorText>;
  // `moves` decides here, not the record: a `biangua` that comes with a still chart is not shown.
  const changed = moves ? biangua : undefined;
  if (measures.isSpelled)
    return (
      <View style={[styles.spelled, {paddingLeft: measures.spirit}]}>
        <View style={styles.line}>
          <Name gua={zhugua} measures={measures} />
          {changed ? <Name gua={changed} measures={measures} /> : still}
        </View>
        <View style={styles.line}>
          <Kinds gua={zhugua} />
          {changed && <Kinds gua={changed} isEnd />}
        </View>
      </View>
    );
  // The padding is as wide as the column of spirits in the rows of HelpView, so the main name
  // starts above the signs that follow that column.
  return (
    <View style={[styles.heads, {paddingLeft: measures.spirit}]}>
      <Head gua={zhugua} measures={measures} />
      {changed ? <Head gua={changed} measures={measures} isEnd /> : still}
    </View>
  );
}

type HeadProps = {gua: LyGua; measures: Measures; isEnd?: boolean};

const Head = ({gua, measures, isEnd}: HeadProps) => (
  <View style={[styles.head, isEnd && styles.end]}>
    <Name gua={gua} measures={measures} />
    <Kinds gua={gua} isEnd={isEnd} />
  </View>
);

const Name = ({gua, measures}: HeadProps) => (
  <AdaptorText style={[{fontSize: measures.name}, styles.name]}>{gua.name}</AdaptorText>
);

/**
 * The text is the key, so the kinds of one hexagram must differ from each other.
 */
const Kinds = ({gua, isEnd}: Omit<HeadProps, 'measures'>) => (
  <View style={[styles.kinds, isEnd && styles.end]}>
    {kindsOf(gua).map(kind => (
      <AdaptorText key={kind} style={styles.kind}>
        {kind}
      </AdaptorText>
    ))}
  </View>
);

/**
 * Shared by `heads` and `spelled`, so the line under the names is the same in both layouts.
 */
const below = {paddingBottom: 6, borderBottomWidth: StyleSheet.hairlineWidth, borderColor: colours.hairline};

const styles = StyleSheet.create({
  heads: {...below, flexDirection: 'row', justifyContent: 'space-between', alignItems: 'flex-end', gap: 8},
  // Spelled names need the room that short words below them would take away.
  spelled: below,
  line: {flexDirection: 'row', justifyContent: 'space-between', gap: 8},
  // The name goes before what kind it is, in a line of its own where there is no room.
  head: {flexShrink: 1, flexDirection: 'row', flexWrap: 'wrap', alignItems: 'baseline', columnGap: 6},
  end: {justifyContent: 'flex-end'},
  name: {flexShrink: 1, fontWeight: '600', color: colours.ink},
  kinds: {flexShrink: 1, flexDirection: 'row', flexWrap: 'wrap', columnGap: 4},
  kind: {fontSize: type.caption, color: colours.faint},
  whole: {flexShrink: 0},
});
