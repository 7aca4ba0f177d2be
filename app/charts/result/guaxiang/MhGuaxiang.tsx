import {StyleSheet, View} from 'react-native';
import type {MhGuaxiang as Set} from '../../../../almanac/liuyao/index.ts';
import {Yao} from '../../paipan/index.ts';
import {AdaptorText} from '../../../ground/kit/AdaptorText.tsx';
import {spText} from '../../../ground/shell/scaling.ts';

const columns = [
  ['主卦', 'zhugua'],
  ['互卦', 'hugua'],
  ['变卦', 'biangua'],
  ['错卦', 'cuogua'],
  ['综卦', 'zonggua'],
] as const;

const BLACK = '#000000';
const YIN = 0;

/** The plum-blossom set: up to five small hexagrams side by side. */
export function MhGuaxiang({data}: {data: Partial<Set>}) {
  const width = Math.round(spText(45));
  return (
    <View style={styles.set}>
      {columns.map(([caption, name]) => {
        const gua = data[name];
        return (
          gua && (
            <View key={name} style={styles.column}>
              <AdaptorText style={styles.text}>{caption}</AdaptorText>
              {gua.yaos.map((yao, index) => (
                <View key={index} style={styles.line}>
                  <Yao yang={yao !== YIN} width={width} height={11} color={BLACK} />
                </View>
              ))}
              <AdaptorText style={styles.text}>{gua.name}</AdaptorText>
            </View>
          )
        );
      })}
    </View>
  );
}

const styles = StyleSheet.create({
  set: {flexDirection: 'row', justifyContent: 'center', marginVertical: 5},
  column: {width: '20%', marginVertical: 5, alignItems: 'center'},
  line: {height: 20, justifyContent: 'center'},
  text: {fontSize: 13, color: BLACK, textAlign: 'center', marginVertical: 4},
});
