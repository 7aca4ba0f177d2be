/*
 * Shows the wheels of a DateField in a sheet, with a calendar switch and a box for the leap month.
 * Calendar, tick and turned fields are local state, from which the wheels are computed anew on
 * each render. Turning also notes the position on the field, while confirming reports calendar and
 * leap month to the owner and then submits the time.
 */
import {useState} from 'react';
import {StyleSheet, View} from 'react-native';
import {calendar} from '../../../../almanac/calendar/index.ts';
import {WheelSheet} from '../../../ground/kit/WheelSheet.tsx';
import {Segments} from '../../../ground/kit/Segments.tsx';
import {BottomModalContainer} from '../../../ground/kit/sheets/BottomModalContainer.tsx';
import {Config} from '../Config.ts';
import {colours, type} from '../../../ground/skins/look.ts';
import {CheckBox} from './CheckBox.tsx';
import type {DateField} from './DateField.ts';
import {dateText, dateWheels, type Fields, fieldsOf, timeText} from './dates.ts';
import {WheelTitles} from './WheelTitles.tsx';

const CALENDARS = ['公历', '农历'];

/** The wheels of a date field. Whatever is turned, switched or ticked counts once it is confirmed. */
export function DatePanel({field, title}: {field: DateField; title: string}) {
  const {settings} = field;
  const {minDate, maxDate, isHiddenHour = false, isShowLunar, isShowLunarText = false} = settings;
  const [isLunar, setLunar] = useState(settings.isLunar ?? false);
  // CheckBox works on this very entry, and the tick is read back from it below. It is kept outside
  // the keyed sheet, so it survives when the sheet is rebuilt.
  const [leapBox] = useState(() => [{selectId: 0, name: '闰月', checked: settings.isLeapMonth ?? false}]);
  // Counts taps on the box and is part of the sheet's key. The call that CheckBox makes at its
  // start must not count: it would rebuild the sheet, CheckBox would start again, and so on
  // without end.
  const [ticked, setTicked] = useState(0);
  // Goes on from where the wheels were left, if the panel was closed without a choice.
  const [fields, setFields] = useState(() => fieldsOf(field.turned ?? field.timeInput));
  // True for the one month of a lunar year that occurs twice: 2023 has a leap second month, so it
  // holds for month 2 of 2023 and for no other month of that year.
  const isLeapMonth = ([year, month]: Fields) => isLunar && calendar.leapMonth(year) === month;
  // A tick alone isn't enough. It stays on the box while the wheels pass other months, but counts
  // only at the leap month.
  const isLeap = leapBox[0].checked && isLeapMonth(fields);
  const wheels = dateWheels({
    min: fieldsOf(minDate ?? Config.DatePick.minDate),
    max: fieldsOf(maxDate ?? Config.DatePick.maxDate),
    isLunar,
    isLeap,
    isNamed: isShowLunarText,
    isHiddenHour,
  });
  // Without an hour the date keeps a trailing blank, "2024-05-01 ", the same form that DateField
  // gives its own present date.
  const write = (written: Fields) => (isHiddenHour ? `${dateText(written)} ` : timeText(written));
  const turn = (picked: number[]) => {
    const next = wheels.fields(picked, fields);
    setFields(next);
    field.turn(write(next));
  };

  // The text of a time names neither calendar nor leap month, so the owner hears of both before
  // the time arrives.
  const confirm = (picked: number[]) => {
    if (isLunar !== (settings.isLunar ?? false)) settings.onTypeChange?.(isLunar);
    // The empty list matters: it takes back a leap month that was confirmed earlier.
    if (isLunar) settings.onLeapMonthChange?.(isLeap ? leapBox : []);
    field.submitDate(write(wheels.fields(picked, fields)));
  };
  return (
    <WheelSheet
      // Other wheels, or other rows on them.
      key={`${isLunar} ${ticked}`}
      title={title}
      columns={wheels.columns}
      picked={wheels.picked(fields)}
      onTurn={turn}
      onPicker={confirm}
    >
      <View style={styles.calendars}>
        {isShowLunar && (
          <Segments names={CALENDARS} chosen={isLunar ? 1 : 0} onChoose={index => setLunar(index === 1)} />
        )}
        {isLunar && (
          <View style={[styles.leap, !isLeapMonth(fields) && styles.off]}>
            <CheckBox
              datas={leapBox}
              isFlexWrap
              textLocation="right"
              checkBoxStyle={styles.box}
              textStyle={styles.text}
              touchable={styles.touch}
              onCheckChange={(_, focus) => focus !== undefined && setTicked(ticked + 1)}
            />
          </View>
        )}
      </View>
      <WheelTitles columns={wheels.columns(wheels.picked(fields))} />
    </WheelSheet>
  );
}

DatePanel.show = (field: DateField, title: string) =>
  BottomModalContainer.show(<DatePanel field={field} title={title} />);

const styles = StyleSheet.create({
  calendars: {height: 44, flexDirection: 'row', alignItems: 'center', justifyContent: 'center'},
  leap: {marginLeft: 16},
  /** The chosen month has no second one. */
  off: {opacity: 0.35, pointerEvents: 'none'},
  touch: {padding: 0},
  box: {width: 20, height: 20, tintColor: colours.accent},
  text: {fontSize: type.side, color: colours.ink, marginLeft: 6},
});
