import X from 'lucide-react-native/icons/x';
import {StyleSheet, View} from 'react-native';
import type {LyYao} from '../../../../almanac/liuyao/index.ts';
import {LyGuaXiangHelpVm} from '../../paipan/index.ts';
import {AdaptorText} from '../../../ground/kit/AdaptorText.tsx';
import {Sign} from '../../../ground/kit/Sign.tsx';
import {readable} from '../../../ground/shell/I18n.ts';
import {colours} from '../../../ground/skins/look.ts';
import type {Measures} from './measures.ts';

const {DONG, YANG} = LyGuaXiangHelpVm;

/** A ring for old yang, a cross for old yin. A line that only the day stirs gets a sign instead, or a word among its notes. */
export function MovingMark({yao, measures}: {yao: LyYao; measures: Measures}) {
  const size = measures.line.height + 4;
  return (
    <View style={[styles.mark, {width: measures.mark}]}>
      {yao.fadong === DONG ? (
        yao.yingyang === YANG ? (
          <View
            role="img"
            aria-label={readable('老阳', true)}
            style={[styles.ring, {width: size, height: size, borderRadius: size}]}
          />
        ) : (
          <View role="img" aria-label={readable('老阴', true)}>
            <Sign icon={X} size={size + 6} color={colours.red} />
          </View>
        )
      ) : (
        yao.andong &&
        !measures.isSpelled && <AdaptorText style={[styles.stirred, {fontSize: measures.note}]}>暗</AdaptorText>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  mark: {alignItems: 'center', justifyContent: 'center'},
  ring: {borderWidth: 2, borderColor: colours.red},
  stirred: {fontWeight: '600', color: colours.red},
});
