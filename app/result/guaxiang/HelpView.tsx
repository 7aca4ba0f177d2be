/*
 * Draws a chart line by line with reading aids and holds one piece of state: the line or hidden
 * spirit now taken as the use god. HelpView works out the starting choice and gives it, with its
 * setter, to every row. A press hands the pressed object itself back up, and the next render lets
 * the rows work out their marks and highlights anew from it. The relations follow below the rows
 * when the chart has them.
 */
import {useState} from 'react';
import {StyleSheet, View} from 'react-native';
import type {LyYao} from '../../../almanac/liuyao/index.ts';
import {LyGuaXiangHelpVm, type YongShen} from '../../charts/index.ts';
import {AdaptorText} from '../../kit/AdaptorText.tsx';
import {Press} from '../../kit/Press.tsx';
import {colours, type} from '../../skins/look.ts';
import type {Guaxiang} from './LyGuaxiangVm.ts';
import type {Measures} from './measures.ts';
import {Relations} from './Relations.tsx';
import {Yao} from './Yao.tsx';
import {Branch, ShiYing} from './YaoRow.tsx';

const rules = LyGuaXiangHelpVm;

/**
 * Without a zhugua no rows are drawn and only the hint and any relations remain. With moves off
 * the rows get no changed line, even if biangua is there.
 */
type Props = {guaxiang: Guaxiang; moves: boolean; measures: Measures};

/**
 * The chart with help for reading it: what each line is to the use god, how strong it is, and what acts on what. A press on a
 * line, or on a spirit hidden beneath one, makes that the use god.
 */
export function HelpView({guaxiang: {zhugua, biangua, yongYao, rel, xunkong = ''}, moves, measures}: Props) {
  // The function form runs on the first render only, so later renders keep what the user has
  // pressed.
  const [yongShen, setYongShen] = useState(() => rules.getYongShenYao(zhugua, yongYao?.liuqing));
  // Both charts are read with the same index, so they must list their lines in the same order. A
  // line is void when its zhi occurs in xunkong: with 子丑, a line of 丑 is void and one of 寅 is not.
  return (
    <>
      {zhugua?.yaos.map((yao, index) => (
        <HelpRow
          key={index}
          yao={yao}
          result={moves ? biangua?.yaos[index] : undefined}
          isVoid={xunkong.includes(yao.zhi)}
          measures={measures}
          yongShen={yongShen}
          choose={setYongShen}
        />
      ))}
      <AdaptorText style={styles.hint}>点一爻或伏神，以它为用神</AdaptorText>
      {rel && <Relations rel={rel} />}
    </>
  );
}

type RowProps = {
  yao: LyYao;
  /**
   * The line at the same place in the changed chart; undefined leaves out the column at the right.
   */
  result: LyYao | undefined;
  isVoid: boolean;
  measures: Measures;
  /**
   * Must be the very object from the chart, not a copy, since the rows compare it by reference.
   */
  yongShen: YongShen | undefined;
  choose(yongShen: YongShen): void;
};

function HelpRow({yao, result, isVoid, measures, yongShen, choose}: RowProps) {
  // A moving line is drawn in red and shows its changed line in full; beside a resting line the
  // changed one is dimmed.
  const dong = yao.fadong === rules.DONG;
  const small = {fontSize: measures.note};
  // The empty text means that nothing is hidden here. yao.fushen is read only behind that check.
  const fushen = rules.getFuShen(yao);
  // True for the line itself only; its hidden spirit is compared separately and gets its own
  // highlight.
  const chosen = yongShen === yao;
  // The notes stand outside the line's own Press, so a press on the hidden spirit chooses the
  // spirit and not the line above it. Facts that are false or empty are filtered out before
  // joining: a void line with nothing else to tell shows just 旬空, without stray spaces.
  return (
    <View style={[styles.row, chosen && styles.chosen]}>
      <Press aria-label={`以${yao.liuqing}${yao.zhi}为用神`} style={styles.line} onPress={() => choose(yao)}>
        <AdaptorText
          style={[
            {fontSize: measures.text, width: measures.spirit, color: rules.getLiuShenColor(yao.liushen)},
            styles.spirit,
          ]}
        >
          {rules.getSimpleLiuShen(yao.liushen)}
        </AdaptorText>
        <View style={styles.main}>
          <AdaptorText style={[{fontSize: measures.text}, styles.ink]}>
            {rules.getSimpleLiuQin(yao.liuqing)}
          </AdaptorText>
          <Branch of={yao} size={measures.text} />
          <AdaptorText style={[small, {color: rules.getWangXiangColor(yao.wangXiang)}]}>
            {rules.getSimpleWangXiang(yao.wangXiang)}
          </AdaptorText>
          <ShiYing yao={yao} measures={measures} />
          <AdaptorText style={[small, styles.mark]}>{rules.getYaoShenStr(yongShen, yao)}</AdaptorText>
        </View>
        <Yao yang={yao.yingyang === rules.YANG} {...measures.line} color={dong ? colours.red : undefined} />
        <AdaptorText style={[{fontSize: measures.text, width: measures.mark}, styles.moving]}>
          {rules.getDongYaoLogo(yao).trim()}
        </AdaptorText>
        {result && (
          <View style={[styles.result, {width: measures.result}, !dong && styles.still]}>
            <AdaptorText style={[{fontSize: measures.text}, styles.soft]}>
              {rules.getSimpleLiuQin(result.liuqing)}
            </AdaptorText>
            <Branch of={result} size={measures.text} />
          </View>
        )}
      </Press>
      {(fushen !== '' || isVoid || yao.andong || dong) && (
        <View style={[styles.notes, {paddingLeft: measures.spirit}]}>
          {fushen !== '' && (
            <Press
              aria-label={`以伏神${yao.fushen.liuqing}为用神`}
              reach={8}
              style={[styles.fushen, yongShen === yao.fushen && styles.chosen]}
              onPress={() => choose(yao.fushen)}
            >
              <AdaptorText style={[small, styles.soft]}>
                {fushen}
                <AdaptorText style={[small, styles.mark]}>{rules.getYaoShenStr(yongShen, yao.fushen)}</AdaptorText>
              </AdaptorText>
            </Press>
          )}
          <AdaptorText style={[small, styles.facts]}>
            {[isVoid && '旬空', yao.andong && '暗动', yao.fadongRel].filter(Boolean).join(' ')}
          </AdaptorText>
        </View>
      )}
    </View>
  );
}

/**
 * In the style arrays above a later entry wins over an earlier one. The negative margin of notes
 * draws them up towards their line, whose minimum height would otherwise leave a gap.
 */
const styles = StyleSheet.create({
  row: {borderTopWidth: StyleSheet.hairlineWidth, borderColor: colours.hairline, paddingBottom: 2},
  chosen: {backgroundColor: colours.accentSoft, borderRadius: 6},
  line: {flexDirection: 'row', alignItems: 'center', minHeight: 40},
  spirit: {fontWeight: '600', paddingLeft: 4},
  main: {flex: 1, flexDirection: 'row', alignItems: 'center', gap: 3},
  ink: {color: colours.ink},
  soft: {color: colours.soft},
  mark: {color: colours.accent, fontWeight: '600'},
  moving: {color: colours.red, fontWeight: '600', textAlign: 'center'},
  result: {flexDirection: 'row', alignItems: 'center', justifyContent: 'flex-end', gap: 3, paddingRight: 4},
  still: {opacity: 0.32},
  notes: {flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', paddingBottom: 6, marginTop: -4},
  fushen: {paddingHorizontal: 2},
  facts: {flex: 1, color: colours.red, textAlign: 'right', paddingRight: 4},
  hint: {fontSize: type.caption, color: colours.faint, textAlign: 'center', marginVertical: 8},
});
