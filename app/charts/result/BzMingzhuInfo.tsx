import {StyleSheet, View} from 'react-native';
import {joined, type PaiPan} from '../paipan/index.ts';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {colours, type} from '../../ground/skins/look.ts';

type Props = {
  /** A four-pillars chart with the person that it is about. */
  data: {paipan: Pick<PaiPan, 'name' | 'sexName' | 'theTime'> & {city?: string}; guaxiang: {nongli?: string}};
};

/** The person of the four pillars below, with their birth by both calendars. */
export function BzMingzhuInfo({data: {paipan, guaxiang}}: Props) {
  const {name, sexName, city, theTime} = paipan;
  return (
    <View style={styles.block}>
      <AdaptorText style={[styles.text, styles.person]}>{joined([name, sexName, city])}</AdaptorText>
      <AdaptorText style={styles.text}>{joined([theTime, guaxiang.nongli])}</AdaptorText>
    </View>
  );
}

const styles = StyleSheet.create({
  block: {gap: 2, marginBottom: 10},
  text: {fontSize: type.side, lineHeight: 20, color: colours.soft},
  person: {color: colours.ink},
});
