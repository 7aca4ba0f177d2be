/*
 * Lays out a birth chart as a table with a column for each pillar and a row for each property.
 * `lines` is the plan: every entry names a row and turns one pillar into that row's cell.
 * `BaziTable` walks the rows and, within each, the pillars, so a new row needs only a new entry.
 * Where signs are spelled out, the row heads grow wider and some of the text gets smaller.
 */
import type {ReactNode} from 'react';
import {StyleSheet, View} from 'react-native';
import type {BaziGuaxiang, BaziPillar} from '../../../almanac/bazi/index.ts';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {spellsSigns} from '../../ground/shell/I18n.ts';
import {colours, type} from '../../ground/skins/look.ts';
import {Reading} from '../paipan/index.ts';
import {signColour} from './element.ts';

/**
 * These stand above the columns by place alone, so `chart.pillars` must come in the same order:
 * year, month, day, hour. The day is at index 2, which `DAY` points to.
 */
const NAMES = ['年柱', '月柱', '日柱', '时柱'];
/** The one who was born. */
const DAY = 2;

/**
 * `isTall` is for cells that hold a list. Rows are centred, and without it lists of unequal length
 * would start at different heights.
 */
type Line = {name: string; cell(pillar: BaziPillar): ReactNode; isTall?: boolean};

const words = (text: string, style: object = styles.note) => <AdaptorText style={style}>{text}</AdaptorText>;

/** A stem or a branch as everybody writes it. */
const sign = (name: string) => (
  <>
    <AdaptorText asWritten style={[styles.sign, signColour(name)]}>
      {name}
    </AdaptorText>
    <Reading of={name} />
  </>
);

/**
 * The order here is the order on the screen, and rows with an even index are striped: the first,
 * the third and so on. Names serve as React keys and must differ.
 */
const lines: Line[] = [
  {name: '主星', cell: ({shishen}) => words(shishen, styles.god)},
  {name: '天干', cell: ({gan}) => sign(gan)},
  {name: '地支', cell: ({zhi}) => sign(zhi)},
  {
    name: '藏干',
    isTall: true,
    // The stem is the key, so a pillar may not list the same hidden stem twice. Only the stem is
    // set `asWritten`; the word after it is ordinary text.
    cell: ({canggan}) =>
      canggan.map(({gan, shishen}) => (
        <AdaptorText key={gan} style={[styles.note, spellsSigns() && styles.spelled]}>
          <AdaptorText asWritten style={[styles.hidden, signColour(gan)]}>
            {gan}
          </AdaptorText>{' '}
          {shishen}
        </AdaptorText>
      )),
  },
  {name: '星运', cell: ({xingyun}) => words(xingyun)},
  {name: '自坐', cell: ({zizuo}) => words(zizuo)},
  {name: '空亡', cell: ({xunkong}) => words(xunkong)},
  {name: '纳音', cell: ({nayin}) => words(nayin)},
  {
    name: '神煞',
    isTall: true,
    // A pillar without stars gets a dash, so that the cell doesn't look forgotten.
    cell: ({shensha}) =>
      shensha.length
        ? shensha.map(star => (
            <AdaptorText key={star} style={styles.star}>
              {star}
            </AdaptorText>
          ))
        : words('—'),
  },
];

/** Four pillars side by side, and below each what belongs to it. */
export const BaziTable = ({chart}: {chart: BaziGuaxiang}) => (
  <View>
    <View style={styles.row}>
      <View style={[styles.head, spellsSigns() && styles.words]} />
      {NAMES.map((name, place) => (
        <AdaptorText key={name} style={[styles.cell, styles.name, place === DAY && styles.own]}>
          {name}
        </AdaptorText>
      ))}
    </View>
    {lines.map(({name, cell, isTall}, index) => (
      <View key={name} style={[styles.row, index % 2 === 0 && styles.striped]}>
        <AdaptorText style={[styles.head, spellsSigns() && styles.words, isTall && styles.top]}>{name}</AdaptorText>
        {chart.pillars.map((pillar, place) => (
          <View key={place} style={[styles.cell, isTall && styles.tall]}>
            {cell(pillar)}
          </View>
        ))}
      </View>
    ))}
  </View>
);

/**
 * `head` and `words` go on the empty corner as well as on the row names. Both must keep equal
 * widths, 50 or 58, since the `cell` columns share what is left and would otherwise slip out of
 * line with their titles.
 */
const styles = StyleSheet.create({
  row: {flexDirection: 'row', alignItems: 'center', borderRadius: 8, paddingVertical: 5},
  striped: {backgroundColor: colours.ground},
  head: {width: 50, paddingLeft: 6, fontSize: type.caption, lineHeight: 20, color: colours.faint},
  words: {width: 58, paddingLeft: 2},
  top: {alignSelf: 'flex-start'},
  cell: {flex: 1, alignItems: 'center', textAlign: 'center', paddingHorizontal: 1},
  tall: {alignSelf: 'flex-start'},
  name: {fontSize: type.side, color: colours.soft},
  own: {fontWeight: '600', color: colours.ink},
  god: {textAlign: 'center', fontSize: type.side, lineHeight: 20, color: colours.ink},
  sign: {fontSize: type.greeting, lineHeight: 34, fontWeight: '600'},
  hidden: {fontSize: type.text, lineHeight: 22, fontWeight: '600'},
  note: {textAlign: 'center', fontSize: type.side, lineHeight: 22, color: colours.soft},
  spelled: {fontSize: type.caption},
  star: {textAlign: 'center', fontSize: type.caption, lineHeight: 18, color: colours.soft},
});
