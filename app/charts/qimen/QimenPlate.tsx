import {observer} from 'mobx-react-lite';
import {StyleSheet, View} from 'react-native';
import type {Palace, QimenGuaxiang} from '../../../almanac/qimen/index.ts';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Press} from '../../ground/kit/Press.tsx';
import {spellsSigns} from '../../ground/shell/I18n.ts';
import {elementColours} from '../../ground/skins/elements.ts';
import {colours, type} from '../../ground/skins/look.ts';
import {JiuGong, tianGan} from '../paipan/index.ts';
import {showPalace} from './PalaceSheet.tsx';
import {ON_PAGE, signName} from './signs.ts';

const CENTRE = 5;
const CHIEF = '值符';
const PILLARS = ['年', '月', '日', '时'];

export const stemColour = (stem: string) => ({
  color: elementColours[tianGan.find(({name}) => name === stem)?.wuxing ?? '土'],
});

/** The nine palaces of a chart, as they are printed: the south above. A press on one tells what stands in it. */
export const QimenPlate = observer(function QimenPlate({chart}: {chart: QimenGuaxiang}) {
  const {yang, ju, term, chief, envoy, sizhuGan, sizhuZhi, palaces} = chart;
  const isSpelled = spellsSigns();
  const whereIs = (isIt: (palace: Palace) => boolean) => JiuGong[palaces.findIndex(isIt)];
  return (
    <View>
      <View style={[styles.head, isSpelled && styles.stacked]}>
        <View style={isSpelled ? undefined : styles.series}>
          <AdaptorText role="heading" style={styles.number}>{`${yang ? '阳遁' : '阴遁'}${NUMBERS[ju]}局`}</AdaptorText>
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
      <View style={styles.plate}>
        {ON_PAGE.map(number => (
          <PalaceCell
            key={number}
            name={JiuGong[number - 1]}
            palace={palaces[number - 1]}
            envoy={envoy}
            onPress={number === CENTRE ? undefined : () => showPalace(chart, number)}
          />
        ))}
      </View>
      <View style={styles.leaders}>
        <Leader name={CHIEF}>{`${signName(chief)}在${whereIs(({god}) => god === CHIEF)}`}</Leader>
        <Leader name="值使">{`${signName(envoy)}在${whereIs(({door}) => door === envoy)}`}</Leader>
      </View>
    </View>
  );
});

const NUMBERS = '零一二三四五六七八九';

type CellProps = {name: string; palace: Palace; envoy: string; onPress?(): void};

const PalaceCell = observer(function PalaceCell({name, palace, envoy, onPress}: CellProps) {
  const {god, star, door, heaven, earth, isVoid, isHorse} = palace;
  // Words need more room than signs.
  const spelled = spellsSigns() && styles.spelled;
  const [leads, serves] = [god === CHIEF, door === envoy];
  if (!onPress)
    return (
      <View style={styles.cell}>
        <Line />
        <Line />
        <Line start="寄坤" end={earth} />
      </View>
    );
  const label = [name, god, star, heaven, door, earth, isVoid && '空亡', isHorse && '驿马'].filter(Boolean).join('，');
  return (
    <Press
      aria-label={label}
      style={[styles.cell, (leads || serves) && {backgroundColor: colours.accentSoft}]}
      onPress={onPress}
    >
      <View style={styles.line}>
        {leads ? <Leading>{god}</Leading> : <AdaptorText style={[styles.god, spelled]}>{signName(god)}</AdaptorText>}
        <View style={styles.marks}>
          {isVoid && <Mark>空</Mark>}
          <AdaptorText style={styles.name}>{name}</AdaptorText>
        </View>
      </View>
      <View style={styles.line}>
        <AdaptorText style={[styles.star, spelled]}>{signName(star)}</AdaptorText>
        <View style={styles.stems}>
          {[...heaven].map((stem, place) => (
            <AdaptorText key={stem} style={[place ? styles.lodger : styles.heaven, spelled, stemColour(stem)]}>
              {stem}
            </AdaptorText>
          ))}
        </View>
      </View>
      <View style={styles.line}>
        {serves ? (
          <Leading>{signName(door)}</Leading>
        ) : (
          <AdaptorText style={[styles.door, spelled]}>{signName(door)}</AdaptorText>
        )}
        <View style={styles.marks}>
          {isHorse && <Mark>马</Mark>}
          <AdaptorText style={[styles.earth, spelled]}>{earth}</AdaptorText>
        </View>
      </View>
    </Press>
  );
});

const Line = ({start = '', end = ''}) => (
  <View style={styles.line}>
    <AdaptorText style={styles.name}>{start}</AdaptorText>
    <AdaptorText style={[styles.earth, spellsSigns() && styles.spelled]}>{end}</AdaptorText>
  </View>
);

const Mark = ({children}: {children: string}) => (
  <View style={styles.mark}>
    <AdaptorText asWritten={spellsSigns()} style={styles.small}>
      {children}
    </AdaptorText>
  </View>
);

export const Leading = ({children}: {children: string}) => (
  <View style={[styles.leading, {backgroundColor: colours.accentStrong}]}>
    <AdaptorText style={styles.onLeading}>{children}</AdaptorText>
  </View>
);

const Leader = ({name, children}: {name: string; children: string}) => (
  <View style={styles.leader}>
    <Leading>{name}</Leading>
    <AdaptorText style={styles.where}>{children}</AdaptorText>
  </View>
);

const LINE = 30;

const styles = StyleSheet.create({
  head: {flexDirection: 'row', alignItems: 'center', paddingHorizontal: 6, paddingBottom: 10},
  stacked: {flexDirection: 'column', alignItems: 'stretch', gap: 8},
  series: {flex: 1},
  pillars: {flexDirection: 'row', justifyContent: 'space-between'},
  number: {fontSize: type.title, lineHeight: 26, fontWeight: '600', color: colours.ink},
  note: {fontSize: type.side, lineHeight: 20, color: colours.soft},
  pillar: {alignItems: 'center', minWidth: 48},
  pair: {fontSize: type.bar, lineHeight: 26, fontWeight: '600', color: colours.ink},
  plate: {flexDirection: 'row', flexWrap: 'wrap', borderTopWidth: 1, borderLeftWidth: 1, borderColor: colours.outline},
  cell: {
    width: '33.333%',
    padding: 8,
    justifyContent: 'flex-start',
    borderRightWidth: 1,
    borderBottomWidth: 1,
    borderColor: colours.outline,
  },
  line: {flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', minHeight: LINE},
  god: {fontSize: type.text, color: colours.soft},
  name: {fontSize: type.side, color: colours.faint},
  star: {fontSize: type.bar, color: colours.ink},
  stems: {flexDirection: 'row', alignItems: 'baseline', columnGap: 2},
  spelled: {fontSize: type.side},
  heaven: {fontSize: type.sign, fontWeight: '600'},
  lodger: {fontSize: type.text, fontWeight: '600'},
  door: {fontSize: type.bar, fontWeight: '600', color: colours.ink},
  earth: {fontSize: type.bar, color: colours.soft},
  marks: {flexDirection: 'row', alignItems: 'center', gap: 4},
  mark: {borderWidth: 1, borderRadius: 4, paddingHorizontal: 2, borderColor: colours.outline},
  small: {fontSize: type.caption, lineHeight: 15, color: colours.soft},
  leading: {alignSelf: 'center', marginLeft: -4, paddingHorizontal: 4, borderRadius: 6},
  onLeading: {fontSize: type.text, lineHeight: 24, fontWeight: '600', color: colours.onStrong},
  leaders: {flexDirection: 'row', flexWrap: 'wrap', columnGap: 24, rowGap: 8, paddingTop: 12, paddingHorizontal: 8},
  leader: {flexDirection: 'row', alignItems: 'center', gap: 8},
  where: {fontSize: type.text, color: colours.ink},
});
