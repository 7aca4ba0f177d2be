/*
 * Draws one bar for each judgement that a reading has received, as its share of all judgements,
 * with the count beside it. The order of the rows comes from COUNTERS, and a reading without
 * judgements draws nothing.
 */
import {StyleSheet, View} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {t} from '../../ground/shell/I18n.ts';
import {colours, type} from '../../ground/skins/look.ts';
import {COUNTERS} from './evaluations.ts';
import type {BigData} from './records.ts';

/**
 * The names are taken from the second place of each pair in COUNTERS, so the type follows that
 * table. Partial allows a reading that lacks some of them.
 */
type Counters = Partial<Pick<BigData, (typeof COUNTERS)[number][1]>>;

/** How those judged a reading whose charts came to it. */
export function Counted({reading}: {reading: Counters}) {
  const counts = COUNTERS.map(([evaluation, name]) => ({evaluation, count: reading[name] ?? 0}));
  // The bars are shares of this sum, not of the largest count. Counts of 3, 1 and 0 add up to 4
  // and give bars of 75% and 25%; the third gets no row.
  const all = counts.reduce((sum, {count}) => sum + count, 0);
  // Leaving here also keeps the widths below from dividing by zero.
  if (!all) return null;
  return (
    <View style={styles.list}>
      {counts
        .filter(({count}) => count > 0)
        .map(({evaluation, count}) => (
          <View key={evaluation} style={styles.row}>
            <AdaptorText style={styles.name}>{t(`bus.question.judgement.${evaluation}`)}</AdaptorText>
            <View style={styles.track}>
              <View style={[styles.bar, {width: `${(count / all) * 100}%`, backgroundColor: colours.accentStrong}]} />
            </View>
            <AdaptorText style={styles.count}>{count}</AdaptorText>
          </View>
        ))}
    </View>
  );
}

const styles = StyleSheet.create({
  list: {gap: 6, marginTop: 12},
  row: {flexDirection: 'row', alignItems: 'center', gap: 10},
  name: {width: 52, fontSize: type.side, lineHeight: 18, color: colours.soft},
  track: {flex: 1, height: 6, borderRadius: 3, backgroundColor: colours.hairline, overflow: 'hidden'},
  bar: {height: 6, borderRadius: 3},
  count: {
    minWidth: 28,
    fontSize: type.side,
    lineHeight: 18,
    textAlign: 'right',
    fontVariant: ['tabular-nums'],
    color: colours.soft,
  },
});
