/*
 * Draws a finished qimen chart and computes nothing of it anew. From top to bottom stand a
 * plain-language summary, the head with the four pillars, the grid of palaces, and a line that
 * tells where the leading star and the leading gate are. A press in the grid comes back with the
 * number of a palace; the grid is then measured on the screen, and its place goes with the chart
 * to the sheet that explains the palace.
 */
import {observer} from 'mobx-react-lite';
import {useRef} from 'react';
import {type HostInstance, StyleSheet, View} from 'react-native';
import {type Palace, type QimenGuaxiang, seriesName} from '../../../almanac/qimen/index.ts';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {spellsSigns} from '../../ground/shell/I18n.ts';
import {colours, type} from '../../ground/skins/look.ts';
import {JiuGong} from '../paipan/index.ts';
import {Leading, Palaces} from './Palaces.tsx';
import {inShort} from './inShort.ts';
import {showPalace} from './PalaceSheet.tsx';
import {CHIEF, signName} from './signs.ts';

/**
 * In the order of `sizhuGan` and `sizhuZhi`, which are read by the same index. For the pillars 辛丑
 * 癸巳 己巳 辛未, place 0 joins 辛 and 丑 above 年, and place 3 joins 辛 and 未 above 时.
 */
const PILLARS = ['年', '月', '日', '时'];

/**
 * `isSilent` leaves out the summary in plain words above the head; the rest is drawn alike.
 */
type Props = {chart: QimenGuaxiang; isSilent?: boolean};

/** A qimen chart: its number, its moment, and the nine palaces. A press on one tells what stands in it. */
export const QimenPlate = observer(function QimenPlate({chart, isSilent = false}: Props) {
  const {term, chief, envoy, sizhuGan, sizhuZhi, palaces} = chart;
  // Points at the view around the grid. That view is marked `collapsable={false}`, as Android may
  // otherwise drop a view that only wraps others, and there would be nothing to measure.
  const plate = useRef<HostInstance>(null);
  const isSpelled = spellsSigns();
  // The index in `palaces` is used as the index in `JiuGong`, so both must keep one order. A
  // palace has to match: otherwise `findIndex` gives -1, for which there is no name. The star is
  // found through the spirit CHIEF, which stands with it, and the gate by its own name.
  const whereIs = (isIt: (palace: Palace) => boolean) => JiuGong[palaces.findIndex(isIt)];
  // Measured at each press, because scrolling moves the grid in the window. The sheet opens in the
  // callback, once the numbers are there.
  const open = (number: number) =>
    plate.current?.measureInWindow((x, y, width) => showPalace(chart, number, {x, y, width}));
  return (
    <View>
      {!isSilent && <AdaptorText style={styles.short}>{inShort(chart)}</AdaptorText>}
      <View style={[styles.head, isSpelled && styles.stacked]}>
        <View style={isSpelled ? undefined : styles.series}>
          <AdaptorText role="heading" style={styles.number}>
            {seriesName(chart)}
          </AdaptorText>
          {!!term && <AdaptorText style={styles.note}>{term}</AdaptorText>}
        </View>
        <View style={styles.pillars}>
          {PILLARS.map((pillar, place) => (
            <View key={pillar} style={styles.pillar}>
              <AdaptorText style={[styles.pair, isSpelled && styles.spelled]}>
                {sizhuGan[place] + sizhuZhi[place]}
              </AdaptorText>
              <AdaptorText style={styles.note}>{pillar}</AdaptorText>
            </View>
          ))}
        </View>
      </View>
      <View ref={plate} collapsable={false}>
        <Palaces chart={chart} onPress={open} />
      </View>
      <View style={styles.leaders}>
        <Leader name={CHIEF}>{`${signName(chief)}在${whereIs(({god}) => god === CHIEF)}`}</Leader>
        <Leader name="值使">{`${signName(envoy)}在${whereIs(({door}) => door === envoy)}`}</Leader>
      </View>
    </View>
  );
});

const Leader = ({name, children}: {name: string; children: string}) => (
  <View style={styles.leader}>
    <Leading>{name}</Leading>
    <AdaptorText style={styles.where}>{children}</AdaptorText>
  </View>
);

const styles = StyleSheet.create({
  short: {paddingHorizontal: 6, paddingBottom: 12, fontSize: type.body, lineHeight: 24, color: colours.ink},
  head: {flexDirection: 'row', alignItems: 'center', paddingHorizontal: 6, paddingBottom: 10},
  stacked: {flexDirection: 'column', alignItems: 'stretch', gap: 8},
  series: {flex: 1},
  pillars: {flexDirection: 'row', justifyContent: 'space-between'},
  number: {fontSize: type.title, lineHeight: 26, fontWeight: '600', color: colours.ink},
  note: {fontSize: type.side, lineHeight: 20, color: colours.soft},
  pillar: {alignItems: 'center', minWidth: 48},
  pair: {fontSize: type.bar, lineHeight: 26, fontWeight: '600', color: colours.ink},
  spelled: {fontSize: type.side},
  leaders: {flexDirection: 'row', flexWrap: 'wrap', columnGap: 24, rowGap: 8, paddingTop: 12, paddingHorizontal: 8},
  leader: {flexDirection: 'row', alignItems: 'center', gap: 8},
  where: {fontSize: type.text, color: colours.ink},
});
