// The signs beside and below a line.
import type {ReactNode} from 'react';
import {StyleSheet, View, type ViewStyle} from 'react-native';
import type {Fushen, LyYao} from '../../../../almanac/liuyao/index.ts';
import {guaxiangRules, Yao} from '../../paipan/index.ts';
import {AdaptorText} from '../../../ground/kit/AdaptorText.tsx';
import {spText} from '../../../ground/shell/scaling.ts';
import {colours} from '../../../ground/skins/look.ts';
import {type Measures, NOTE_LINE, SPELLED_LINE} from './measures.ts';

const {getWXColor, SHI, YANG, YING} = guaxiangRules;

type BranchProps = {
  of: Partial<Fushen>;
  size: number;
  /** Drawn quieter than the signs of lines that have changed. */
  isStill?: boolean;
};

/** A branch with its element, in the element's colour. */
export const Branch = ({of: {zhi, wuxing}, size, isStill = false}: BranchProps) => (
  <AdaptorText style={[{fontSize: size, color: getWXColor(wuxing)}, isStill ? styles.still : styles.branch]}>
    {zhi}
    {wuxing}
  </AdaptorText>
);

type BearingProps = {relation: ReactNode; branch: ReactNode; tag?: ReactNode; measures: Measures; isEnd?: boolean};

/** The signs of a line. They stand in one line as long as they are written and not spelled. */
export const Bearing = ({relation, branch, tag, measures, isEnd = false}: BearingProps) =>
  measures.isSpelled ? (
    <View style={isEnd && styles.end}>
      <View style={[styles.bearing, {height: spText(SPELLED_LINE)}]}>
        {relation}
        {tag}
      </View>
      <View style={[styles.bearing, {height: spText(SPELLED_LINE)}]}>{branch}</View>
    </View>
  ) : (
    <View style={[styles.bearing, isEnd && styles.baseline]}>
      {relation}
      {branch}
      {tag}
    </View>
  );

type ResultProps = {of: LyYao; moves: boolean; measures: Measures};

/** A line of the changed hexagram: what didn't come of moving is drawn thin and grey. */
export const ResultYao = ({of: {yingyang}, moves, measures: {line}}: ResultProps) => (
  <Yao
    yang={yingyang === YANG}
    width={line.width}
    height={moves ? line.height : Math.round(line.height * 0.65)}
    color={moves ? undefined : colours.outline}
  />
);

/** The line of the asker and the one that answers it. */
export function ShiYing({yao: {shiying}, measures}: {yao: LyYao; measures: Measures}) {
  if (shiying !== SHI && shiying !== YING) return null;
  const isShi = shiying === SHI;
  return (
    <View style={[styles.tag, {backgroundColor: isShi ? colours.accentStrong : colours.accentSoft}]}>
      <AdaptorText
        style={[{fontSize: measures.note}, styles.tagText, {color: isShi ? colours.onStrong : colours.accentStrong}]}
      >
        {isShi ? '世' : '应'}
      </AdaptorText>
    </View>
  );
}

type NotesProps = {marks: readonly string[]; measures: Measures; style: ViewStyle; children?: ReactNode};

/** A line that only the day stirs is marked in its own column, as long as one sign is enough. */
export const stirred = ({andong}: LyYao, {isSpelled}: Measures) => (andong && isSpelled ? ['暗动'] : []);

/** Small words between a line and the next one, clear of its columns. */
export const Notes = ({marks, measures, style, children}: NotesProps) => (
  <View style={[styles.notes, {top: measures.noteTop}, style]}>
    {marks.map(mark => (
      <AdaptorText key={mark} style={[{fontSize: measures.note}, styles.note]}>
        {mark}
      </AdaptorText>
    ))}
    {children}
  </View>
);

type HiddenProps = {fushen: Partial<Fushen>; measures: Measures; children?: ReactNode};

/** The spirit that hides beneath a line, where one does. */
export const Hidden = ({fushen, measures, children}: HiddenProps) =>
  fushen.zhi ? (
    <AdaptorText style={[{fontSize: measures.note}, styles.note]}>
      伏{fushen.liuqing} <Branch of={fushen} size={measures.note} />
      {children}
    </AdaptorText>
  ) : null;

const styles = StyleSheet.create({
  bearing: {flexDirection: 'row', alignItems: 'center', gap: 4},
  baseline: {alignItems: 'baseline'},
  end: {alignItems: 'flex-end'},
  branch: {fontWeight: '600'},
  still: {color: colours.faint},
  tag: {borderRadius: 4, paddingHorizontal: 2},
  tagText: {fontWeight: '600'},
  notes: {position: 'absolute', flexDirection: 'row', gap: 6, pointerEvents: 'box-none'},
  note: {lineHeight: NOTE_LINE, color: colours.soft},
});
