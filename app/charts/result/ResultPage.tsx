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
import {Button} from '../../ground/kit/Button.tsx';
import {Card} from '../../ground/kit/Card.tsx';
import {Overlaid} from '../../ground/kit/overlay.tsx';
import {Press} from '../../ground/kit/Press.tsx';
import {Sign} from '../../ground/kit/Sign.tsx';
import {colours, space} from '../../ground/skins/look.ts';
import {FoldGuaxiang} from './card/FoldGuaxiang.tsx';
import {ChartTools} from './ChartTools.tsx';
import {EditDescription} from './EditDescription.tsx';
import {GuaxiangCover} from './guaxiang/GuaxiangCover.tsx';
import {LyGuaxiang} from './guaxiang/LyGuaxiang.tsx';
import {FoldGuaxiang as PaipanInfo} from './info/FoldGuaxiang.tsx';
import {OfferLabel} from './OfferLabel.tsx';
import {resultPlaces} from './places.ts';
import {showCompletePanDataModal} from './question/CompletePanDataModal.tsx';
import type {ResultPageHandler} from './ResultPageHandler.ts';
import {UserInfo} from './UserInfo.tsx';

/** From here on the chart has left the screen, and a button brings it back for a look. */
const COVER_FROM = 350;

type Props = {page: ResultPageHandler; ref?: Ref<ScrollViewInstance>; onScroll(y: number): void};

/** A chart with everything that belongs to it, one below the other. */
export const ResultPage = observer(function ResultPage({page, ref, onScroll}: Props) {
  const [isCoverOffered, offerCover] = useState(false);
  const scroll = ({nativeEvent}: NativeSyntheticEvent<NativeScrollEvent>) => {
    const {y} = nativeEvent.contentOffset;
    if (y !== COVER_FROM) offerCover(y > COVER_FROM);
    onScroll(y);
  };
  const isLy = isLyPaiPan(page.paipan.paiPanTypeId);
  const {similarPaipan, guaxiangAssist, unifyFeedbackPage, CommodityRecommend, OneToOne, StickyArea, replyPage} =
    resultPlaces.use;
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

const Place = ({of: Feature, page}: PlaceProps) => (Feature ? <Feature page={page} /> : null);

const Chart = observer(function Chart({page}: {page: ResultPageHandler}) {
  const {paipan, guaxiang, isHideGZInfo} = page.data;
  const {paipantype, offerState, offerAmount} = paipan;
  const lacksQuestion = page.isSave && page.isOwner && !paipan.desc;
  return (
    <>
      <Card style={styles.card}>
        <UserInfo paipan={paipan} isHideGZInfo={isHideGZInfo} />
        <View>
          <PaipanInfo
            paipan={paipan}
            guaxiang={guaxiang}
            isHideGZInfo={isHideGZInfo}
            corner={page.isPaipanType ? 44 : 0}
          />
          {/* Made anew for another offer: a label keeps what it was made with. */}
          <OfferLabel
            key={`${paipantype} ${offerState} ${offerAmount}`}
            paiPanType={paipantype}
            offerState={offerState}
            money={offerAmount}
            offerViewStyle={styles.offer}
          />
        </View>
        {lacksQuestion && (
          <Button kind="soft" style={styles.complete} onPress={() => showCompletePanDataModal(paipan)}>
            补充所问之事
          </Button>
        )}
      </Card>
      <Card style={styles.card}>
        <LyGuaxiang Data={guaxiang} />
        <ChartTools guaxiang={guaxiang} paipanId={page.paipanId} copyPaiPanInfo={page.copyPaiPanInfo} />
      </Card>
    </>
  );
});

/** Shows the chart above what is being read. */
function CoverButton({page}: {page: ResultPageHandler}) {
  const [isOpen, open] = useState(false);
  const {guaxiang, paipan} = page.data;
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

const styles = StyleSheet.create({
  page: {flex: 1},
  captured: {backgroundColor: colours.ground, paddingBottom: space.margin, marginBottom: -space.margin},
  // The last lines can be scrolled out from beneath the button that lies over them.
  content: {paddingBottom: 76},
  offer: {position: 'absolute', top: -4, right: -6, width: 48},
  complete: {justifyContent: 'center', marginTop: 12},
  card: {padding: 12},
  cover: {
    position: 'absolute',
    right: 16,
    bottom: 16,
    width: 48,
    height: 48,
    borderRadius: 24,
    alignItems: 'center',
    backgroundColor: colours.card,
    boxShadow: '0 2px 10px #1F232926',
  },
});
