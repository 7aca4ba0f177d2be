import {observer} from 'mobx-react-lite';
import {type Ref, useImperativeHandle, useState} from 'react';
import {ScrollView, StyleSheet, View} from 'react-native';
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
import {HelpCard} from './Care.tsx';
import {helpOf, isSilent} from './cardOf.ts';
import {FirstReading} from './FirstReading.tsx';
import {more} from './more.ts';
import {offerOf} from './Offer.ts';
import {FoundAnswer} from './Readings.tsx';
import {threadOf} from './Thread.ts';
import {FOLDED, useReaderPlace} from './useReaderPlace.ts';
import type {ResultPageHandler} from '../../charts/result/index.ts';

/** Less room than that shows no whole chart. */
const WHOLE = 440;
/** The height of a folded chart's head once it is unfolded, with a question of two lines. */
const OPENED = 88;

/** The longest picture: with a longer one phones run out of memory. */
const LONGEST = 2700;

export type ResultPageRef = {toTop(): void};

type Props = {page: ResultPageHandler; ref?: Ref<ResultPageRef>; onScroll(y: number): void};

/** A chart with everything that belongs to it, one below the other, and the answers where it has been saved. */
export const ResultPage = observer(function ResultPage({page, ref, onScroll}: Props) {
  const {isPast, toOffset, plain, list, endChartAt, scroll} = useReaderPlace(page, onScroll);
  useImperativeHandle(ref, () => ({toTop: () => toOffset(0, true)}));
  const [fold] = useState(() => new FoldGuaxiangAction());
  /** The room above the bar at the foot: a user who writes there looks the chart up meanwhile. */
  const [room, setRoom] = useState(Infinity);
  /** The height of the folded chart, which lies over what is below as soon as it is unfolded. */
  const [bar, setBar] = useState(FOLDED);
  const {isPictured, stretchedTo} = page;
  const isOpen = showsChart(page);
  const isSmall = isAnswering(page) && (isPast || room < WHOLE);
  const chart = <Chart page={page} onEnd={endChartAt} />;
  return (
    <View
      ref={view => void (page.pageView = view)}
      collapsable={false}
      onLayout={({nativeEvent}) => setRoom(nativeEvent.layout.height)}
      style={stretchedTo ? [styles.stretched, {height: Math.min(stretchedTo, LONGEST)}] : styles.page}
    >
      {!isOpen && <View style={{height: bar}} />}
      {(isPast || !isOpen || isSmall) && !isPictured && (
        <View
          style={[styles.folded, (isPast || isSmall || fold.showGuaxiang) && styles.above]}
          onLayout={({nativeEvent}) => !fold.showGuaxiang && !isSmall && setBar(nativeEvent.layout.height)}
        >
          {isSmall ? <SmallChart page={page} /> : <FoldedChart page={page} fold={fold} room={room - OPENED} />}
        </View>
      )}
      {page.isSave ? (
        <QuestionList
          page={page}
          ref={list}
          chart={chart}
          height={isOpen ? room : room - bar}
          covered={isOpen ? FOLDED : 0}
          onLead={fold.fold}
          {...scroll}
        />
      ) : (
        <ScrollView ref={plain} contentContainerStyle={styles.content} {...scroll}>
          {chart}
          {!isPictured && <Words title={t('bus.question.more')} words={more(page)} />}
        </ScrollView>
      )}
      {stretchedTo > LONGEST && <FadedEnd />}
      <DescriptionEditor page={page} />
    </View>
  );
});

/** Readers of a question come for the answers, masters for the chart. A chart that was put to nobody is all there is. */
const showsChart = (page: ResultPageHandler) => !page.isPaipanType || page.isPictured || userZyDataStore.isPassExam();

/** A master who writes an answer reads it off the lines: the keyboard leaves room for the small chart alone. */
const isAnswering = (page: ResultPageHandler) =>
  isLyPaiPan(page.paipan.paiPanTypeId) && page.isSave && threadOf(page).pen.writing?.kind === 'joinDisscuss';

/** What the service reads first. Saved charts have all of it among their answers. */
const Answer = observer(function Answer({page}: {page: ResultPageHandler}) {
  if (page.isPictured) return null;
  return page.isSave ? <FoundAnswer thread={threadOf(page)} /> : <FirstReading page={page} />;
});

type ChartProps = {page: ResultPageHandler; onEnd(y: number): void};

const Chart = observer(function Chart({page, onEnd}: ChartProps) {
  const {isPictured, paipan} = page;
  const help = helpOf(page);
  const isOpen = showsChart(page);
  return (
    <>
      {help && !isPictured && <HelpCard help={help} answer={page.answerCard} />}
      <View
        ref={view => void (page.captureView = isOpen ? view : null)}
        collapsable={false}
        style={isOpen && styles.captured}
        onLayout={({nativeEvent: {layout}}) => onEnd(isOpen ? layout.y + layout.height : 0)}
      >
        {isOpen && isLyPaiPan(paipan.paiPanTypeId) && (
          <ChartCards page={page}>
            <Answer page={page} />
          </ChartCards>
        )}
        {/* Its figure would be longer than the screen. */}
        {isOpen && !isLyPaiPan(paipan.paiPanTypeId) && (
          <OtherChart page={page} isSilent={isSilent(paipan)}>
            <Answer page={page} />
          </OtherChart>
        )}
      </View>
      {/* The owner's notes on a chart that isn't open to all are not for everybody either. */}
      {isOpen && (!isPictured || paipan.isOpen) && <Notes page={page} />}
    </>
  );
});

type FoldedProps = {page: ResultPageHandler; fold: FoldGuaxiangAction; room: number};

/** Keeps the chart in reach while its reader is among the answers. It is the page's head where those come first. */
const FoldedChart = observer(function FoldedChart({page, fold, room}: FoldedProps) {
  const isHead = !showsChart(page);
  const {note, isFull} = offerOf(page);
  return (
    <FoldGuaxiang
      data={page.data}
      room={room}
      action={fold}
      isHead={isHead}
      note={note}
      reward={!isHead && !page.isOwner && !isFull}
    >
      {isHead ? (
        <>
          {isLyPaiPan(page.paipan.paiPanTypeId) ? (
            <WholeChart page={page} question={false} />
          ) : (
            <ChartBody data={page.data} />
          )}
          <View style={styles.notes}>
            <Notes page={page} />
          </View>
        </>
      ) : undefined}
    </FoldGuaxiang>
  );
});

const SmallChart = observer(({page}: {page: ResultPageHandler}) => (
  <View style={styles.small}>
    <LyGuaxiang isMiniGuaXiang Data={page.data.guaxiang} paipanId={page.paipanId} />
  </View>
));

const FadedEnd = () => (
  <VerticalGradient
    style={styles.end}
    stops={[
      [`${colours.ground}00`, 0],
      [colours.ground, 1],
    ]}
  />
);

const styles = StyleSheet.create({
  page: {flex: 1},
  stretched: {backgroundColor: colours.ground},
  captured: {backgroundColor: colours.ground, paddingBottom: space.margin, marginBottom: -space.margin},
  end: {position: 'absolute', left: 0, right: 0, bottom: 0, height: 120},
  content: {paddingBottom: space.margin},
  // The folded chart lies over the list, though it comes first for screen readers.
  folded: {...inFront, position: 'absolute', top: 0, left: 0, right: 0},
  // Takes back the margins of a card, so that the notes line up with the chart.
  notes: {marginHorizontal: -space.margin - space.padding},
  small: {paddingHorizontal: space.padding, paddingVertical: 8, backgroundColor: colours.card},
  above: {boxShadow: `0 2px 8px ${colours.shadow}`},
});
