import {dateParts} from './dates.ts';
import {openSheet} from './openSheet.ts';
import {PickerField, type PickerLook} from './PickerField.tsx';
import type {DateInput} from './DateInput.ts';

/** The wheels for a birth start here, and not today: nobody who asks was born today. */
export const USUAL_BIRTH = '1990-01-01 12:00';

/** A date, with or without a time. */
export function DatePicker({placeholder, hasArrow, style, textStyle, ...input}: DateInput & PickerLook) {
  const {title, value, isLunar} = input;
  return (
    <PickerField
      {...{title, placeholder, hasArrow, style, textStyle}}
      chosen={value ? dateParts(value, isLunar) : undefined}
      onPress={() => pickDate(input)}
    />
  );
}

/** Opens the wheels for an owner that shows the date itself. */
export const pickDate = (input: DateInput) =>
  openSheet(async () => {
    const {DatePanel} = await import('./DatePanel.tsx');
    DatePanel.show(input);
  });
