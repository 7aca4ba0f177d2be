import {StyleSheet, View} from 'react-native';
import {AdaptorText} from '../../../ground/kit/AdaptorText.tsx';
import {colours, type} from '../../../ground/skins/look.ts';
import type {Guaxiang} from './LyGuaxiangVm.ts';

const names = ['年', '月', '日', '时'];

/** The four pillars of the chart's time, and the branches that its decade leaves void. */
export function Pillars({guaxiang: {sizhu = '', xunkong = ''}}: {guaxiang: Guaxiang}) {
  const pillars = sizhu.replace(/\s/g, '').match(/../g) ?? [];
  if (!pillars.length) return null;
  return (
    <View style={styles.row}>
      {pillars.map((pillar, index) => (
        <Cell key={index} text={pillar} name={names[index]} style={styles.pillar} />
      ))}
      <Cell text={xunkong} name="旬空" />
    </View>
  );
}

const Cell = ({text, name, style}: {text: string; name: string; style?: object}) => (
  <View style={[styles.cell, style]}>
    <AdaptorText style={styles.text}>{text}</AdaptorText>
    <AdaptorText style={styles.name}>{name}</AdaptorText>
  </View>
);

const styles = StyleSheet.create({
  row: {flexDirection: 'row', gap: 4},
  cell: {flex: 1, alignItems: 'center', paddingTop: 5, paddingBottom: 3, borderRadius: 8},
  pillar: {backgroundColor: '#F7F8FA'},
  text: {fontSize: type.text, fontWeight: '600', color: colours.ink, letterSpacing: 1},
  name: {fontSize: type.caption - 1, color: colours.faint},
});
