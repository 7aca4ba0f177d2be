import {NavigationContext} from '@react-navigation/native';
import ChevronDown from 'lucide-react-native/icons/chevron-down';
import {observer} from 'mobx-react-lite';
import {type ReactElement, type RefObject, use, useCallback, useEffect} from 'react';
import {type FlatList, type FlatListProps, StyleSheet, View} from 'react-native';
import {ReleaseMode, TO_ONE_MASTER} from '../../charts/paipan/index.ts';
import type {ResultPageHandler} from '../../charts/result/index.ts';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Button} from '../../ground/kit/Button.tsx';
import {confirm} from '../../ground/kit/Confirm.tsx';
import {ListFoot} from '../../ground/kit/lists/ListFoot.tsx';
import {Menu} from '../../ground/kit/Menu.tsx';
import {PagedRows} from '../../ground/kit/PagedRows.tsx';
import {Press} from '../../ground/kit/Press.tsx';
import {Sign} from '../../ground/kit/Sign.tsx';
import {TimeLeft} from '../../ground/kit/TimeLeft.tsx';
import {WaitingRows} from '../../ground/kit/Waiting.tsx';
import {evenLines, wholeParts} from '../../ground/kit/webStyle.ts';
import {now} from '../../ground/shell/clock.ts';
import {t} from '../../ground/shell/I18n.ts';
import {colours, space, type} from '../../ground/skins/look.ts';
import {Words} from '../../ground/kit/Words.tsx';
import {userZyDataStore} from '../../ground/account/index.ts';
import {Answer} from './Answer.tsx';
import {cardOf, isHeldUp} from './cardOf.ts';
import {ORDER, type Order} from './evaluations.ts';
import {FirstReading} from './FirstReading.tsx';
import {followQuestion} from './followQuestion.ts';
import {Pinned} from './Pinned.tsx';
import {Config} from './Config.ts';
import {more} from './more.ts';
import {resultPlaces} from './places.ts';
import {Readings, ShortReading} from './Readings.tsx';
import {Seats} from './Seats.tsx';
import type {MasterReply} from './records.ts';
import {type Thread, threadOf} from './Thread.ts';
import {type AnswersView, useAnswersPlace} from './useAnswersPlace.ts';
import {WayOn} from './WayOn.tsx';

type Props = Required<Pick<FlatListProps<MasterReply>, 'onScroll'>> &
  Omit<AnswersView, 'list'> & {
    page: ResultPageHandler;
    ref: RefObject<FlatList<MasterReply> | null>;
    /** The chart with all that belongs to it. */
    chart: ReactElement;
  };

/** So many answers are read before anything else comes. */
const FEW = 3;

const KEEPS_PLACE = {minIndexForVisible: 1};

/** A chart, and below it what people say about it. */
export const QuestionList = observer(function QuestionList({
  page,
  ref,
  chart,
  height,
  covered,
  onLead,
  onScroll,
  ...rest
}: Props) {
  const thread = threadOf(page);
  const navigation = use(NavigationContext);
  useEffect(() => followQuestion(thread, () => navigation?.isFocused() ?? true), [thread, navigation]);
  const place = useAnswersPlace(thread, {list: ref, height, covered, onLead});
  const {answers, calls, data, unseen} = thread;
  const {only} = thread.list;
  const row = useCallback(
    (answer: MasterReply, index: number) => (
      <>
        <Answer thread={thread} answer={answer} page={page} />
        {/* Among many answers nobody would get to it below the last one. */}
        {index === FEW - 1 && <After thread={thread} page={page} />}
      </>
    ),
    [thread, page],
  );
  const {length} = answers.rows;
  const isEnd = answers.state === 'end' && length > 0 && length < FEW;
  // The room below a short list is kept, and so is that below an empty one whose reader is led to its head. Without it the list
  // would scroll back, and the head would slip away from the finger that is about to press there.
  const keepsHead = only !== undefined || (data !== undefined && (!answers.page || (calls > 0 && !length)));
  return (
    <>
      <PagedRows
        ref={ref}
        list={answers}
        row={row}
        // A new answer comes in above what is being read.
        maintainVisibleContentPosition={KEEPS_PLACE}
        waiting={<WaitingRows picture="round" count={3} />}
        empty={<NoAnswers thread={thread} page={page} />}
        contentContainerStyle={keepsHead && {minHeight: place.head - covered + height}}
        ListHeaderComponent={
          <>
            {/* The chart's height tells where the answers begin: browsers don't tell a view that it has been moved. */}
            <View ref={place.above} onLayout={({nativeEvent}) => place.setHead(nativeEvent.layout.height)}>
              {chart}
            </View>
            {isFirstRead(page, thread) && <FirstReading page={page} />}
            {data && <Before thread={thread} page={page} />}
            <Head thread={thread} />
          </>
        }
        ListFooterComponent={
          <>
            {thread.list.locked > 0 ? <Locked thread={thread} /> : length >= FEW && <ListFoot list={answers} />}
            {isEnd && <After thread={thread} page={page} />}
          </>
        }
        {...rest}
        onScroll={event => {
          place.onScroll(event.nativeEvent.contentOffset.y);
          onScroll?.(event);
        }}
      />
      {unseen > 0 && !page.isPictured && (
        <WayOn thread={thread} isPast={place.isPast}>
          {t('bus.question.fresh', {count: unseen})}
        </WayOn>
      )}
    </>
  );
});

const Head = observer(function Head({thread}: {thread: Thread}) {
  const {total, unjudged, due, own, invited, isAsker, viewer, data, answers, list} = thread;
  const {only, order} = list;
  if (!data) return null;
  const orders: Order[] = [ORDER.accuracyRate, ORDER.time, ORDER.honestScore, ...(isAsker ? [ORDER.noFeedback] : [])];
  const nameOf = (which: Order) => t(`bus.question.order.${which}`);
  const count =
    order === ORDER.noFeedback
      ? t('bus.question.unjudgedCount', {count: unjudged})
      : t('bus.question.answersCount', {count: total});
  return (
    <>
      {total > 0 && (
        <View style={styles.head}>
          <AdaptorText role="heading" style={styles.count}>
            {only ? t('bus.question.onlyOf', {name: only.nickName}) : count}
          </AdaptorText>
          {/* Only once all answers are there it is known how many. */}
          {isAsker && !only && order !== ORDER.noFeedback && due.length > 0 && answers.state === 'end' && (
            <AdaptorText style={styles.left}>{t('bus.question.toJudge', {count: due.length})}</AdaptorText>
          )}
          {/* Asker and masters read it beside the question. */}
          {viewer.isOffering && !isAsker && !only && !userZyDataStore.isPassExam() && (
            <TimeLeft calm until={thread.chart.offerStopTime} style={styles.left} />
          )}
          {only ? (
            <Press reach={10} onPress={() => void thread.list.lookOnly()}>
              <AdaptorText style={[styles.order, {color: colours.accentStrong}]}>
                {t('bus.question.menu.everybody')}
              </AdaptorText>
            </Press>
          ) : total > 1 ? (
            <Menu
              label={`${t('bus.question.sort')}：${nameOf(order)}`}
              rows={orders.map(which => ({
                text: nameOf(which),
                chosen: which === order,
                onPress: () => void thread.list.sortBy(which),
              }))}
            >
              <View style={styles.sort}>
                <AdaptorText style={styles.order}>{nameOf(order)}</AdaptorText>
                <Sign icon={ChevronDown} size={18} color={colours.soft} />
              </View>
            </Menu>
          ) : undefined}
        </View>
      )}
      <Pinned thread={thread} />
      {answers.page > 0 &&
        [...own, ...invited].map(answer => <Answer key={answer.id} thread={thread} answer={answer} />)}
    </>
  );
});

function emptyText({isAsker, isPlain, viewer, data, chart}: Thread) {
  if (isPlain || viewer.isOver) return 'noAnswers';
  if (isAsker && isNight()) return 'waitingAtNight';
  // The masters whom the asker has chosen are listed above, so no number of masters is named here.
  if (isAsker && chart.releaseMode === ReleaseMode.personal) return 'waitingForAnswers';
  if (isAsker) return data?.userNum ? 'waiting' : 'waitingForAnswers';
  return data?.whyNoAnswer ? 'noAnswers' : 'first';
}

function isNight() {
  const {minNightTimePeriod, maxNightTimePeriod} = Config.reply;
  const hour = new Date(now()).getHours();
  return hour <= minNightTimePeriod || hour >= maxNightTimePeriod;
}

const NoAnswers = observer(function NoAnswers({thread, page}: PartProps) {
  const {own, invited, data} = thread;
  // An asker who hasn't asked anybody waits for nobody, and a master who was asked alone is told so above.
  const isSaid = thread.isAsker ? thread.isPlain : thread.chart.paipantype === TO_ONE_MASTER;
  const waits = !own.length && !invited.length && !isSaid;
  const text = t(`bus.question.${emptyText(thread)}`, {count: data?.userNum ?? 0});
  return (
    <>
      {waits && <AdaptorText style={[styles.empty, wholeParts(text)]}>{text}</AdaptorText>}
      <After thread={thread} page={page} />
    </>
  );
});

/** Until the service has read it, a chart of one's own says or asks what it did before it was saved. */
function isFirstRead({isPictured, paipan}: ResultPageHandler, {readings}: Thread) {
  const card = cardOf(paipan);
  return !isPictured && card !== undefined && (!readings.length || card.shows === 'matters' || isHeldUp(card));
}

type PartProps = {thread: Thread; page: ResultPageHandler};

/** The parts before the answers: what the chart says, who answers, and how it turned out. */
const Before = observer(function Before({thread, page}: PartProps) {
  const {oneToOne: OneToOne, unifyFeedbackPage: Feedback} = resultPlaces.use;
  // People's answers go before the service's own word, but for the asker, who had it first.
  const isFirst = thread.isAsker || !thread.total;
  return (
    <>
      {!isFirstRead(page, thread) &&
        (page.isPaipanType ? isFirst && <ShortReading thread={thread} /> : <Readings thread={thread} />)}
      {!page.isPictured && OneToOne && <OneToOne page={page} />}
      {!page.isPictured && <Seats page={page} />}
      {Feedback && (!page.isPictured || page.paipan.isOpen) && <Feedback page={page} />}
    </>
  );
});

/** The parts after them, or after the first few. */
const After = observer(function After({thread, page}: PartProps) {
  const isLast = page.isPaipanType && !thread.isAsker && thread.total > 0;
  return (
    <>
      {isLast && <ShortReading thread={thread} isQuiet />}
      {!page.isPictured && <Words title={t('bus.question.more')} words={more(page)} />}
    </>
  );
});

/** A few answers are open to everybody. A reader who opens the others can't answer any more, and should know it. */
const Locked = observer(function Locked({thread}: {thread: Thread}) {
  // Nobody knows it of a guest.
  const mayAnswer = thread.viewer.userId > 0 && thread.data?.whyNoAnswer === '';
  const unlock = async () => {
    const question = {title: t('bus.question.unlockAll'), content: t('bus.question.unlockNote')};
    if (mayAnswer && !(await confirm({...question, action: t('bus.question.look')}))) return;
    await thread.list.unlock().catch(() => {});
  };
  return (
    <View style={styles.locked}>
      <Button kind="soft" onPress={unlock}>
        {t('bus.question.unlock', {count: thread.list.locked})}
      </Button>
      {mayAnswer && <AdaptorText style={styles.note}>{t('bus.question.unlockNote')}</AdaptorText>}
    </View>
  );
});

const styles = StyleSheet.create({
  head: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    marginTop: 8,
    marginBottom: -8,
    paddingHorizontal: space.margin + 4,
  },
  left: {marginRight: 'auto', marginLeft: 10, fontSize: type.side, color: colours.gold},
  count: {flexShrink: 1, fontSize: type.body, lineHeight: 44, fontWeight: '600', color: colours.ink},
  sort: {flexDirection: 'row', alignItems: 'center', gap: 2},
  order: {fontSize: type.text, color: colours.soft},
  empty: {padding: 32, fontSize: type.text, lineHeight: 24, textAlign: 'center', color: colours.soft, ...evenLines},
  locked: {gap: 8, padding: space.padding, alignItems: 'center'},
  note: {fontSize: type.side, color: colours.faint},
});
