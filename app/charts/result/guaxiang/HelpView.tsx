import {useState} from 'react';
import {StyleSheet, View} from 'react-native';
import type {LyYao} from '../../../../almanac/liuyao/index.ts';
import {LyGuaXiangHelpVm, Yao, type YongShen} from '../../paipan/index.ts';
import {AdaptorText} from '../../../ground/kit/AdaptorText.tsx';
import {Press} from '../../../ground/kit/Press.tsx';
import {colours, type} from '../../../ground/skins/look.ts';
import type {Guaxiang} from './LyGuaxiangVm.ts';
import type {Measures} from './measures.ts';
import {Relations} from './Relations.tsx';
import {Branch, ShiYing} from './YaoRow.tsx';

const rules = LyGuaXiangHelpVm;

type Props = {guaxiang: Guaxiang; moves: boolean; measures: Measures};

/**
 * The chart with help for reading it: what each line is to the use god, how strong it is, and what acts on what. A press on a
 * line, or on a spirit hidden beneath one, makes that the use god.
 */
export function HelpView({guaxiang, moves, measures}: Props) {
  const {zhugua, biangua, yongYao, rel, xunkong = ''} = guaxiang;
  // By its place: a saved chart comes back as another record.
  const [chosen, choose] = useState<{place: number; isHidden: boolean}>();
  const yao = chosen && zhugua?.yaos[chosen.place];
  const yongShen = yao ? (chosen.isHidden ? yao.fushen : yao) : rules.getYongShenYao(zhugua, yongYao?.liuqing);
  return (
    <>
      {zhugua?.yaos.map((yao, place) => (
        <HelpRow
          key={place}
          yao={yao}
          result={moves ? biangua?.yaos[place] : undefined}
          isVoid={xunkong.includes(yao.zhi)}
          measures={measures}
          yongShen={yongShen}
          choose={isHidden => choose({place, isHidden})}
        />
      ))}
      <AdaptorText style={styles.hint}>点一爻或伏神，以它为用神</AdaptorText>
      {rel && <Relations rel={rel} />}
    </>
  );
}

type RowProps = {
  yao: LyYao;
  result: LyYao | undefined;
  isVoid: boolean;
  measures: Measures;
  yongShen: YongShen | undefined;
  choose(isHidden: boolean): void;
};

function HelpRow({yao, result, isVoid, measures, yongShen, choose}: RowProps) {
  const dong = yao.fadong === rules.DONG;
  const small = {fontSize: measures.note};
  const fushen = rules.getFuShen(yao);
  const facts = [isVoid && '旬空', yao.andong && '暗动'].filter(Boolean).join(' ');
  return (
    <View style={[styles.row, yongShen === yao && styles.chosen]}>
      <Press
        aria-label={`以${yao.liuqing}${yao.zhi}为用神`}
        style={[styles.line, {height: measures.row + 6}]}
        onPress={() => choose(false)}
      >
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
          <View style={[styles.result, !dong && styles.still]}>
            <Yao yang={result.yingyang === rules.YANG} {...measures.line} />
            <AdaptorText style={[{fontSize: measures.text}, styles.soft, styles.after]}>
              {rules.getSimpleLiuQin(result.liuqing)}
            </AdaptorText>
            <Branch of={result} size={measures.text} />
          </View>
        )}
      </Press>
      <View style={[styles.notes, {left: measures.spirit}]}>
        {facts !== '' && <AdaptorText style={[small, styles.fact]}>{facts}</AdaptorText>}
        {fushen !== '' && (
          <Press
            aria-label={`以伏神${yao.fushen.liuqing}为用神`}
            reach={6}
            style={yongShen === yao.fushen && styles.chosen}
            onPress={() => choose(true)}
          >
            <AdaptorText style={[small, styles.soft]}>
              {fushen}
              <AdaptorText style={[small, styles.mark]}>{rules.getYaoShenStr(yongShen, yao.fushen)}</AdaptorText>
            </AdaptorText>
          </Press>
        )}
      </View>
      <AdaptorText style={[small, styles.fact, styles.change]}>{yao.fadongRel}</AdaptorText>
    </View>
  );
}

/** Notes stand below the line that they are about, in room that every row has. */
const BELOW = {position: 'absolute', bottom: 5} as const;

const styles = StyleSheet.create({
  row: {borderTopWidth: StyleSheet.hairlineWidth, borderColor: colours.hairline},
  chosen: {backgroundColor: colours.accentSoft},
  line: {flexDirection: 'row', alignItems: 'center', paddingBottom: 15},
  spirit: {fontWeight: '600'},
  main: {flex: 1, flexDirection: 'row', alignItems: 'center', gap: 3},
  ink: {color: colours.ink},
  soft: {color: colours.soft},
  after: {marginLeft: 4},
  mark: {color: colours.accent, fontWeight: '600'},
  moving: {color: colours.red, fontWeight: '600', textAlign: 'center'},
  result: {flexDirection: 'row', alignItems: 'center', gap: 3},
  still: {opacity: 0.32},
  notes: {...BELOW, flexDirection: 'row', gap: 6, pointerEvents: 'box-none'},
  fact: {color: colours.red, pointerEvents: 'none'},
  change: {...BELOW, right: 0},
  hint: {fontSize: type.caption, color: colours.faint, textAlign: 'center', marginVertical: 8},
});
