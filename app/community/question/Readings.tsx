/*
 * Shows the readings that a thread holds for its chart, at several lengths. The full list reveals
 * them step by step and links to a page with all of them, while two shorter forms show just the
 * first line of the first reading. Those forms rest on one convention: the first line of
 * srcTrueResult is the answer, and the lines after it are its reasons. A single reading is drawn
 * by one shared component, which also brings in votes, talk and actions, so a change there shows
 * in the list, below the short form and wherever else it is used.
 */
import {observer} from 'mobx-react-lite';
import {ActivityIndicator, StyleSheet, View} from 'react-native';
import {type CardAnswer, isBzPaiPan, isLyPaiPan, PaiPanService} from '../../charts/paipan/index.ts';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Card, Hairline} from '../../ground/kit/Card.tsx';
import {inFront, Press} from '../../ground/kit/Press.tsx';
import {wholeWords} from '../../ground/kit/webStyle.ts';
import {t} from '../../ground/shell/I18n.ts';
import {gotoCheck} from '../../ground/shell/powers.ts';
import {colours, space, type} from '../../ground/skins/look.ts';
import {Acts} from './Acts.tsx';
import {cardOf, isHeldUp} from './cardOf.ts';
import {Config} from './Config.ts';
import {Counted} from './Counted.tsx';
import {markOf, shownLabels} from './floors.ts';
import {LockedReadings} from './LockedReadings.tsx';
import type {BigData} from './records.ts';
import {MatterRead} from './Matters.tsx';
import {ReadersVote} from './ReadersVote.tsx';
import {Rewards} from './Rewards.tsx';
import {Stamp} from './Stamp.tsx';
import {reasonOf} from './talk.ts';
import {Talk} from './Talk.tsx';
import type {Thread} from './Thread.ts';
import {AnswerWords, Verdict, VerdictHead} from './Verdict.tsx';

/** The accuracy among those who had an opinion. */
function accuracyOf({accuracyNum, inaccuracyNum, insentienceNum}: BigData) {
  // All three counts make up the base, so the third kind lowers the rate too.
  const judged = accuracyNum + inaccuracyNum + insentienceNum;
  // With counts of 3, 1 and 1, judged is 5 and the rate 60. With no judgements the rate is 0
  // instead of NaN, and callers look at judged to tell this from a true 0.
  return {judged, rate: judged ? Math.round((accuracyNum / judged) * 100) : 0};
}

/** Six-line charts are read from their hexagrams, others from a birth. */
export const readingsKey = ({paiPanTypeId}: Thread['chart']) =>
  `bus.question.readings${isBzPaiPan(paiPanTypeId) ? 'OfBirth' : ''}`;

/** What its owner presses below a saved chart. */
export const answerTo =
  ({chart}: Thread) =>
  (given: CardAnswer) =>
    PaiPanService.answerCard(chart.id, given);

/** The service's readings of the chart. If there are too many for this place, the rest stands on a page of its own. */
export const Readings = observer(function Readings({thread}: {thread: Thread}) {
  // Reading these from the thread inside an observer is what redraws the list as the reveal goes
  // on.
  const {readings, nearReadings, reveal, chart, isPictured} = thread;
  // A pictured chart gets no card, and so no choice that could be changed.
  const card = isPictured ? undefined : cardOf(chart);
  // Without readings the whole card is left out, its heading and the locked part included.
  if (!readings.length) return null;
  /** What has been judged stays as it was. */
  const canChange = card?.shows === 'reading' && !readings.some(({exprReplys}) => exprReplys?.length);
  // Only the near readings are shown here, as many as the reveal has reached so far.
  const shown = nearReadings.slice(0, reveal.shown);
  // Compared with all readings, not just the near ones: with 8 readings of which 3 are near, the
  // link comes once those 3 are out. While the reveal runs it stays away, since a short list then
  // only means that more is coming.
  const isMore = !reveal.isRunning && shown.length < readings.length;
  return (
    <View style={[styles.card, {backgroundColor: colours.accentSoft}]}>
      <View style={styles.head}>
        <VerdictHead title={t(readingsKey(chart))} />
      </View>
      {canChange && (
        <View style={styles.choice}>
          <MatterRead key={card.kind} paipan={chart} card={card} answer={answerTo(thread)} />
        </View>
      )}
      {shown.map((reading, index) => (
        <View key={reading.id}>
          {index > 0 && <Hairline />}
          <Reading thread={thread} reading={reading} />
        </View>
      ))}
      {reveal.isRunning && (
        <View role="status" style={styles.coming}>
          <ActivityIndicator size="small" color={colours.accentStrong} />
          <AdaptorText style={styles.note}>{t('bus.question.reading')}</AdaptorText>
        </View>
      )}
      {isMore && (
        <Press style={styles.more} onPress={() => openReadings(chart)}>
          <AdaptorText style={[styles.moreText, {color: colours.accentStrong}]}>
            {t('bus.question.allReadings', {count: readings.length})}
          </AdaptorText>
        </Press>
      )}
      {!reveal.isRunning && <LockedReadings thread={thread} />}
    </View>
  );
});

/** Above the lines, as before the chart was saved: whoever comes back reads its answer first. */
export const FoundAnswer = observer(function FoundAnswer({thread}: {thread: Thread}) {
  // Pressing the verdict calls leadToHead without the thread before it, so that function must not
  // depend on being called as a method.
  const {readings, data, isAsker, isPlain, chart, leadToHead} = thread;
  // Undefined as long as there are no readings, a case that the conditions below have to cover.
  const [first] = readings;
  // Its place is kept until it comes, so that the lines don't move.
  const isAwaited = !data && isLyPaiPan(chart.paiPanTypeId) && (cardOf(chart)?.shows ?? 'reading') === 'reading';
  // Only the asker of a plain thread sees this. Before the data is there, a chart of the awaited
  // kind passes without a reading and shows the waiting text. Once data has come without any
  // reading, isAwaited turns false and the verdict goes away. A card that is held up hides it in
  // either case.
  if (!isAsker || !isPlain || !(first || isAwaited) || isHeldUp(cardOf(chart))) return null;
  return (
    <Verdict
      title={t(readingsKey(chart))}
      more={t('bus.question.reasons')}
      answer={first ? answerOf(first) : t('bus.question.reading')}
      onPress={leadToHead}
    />
  );
});

/** Its reasons stand in the lines below. */
const answerOf = ({srcTrueResult}: BigData) => srcTrueResult.split('\n')[0];

/** The same in one sentence, on a question that masters answer. All the rest is behind a press, but what a message has led to. */
export const ShortReading = observer(function ShortReading({thread, isQuiet = false}: ShortProps) {
  // The told readings are drawn in full below the verdict, since a message has led the reader to
  // them.
  const {readings, toldReadings, chart} = thread;
  const [first] = readings;
  // This also leaves out the told readings, so they depend on there being a first one.
  if (!first) return null;
  // Both may be empty, and then their line is dropped. The quiet form leaves them out even when
  // they are filled.
  const {yingQi, resolve} = first;
  return (
    <>
      <Verdict
        title={t(readingsKey(chart))}
        more={t('bus.question.reasons')}
        answer={answerOf(first)}
        isQuiet={isQuiet}
        onPress={() => openReadings(chart)}
      >
        {!isQuiet && yingQi ? <Fact name={t('bus.question.yingQi')} text={yingQi} /> : null}
        {!isQuiet && resolve ? <Fact name={t('bus.question.advice')} text={resolve} /> : null}
      </Verdict>
      {toldReadings.map(reading => (
        <Card key={reading.id} style={styles.told}>
          <Reading thread={thread} reading={reading} />
        </Card>
      ))}
    </>
  );
});

type ShortProps = {
  thread: Thread;
  /** Among people's answers. */
  isQuiet?: boolean;
};

/**
 * Here the chart's id becomes paiPanId and the reading's id lySubExprId. Both are called id at
 * their source, so take care not to swap them.
 */
const openReading = ({id: paiPanId, shareKey}: Thread['chart'], {id: lySubExprId}: BigData) =>
  void gotoCheck('floorDetailPage', undefined, {paiPanId, shareKey, lySubExprId});

/**
 * Names only the chart, with its shareKey, and no single reading. The list and the short form both
 * open their readings through it.
 */
const openReadings = ({id: paiPanId, shareKey}: Thread['chart']) =>
  void gotoCheck('bigDataPage', undefined, {paiPanId, shareKey});

/** Fewer judgements make no rate: one alone would say 0% or 100%. */
const SOME = 5;

type ReadingProps = {
  thread: Thread;
  reading: BigData;
  /** On a page of its own it has everything that belongs to it. */
  isWhole?: boolean;
};

export const Reading = observer(function Reading({thread, reading, isWhole = false}: ReadingProps) {
  // The title line shows a bare count for 4 judgements and the rate from 5 on. With none it shows
  // neither.
  const {judged, rate} = accuracyOf(reading);
  // The default spares the code below a check when the reading has no such replies. That block
  // then isn't drawn.
  const {yingQi, resolve, extraReplys = []} = reading;
  // A text of three lines gives an answer and two reasons: the answer is set apart and the reasons
  // are joined again below it. A text of one line leaves reasons empty, and the answer is then
  // printed once, as ordinary text.
  const [answer, ...reasons] = reading.srcTrueResult.split('\n');
  // With isWhole the count can't be pressed, as it would open the page the reader is on, and the
  // detailed counts are added. The link to more replies comes only when extraReplys has reached
  // the configured number, and its count adds those still to be verified to the judged ones.
  return (
    <View style={styles.reading}>
      <View style={styles.line}>
        <View style={styles.titles}>
          <AdaptorText style={styles.label}>
            {shownLabels(reading.labels)
              .map(({labelName}) => labelName)
              .join(' · ')}
          </AdaptorText>
          {judged > 0 && (
            <Press disabled={isWhole} reach={8} style={styles.rate} onPress={() => openReading(thread.chart, reading)}>
              <AdaptorText style={styles.note}>
                {t(`bus.question.${judged < SOME ? 'readingJudged' : 'readingRate'}`, {rate, count: judged})}
              </AdaptorText>
            </Press>
          )}
        </View>
        <Stamp evaluation={markOf(reading.exprReplys)} />
      </View>
      {reasons.length > 0 && <AnswerWords selectable>{answer}</AnswerWords>}
      <AdaptorText selectable style={styles.text}>
        {reasons.length ? reasons.join('\n') : answer}
      </AdaptorText>
      {yingQi ? <Fact name={t('bus.question.yingQi')} text={yingQi} /> : null}
      {resolve ? <Fact name={t('bus.question.advice')} text={resolve} /> : null}
      {isWhole && <Counted reading={reading} />}
      <ReadersVote thread={thread} reading={reading} />
      <Talk thread={thread} floor={reading} />
      {extraReplys.length > 0 && (
        <View style={styles.elsewhere}>
          <AdaptorText style={styles.label}>{t('bus.question.elsewhere')}</AdaptorText>
          {extraReplys.map(({id, evaluation, exprReply, paiPanId = 0}) => (
            <Press key={id} reach={6} onPress={() => void PaiPanService.goPaiPanPage(paiPanId)}>
              <AdaptorText numberOfLines={2} style={styles.other}>
                <AdaptorText style={styles.label}>{t(`bus.question.judgement.${evaluation}`)} </AdaptorText>
                {reasonOf(exprReply)}
                <AdaptorText style={[styles.other, {color: colours.accentStrong}]}>
                  {'  '}
                  {t('bus.question.toChart')}
                </AdaptorText>
              </AdaptorText>
            </Press>
          ))}
          {extraReplys.length >= Config.reply.replyFloor.showNum && (
            <Press reach={8} onPress={() => void gotoCheck('labDetailPage', undefined, {labId: reading.exprId})}>
              <AdaptorText style={[styles.other, {color: colours.accentStrong}]}>
                {t('bus.question.moreElsewhere', {count: judged + reading.toVerifyNum})}
              </AdaptorText>
            </Press>
          )}
        </View>
      )}
      <Rewards rewards={reading.rewards} viewerId={thread.reader.userId} />
      <Acts thread={thread} floor={reading} />
    </View>
  );
});

/**
 * The name takes the width it needs and the text fills the rest, so long text wraps beside the
 * name and not beneath it.
 */
const Fact = ({name, text}: {name: string; text: string}) => (
  <View style={styles.fact}>
    <AdaptorText style={styles.factName}>{name}</AdaptorText>
    <AdaptorText style={styles.factText}>{text}</AdaptorText>
  </View>
);

/**
 * A told card has no padding because the reading inside it brings its own. The list's card sets
 * only the top, and its parts each add their own at the sides.
 */
const styles = StyleSheet.create({
  card: {margin: space.margin, marginBottom: 0, paddingTop: space.padding, borderRadius: space.radius},
  head: {
    ...inFront,
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'space-between',
    columnGap: 12,
    paddingHorizontal: space.padding,
  },
  choice: {paddingHorizontal: space.padding},
  titles: {flex: 1},
  told: {padding: 0},
  note: {fontSize: type.side, lineHeight: 19, color: colours.soft},
  rate: {alignSelf: 'flex-start'},
  reading: {paddingHorizontal: space.padding, paddingTop: 12, paddingBottom: 4},
  line: {flexDirection: 'row', alignItems: 'center', gap: 10},
  label: {fontSize: type.side, lineHeight: 20, fontWeight: '600', color: colours.soft},
  text: {marginTop: 4, fontSize: type.body, lineHeight: 27, color: colours.ink},
  fact: {flexDirection: 'row', gap: 10, marginTop: 6},
  factName: {fontSize: type.text, lineHeight: 24, color: colours.soft},
  factText: {flex: 1, fontSize: type.text, lineHeight: 24, color: colours.ink, ...wholeWords},
  elsewhere: {gap: 6, marginTop: 12},
  other: {fontSize: type.side, lineHeight: 20, color: colours.soft},
  coming: {flexDirection: 'row', alignItems: 'center', gap: 10, minHeight: 52, paddingHorizontal: space.padding},
  more: {alignItems: 'center', minHeight: 44, marginTop: -4},
  moreText: {fontSize: type.text, fontWeight: '500'},
});
