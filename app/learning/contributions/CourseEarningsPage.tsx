/*
 * Loads the earnings of one course and shows them as two sums, a curve and a list of days. What
 * getList answers reaches Effect as vm, and that object holds the state which the parts share:
 * kind says whether plays or income are drawn, at says which day is marked. A press on a sum calls
 * choose, while a touch on the curve or a press on a day's row calls mark, and the observers then
 * draw themselves again. Index 0 of the list is today throughout, and higher indices lie further
 * back.
 */
import {observer} from 'mobx-react-lite';
import {FlatList, StyleSheet, View} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Card} from '../../ground/kit/Card.tsx';
import {LoadedPage} from '../../ground/kit/LoadedPage.tsx';
import {coinFigure, coinText, tenthsOf, yuanText} from '../../ground/kit/money.ts';
import {Option} from '../../ground/kit/Option.tsx';
import {Page} from '../../ground/kit/Page.tsx';
import {Press} from '../../ground/kit/Press.tsx';
import {usePageData} from '../../ground/kit/usePageData.ts';
import {router} from '../../ground/shell/router.ts';
import {colours, space, type} from '../../ground/skins/look.ts';
import {CourseEarnings, type Day, type Kind, MOST_DAYS} from './CourseEarnings.ts';
import {Curve} from './Curve.tsx';
import {FilmCover} from './FilmCover.tsx';
import {minuteOf, shortTime} from './publishTime.ts';

/** Plays and income of one of the user's courses. */
export function CourseEarningsPage() {
  // The id is turned into a number before CourseEarnings gets it, whatever form the page data has
  // it in.
  const {topicId} = usePageData<'courseEffect'>();
  return (
    <LoadedPage load={() => new CourseEarnings(Number(topicId)).getList()} title="播放与收益">
      {vm => <Effect vm={vm} />}
    </LoadedPage>
  );
}

/** The days stand below one another. */
const incomeOfDay = (income: number) => (income ? income.toFixed(1) : '0');
/**
 * Income passes through tenthsOf before coinFigure formats it. Plays are grouped by thousands, so
 * 12345 reads 12,345; the locale is fixed, so the device's language doesn't change the separators.
 */
const figureText = (kind: Kind, value: number) =>
  kind === 'income' ? coinFigure(tenthsOf(value)) : value.toLocaleString('en-US');
/**
 * A date without a time is parsed as midnight UTC, so the weekday has to be read in UTC too; the
 * local getDay would give the day before in zones west of Greenwich. For '2024-05-01' getUTCDay
 * gives 3, which picks 三 and makes 周三.
 */
const weekdayOf = (day: string) => `周${'日一二三四五六'[new Date(day).getUTCDay()]}`;

/**
 * Reads the vm while drawing, so a change of kind or at draws the head and the rows anew. The head
 * is built here as an element rather than as a component of its own, because a component defined
 * inside would be a new type at each drawing and lose its state.
 */
const Effect = observer(function Effect({vm}: {vm: CourseEarnings}) {
  // The course is asserted below, so this may be drawn only once the vm has one.
  const {list, course, kind, at} = vm;
  const {topicId, title, coverImgs, duration, price, publishedAt, awaited} = course!;
  const [cover] = coverImgs;
  // The list needs at least one day and at has to lie within it, or reading marked[kind] below
  // would throw. At 0 the caption says that today isn't over; other days show their date without
  // the year, '2024-05-01' as 05-01, and the weekday.
  const marked = list[at];
  const head = (
    <>
      <Card style={styles.card}>
        <Press activeOpacity={0.7} style={styles.course} onPress={() => router.push('courseDetails', {topicId, cover})}>
          <FilmCover cover={cover} duration={duration} />
          <View style={styles.texts}>
            <AdaptorText byPeople numberOfLines={1} style={styles.title}>
              {title}
            </AdaptorText>
            <AdaptorText style={styles.note}>
              {`${price ? yuanText(price) : '免费'} · ${shortTime(minuteOf(publishedAt)).slice(0, 5)} 发布`}
            </AdaptorText>
          </View>
        </Press>
        <View role="radiogroup" style={styles.sums}>
          <Sum vm={vm} kind="effectivePlay" name="播放" />
          <Sum vm={vm} kind="income" name="收益" unit="易币" />
        </View>
        {awaited > 0 && (
          <AdaptorText style={[styles.note, styles.awaited]}>
            {`收益中 ${coinText(tenthsOf(awaited))} 待到账，买家不能再退款时到账`}
          </AdaptorText>
        )}
        <View role="status" style={styles.marked}>
          <AdaptorText style={styles.figure}>
            {kind === 'income' ? `${figureText(kind, marked[kind])} 易币` : `${figureText(kind, marked[kind])} 次播放`}
          </AdaptorText>
          <AdaptorText style={styles.note}>
            {at ? `${marked.day.slice(5)} ${weekdayOf(marked.day)}` : '今天，还没有过完'}
          </AdaptorText>
        </View>
        <Curve
          values={list.map(day => day[kind])}
          days={list.map(({day}) => day)}
          at={at}
          onMark={index => vm.mark(index)}
        />
        {vm.isCut && <AdaptorText style={styles.note}>{`只显示最近 ${MOST_DAYS} 天`}</AdaptorText>}
      </Card>
      <View style={[styles.day, styles.first]}>
        <AdaptorText style={[styles.note, styles.texts]}>日期</AdaptorText>
        <AdaptorText style={[styles.note, styles.plays]}>播放</AdaptorText>
        <AdaptorText style={[styles.note, styles.income]}>收益 · 易币</AdaptorText>
      </View>
    </>
  );
  // The page's own scrolling is off because the FlatList scrolls, with the head as its top.
  // extraData tells the list about the mark, since moving it needn't change data. Days serve as
  // keys, so each may occur once in the list.
  return (
    <Page title="播放与收益" scrolls={false}>
      <FlatList
        data={list}
        extraData={at}
        keyExtractor={({day}) => day}
        ListHeaderComponent={head}
        contentContainerStyle={styles.list}
        renderItem={({item, index}) => (
          <Row day={item} isToday={index === 0} isMarked={index === at} onPress={() => vm.mark(index)} />
        )}
      />
    </Page>
  );
});

/**
 * Without a unit the total stands alone, as it does for plays.
 */
type SumProps = {vm: CourseEarnings; kind: Kind; name: string; unit?: string};

/**
 * One of the two choices above the curve: the total of its kind, with today's part of it from
 * list[0]. It is an observer itself, so it follows vm.kind and the sums without needing new props
 * from Effect.
 */
const Sum = observer(({vm, kind, name, unit}: SumProps) => (
  <Option isChosen={vm.kind === kind} style={styles.sum} onPress={() => vm.choose(kind)}>
    <View style={styles.line}>
      <AdaptorText style={styles.note}>{name}</AdaptorText>
      <AdaptorText style={styles.note}>{`今天 ${figureText(kind, vm.list[0][kind])}`}</AdaptorText>
    </View>
    <AdaptorText numberOfLines={1} style={styles.total}>
      {figureText(kind, vm.sum(kind))}
      {unit && <AdaptorText style={styles.note}>{` ${unit}`}</AdaptorText>}
    </AdaptorText>
  </Option>
));

/**
 * Everything that a row shows comes as plain props, so Row needn't observe the vm.
 */
type RowProps = {day: Day; isToday: boolean; isMarked: boolean; onPress(): void};

/**
 * Shows both figures of a day whichever kind is chosen. An income of 3 reads 3.0, while a day
 * without any reads a bare 0. The row counts as a radio button, as one day is marked at a time.
 */
const Row = ({day: {day, effectivePlay, income}, isToday, isMarked, onPress}: RowProps) => (
  <Press
    role="radio"
    aria-checked={isMarked}
    style={[styles.day, isMarked && {backgroundColor: colours.accentSoft}]}
    onPress={onPress}
  >
    <AdaptorText style={[styles.value, styles.texts]}>
      {isToday ? (
        '今天'
      ) : (
        <>
          {day.slice(5)}
          <AdaptorText style={styles.note}>{`  ${weekdayOf(day)}`}</AdaptorText>
        </>
      )}
    </AdaptorText>
    <AdaptorText style={[styles.value, styles.plays]}>{effectivePlay}</AdaptorText>
    <AdaptorText style={[styles.value, styles.income]}>{incomeOfDay(income)}</AdaptorText>
  </Press>
);

/**
 * The column heads and the rows share day, texts, plays and income. The fixed widths of 84 and 104
 * keep the figures under their heads, and texts takes what is left; a width changed for one of
 * them alone would break the columns.
 */
const styles = StyleSheet.create({
  list: {paddingBottom: 24},
  card: {marginBottom: space.margin},
  course: {flexDirection: 'row', alignItems: 'center', justifyContent: 'flex-start', gap: 12, marginBottom: 12},
  texts: {flex: 1},
  title: {fontSize: type.body, lineHeight: 23, fontWeight: '600', color: colours.ink},
  note: {fontSize: type.side, lineHeight: 19, fontWeight: '400', color: colours.soft},
  sums: {flexDirection: 'row', gap: 8},
  sum: {flex: 1, paddingHorizontal: 12, paddingVertical: 8},
  awaited: {marginTop: 8},
  line: {flexDirection: 'row', justifyContent: 'space-between', gap: 8},
  total: {fontSize: type.sign, lineHeight: 32, fontWeight: '600', color: colours.ink, fontVariant: ['tabular-nums']},
  marked: {flexDirection: 'row', alignItems: 'baseline', gap: 8, marginTop: 14, marginBottom: 8},
  figure: {fontSize: type.body, fontWeight: '600', color: colours.ink},
  day: {
    flexDirection: 'row',
    alignItems: 'center',
    minHeight: 46,
    marginHorizontal: space.margin,
    paddingHorizontal: space.padding,
    borderBottomWidth: 1,
    borderColor: colours.hairline,
    backgroundColor: colours.card,
  },
  first: {borderTopLeftRadius: space.radius, borderTopRightRadius: space.radius},
  value: {fontSize: type.body, color: colours.ink, fontVariant: ['tabular-nums']},
  plays: {width: 84, textAlign: 'right'},
  income: {width: 104, textAlign: 'right'},
});
