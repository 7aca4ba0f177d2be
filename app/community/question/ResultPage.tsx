import {observer} from 'mobx-react-lite';
import {type ComponentType, type Ref, useEffect, useImperativeHandle, useRef, useState} from 'react';
import {
  type FlatList,
  type NativeScrollEvent,
  type NativeSyntheticEvent,
  ScrollView,
  type ScrollViewInstance,
  StyleSheet,
  View,
} from 'react-native';
import {QuestionList} from './QuestionList.tsx';
import {SimilarCases} from '../../charts/cases/index.ts';
import {ReportRow} from '../../money/reports/index.ts';
import {ChartGoods} from '../../money/shop/index.ts';
import {AskToo, isLyPaiPan} from '../../charts/paipan/index.ts';
import {Rows} from '../../ground/kit/Card.tsx';
import {VerticalGradient} from '../../ground/platform/VerticalGradient';
import {colours, space} from '../../ground/skins/look.ts';
import {userZyDataStore} from '../../ground/account/index.ts';
import {
  ChartCards,
  ClassicRow,
  EditDescription,
  FoldGuaxiang,
  FoldGuaxiangAction,
  OtherChart,
} from '../../charts/result/index.ts';
import {resultPlaces} from './places.ts';
import type {ResultPageHandler} from '../../charts/result/index.ts';

/** So far down the reader has left the chart, and so far up they are back at it: between the two nothing changes. */
const AWAY = {from: 150, to: 45};

/** A folded chart is as high, and takes the place of the last of the whole one. */
const FOLDED = 64;
/** Its head once it is unfolded, with a question of two lines. */
const OPENED = 88;

/** Of a picture: with a longer one phones run out of memory. */
const LONGEST = 2700;

export type ResultPageRef = {toTop(): void};

type Props = {page: ResultPageHandler; ref?: Ref<ResultPageRef>; onScroll(y: number): void};

/** A chart with everything that belongs to it, one below the other, and the answers where it has been saved. */
export const ResultPage = observer(function ResultPage({page, ref, onScroll}: Props) {
  const [isFolded, fold] = useState(false);
  const [isAway, setAway] = useState(false);
  const [card] = useState(() => new FoldGuaxiangAction());
  /** What the bar at the foot leaves: whoever writes there looks the chart up meanwhile. */
  const [room, setRoom] = useState(Infinity);
  const end = useRef(Infinity);
  const plain = useRef<ScrollViewInstance>(null);
  const list = useRef<FlatList<any>>(null);
  useImperativeHandle(ref, () => ({
    toTop() {
      toOffset(0, true);
    },
  }));
  const place = useRef(0);
  const {isPictured, stretchedTo} = page;
  useEffect(() => {
    // The reader comes back to where they were.
    if (isPictured) return () => void toOffset(place.current);
  }, [isPictured]);
  const toOffset = (y: number, animated = false) => {
    plain.current?.scrollTo({y, animated});
    list.current?.scrollToOffset({offset: y, animated});
  };
  const scroll = {
    onContentSizeChange: (_: number, height: number) => page.measured(height),
    scrollEventThrottle: 50,
    onScroll({nativeEvent}: NativeSyntheticEvent<NativeScrollEvent>) {
      const {y} = nativeEvent.contentOffset;
      if (!page.isPictured) place.current = y;
      fold(y > end.current - FOLDED);
      setAway(was => y > AWAY.from || (was && y >= AWAY.to));
      onScroll(y);
    },
  };
  const isLy = isLyPaiPan(page.paipan.paiPanTypeId);
  const {offerStanding, oneToOne, offerPlaces, unifyFeedbackPage} = resultPlaces.use;
  const chart = (
    <>
      <View
        ref={view => void (page.captureView = view)}
        collapsable={false}
        style={styles.captured}
        onLayout={({nativeEvent}) => void (end.current = nativeEvent.layout.height)}
      >
        {isLy ? <ChartCards page={page} /> : <OtherChart page={page} />}
      </View>
      {!isPictured && (
        <>
          <Place of={offerStanding} page={page} />
          <Place of={oneToOne} page={page} />
          <Place of={offerPlaces} page={page} />
          <ReportRow page={page} />
          <SimilarCases page={page} />
        </>
      )}
      {isLy && !isPictured && (
        <Rows>
          <ClassicRow guaxiang={page.data.guaxiang} />
        </Rows>
      )}
      {/* What its owner has written about a chart that isn't open to all is not for everybody either. */}
      {(!isPictured || page.paipan.isOpen) && (
        <>
          <EditDescription page={page} />
          <Place of={unifyFeedbackPage} page={page} />
        </>
      )}
      {!isPictured && <ChartGoods page={page} />}
    </>
  );
  return (
    <View
      ref={view => void (page.pageView = view)}
      collapsable={false}
      onLayout={({nativeEvent}) => setRoom(nativeEvent.layout.height)}
      style={stretchedTo ? [styles.stretched, {height: Math.min(stretchedTo, LONGEST)}] : styles.page}
    >
      {page.isSave ? (
        <QuestionList page={page} ref={list} chart={chart} height={room} onLead={card.fold} {...scroll} />
      ) : (
        <ScrollView ref={plain} contentContainerStyle={styles.content} {...scroll}>
          {chart}
        </ScrollView>
      )}
      {stretchedTo > LONGEST && (
        <VerticalGradient
          style={styles.end}
          stops={[
            [`${colours.ground}00`, 0],
            [colours.ground, 1],
          ]}
        />
      )}
      {isFolded && !isPictured && (
        <View style={styles.folded}>
          <FoldGuaxiang data={page.data} room={room - OPENED} action={card} />
        </View>
      )}
      {/* Masters come to answer. */}
      {isLy && isAway && !isPictured && !page.isOwner && !userZyDataStore.isPassExam() && <AskToo {...page.paipan} />}
    </View>
  );
});

type PlaceProps = {of: ComponentType<{page: ResultPageHandler}> | undefined; page: ResultPageHandler};

const Place = ({of: Feature, page}: PlaceProps) => (Feature ? <Feature page={page} /> : null);

const styles = StyleSheet.create({
  page: {flex: 1},
  stretched: {backgroundColor: colours.ground},
  captured: {backgroundColor: colours.ground, paddingBottom: space.margin, marginBottom: -space.margin},
  end: {position: 'absolute', left: 0, right: 0, bottom: 0, height: 120},
  content: {paddingBottom: space.margin},
  folded: {position: 'absolute', top: 0, left: 0, right: 0, boxShadow: `0 2px 8px ${colours.shadow}`},
});
