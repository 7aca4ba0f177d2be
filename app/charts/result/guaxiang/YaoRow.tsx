/*
 * Draws one line of a hexagram as a row of columns: spirit, signs, the line itself and, with a
 * result, the changed line and its signs. Widths and heights come from the measures, so that rows
 * given the same ones stand in straight columns. The row is a single element to screen readers,
 * and sayYao puts into words what the columns show.
 */
import {StyleSheet, View} from 'react-native';
import type {LyYao} from '../../../../almanac/liuyao/index.ts';
import {guaxiangRules, Yao} from '../../paipan/index.ts';
import {AdaptorText} from '../../../ground/kit/AdaptorText.tsx';
import {colours} from '../../../ground/skins/look.ts';
import {Bearing, Branch, Hidden, Notes, ResultYao, ShiYing, stirred} from './beside.tsx';
import type {Guaxiang} from './LyGuaxiangVm.ts';
import {marksOf} from './marksOf.ts';
import type {Layout, Measures} from './measures.ts';
import {MovingMark} from './MovingMark.tsx';
import {sayYao} from './sayYao.ts';

const {DONG, getSimpleLiuQin, getSimpleLiuShen, YANG} = guaxiangRules;

type Props = {
  /**
   * Must be the very object in guaxiang.zhugua.yaos: sayYao finds its place by identity, and a
   * copy would be read out without it.
   */
  yao: LyYao;
  /** The line in its place in the changed hexagram; without one the line stands alone. */
  result: LyYao | undefined;
  guaxiang: Guaxiang;
  /**
   * Only 'compact' changes what is drawn here; the others differ through their measures, which
   * must be made for the same layout.
   */
  layout: Layout;
  measures: Measures;
};

/** A line of the main hexagram beside what stands in its place in the changed hexagram. */
export function YaoRow({yao, result, guaxiang, layout, measures}: Props) {
  const {text, note, line} = measures;
  const isMini = layout === 'compact';
  // Also handed to marksOf for the result, whose own fadong would otherwise decide there: a line
  // that comes of moving never gets 日破. In the Yao below, width has to follow the spread of line
  // to replace its width, so that 46 becomes 92 without a result.
  const moves = yao.fadong === DONG;
  return (
    <View
      testID="yao"
      accessible
      role="img"
      aria-label={sayYao(yao, guaxiang, {result})}
      style={[styles.row, {height: measures.row}]}
    >
      {measures.spirit > 0 && (
        <AdaptorText style={[{fontSize: note, width: measures.spirit}, styles.faint]}>
          {isMini ? getSimpleLiuShen(yao.liushen) : yao.liushen}
        </AdaptorText>
      )}
      <View style={styles.bearing}>
        <Bearing
          relation={
            <AdaptorText style={[{fontSize: text}, styles.ink]}>
              {isMini ? getSimpleLiuQin(yao.liuqing) : yao.liuqing}
            </AdaptorText>
          }
          branch={<Branch of={yao} size={text} />}
          tag={<ShiYing yao={yao} measures={measures} />}
          measures={measures}
        />
      </View>
      {!isMini && (
        <Notes
          marks={[...stirred(yao, measures), ...marksOf(yao, guaxiang)]}
          measures={measures}
          style={{left: measures.spirit}}
        >
          <Hidden fushen={yao.fushen} measures={measures} />
        </Notes>
      )}
      {/* If no line moves, each has the room of two. */}
      {!result && <MovingMark yao={yao} measures={measures} />}
      <Yao
        yang={yao.yingyang === YANG}
        {...line}
        width={result || isMini ? line.width : line.width * 2}
        color={moves ? colours.red : undefined}
      />
      {result && <MovingMark yao={yao} measures={measures} />}
      {result && <ResultYao of={result} moves={moves} measures={measures} />}
      {result && !isMini && (
        <View style={[styles.result, {width: measures.result}]}>
          <Bearing
            relation={<AdaptorText style={[{fontSize: note}, styles.faint]}>{result.liuqing}</AdaptorText>}
            branch={<Branch of={result} size={text} isStill={!moves} />}
            measures={measures}
            isEnd
          />
        </View>
      )}
      {!isMini && moves && result && (
        <Notes marks={marksOf(result, guaxiang, moves)} measures={measures} style={styles.end} />
      )}
    </View>
  );
}

/**
 * Notes are placed absolutely within the row and take no width from its columns; the signs' flex
 * takes what the fixed ones leave.
 */
const styles = StyleSheet.create({
  row: {flexDirection: 'row', alignItems: 'center'},
  bearing: {flex: 1},
  ink: {color: colours.ink},
  faint: {color: colours.faint},
  result: {alignItems: 'flex-end'},
  end: {right: 0},
});
