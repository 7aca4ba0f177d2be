import {observer} from 'mobx-react-lite';
import {type Ref, useEffect, useImperativeHandle, useRef, useState} from 'react';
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
import {isLyPaiPan} from '../../charts/paipan/index.ts';
import {
  ChartCards,
  DescriptionEditor,
  ChartBody,
  FoldGuaxiang,
  FoldGuaxiangAction,
  LyGuaxiang,
  Notes,
  OtherChart,
  WholeChart,
} from '../../charts/result/index.ts';
import {userZyDataStore} from '../../ground/account/index.ts';
import {inFront} from '../../ground/kit/Press.tsx';
import {Words} from '../../ground/kit/Words.tsx';
import {VerticalGradient} from '../../ground/platform/VerticalGradient';
import {t} from '../../ground/shell/I18n.ts';
import {colours, space} from '../../ground/skins/look.ts';
import {HelpCard} from './Asking.tsx';
import {inNeed, isHelped, isSilent} from './cardOf.ts';
import {FirstReading} from './FirstReading.tsx';
import {more} from './more.ts';
import {offerOf} from './Offer.ts';
import {threadOf} from './Thread.ts';
import type {ResultPageHandler} from '../../charts/result/index.ts';

/** A folded chart is as high, and takes the place of the last of the whole one. */
const FOLDED = 64;
/** Less than that shows no whole chart. */
const WHOLE = 440;
/** Its head once it is unfolded, with a question of two lines. */
const OPENED = 88;

/** The longest picture: with a longer one phones run out of memory. */
const LONGEST = 2700;

export type ResultPageRef = {toTop(): void};

type Props = {page: ResultPageHandler; ref?: Ref<ResultPageRef>; onScroll(y: number): void};

/** A chart with everything that belongs to it, one below the other, and the answers where it has been saved. */
export const ResultPage = observer(function ResultPage({page, ref, onScroll}: Props) {
  const [isFolded, setFolded] = useState(false);
  const [card] = useState(() => new FoldGuaxiangAction());
  /** The room above the bar at the foot: a user who writes there looks the chart up meanwhile. */
  const [room, setRoom] = useState(Infinity);
  /** The height of the folded chart, which lies over what is below as soon as it is unfolded. */
  const [bar, setBar] = useState(FOLDED);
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
      setFolded(y > end.current - FOLDED);
      onScroll(y);
    },
  };
  const isLy = isLyPaiPan(page.paipan.paiPanTypeId);
  /** Readers of a question come for the answers, masters for the chart. A chart that was put to nobody is all there is. */
  const isOpen = !page.isPaipanType || isPictured || userZyDataStore.isPassExam();
  /** Saved charts have all of it. */
  const answer = !page.isSave && !isPictured && <FirstReading page={page} />;
  const need = isPictured || !isHelped(page) ? undefined : inNeed(page);
  const chart = (
    <>
      {need?.isClear && <HelpCard inNeed={need} paipan={page.paipan} answer={page.answerCard} />}
      <View
        ref={view => void (page.captureView = isOpen ? view : null)}
        collapsable={false}
        style={isOpen && styles.captured}
        onLayout={({nativeEvent: {layout}}) => void (end.current = isOpen ? layout.y + layout.height : 0)}
      >
        {isOpen && isLy && <ChartCards page={page} />}
        {/* Its figure would be longer than the screen. */}
        {isOpen && !isLy && (
          <OtherChart page={page} isSilent={isSilent(page.paipan)}>
            {answer}
          </OtherChart>
        )}
      </View>
      {/* The owner's notes on a chart that isn't open to all are not for everybody either. */}
      {isOpen && (!isPictured || page.paipan.isOpen) && <Notes page={page} />}
    </>
  );
  // A master who writes an answer reads it off the lines: the keyboard leaves room for the small chart alone.
  const isWriting = isLy && page.isSave && threadOf(page).pen.writing?.kind === 'joinDisscuss';
  const isAnswered = isWriting && (isFolded || room < WHOLE);
  const fold = isAnswered ? (
    <View style={styles.small}>
      <LyGuaxiang isMiniGuaXiang Data={page.data.guaxiang} paipanId={page.paipanId} />
    </View>
  ) : (
    <FoldGuaxiang
      data={page.data}
      room={room - OPENED}
      action={card}
      isHead={!isOpen}
      note={offerOf(page).note}
      reward={isOpen && !page.isOwner && !offerOf(page).isFull}
    >
      {!isOpen ? (
        <>
          {isLy ? <WholeChart page={page} question={false} /> : <ChartBody data={page.data} />}
          <View style={styles.notes}>
            <Notes page={page} />
          </View>
        </>
      ) : undefined}
    </FoldGuaxiang>
  );
  return (
    <View
      ref={view => void (page.pageView = view)}
      collapsable={false}
      onLayout={({nativeEvent}) => setRoom(nativeEvent.layout.height)}
      style={stretchedTo ? [styles.stretched, {height: Math.min(stretchedTo, LONGEST)}] : styles.page}
    >
      {!isOpen && <View style={{height: bar}} />}
      {(isFolded || !isOpen || isAnswered) && !isPictured && (
        <View
          style={[styles.folded, (isFolded || isAnswered || card.showGuaxiang) && styles.above]}
          onLayout={({nativeEvent}) => !card.showGuaxiang && !isAnswered && setBar(nativeEvent.layout.height)}
        >
          {fold}
        </View>
      )}
      {page.isSave ? (
        <QuestionList
          page={page}
          ref={list}
          chart={chart}
          height={isOpen ? room : room - bar}
          covered={isOpen ? FOLDED : 0}
          onLead={card.fold}
          {...scroll}
        />
      ) : (
        <ScrollView ref={plain} contentContainerStyle={styles.content} {...scroll}>
          {chart}
          {isLy && answer}
          {!isPictured && <Words title={t('bus.question.more')} words={more(page)} />}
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
      <DescriptionEditor page={page} />
    </View>
  );
});

const styles = StyleSheet.create({
  page: {flex: 1},
  stretched: {backgroundColor: colours.ground},
  captured: {backgroundColor: colours.ground, paddingBottom: space.margin, marginBottom: -space.margin},
  end: {position: 'absolute', left: 0, right: 0, bottom: 0, height: 120},
  content: {paddingBottom: space.margin},
  // It is read first, and lies over what comes later.
  folded: {...inFront, position: 'absolute', top: 0, left: 0, right: 0},
  // In line with the chart, and not with a card in it.
  notes: {marginHorizontal: -space.margin - space.padding},
  small: {paddingHorizontal: space.padding, paddingVertical: 8, backgroundColor: colours.card},
  above: {boxShadow: `0 2px 8px ${colours.shadow}`},
});
