/*
 * Explains one palace of a chart in a sheet while the same palace stays lit above the dimmed page.
 * One observable box holds the number of the opened palace, and both the lit copy and the sheet
 * read it. When the user follows a door to the palace where it now stands, the box changes and
 * both move there together. Closing the sheet also takes away the lit copy.
 */
import ChevronRight from 'lucide-react-native/icons/chevron-right';
import {type IObservableValue, observable, runInAction} from 'mobx';
import {observer} from 'mobx-react-lite';
import {type ReactNode, useRef, useState} from 'react';
import {type HostInstance, StyleSheet, View} from 'react-native';
import {DOORS, type QimenGuaxiang, STARS} from '../../../almanac/qimen/index.ts';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {showOverlay} from '../../ground/kit/overlay.tsx';
import {Press} from '../../ground/kit/Press.tsx';
import {Drawn} from '../../ground/kit/press/drawn.ts';
import {Sheet, showSheet} from '../../ground/kit/Sheet.tsx';
import {Sign} from '../../ground/kit/Sign.tsx';
import {firstMetrics} from '../../ground/platform/firstMetrics';
import {colours, space, type} from '../../ground/skins/look.ts';
import {JiuGong, WuXing} from '../paipan/index.ts';
import {Leading, Palaces, stemColour} from './Palaces.tsx';
import * as signs from './signs.ts';

/** Where the palaces lie in the window. */
type Place = {x: number; y: number; width: number};
/**
 * Palace numbers run from 1 to 9, so every lookup in the lists subtracts one.
 */
type Props = {chart: QimenGuaxiang; opened: IObservableValue<number>};

/** Tells what each sign of a palace means. The palace itself stays bright as long as it is in sight. */
export function showPalace(chart: QimenGuaxiang, number: number, place: Place) {
  // Lives as long as the sheet and its overlay: each call makes a new box, so a palace opened
  // later starts from its own number.
  const opened = observable.box(number);
  const lit = showOverlay(<LitPalace chart={chart} opened={opened} place={place} />, {
    place: 'fill',
    modal: false,
    dim: colours.dim,
  });
  // The sheet's own backdrop is clear because the overlay already dims the page; a second one
  // would darken the lit palace too. The overlay is not modal and is closed only from here, so
  // without onClose it would stay behind.
  showSheet(<PalaceSheet chart={chart} opened={opened} />, {dim: colours.clear, onClose: () => lit.close()});
}

/** The same palace once more, above the dim layer and exactly over the one on the page. */
const LitPalace = observer(function LitPalace({chart, opened, place: {x, y, width}}: Props & {place: Place}) {
  // The place is given in window coordinates, but absolute positions count from the layer, so the
  // layer's own origin is subtracted. With the layer at y 90 and the plate at y 300, top becomes
  // 210. Nothing is drawn until the origin has been measured, or the palace would first appear in
  // the wrong spot.
  const layer = useRef<HostInstance>(null);
  const [origin, setOrigin] = useState<{x: number; y: number}>();
  return (
    <View
      ref={layer}
      style={styles.layer}
      onLayout={() => layer.current?.measureInWindow((layerX, layerY) => setOrigin({x: layerX, y: layerY}))}
    >
      {origin && (
        <View style={{position: 'absolute', left: x - origin.x, top: y - origin.y, width}}>
          <Drawn value>
            <Palaces chart={chart} only={opened.get()} />
          </Drawn>
        </View>
      )}
    </View>
  );
});

/**
 * Every row gives a sign and what it means here. Conditions that don't hold yield false or
 * undefined, which Told leaves out.
 */
const PalaceSheet = observer(function PalaceSheet({chart: {palaces, envoy}, opened}: Props) {
  const number = opened.get();
  const {god, star, door, heaven, earth, isVoid, isHorse} = palaces[number - 1];
  // DOORS is ordered by home palace, so this is the door that belongs here, as opposed to the one
  // standing here now.
  const native = DOORS[number - 1];
  // If palace 1's own door is found at index 7, it now stands in palace 8, and the last row offers
  // to go there. Where the door is at home, that row is left out.
  const nowAt = palaces.findIndex(palace => palace.door === native) + 1;
  // The second stem, where there is one, is a guest from the centre and gets a sentence of its
  // own. Only the first is compared with the earth stem.
  const [stem, lodger] = heaven;
  return (
    <Sheet title={`${JiuGong[number - 1]}宫 · ${signs.DIRECTIONS[number - 1]}`} choices flush={false}>
      <Told sign={<Named leads={god === signs.CHIEF}>{god}</Named>}>{[signs.GODS[god]]}</Told>
      <Told sign={<Named>{star}</Named>}>
        {[
          signs.STARS[star],
          STARS[number - 1] === star && signs.AT_HOME,
          isOpposed(STARS.indexOf(star) + 1, number) && signs.OPPOSED,
        ]}
      </Told>
      <Told sign={<Named leads={door === envoy}>{door}</Named>}>
        {[
          door === envoy && signs.ENVOY,
          signs.DOORS[door],
          signs.GATE_TO_PALACE[gateToPalace(door, number)],
          isOpposed(DOORS.indexOf(door) + 1, number) && signs.OPPOSED,
        ]}
      </Told>
      <Told
        sign={
          <>
            <AdaptorText style={[styles.sign, stemColour(stem)]}>{stem}</AdaptorText>
            <AdaptorText style={[styles.sign, styles.earth]}>{earth}</AdaptorText>
          </>
        }
      >
        {[
          signs.STEMS[stem],
          stem === earth ? signs.REPEATED : signs.MEETINGS[stem + earth],
          lodger && `${lodger}从中宫寄来。`,
        ]}
      </Told>
      {isVoid && <Told sign={<AdaptorText style={styles.sign}>空</AdaptorText>}>{[signs.VOID]}</Told>}
      {isHorse && <Told sign={<AdaptorText style={styles.sign}>马</AdaptorText>}>{[signs.HORSE]}</Told>}
      {nowAt !== number && (
        <Press onPress={() => runInAction(() => opened.set(nowAt))}>
          <Told
            sign={<Named leads={native === envoy}>{native}</Named>}
            end={<Sign icon={ChevronRight} size={18} color={colours.outline} />}
          >
            {[`本宫在${JiuGong[number - 1]}，此时到了${JiuGong[nowAt - 1]}宫`]}
          </Told>
        </Press>
      )}
    </Sheet>
  );
});

/** The numbers of two palaces across from each other make ten. */
const isOpposed = (home: number, number: number) => home + number === 10;

/**
 * The door comes first, so the result is seen from its side: a door of 木 in a palace of 土 gives (4
 * - 2 + 5) % 5 = 2, hence -3, the door overcomes the palace. An unknown element counts as 0, the
 * same as equal ones.
 */
const gateToPalace = (door: string, number: number) =>
  WuXing.getRelationOfWuxing(signs.ELEMENTS.doors[door], signs.ELEMENTS.palaces[number - 1]) ?? 0;

/** As it stands in the plate. */
const Named = ({leads = false, children}: {leads?: boolean; children: string}) =>
  leads ? (
    <View style={styles.leading}>
      <Leading>{signs.signName(children)}</Leading>
    </View>
  ) : (
    <AdaptorText style={styles.sign}>{signs.signName(children)}</AdaptorText>
  );

/**
 * The texts serve as keys, so those of one row must differ from each other.
 */
const Told = ({sign, end, children}: {sign: ReactNode; end?: ReactNode; children: (string | false | undefined)[]}) => (
  <View style={styles.row}>
    <View style={styles.named}>{sign}</View>
    <View style={styles.texts}>
      {children.map(
        text =>
          !!text && (
            <AdaptorText key={text} style={styles.text}>
              {text}
            </AdaptorText>
          ),
      )}
    </View>
    {end}
  </View>
);

/** Height of the title bar. A palace that has been scrolled beneath it isn't drawn over it. */
const BAR = space.touch + (firstMetrics?.insets.top ?? 0);

/**
 * The layer starts below the bar and cuts off what reaches above it. Since its origin is measured
 * with this margin, changing BAR doesn't shift the lit palace.
 */
const styles = StyleSheet.create({
  layer: {flex: 1, marginTop: BAR, overflow: 'hidden'},
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingVertical: 10,
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderColor: colours.hairline,
  },
  named: {width: 56, alignSelf: 'flex-start', flexDirection: 'row', flexWrap: 'wrap', columnGap: 3},
  // In the plate such a sign reaches into the edge.
  leading: {paddingLeft: 4},
  sign: {fontSize: type.bar, lineHeight: 25, fontWeight: '600', color: colours.ink},
  earth: {fontWeight: '400', color: colours.soft},
  texts: {flex: 1},
  text: {fontSize: type.text, lineHeight: 25, color: colours.ink},
});
