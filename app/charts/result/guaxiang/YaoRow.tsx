import {StyleSheet, View} from 'react-native';
import type {Fushen, LyYao} from '../../../../almanac/liuyao/index.ts';
import {LyGuaXiangHelpVm, Yao} from '../../paipan/index.ts';
import {AdaptorText} from '../../../ground/kit/AdaptorText.tsx';
import {colours} from '../../../ground/skins/look.ts';
import type {Layout, Measures} from './measures.ts';
import {MovingMark} from './MovingMark.tsx';

const {DONG, getSimpleLiuQin, getSimpleLiuShen, getWXColor, SHI, YANG, YING} = LyGuaXiangHelpVm;

type Props = {
  yao: LyYao;
  /** What stands in its place in the changed hexagram; without one the line stands alone. */
  result: LyYao | undefined;
  xunkong: string | undefined;
  layout: Layout;
  measures: Measures;
};

/** A line of the main hexagram and, faint unless it moves, of the changed one. */
export function YaoRow({yao, result, xunkong = '', layout, measures}: Props) {
  const isMini = layout === 'compact';
  const moves = yao.fadong === DONG;
  const {fushen} = yao;
  const notes = [xunkong.includes(yao.zhi) && '空', fushen.zhi && `伏${fushen.liuqing}${fushen.zhi}${fushen.wuxing}`];
  const note = notes.filter(Boolean).join(' ');
  return (
    <View testID="yao" style={[styles.row, {height: measures.row}, isMini && styles.plain]}>
      <AdaptorText style={[{fontSize: measures.note, width: measures.spirit}, styles.faint]}>
        {isMini ? getSimpleLiuShen(yao.liushen) : yao.liushen}
      </AdaptorText>
      <View style={styles.main}>
        <View style={styles.texts}>
          <AdaptorText style={[{fontSize: measures.text}, styles.relation]}>
            {isMini ? getSimpleLiuQin(yao.liuqing) : yao.liuqing}
          </AdaptorText>
          <Branch of={yao} size={measures.text} />
          <ShiYing yao={yao} measures={measures} />
        </View>
        {!isMini && note !== '' && <Note measures={measures}>{note}</Note>}
      </View>
      <Yao
        yang={yao.yingyang === YANG}
        {...measures.line}
        // A line that stands alone has the room of both.
        width={measures.line.width * (result || isMini ? 1 : 1.8)}
        color={moves ? colours.red : undefined}
      />
      <MovingMark yao={yao} measures={measures} />
      {result && (
        <View style={[styles.changed, !moves && styles.still]}>
          <Yao yang={result.yingyang === YANG} {...measures.line} />
          {!isMini && <Result of={result} measures={measures} isVoid={moves && xunkong.includes(result.zhi)} />}
        </View>
      )}
    </View>
  );
}

export function Branch({of: {zhi, wuxing}, size}: {of: Partial<Fushen>; size: number}) {
  return (
    <AdaptorText style={[{fontSize: size, color: getWXColor(wuxing)}, styles.branch]}>
      {zhi}
      {wuxing}
    </AdaptorText>
  );
}

function Result({of, measures, isVoid}: {of: LyYao; measures: Measures; isVoid: boolean}) {
  return (
    <View style={{width: measures.result}}>
      <View style={styles.result}>
        <AdaptorText style={[{fontSize: measures.note}, styles.soft]}>{of.liuqing}</AdaptorText>
        <Branch of={of} size={measures.text} />
      </View>
      {isVoid && (
        <Note measures={measures} style={styles.right}>
          空
        </Note>
      )}
    </View>
  );
}

const Note = ({measures, style, children}: {measures: Measures; style?: object; children: string}) => (
  <AdaptorText numberOfLines={1} style={[{fontSize: measures.note}, styles.note, style]}>
    {children}
  </AdaptorText>
);

/** The line of the asker and the one that answers it. */
export function ShiYing({yao: {shiying}, measures}: {yao: LyYao; measures: Measures}) {
  if (shiying !== SHI && shiying !== YING) return null;
  const isShi = shiying === SHI;
  return (
    <View style={[styles.tag, isShi && styles.shi]}>
      <AdaptorText style={[{fontSize: measures.note}, styles.tagText, isShi && styles.shiText]}>
        {isShi ? '世' : '应'}
      </AdaptorText>
    </View>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    borderTopWidth: StyleSheet.hairlineWidth,
    borderColor: colours.hairline,
  },
  plain: {borderTopWidth: 0},
  faint: {color: colours.faint},
  soft: {color: colours.soft},
  main: {flex: 1},
  texts: {flexDirection: 'row', alignItems: 'center', gap: 4},
  relation: {color: colours.ink},
  branch: {fontWeight: '600'},
  // Chinese fonts bring room of their own, above and below.
  note: {marginTop: -3, color: colours.faint},
  right: {textAlign: 'right'},
  changed: {flexDirection: 'row', alignItems: 'center'},
  // What doesn't move steps back.
  still: {opacity: 0.32},
  result: {flexDirection: 'row', alignItems: 'baseline', justifyContent: 'flex-end', gap: 3},
  tag: {borderRadius: 4, paddingHorizontal: 2, backgroundColor: colours.accentSoft},
  shi: {backgroundColor: colours.accent},
  tagText: {color: colours.accent, fontWeight: '600'},
  shiText: {color: '#FFFFFF'},
});
