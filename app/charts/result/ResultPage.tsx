/*
 * Lays out the page of a chart as one scrolling column: the chart first, then the owner's notes
 * and the features that fill resultPlaces. Charts of the Ly type get the full layout with
 * question, pillars and tools; others get a folded one. Parts share the ResultPageHandler and draw
 * anew as it changes. The scroll position goes to the caller and also decides whether a button for
 * looking at the chart again is offered.
 */
import ScrollText from 'lucide-react-native/icons/scroll-text';
import {observer} from 'mobx-react-lite';
import {type ComponentType, type Ref, useState} from 'react';
import {
  type NativeScrollEvent,
  type NativeSyntheticEvent,
  ScrollView,
  type ScrollViewInstance,
  StyleSheet,
  View,
} from 'react-native';
import {isLyPaiPan} from '../paipan/index.ts';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Card} from '../../ground/kit/Card.tsx';
import {Overlaid} from '../../ground/kit/overlay.tsx';
import {Press} from '../../ground/kit/Press.tsx';
import {Sign} from '../../ground/kit/Sign.tsx';
import {colours, space, type} from '../../ground/skins/look.ts';
import {FoldGuaxiang} from './card/FoldGuaxiang.tsx';
import {ChartTools} from './ChartTools.tsx';
import {EditDescription} from './EditDescription.tsx';
import {GuaxiangCover} from './guaxiang/GuaxiangCover.tsx';
import {LyGuaxiang} from './guaxiang/LyGuaxiang.tsx';
import {Pillars} from './guaxiang/Pillars.tsx';
import {missingOf} from './info/about.ts';
import {PaiPanInfo} from './info/PaiPanInfo.tsx';
import {OfferLabel} from './OfferLabel.tsx';
import {resultPlaces} from './places.ts';
import {showCompletePanDataModal} from './question/CompletePanDataModal.tsx';
import type {ResultPageHandler} from './ResultPageHandler.ts';
import {UserInfo} from './UserInfo.tsx';

/** From here on the chart has left the screen, and a button brings it back for a look. */
const COVER_FROM = 350;

/**
 * onScroll gets the vertical offset with each scroll event, and ref reaches the ScrollView itself,
 * so a caller can scroll the page.
 */
type Props = {page: ResultPageHandler; ref?: Ref<ScrollViewInstance>; onScroll(y: number): void};

/** A chart with everything that belongs to it, one below the other. */
export const ResultPage = observer(function ResultPage({page, ref, onScroll}: Props) {
  const [isCoverOffered, offerCover] = useState(false);
  const scroll = ({nativeEvent}: NativeSyntheticEvent<NativeScrollEvent>) => {
    const {y} = nativeEvent.contentOffset;
    // Exactly at 350 the button stays as it was; at 351 it appears and at 349 it goes. Setting the
    // same value again while scrolling on changes nothing.
    if (y !== COVER_FROM) offerCover(y > COVER_FROM);
    onScroll(y);
  };
  const isLy = isLyPaiPan(page.paipan.paiPanTypeId);
  // Places that no feature has filled are undefined here, and Place draws nothing for them.
  const {similarPaipan, guaxiangAssist, unifyFeedbackPage, CommodityRecommend, OneToOne, StickyArea, replyPage} =
    resultPlaces.use;
  // The handler is given the view around the chart as captureView and gets null when that view
  // unmounts. The void keeps the ref callback from returning the view, which React could take for
  // a cleanup. With collapsable off the native view remains on Android, where a view that only
  // does layout may be removed.
  return (
    <View style={styles.page}>
      <ScrollView ref={ref} onScroll={scroll} scrollEventThrottle={50} contentContainerStyle={styles.content}>
        <View ref={view => void (page.captureView = view)} collapsable={false} style={styles.captured}>
          {isLy ? <Chart page={page} /> : <FoldGuaxiang data={page.data} />}
        </View>
        <Place of={similarPaipan} page={page} />
        <Place of={guaxiangAssist} page={page} />
        <EditDescription page={page} />
        <Place of={unifyFeedbackPage} page={page} />
        <Place of={CommodityRecommend} page={page} />
        <Place of={OneToOne} page={page} />
        <Place of={StickyArea} page={page} />
        <Place of={replyPage} page={page} />
      </ScrollView>
      {isLy && isCoverOffered && <CoverButton page={page} />}
    </View>
  );
});

type PlaceProps = {of: ComponentType<{page: ResultPageHandler}> | undefined; page: ResultPageHandler};

/**
 * The prop is renamed to a capital letter because JSX reads a lowercase tag as a built-in element.
 */
const Place = ({of: Feature, page}: PlaceProps) => (Feature ? <Feature page={page} /> : null);

const Chart = observer(function Chart({page}: {page: ResultPageHandler}) {
  const {paipan, guaxiang, isHideGZInfo} = page.data;
  const {paipantype, offerState, offerAmount} = paipan;
  // The pillars have their place in the head card, so LyGuaxiang below is told to leave them out.
  return (
    <>
      <Card style={styles.head}>
        <UserInfo paipan={paipan} isHideGZInfo={isHideGZInfo} />
        <PaiPanInfo
          paipan={paipan}
          guaxiang={guaxiang}
          isHideGZInfo={isHideGZInfo}
          corner={
            // Made anew for another offer: a label keeps what it was made with.
            <OfferLabel
              key={`${paipantype} ${offerState} ${offerAmount}`}
              paiPanType={paipantype}
              offerState={offerState}
              money={offerAmount}
            />
          }
        >
          <Complete page={page} />
        </PaiPanInfo>
        <View style={styles.pillars}>
          <Pillars guaxiang={guaxiang} />
        </View>
      </Card>
      <Card style={styles.chart}>
        <LyGuaxiang Data={guaxiang} pillars={false} />
        <ChartTools guaxiang={guaxiang} paipanId={page.paipanId} copyPaiPanInfo={page.copyPaiPanInfo} />
      </Card>
    </>
  );
});

/** Lets the owner of a saved chart add what its question lacks. */
const Complete = observer(function Complete({page}: {page: ResultPageHandler}) {
  const {isSave, isOwner, paipan} = page;
  const missing = missingOf(paipan);
  // An unsaved chart, a reader who is not the owner and a complete question all get no link.
  // Otherwise it names what is lacking: missing sex and age read "补充性别、年龄".
  if (!isSave || !isOwner || !missing.length) return null;
  return (
    <Press reach={12} onPress={() => showCompletePanDataModal(paipan)}>
      <AdaptorText style={styles.complete}>补充{missing.join('、')}</AdaptorText>
    </Press>
  );
});

/** Shows the chart above what is being read. */
function CoverButton({page}: {page: ResultPageHandler}) {
  const [isOpen, open] = useState(false);
  const {guaxiang, paipan} = page.data;
  // The overlay exists only while it is open, and dismissing it unmounts the cover. The page
  // beneath keeps its scroll position.
  return (
    <>
      <Press aria-label="看卦象" style={styles.cover} onPress={() => open(true)}>
        <Sign icon={ScrollText} size={22} color={colours.accent} />
      </Press>
      {isOpen && (
        <Overlaid onDismiss={() => open(false)}>
          <GuaxiangCover Data={guaxiang} title22={paipan.desc} />
        </Overlaid>
      )}
    </>
  );
}

/**
 * The captured part has a margin inside its lower edge, so a picture of it does not end hard at
 * the card. The equal negative margin takes that space back on the page. The button reaches 16 +
 * 48 = 64 up from the bottom, so the 76 of padding leaves 12 clear above it.
 */
const styles = StyleSheet.create({
  page: {flex: 1},
  captured: {backgroundColor: colours.ground, paddingBottom: space.margin, marginBottom: -space.margin},
  // The last lines can be scrolled out from beneath the button that lies over them.
  content: {paddingBottom: 76},
  head: {paddingHorizontal: space.margin, paddingVertical: 14},
  pillars: {marginTop: 12},
  complete: {fontSize: type.side, lineHeight: 20, color: colours.accentStrong},
  chart: {padding: space.margin},
  cover: {
    position: 'absolute',
    right: 16,
    bottom: 16,
    width: 48,
    height: 48,
    borderRadius: 24,
    alignItems: 'center',
    backgroundColor: colours.card,
    boxShadow: `0 2px 10px ${colours.ink}26`,
  },
});
