/*
 * Shows a date and opens the panel that changes it. One DateField lives as long as the component
 * and holds the time; the owner's settings are copied to it after each render, and the owner can
 * reach it through the ref. Presses and the ref's openPicker take the same path to the panel.
 */
import CalendarDays from 'lucide-react-native/icons/calendar-days';
import {observer} from 'mobx-react-lite';
import {type Ref, useEffect, useImperativeHandle, useLayoutEffect, useState} from 'react';
import {AppState, type StyleProp, StyleSheet, type TextStyle, View, type ViewStyle} from 'react-native';
import {AdaptorText} from '../../../ground/kit/AdaptorText.tsx';
import {Press} from '../../../ground/kit/Press.tsx';
import {Sign} from '../../../ground/kit/Sign.tsx';
import {colours, type} from '../../../ground/skins/look.ts';
import {DateField, type DateSettings} from './DateField.ts';
import {openSheet} from './openSheet.ts';

export type DatePickerHandle = Pick<DateField, 'timeInput' | 'updateDate' | 'getCurrentHours' | 'getCurrentMonth'> & {
  openPicker(): void;
};

type Props = DateSettings & {
  ref?: Ref<DatePickerHandle>;
  /** The time that it begins with, in place of the present one. */
  time?: string;
  title?: string;
  /** The owner shows the time itself, and opens the panel. */
  isShowText?: boolean;
  isShowIcon?: boolean;
  style?: StyleProp<ViewStyle>;
  inputTimeText?: StyleProp<TextStyle>;
};

/** A date, with or without a time, in the solar or the lunar calendar. A press opens its wheels. */
export const DatePicker = observer(function DatePicker({
  ref,
  time,
  title,
  isShowText = false,
  isShowIcon = false,
  ...props
}: Props) {
  const {style, inputTimeText, ...settings} = props;
  // `time` is read at the first render only; later changes have to come through updateDate.
  const [field] = useState(() => new DateField(settings, time));
  // Runs after every render, having no dependencies, so the field calls the owner's latest
  // callbacks. The text below is given the settings directly, as the field gets them only after
  // drawing.
  useLayoutEffect(() => field.follow(settings));
  useImperativeHandle(
    ref,
    () => ({
      // A getter, because the handle is rebuilt only for another field or title; a plain value
      // would stay at the time of its making.
      get timeInput() {
        return field.timeInput;
      },
      updateDate: field.updateDate,
      getCurrentHours: field.getCurrentHours,
      getCurrentMonth: field.getCurrentMonth,
      openPicker: () => open(field, title),
    }),
    [field, title],
  );
  // Every return to the foreground is passed on; the field itself ignores it unless isUpdateDate
  // is set.
  useEffect(() => {
    const subscription = AppState.addEventListener('change', state => state === 'active' && field.refresh());
    return () => subscription.remove();
  }, [field]);
  // Comes after all hooks, so the ref and the foreground listener work even when nothing is drawn.
  if (isShowText) return null;
  return (
    <Press style={[styles.field, style]} onPress={() => open(field, title)}>
      <View style={styles.row}>
        {isShowIcon && <Sign icon={CalendarDays} size={20} color={colours.faint} />}
        <AdaptorText numberOfLines={1} style={[styles.text, inputTimeText]}>
          {field.textOf(settings)}
        </AdaptorText>
      </View>
    </Press>
  );
});

const open = (field: DateField, title = '选择时间') =>
  openSheet(async () => {
    // Loaded on opening, so the wheels cost nothing until somebody asks for them.
    const {DatePanel} = await import('./DatePanel.tsx');
    DatePanel.show(field, title);
  });

const styles = StyleSheet.create({
  field: {flexGrow: 1},
  row: {flexDirection: 'row', alignItems: 'center', gap: 6},
  text: {flex: 1, fontSize: type.text, color: colours.ink},
});
