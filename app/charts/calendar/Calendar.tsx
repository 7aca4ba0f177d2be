/*
 * Draws a month as whole weeks of day cells, with a bar to change month or year above and the
 * particulars of the chosen moment below. The state is held by the `CalendarDate` handed in:
 * arrows, swipes, the date picker and pressed cells call its methods, and the observers draw again
 * from its `date` and `grid`. For each cell `stateOf` decides how the day stands to the chosen
 * moment and `wordsOf` what is written under its number. Cells are memoised on day and state, so a
 * press redraws few of them.
 */
import ChevronLeft from 'lucide-react-native/icons/chevron-left';
import ChevronRight from 'lucide-react-native/icons/chevron-right';
import {observer} from 'mobx-react-lite';
import {memo, useRef} from 'react';
import {type GestureResponderEvent, StyleSheet, View} from 'react-native';
import {
  animalOfYear,
  type Day,
  festivalOf,
  lunarDayName,
  lunarDayText,
  lunarMonthName,
  lunarOf,
  type Moment,
  pairName,
  pillarsOf,
  termOn,
  termsOfMonth,
  toMoment,
  weekdayOf,
} from '../../../almanac/calendar/index.ts';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Press} from '../../ground/kit/Press.tsx';
import {Sign} from '../../ground/kit/Sign.tsx';
import {wholeWords} from '../../ground/kit/webStyle.ts';
import {now} from '../../ground/shell/clock.ts';
import {readable, spellsSigns} from '../../ground/shell/I18n.ts';
import {colours, space, type} from '../../ground/skins/look.ts';
import {pickDate} from '../inputs/index.ts';
import type {CalendarDate} from './CalendarDate.ts';

/**
 * The place in this list is the number that `weekdayOf` gives, with Sunday as 0. The header row
 * and the weekday in `Details` both rest on that order.
 */
const WEEKDAYS = [...'日一二三四五六'];
/** So far a finger has to go before it turns the page. */
const SWIPE = 50;

/** A month with its lunar days, terms and festivals, and all that belongs to the chosen moment. */
export const Calendar = observer(function Calendar({shown}: {shown: CalendarDate}) {
  // Where the touch began. A ref holds it, since keeping it must not cause a render.
  const from = useRef({x: 0, y: 0});
  const placeOf = ({nativeEvent: {pageX: x, pageY: y}}: GestureResponderEvent) => ({x, y});
  // Takes a touch for a swipe only if it went more than 50 across and more than twice as far
  // across as down, so that scrolling the page does not turn the month. From (300, 400) to (220,
  // 420) it goes -80 across and 20 down: 80 > 50 and 80 > 40, so the next month comes. With 45
  // down it would fail, as 80 is less than 90.
  const turn = (event: GestureResponderEvent) => {
    const {x, y} = placeOf(event);
    const [across, down] = [x - from.current.x, y - from.current.y];
    if (Math.abs(across) > SWIPE && Math.abs(across) > 2 * Math.abs(down)) shown.step(across < 0 ? 1 : -1);
  };
  return (
    <View>
      <Bar shown={shown} />
      <View style={styles.week}>
        {WEEKDAYS.map(name => (
          <AdaptorText key={name} style={styles.weekday}>
            {`周${name}`}
          </AdaptorText>
        ))}
      </View>
      <View
        role="radiogroup"
        aria-label={readable('日', true)}
        style={styles.grid}
        onTouchStart={event => void (from.current = placeOf(event))}
        onTouchEnd={turn}
      >
        {shown.grid.map(day => (
          <DayCell
            key={`${day.month}-${day.day}`}
            day={day}
            state={stateOf(day, shown.date)}
            onPress={() => shown.setDay(day)}
          />
        ))}
      </View>
      <Details date={shown.date} />
    </View>
  );
});

/**
 * Compares the calendar day alone. A `Moment` may be passed too, and its hour and minute are then
 * ignored.
 */
const isSameDay = (one: Day, other: Day) =>
  one.day === other.day && one.month === other.month && one.year === other.year;

type State = 'elsewhere' | 'plain' | 'today' | 'chosen';

/**
 * The order of the tests is the rule: a day outside the shown month is 'elsewhere' even if it is
 * today, and a chosen day that is also today counts as 'chosen'.
 */
function stateOf(day: Day, chosen: Moment): State {
  // The month is enough here without the year, because the grid reaches only into the months
  // directly before and after the chosen one.
  if (day.month !== chosen.month) return 'elsewhere';
  if (isSameDay(day, chosen)) return 'chosen';
  return isSameDay(day, toMoment(now())) ? 'today' : 'plain';
}

const Bar = observer(function Bar({shown}: {shown: CalendarDate}) {
  const {year, month} = shown.date;
  // Any hour of the present day counts as now, so the button back to today is hidden even if
  // another hour of today was chosen.
  const isNow = isSameDay(shown.date, toMoment(now()));
  // Opens the date picker from the year as well as from the month, starting at the shown moment.
  const pick = () =>
    pickDate({
      title: '选择日期',
      value: shown.text,
      isLunar: false,
      // With "T" in place of the space, "2025-02-15 09:05" becomes the ISO form without a zone,
      // which `Date` reads as local time. `setTime` then ignores a date outside the calendar's
      // years.
      onChange: text => shown.setTime(toMoment(new Date(text.replace(' ', 'T')))),
    });
  // Years are turned as twelve months, so they follow the same path as months: `step` lands on the
  // 15th and keeps the hour and minute.
  return (
    <View style={styles.bar}>
      <Step label="上一年" icon={ChevronLeft} onPress={() => shown.step(-12)} />
      <Press style={styles.part} onPress={pick}>
        <AdaptorText style={styles.title}>{year} 年</AdaptorText>
      </Press>
      <Step label="下一年" icon={ChevronRight} onPress={() => shown.step(12)} />
      <Step label="上个月" icon={ChevronLeft} onPress={() => shown.step(-1)} />
      <Press style={styles.part} onPress={pick}>
        <AdaptorText style={styles.title}>{month} 月</AdaptorText>
      </Press>
      <Step label="下个月" icon={ChevronRight} onPress={() => shown.step(1)} />
      <View style={styles.end}>
        {!isNow && (
          <Press reach={8} onPress={shown.toNow}>
            <AdaptorText style={[styles.now, {color: colours.accentStrong}]}>今天</AdaptorText>
          </Press>
        )}
      </View>
    </View>
  );
});

type StepProps = {label: string; icon: typeof ChevronLeft; onPress(): void};

const Step = ({label, icon, onPress}: StepProps) => (
  <Press aria-label={label} style={styles.step} onPress={onPress}>
    <Sign icon={icon} size={20} color={colours.soft} />
  </Press>
);

type CellProps = {day: Day; state: State; onPress(): void};

/**
 * The comparison leaves out `onPress`, which is a new function at each render and would defeat the
 * memo. A cell may therefore keep an older one. That does no harm, since it passes on an equal
 * day, and `setDay` merges this into the date that holds when the cell is pressed.
 */
const DayCell = memo(
  function DayCell({day, state, onPress}: CellProps) {
    const {text, isMarked, badge} = wordsOf(day);
    // Beside the day there is room for one sign.
    const isSpelled = spellsSigns();
    const isWeekend = [0, 6].includes(weekdayOf(day));
    // The first match wins: chosen, then elsewhere, then today, then weekend. A plain weekday ends
    // up as `false`, which a style list skips, so the ink of `styles.day` stays.
    const number =
      state === 'chosen'
        ? {color: colours.onStrong}
        : state === 'elsewhere'
          ? {color: colours.faint}
          : state === 'today'
            ? {color: colours.accentStrong}
            : isWeekend && {color: colours.red};
    // On the chosen cell the note needs the number's colour to be legible on the strong
    // background. Elsewhere a festival or term is red, but not in the days that only fill up the
    // weeks; `false` leaves the soft colour of `styles.note`.
    const note = state === 'chosen' ? number : state !== 'elsewhere' && isMarked && {color: colours.red};
    return (
      <Press
        role="radio"
        aria-label={`${day.month}月${day.day}日 ${[text, badge].filter(Boolean).join(' ')}`}
        aria-checked={state === 'chosen'}
        reach={0}
        style={[styles.cell, state === 'chosen' && {backgroundColor: colours.accentStrong}]}
        onPress={onPress}
      >
        <AdaptorText style={[styles.day, number]}>{day.day}</AdaptorText>
        <AdaptorText numberOfLines={2} style={[styles.note, note]}>
          {badge && isSpelled && state !== 'elsewhere' ? `${text} ${badge}` : text}
        </AdaptorText>
        {!!badge && !isSpelled && state !== 'elsewhere' && (
          <AdaptorText style={[styles.badge, badge === '班' && styles.work, state === 'chosen' && number]}>
            {badge}
          </AdaptorText>
        )}
      </Press>
    );
  },
  (before, next) => before.state === next.state && isSameDay(before.day, next.day),
);

const thisYear = () => toMoment(Date.now()).year;

/**
 * Keyed by the `type` that `festivalOf` returns; the empty text means that no badge is drawn.
 */
const BADGES = {plain: '', rest: '休', work: '班'};

/** The festival of a day comes before its term, and that before its lunar name. */
function wordsOf(day: Day) {
  const {info, type: kind, year} = festivalOf(day, thisYear());
  // A cell has room for one festival, so only the first of the names separated by spaces is taken.
  // With no festival the split gives an empty text, and `||` below moves on to the term or the
  // lunar name.
  const [festival] = info.trim().split(' ');
  const lunar = lunarOf(day);
  const term = termOn(day);
  // The first day of a lunar month shows the name of the month instead of the day, which marks
  // where a new one begins within the grid.
  const plain = lunar.day === 1 ? lunarMonthName(lunar.month, lunar.isLeap) : lunarDayName(lunar.day);
  return {
    text: festival || term || plain,
    isMarked: Boolean(festival || term),
    badge: year === day.year ? BADGES[kind] : '',
  };
}

/** Four pillars, lunar date and terms of the moment. */
function Details({date}: {date: Moment}) {
  const {year, month, day, hour} = pillarsOf(date);
  // The two terms come in a fixed order: the first is shown as 节气, the second as 中气.
  const [minor, major] = termsOfMonth(date);
  const lunar = lunarOf(date);
  // Here all festivals of the day are listed, unlike in the cell. An empty text also drops the dot
  // before it in the line below.
  const festivals = festivalOf(date, thisYear()).info.trim().replaceAll(' ', '、');
  return (
    <View style={styles.details}>
      <AdaptorText style={styles.pillars}>
        {`${pairName(year)}年 ${pairName(month)}月 ${pairName(day)}日 ${pairName(hour)}时`}
      </AdaptorText>
      <AdaptorText style={styles.line}>{`公历 ${momentText(date)}`}</AdaptorText>
      <AdaptorText style={styles.line}>
        {`农历 ${lunarDayText(lunar)} · ${animalOfYear(lunar.year)}年 · 星期${WEEKDAYS[weekdayOf(date)]}${festivals && ` · ${festivals}`}`}
      </AdaptorText>
      <AdaptorText style={styles.line}>{`节气 ${minor.name} · ${momentText(minor.date)}`}</AdaptorText>
      <AdaptorText style={styles.line}>{`中气 ${major.name} · ${momentText(major.date)}`}</AdaptorText>
    </View>
  );
}

const two = (part: number) => String(part).padStart(2, '0');
/**
 * Only hour and minute are padded: 8:05 on 3 February 2025 reads "2025年2月3日 08:05".
 */
const momentText = ({year, month, day, hour, minute}: Moment) =>
  `${year}年${month}月${day}日 ${two(hour)}:${two(minute)}`;

/**
 * `weekday` and `cell` share the width of a seventh, and `week` and `grid` the same negative
 * margin. They must change together, or the names no longer stand above their columns.
 */
const styles = StyleSheet.create({
  // The arrows reach into the padding of the card.
  bar: {flexDirection: 'row', alignItems: 'center', minHeight: 48, marginHorizontal: -12},
  step: {width: space.touch, alignItems: 'center'},
  part: {alignItems: 'center'},
  title: {fontSize: type.body, fontWeight: '600', color: colours.ink, fontVariant: ['tabular-nums']},
  end: {flex: 1, alignItems: 'flex-end', paddingRight: 6},
  now: {fontSize: type.text, fontWeight: '500'},
  week: {flexDirection: 'row', paddingBottom: 4, marginHorizontal: -4},
  weekday: {width: `${100 / 7}%`, fontSize: type.side, textAlign: 'center', color: colours.soft},
  grid: {flexDirection: 'row', flexWrap: 'wrap', marginHorizontal: -4},
  cell: {width: `${100 / 7}%`, minHeight: 52, alignItems: 'center', justifyContent: 'center', borderRadius: 10},
  day: {fontSize: type.title, lineHeight: 24, color: colours.ink, fontVariant: ['tabular-nums']},
  // Long words reach a little into the cells beside them.
  note: {
    pointerEvents: 'none',
    maxWidth: '125%',
    fontSize: type.caption,
    lineHeight: 15,
    textAlign: 'center',
    color: colours.soft,
  },
  badge: {position: 'absolute', top: 3, right: 5, fontSize: type.caption, lineHeight: 13, color: colours.red},
  work: {color: colours.soft},
  details: {marginTop: 12, paddingTop: 14, gap: 4, borderTopWidth: 1, borderColor: colours.hairline},
  pillars: {marginBottom: 4, fontSize: type.title, fontWeight: '600', color: colours.ink},
  line: {fontSize: type.side, lineHeight: 20, color: colours.soft, ...wholeWords},
});
