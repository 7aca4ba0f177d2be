import {StyleSheet, View} from 'react-native';
import {LyGuaXiangHelpVm, Reading} from '../../paipan/index.ts';
import {AdaptorText} from '../../../ground/kit/AdaptorText.tsx';
import {colours, type} from '../../../ground/skins/look.ts';
import type {Guaxiang} from './LyGuaxiangVm.ts';

const names = ['年', '月', '日', '时'];
/** Month and day rule over the lines, which are held against their branches. */
const RULING = [1, 2];

/** The four pillars of the chart's time, and the branches that its decade leaves void. */
export function Pillars({guaxiang: {sizhu = '', xunkong = ''}}: {guaxiang: Guaxiang}) {
  const pillars = sizhu.replace(/\s/g, '').match(/../g) ?? [];
  if (!pillars.length) return null;
  return (
    <View style={styles.row}>
      {pillars.map(([stem, branch], index) => (
        <View key={index} style={[styles.cell, styles.pillar]}>
          <AdaptorText asWritten style={styles.text}>
            {stem}
            <AdaptorText
              asWritten
              style={[styles.text, RULING.includes(index) && {color: LyGuaXiangHelpVm.getZhiColor(branch)}]}
            >
              {branch}
            </AdaptorText>
          </AdaptorText>
          <Reading of={stem + branch} />
          <AdaptorText style={styles.name}>{names[index]}</AdaptorText>
        </View>
      ))}
      <View style={styles.cell}>
        <AdaptorText asWritten style={[styles.text, styles.void]}>
          {xunkong}
        </AdaptorText>
        <Reading of={xunkong} />
        <AdaptorText style={styles.name}>旬空</AdaptorText>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  row: {flexDirection: 'row', gap: 6},
  cell: {flex: 1, alignItems: 'center', paddingTop: 5, paddingBottom: 4, borderRadius: 8},
  pillar: {backgroundColor: colours.ground},
  text: {fontSize: type.body, fontWeight: '600', color: colours.ink},
  void: {color: colours.soft},
  name: {fontSize: type.caption, color: colours.faint},
});
