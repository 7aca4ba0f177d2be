import {observer} from 'mobx-react-lite';
import type {ReactNode} from 'react';
import {StyleSheet, View} from 'react-native';
import type {ZiweiGuaxiang, ZiweiPalace, ZiweiStar} from '../../../service/charts/paipan/ziwei.ts';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {I18n, readable, spellsSigns} from '../../ground/shell/I18n.ts';
import {colours, type} from '../../ground/skins/look.ts';
import {inShort} from './inShort.ts';

/** Cells are numbered by their branch, which goes around the board with the clock; 子 stands in the bottom row. */
const TOP = [5, 6, 7, 8];
const LEFT = [4, 3];
const RIGHT = [9, 10];
const BOTTOM = [2, 1, 0, 11];

/** So many stand on each side of the middle. */
const SIDE = LEFT.length;

/** The palace that stands in a cell. From the first one on they go around against the clock. */
const palaceIn = (cell: number, firstGongIndex: number) => (firstGongIndex - cell + 12) % 12;

/** The twelve palaces on their ring, with the person in the middle. */
export function ZiweiBoard({chart}: {chart: ZiweiGuaxiang}) {
  const {gong12, mingzuInfo} = chart;
  const short = inShort(chart);
  const cells = (places: number[]) =>
    places.map(cell => (
      <View key={cell} style={places.length === SIDE ? styles.beside : styles.quarter}>
        <Palace palace={gong12[palaceIn(cell, mingzuInfo.firstGongIndex)]} />
      </View>
    ));
  return (
    <>
      {short && <AdaptorText style={styles.short}>{short}</AdaptorText>}
      <View style={styles.board}>
        <View style={styles.row}>{cells(TOP)}</View>
        <View style={styles.row}>
          <View style={styles.side}>{cells(LEFT)}</View>
          <Centre info={mingzuInfo} />
          <View style={styles.side}>{cells(RIGHT)}</View>
        </View>
        <View style={styles.row}>{cells(BOTTOM)}</View>
      </View>
    </>
  );
}

const Palace = observer(function Palace({palace}: {palace: ZiweiPalace}) {
  const {xing, taiSui, jiangQian, daXian, gongName, wuXing, ganZhi, isShenGong} = palace;
  return (
    <View style={styles.palace}>
      <View style={spellsSigns() ? undefined : styles.stars}>
        {xing
          .filter(({level}) => level > 0)
          .map(star => (
            <Star key={star.name} star={star} />
          ))}
      </View>
      {/* Each a text of its own: no line ends in the middle of a name. */}
      <View style={styles.lesser}>
        {xing
          .filter(({level}) => level < 0)
          .map(({name}) => (
            <AdaptorText key={name} style={styles.small}>
              {nameOf(name)}
            </AdaptorText>
          ))}
      </View>
      <View style={styles.foot}>
        <AdaptorText style={styles.small}>
          {nameOf(taiSui)} {nameOf(jiangQian)}
        </AdaptorText>
        <View style={[styles.line, spellsSigns() && styles.wraps]}>
          <AdaptorText style={[styles.name, {backgroundColor: colours.accentSoft, color: colours.accentStrong}]}>
            {gongName}
          </AdaptorText>
          {isShenGong && <AdaptorText style={styles.body}>身</AdaptorText>}
          <AdaptorText style={styles.ganZhi}>{ganZhi}</AdaptorText>
        </View>
        <View style={[styles.line, spellsSigns() && styles.wraps]}>
          {/* An ordinary hyphen would let the line break. */}
          <AdaptorText style={styles.years}>{daXian.replace('-', '\u2011')}</AdaptorText>
          <AdaptorText style={styles.small}>{wuXing}</AdaptorText>
        </View>
      </View>
    </View>
  );
});

/** Stars that other charts have, too, where they bear other names. */
const SHARED = '七杀 太阳 太阴 文昌 火星 天喜 红鸾 华盖 劫煞 灾煞 将星 亡神 孤辰 寡宿 白虎'.split(' ');

/** Other languages have two names for these stars. In Chinese the name is the same in all charts. */
const nameOf = (star: string) =>
  SHARED.includes(star) && !I18n.getLanguage().startsWith('zh') ? readable(`紫微${star}`) : readable(star);

const MAJOR = 1;
/** How bright a star is, from the darkest on. */
const BRIGHTNESS = '陷不平利得旺庙';
const DULL = 3;

const brightnessOf = (sign: string) => {
  const steps = BRIGHTNESS.indexOf(sign) - DULL;
  return sign && `${steps > 0 ? '+' : ''}${steps}`;
};

/**
 * Written downwards, with its brightness and what the year turns it into. In a language that spells it, it has a line of its own.
 */
const Star = observer(function Star({star: {name, level, wangDu, gongSihua}}: {star: ZiweiStar}) {
  if (spellsSigns())
    return (
      <AdaptorText style={[styles.spelled, level === MAJOR && styles.major]}>
        <AdaptorText style={[styles.spelled, level === MAJOR && styles.major]}>{nameOf(name)}</AdaptorText>{' '}
        <AdaptorText style={styles.bright}>{brightnessOf(wangDu)}</AdaptorText>{' '}
        {/* The same sign means a foe in other charts. */}
        {!!gongSihua && <AdaptorText style={styles.change}>{gongSihua === '忌' ? 'Ji' : gongSihua}</AdaptorText>}
      </AdaptorText>
    );
  return (
    <View style={styles.star}>
      <AdaptorText asWritten style={[styles.sign, level === MAJOR && styles.major]}>
        {[...nameOf(name)].join('\n')}
      </AdaptorText>
      <AdaptorText style={styles.bright}>{wangDu || ' '}</AdaptorText>
      {!!gongSihua && <AdaptorText style={styles.change}>{gongSihua}</AdaptorText>}
    </View>
  );
});

function Centre({info}: {info: ZiweiGuaxiang['mingzuInfo']}) {
  const {yinYang, wuXingJu, theTime, nongLi, sizhuGan, sizhuZhi, mingZu, shenZu} = info;
  return (
    <View style={styles.centre}>
      <AdaptorText style={styles.title}>
        {yinYang} {wuXingJu}
      </AdaptorText>
      <View style={styles.pillars}>
        {sizhuGan.map((gan, place) => (
          <AdaptorText key={place} asWritten style={styles.pillar}>{`${gan}\n${sizhuZhi[place]}`}</AdaptorText>
        ))}
      </View>
      <Note>公历 {theTime}</Note>
      <Note>农历 {nongLi}</Note>
      <Note>
        命主 {mingZu} 身主 {shenZu}
      </Note>
    </View>
  );
}

const Note = ({children}: {children: ReactNode}) => <AdaptorText style={styles.note}>{children}</AdaptorText>;

const styles = StyleSheet.create({
  short: {paddingBottom: 12, fontSize: type.body, lineHeight: 24, color: colours.ink},
  board: {borderTopWidth: 1, borderLeftWidth: 1, borderColor: colours.hairline},
  row: {flexDirection: 'row', alignItems: 'stretch'},
  side: {width: '25%'},
  quarter: {width: '25%'},
  beside: {flexGrow: 1},
  palace: {
    flexGrow: 1,
    minHeight: 150,
    padding: 4,
    borderRightWidth: 1,
    borderBottomWidth: 1,
    borderColor: colours.hairline,
  },
  stars: {flexDirection: 'row-reverse', flexWrap: 'wrap', columnGap: 2},
  lesser: {flexDirection: 'row', flexWrap: 'wrap', columnGap: 4},
  star: {alignItems: 'center'},
  sign: {fontSize: type.caption, lineHeight: 13, textAlign: 'center', color: colours.soft},
  spelled: {fontSize: type.caption, lineHeight: 14, color: colours.soft},
  major: {fontWeight: '600', color: colours.ink},
  bright: {fontSize: type.caption, lineHeight: 13, color: colours.gold},
  change: {
    borderRadius: 3,
    paddingHorizontal: 1,
    fontSize: type.caption,
    lineHeight: 14,
    color: colours.red,
    backgroundColor: colours.redSoft,
  },
  small: {fontSize: type.caption, lineHeight: 14, color: colours.faint},
  foot: {marginTop: 'auto', gap: 1},
  line: {flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 2},
  wraps: {flexWrap: 'wrap'},
  name: {borderRadius: 3, paddingHorizontal: 3, fontSize: type.caption, lineHeight: 16, fontWeight: '600'},
  body: {fontSize: type.caption, lineHeight: 16, fontWeight: '600', color: colours.red},
  ganZhi: {fontSize: type.caption, lineHeight: 16, color: colours.ink},
  years: {fontSize: type.caption, lineHeight: 14, color: colours.soft, fontVariant: ['tabular-nums']},
  centre: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 6,
    padding: 8,
    borderRightWidth: 1,
    borderBottomWidth: 1,
    borderColor: colours.hairline,
  },
  title: {fontSize: type.body, fontWeight: '600', color: colours.ink},
  pillars: {flexDirection: 'row', gap: 10},
  pillar: {fontSize: type.body, lineHeight: 22, fontWeight: '600', color: colours.ink},
  note: {fontSize: type.caption, lineHeight: 17, textAlign: 'center', color: colours.soft},
});
