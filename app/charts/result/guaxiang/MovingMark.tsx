import {StyleSheet, View} from 'react-native';
import type {LyYao} from '../../../../almanac/liuyao/index.ts';
import {guaxiangRules, MovingSign} from '../../paipan/index.ts';
import {AdaptorText} from '../../../ground/kit/AdaptorText.tsx';
import {colours} from '../../../ground/skins/look.ts';
import type {Measures} from './measures.ts';

const {DONG, YANG} = guaxiangRules;

/** A ring for old yang, a cross for old yin. A line that only the day stirs gets a sign instead, or a word among its notes. */
export function MovingMark({yao, measures}: {yao: LyYao; measures: Measures}) {
  return (
    <View style={[styles.mark, {width: measures.mark}]}>
      {yao.fadong === DONG ? (
        <MovingSign yang={yao.yingyang === YANG} size={measures.line.height + 4} />
      ) : (
        yao.andong &&
        !measures.isSpelled && <AdaptorText style={[styles.stirred, {fontSize: measures.note}]}>暗</AdaptorText>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  mark: {alignItems: 'center', justifyContent: 'center'},
  stirred: {fontWeight: '600', color: colours.red},
});
