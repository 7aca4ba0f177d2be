/*
 * Draws the nine palaces of a chart as a plate of three by three cells, each with its god, star,
 * door and stems. The numbers are walked in the order of the page, and each picks its palace by
 * number minus one. The page can let cells be pressed; the sheet about a palace draws the plate
 * again with a single cell visible. Because hidden cells keep their room, that copy lies exactly
 * over the first plate.
 */
import {observer} from 'mobx-react-lite';
import {StyleSheet, View} from 'react-native';
import type {Palace, QimenGuaxiang} from '../../../almanac/qimen/index.ts';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Press} from '../../ground/kit/Press.tsx';
import {FontSizeStore} from '../../ground/shell/FontSizeStore.ts';
import {spellsSigns} from '../../ground/shell/I18n.ts';
import {elementColours} from '../../ground/skins/elements.ts';
import {colours, type} from '../../ground/skins/look.ts';
import {JiuGong, tianGan} from '../paipan/index.ts';
import {CHIEF, ON_PAGE, signName} from './signs.ts';

/**
 * The number of the middle palace, which gets a cell of its own kind.
 */
const CENTRE = 5;

/**
 * A stem takes the colour of its element: 丙 belongs to 火. A text that is no stem gets the colour
 * of 土 instead of failing.
 */
export const stemColour = (stem: string) => ({
  color: elementColours[tianGan.find(({name}) => name === stem)?.wuxing ?? '土'],
});

/**
 * With only set, the plate's own border turns clear but keeps its width, so the visible cell
 * doesn't move by a pixel.
 */
type Props = {
  chart: QimenGuaxiang;
  /** Leaves the others out, and each palace at its place. */
  only?: number;
  /**
   * Without it the cells still render as pressable, but a press does nothing.
   */
  onPress?(number: number): void;
};

/** The nine palaces as they are printed, the south above. */
export const Palaces = ({chart: {palaces, envoy}, only, onPress}: Props) => (
  <View style={[styles.plate, only !== undefined && {borderColor: colours.clear}]}>
    {ON_PAGE.map(number => (
      <PalaceCell
        key={number}
        number={number}
        palace={palaces[number - 1]}
        envoy={envoy}
        isHidden={only !== undefined && only !== number}
        onPress={onPress}
      />
    ))}
  </View>
);

type CellProps = Pick<Props, 'onPress'> & {number: number; palace: Palace; envoy: string; isHidden: boolean};

/**
 * Font size and spelling are read here, inside the observer, as the plate around it is a plain
 * component.
 */
const PalaceCell = observer(function PalaceCell({number, palace, envoy, isHidden, onPress}: CellProps) {
  const {god, star, door, heaven, earth, isVoid, isHorse} = palace;
  const name = JiuGong[number - 1];
  // Words need more room than signs: the mark moves to where they are short.
  const isSpelled = spellsSigns();
  // False is ignored in a list of styles. Where it is set, it stands after the sign's own style,
  // so that its smaller size wins.
  const spelled = isSpelled && styles.spelled;
  // The cell of the chief god and that of the envoy door are tinted, and the sign itself is set
  // off by Leading. Both may fall on one palace.
  const [leads, serves] = [god === CHIEF, door === envoy];
  // Hiding works by opacity: leaving the cell out would make the remaining ones flow into its
  // place.
  const look = [
    styles.cell,
    {
      // The largest signs need all of the cell, or they would break.
      paddingHorizontal: FontSizeStore.fontS > 0 ? 4 : 8,
      backgroundColor: leads || serves ? colours.accentSoft : colours.card,
    },
    isHidden && styles.hidden,
  ];
  // The centre shows only its earth stem and the note 寄坤, and can't be pressed. Its two empty
  // lines give it the same three lines as its neighbours. This branch has to return before the
  // label and the cell with god, star and door are built.
  if (number === CENTRE)
    return (
      <View style={look}>
        <Line />
        <Line />
        <Line start="寄坤" end={earth} />
      </View>
    );
  // Read aloud in place of the single signs: the full names rather than what signName makes of
  // them. Void and horse are false where they don't apply, and the filter drops them.
  const label = [name, god, star, heaven, door, earth, isVoid && '空亡', isHorse && '驿马'].filter(Boolean).join('，');
  return (
    // Pictures of the chart leave buttons out.
    <Press role="link" aria-label={label} style={look} onPress={() => onPress?.(number)}>
      <View style={styles.line}>
        {leads ? <Leading>{god}</Leading> : <AdaptorText style={[styles.god, spelled]}>{signName(god)}</AdaptorText>}
        <View style={styles.marks}>
          {isVoid && !isSpelled && <Mark>空</Mark>}
          <AdaptorText style={styles.name}>{name}</AdaptorText>
        </View>
      </View>
      <View style={styles.line}>
        <AdaptorText style={[styles.star, spelled]}>{signName(star)}</AdaptorText>
        {isVoid && isSpelled && <Mark>空</Mark>}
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

/**
 * Empty texts by default, so that a bare Line merely fills its height.
 */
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

/** A sign that leads the chart. */
export const Leading = ({children}: {children: string}) => (
  <View style={[styles.leading, {backgroundColor: colours.accentStrong}]}>
    <AdaptorText style={styles.onLeading}>{children}</AdaptorText>
  </View>
);

/**
 * Least height of a line. Three of them and twice 8 of padding make a cell at least 106 high
 * before its border, whether or not its lines hold any text.
 */
const LINE = 30;

/**
 * The plate draws the top and left edges and each cell its right and bottom ones, so neighbours
 * share a single line. Three widths of 33.333% stay just below the whole; anything over a third
 * would wrap the last cell. Leading's negative margin cancels its padding, which keeps its text
 * flush with the plain signs.
 */
const styles = StyleSheet.create({
  plate: {flexDirection: 'row', flexWrap: 'wrap', borderTopWidth: 1, borderLeftWidth: 1, borderColor: colours.outline},
  cell: {
    width: '33.333%',
    paddingVertical: 8,
    justifyContent: 'flex-start',
    borderRightWidth: 1,
    borderBottomWidth: 1,
    borderColor: colours.outline,
  },
  hidden: {opacity: 0},
  line: {flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', columnGap: 4, minHeight: LINE},
  god: {fontSize: type.text, color: colours.soft},
  name: {fontSize: type.side, color: colours.faint},
  star: {fontSize: type.bar, color: colours.ink},
  /** A palace with a lodger has two of them, which are long where they are spelled. */
  stems: {
    flexShrink: 1,
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'flex-end',
    alignItems: 'baseline',
    columnGap: 3,
  },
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
});
