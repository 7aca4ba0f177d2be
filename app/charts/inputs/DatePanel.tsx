/*
 * Shows a sheet of wheels for a date and hands the result to the owner on confirmation. The date
 * is held as text: `dateWheels` finds the rows for it and turns the rows back into text after each
 * turn. Switching the calendar keeps that text and builds other wheels around it. The month view
 * and the button for the present moment both set the date from outside the wheels, through `take`.
 */
import {useState} from 'react';
import {StyleSheet, View} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Press} from '../../ground/kit/Press.tsx';
import {showSheet} from '../../ground/kit/Sheet.tsx';
import {WheelSheet} from '../../ground/kit/WheelSheet.tsx';
import {colours, type} from '../../ground/skins/look.ts';
import {CalendarSwitch} from './CalendarSwitch.tsx';
import type {DateInput} from './DateInput.ts';
import {dateWheels, nowText} from './dates.ts';
import {inputPlaces} from './places.ts';
import {WheelTitles} from './WheelTitles.tsx';

/** The wheels of a date field. Their date counts once it is confirmed. */
export function DatePanel({title, value, usual, onChange, offersNow, ...shape}: DateInput) {
  // An empty `value` must fall through to the next choice, which `??` would not do.
  const [date, setDate] = useState(value || usual || nowText());
  // An `isLunar` of false still shows the switch below; only a missing one hides it.
  const [isLunar, setLunar] = useState(shape.isLunar ?? false);
  const [jumps, setJumps] = useState(0);
  const wheels = dateWheels({...shape, isLunar});
  const picked = wheels.picked(date);
  const {showMonth} = inputPlaces.use;
  // Without an hour only the day is kept: "1990-01-01 12:00" becomes "1990-01-01". The count then
  // changes the key, without which the wheels would stay where they were.
  const take = (chosen: string) => {
    setDate(shape.isHiddenHour ? chosen.slice(0, 10) : chosen);
    setJumps(jumps + 1);
  };
  return (
    <WheelSheet
      // A wheel remembers its own position, so another calendar or a jump to now needs new wheels.
      key={`${isLunar} ${jumps}`}
      title={title}
      columns={wheels.columns}
      picked={picked}
      onTurn={rows => setDate(wheels.text(rows, date))}
      onPicker={rows => onChange(wheels.text(rows, date), isLunar)}
    >
      <View style={styles.calendars}>
        {shape.isLunar !== undefined && <CalendarSwitch isLunar={isLunar} onChange={setLunar} />}
        {showMonth && (
          <Press style={styles.month} onPress={() => showMonth({date, onPick: take})}>
            <AdaptorText style={[styles.nowText, {color: colours.accentStrong}]}>看月历</AdaptorText>
          </Press>
        )}
        {offersNow && (
          <Press style={styles.now} onPress={() => take(nowText())}>
            <AdaptorText style={[styles.nowText, {color: colours.accentStrong}]}>现在</AdaptorText>
          </Press>
        )}
      </View>
      <WheelTitles columns={wheels.columns(picked)} />
    </WheelSheet>
  );
}

DatePanel.show = (input: DateInput) => showSheet(<DatePanel {...input} />);

const styles = StyleSheet.create({
  calendars: {minHeight: 44, flexDirection: 'row', alignItems: 'center', justifyContent: 'center'},
  month: {position: 'absolute', left: 20},
  now: {position: 'absolute', right: 20, alignItems: 'flex-end'},
  nowText: {fontSize: type.text},
});
