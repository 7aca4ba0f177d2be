import {type ReactNode, useState} from 'react';
import {StyleSheet, View} from 'react-native';
import type {Fushen, LyYao} from '../../../../almanac/liuyao/index.ts';
import {guaxiangRules, Yao, type YongShen} from '../../paipan/index.ts';
import {AdaptorText} from '../../../ground/kit/AdaptorText.tsx';
import {Press} from '../../../ground/kit/Press.tsx';
import {colours, type} from '../../../ground/skins/look.ts';
import {Bearing, Branch, Hidden, Notes, ResultYao, ShiYing, stirred} from './beside.tsx';
import type {Guaxiang} from './LyGuaxiangVm.ts';
import {marksOf} from './marksOf.ts';
import type {Measures} from './measures.ts';
import {MovingMark} from './MovingMark.tsx';
import {sayYao} from './sayYao.ts';
import {Relations} from './Relations.tsx';

const rules = guaxiangRules;

type Props = {guaxiang: Guaxiang; moves: boolean; measures: Measures};

/**
 * The chart with help for reading it: what each line is to the use god, how strong it is, and what acts on what. A press on a
 * line, or on a spirit hidden beneath one, makes that the use god.
 */
export function HelpView({guaxiang, moves, measures}: Props) {
  const {zhugua, biangua, yongYao, rel} = guaxiang;
  // A place, not a line: a saved chart comes back as another record.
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
          guaxiang={guaxiang}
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
  guaxiang: Guaxiang;
  measures: Measures;
  yongShen: YongShen | undefined;
  choose(isHidden: boolean): void;
};

function HelpRow({yao, result, guaxiang, measures, yongShen, choose}: RowProps) {
  const {text, note, line, isSpelled} = measures;
  const moves = yao.fadong === rules.DONG;
  const isChosen = yongShen === yao;
  const standing = standingOf(yao, yongShen, false);
  // One sign wide, so that each has a column of its own.
  const small = {fontSize: note, width: isSpelled ? undefined : measures.sign};
  const strength = (
    <AdaptorText style={[small, {color: rules.getWangXiangColor(yao.wangXiang)}]}>
      {strengthOf(yao, isSpelled)}
    </AdaptorText>
  );
  const tags = (
    <>
      <AdaptorText style={[small, styles.standing, {color: colours.accentStrong}]}>
        {standingOf(yao, yongShen, isSpelled)}
      </AdaptorText>
      <ShiYing yao={yao} measures={measures} />
    </>
  );
  return (
    <View>
      {isChosen && <View style={[styles.chosen, styles.chosenRow, {backgroundColor: colours.accentSoft}]} />}
      <Press
        aria-label={sayYao(yao, guaxiang, {
          result,
          more: [rules.getSimpleWangXiang(yao.wangXiang), standing && `${standing}神`],
        })}
        aria-pressed={isChosen}
        style={[styles.row, {height: measures.row}]}
        onPress={() => choose(false)}
      >
        {measures.spirit > 0 && (
          <AdaptorText style={[{fontSize: note, width: measures.spirit}, {color: rules.getLiuShenColor(yao.liushen)}]}>
            {isSpelled ? yao.liushen : rules.getSimpleLiuShen(yao.liushen)}
          </AdaptorText>
        )}
        <View style={styles.bearing}>
          <Signs of={yao} size={text} measures={measures} tags={tags} strength={strength} />
          {!isSpelled && strength}
          {!isSpelled && tags}
        </View>
        <Yao yang={yao.yingyang === rules.YANG} {...line} color={moves ? colours.red : undefined} />
        <MovingMark yao={yao} measures={measures} />
        {result && (
          <>
            <ResultYao of={result} moves={moves} measures={measures} />
            <View style={[styles.result, isSpelled && {width: measures.result}]}>
              <Signs
                of={isSpelled ? {...result, gan: ''} : result}
                size={isSpelled ? note : text}
                measures={measures}
                isStill={!moves}
              />
            </View>
          </>
        )}
      </Press>
      <Notes
        marks={[...stirred(yao, measures), ...marksOf(yao, guaxiang)]}
        measures={measures}
        style={{left: measures.spirit}}
      >
        {yao.fushen.zhi && (
          <Press
            aria-pressed={yongShen === yao.fushen}
            reach={6}
            style={yongShen === yao.fushen && [styles.chosen, {backgroundColor: colours.accentSoft}]}
            onPress={() => choose(true)}
          >
            <Hidden fushen={yao.fushen} measures={measures}>
              <AdaptorText style={[{fontSize: note}, styles.standing, {color: colours.accentStrong}]}>
                {' '}
                {standingOf(yao.fushen, yongShen, isSpelled)}
              </AdaptorText>
            </Hidden>
          </Press>
        )}
      </Notes>
      <Notes
        // The changed line counts for as much as it is strong.
        marks={yao.fadongRel ? [yao.fadongRel, strengthOf(result, isSpelled)] : []}
        measures={measures}
        style={styles.end}
      />
    </View>
  );
}

type SignsProps = {
  of: Partial<Fushen>;
  size: number;
  measures: Measures;
  isStill?: boolean;
  tags?: ReactNode;
  strength?: ReactNode;
};

/** Relation, stem, branch and element in as few signs as possible. In a language that spells them, the rest stands among them. */
function Signs({of, size, measures, isStill = false, tags, strength}: SignsProps) {
  const {isSpelled, note} = measures;
  const relation = isSpelled ? of.liuqing : rules.getSimpleLiuQin(of.liuqing);
  const stem = !!of.gan && (
    <AdaptorText style={[{fontSize: isSpelled ? note : size}, isStill ? styles.still : styles.stem]}>
      {of.gan}
    </AdaptorText>
  );
  const branch = <Branch of={of} size={size} isStill={isStill} />;
  const ink = [{fontSize: size}, isStill ? styles.still : styles.ink];
  return isSpelled ? (
    <Bearing
      relation={<AdaptorText style={ink}>{relation}</AdaptorText>}
      branch={
        <>
          {stem}
          {branch}
          {strength}
        </>
      }
      tag={tags}
      measures={measures}
    />
  ) : (
    <AdaptorText style={ink}>
      {relation}
      {stem}
      {branch}
    </AdaptorText>
  );
}

/** Where signs are spelled, + and − stand for the strength: a word has no room beside a line. */
function strengthOf(yao: LyYao | undefined, isSpelled: boolean) {
  const sign = rules.getSimpleWangXiang(yao?.wangXiang);
  if (!isSpelled || !sign) return sign;
  return sign === '旺' ? '+' : '−';
}

/** The relation of a line or a hidden spirit to the use god, without the brackets that texts set it in. */
function standingOf(of: YongShen, yongShen: YongShen | undefined, isSpelled: boolean) {
  const sign = rules.getYaoShenStr(yongShen, of).slice(1, -1);
  // Other languages know the first one as money.
  return isSpelled && sign === '元' ? '原' : sign;
}

const styles = StyleSheet.create({
  row: {flexDirection: 'row', alignItems: 'center'},
  chosen: {borderRadius: 6},
  // The notes lie lower than the line itself.
  chosenRow: {position: 'absolute', top: 2, bottom: -3, left: -6, right: -6},
  bearing: {flex: 1, flexDirection: 'row', alignItems: 'center', gap: 3},
  ink: {color: colours.ink},
  stem: {color: colours.soft},
  still: {color: colours.faint},
  standing: {fontWeight: '600'},
  result: {marginLeft: 6},
  end: {right: 0},
  hint: {fontSize: type.caption, color: colours.faint, textAlign: 'center', marginTop: 14, marginBottom: 8},
});
