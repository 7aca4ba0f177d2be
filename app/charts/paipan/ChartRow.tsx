import Picture from 'lucide-react-native/icons/image';
import type {ReactNode} from 'react';
import {Image, StyleSheet, View} from 'react-native';
import type {ChartRow as Chart} from '../../../service/charts/paipan/row.ts';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Facts} from '../../ground/kit/Facts.tsx';
import {Press} from '../../ground/kit/Press.tsx';
import {Sign} from '../../ground/kit/Sign.tsx';
import {DomainUtil} from '../../ground/network/DomainUtil.ts';
import {evenLines, wholeParts} from '../../ground/kit/webStyle.ts';
import {colours, space, type} from '../../ground/skins/look.ts';
import {joined, shortCategory} from './categoryText.ts';
import {PaiPanTypeId} from './enumerations.ts';
import {Hexagram} from './Hexagram.tsx';
import {openChart} from './openChart.ts';
import {qimenKind} from './QmQiuCeModel.ts';

type Props = {
  chart: Chart;
  /** Below the question, behind its category: how it was cast, when. The hexagrams' names unless given. */
  notes?: readonly (string | undefined)[];
  /** A word before the notes that sets this row apart, such as 置顶. */
  tag?: string;
  /** At the right end of the notes: how far the question is. */
  mark?: ReactNode;
  /** Before the hexagram, such as a `CheckMark`. */
  left?: ReactNode;
  /** Behind the question, such as a `Menu` of what can be done. */
  right?: ReactNode;
  /** A line of its own below the notes. */
  children?: ReactNode;
  /** For lists that are read question by question; elsewhere the question is plain text. */
  strong?: boolean;
  /** Draws the row paler, for a question that is answered or over. */
  quiet?: boolean;
  /** Opens the chart unless given. Null where what it stands in takes the presses. */
  onPress?: ((chart: Chart) => void) | null;
  onLongPress?(chart: Chart): void;
};

const hexagramsOf = ({figure}: Chart) =>
  figure && (figure.changedName ? `${figure.name} → ${figure.changedName}` : `${figure.name} · 静卦`);

/** A chart in a list: its hexagram, the question and its subject. It brings no ground of its own, so that it stands in any card. */
export function ChartRow({
  chart,
  notes = [hexagramsOf(chart) ?? qimenKind(chart)],
  tag,
  mark,
  left,
  right,
  children,
  ...look
}: Props) {
  const {strong = false, quiet = false, onPress = openChart, onLongPress} = look;
  const {figure, desc} = chart;
  const content = (
    <>
      {left && <View style={styles.left}>{left}</View>}
      <View style={styles.tile}>
        {figure ? <Hexagram lines={figure.lines} quiet={quiet} /> : <Kind type={chart.paiPanTypeId} />}
        {chart.picture && <Image source={{uri: DomainUtil.getImgUrl(chart.picture)}} style={styles.picture} />}
      </View>
      <View style={styles.texts}>
        <View style={!!right && styles.beside}>
          <AdaptorText
            byPeople={!!desc || !!chart.born?.names.length}
            numberOfLines={2}
            style={[styles.question, strong && styles.strong, quiet && styles.quiet, wholeParts(desc)]}
          >
            {desc || untitled(chart)}
          </AdaptorText>
        </View>
        <View style={styles.line}>
          {tag !== undefined && (
            <AdaptorText style={[styles.tag, {color: colours.accentStrong, backgroundColor: colours.accentSoft}]}>
              {tag}
            </AdaptorText>
          )}
          <Facts text={joined([shortCategory(chart), ...notes])} style={styles.notes} />
          {typeof mark === 'string' ? <AdaptorText style={styles.mark}>{mark}</AdaptorText> : mark}
        </View>
        {children}
      </View>
    </>
  );
  const row = onPress ? (
    <Press
      style={styles.row}
      pressedStyle={styles.pressed}
      onPress={() => onPress(chart)}
      onLongPress={onLongPress && (() => onLongPress(chart))}
    >
      {content}
    </Press>
  ) : (
    <View style={styles.row}>{content}</View>
  );
  if (!right) return row;
  // A button can't hold another.
  return (
    <View>
      {row}
      <View style={styles.end}>{right}</View>
    </View>
  );
}

/** Charts that have no hexagram. */
const KINDS: Record<number, string> = {[PaiPanTypeId.bz]: '八字', [PaiPanTypeId.zw]: '紫微', [PaiPanTypeId.qm]: '奇门'};

const untitled = ({paiPanTypeId, born}: Chart) =>
  born?.names.join('、') || (KINDS[paiPanTypeId] ? `${KINDS[paiPanTypeId]}排盘` : '还没有写占问');

const Kind = ({type: kind}: {type: number}) =>
  KINDS[kind] ? (
    <AdaptorText style={styles.kind}>{KINDS[kind]}</AdaptorText>
  ) : (
    <Sign icon={Picture} size={24} color={colours.soft} />
  );

/** How high it is. */
const TILE = 52;

const styles = StyleSheet.create({
  row: {flexDirection: 'row', justifyContent: 'flex-start', gap: 12, padding: space.padding},
  end: {position: 'absolute', top: space.padding, right: space.padding},
  pressed: {backgroundColor: colours.ground},
  // Centres what stands before the tile on the tile's height.
  left: {height: TILE, justifyContent: 'center'},
  tile: {
    width: 48,
    height: TILE,
    flexShrink: 0,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 8,
    backgroundColor: colours.ground,
  },
  // The picture covers the sign, which stays visible while the picture loads or if it never comes.
  picture: {position: 'absolute', inset: 0, borderRadius: 8},
  kind: {fontSize: type.side, fontWeight: '600', color: colours.soft, textAlign: 'center', ...evenLines},
  texts: {flex: 1},
  beside: {paddingRight: 26},
  question: {fontSize: type.body, lineHeight: 23, color: colours.ink},
  strong: {fontWeight: '600'},
  quiet: {fontWeight: '400', color: colours.soft},
  // What doesn't fit beside the notes stands below them, so that no date is torn.
  line: {flexDirection: 'row', flexWrap: 'wrap', alignItems: 'baseline', columnGap: 6, marginTop: 2},
  tag: {
    flexShrink: 0,
    paddingHorizontal: 6,
    borderRadius: 4,
    fontSize: type.caption,
    lineHeight: 18,
    fontWeight: '600',
  },
  notes: {lineHeight: 20, color: colours.soft},
  mark: {flexShrink: 0, fontSize: type.side, lineHeight: 20, color: colours.soft},
});
