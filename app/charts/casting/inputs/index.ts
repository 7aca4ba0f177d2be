// Choices that forms about charts ask for. They have an entry of their own, so that the start doesn't bring them along.
export {CheckBox} from './CheckBox.tsx';
export {DatePicker, type DatePickerHandle} from './DatePicker.tsx';
export {lunarHourData, lunarMonthData} from './dates.ts';
export {FirstPicker} from './FirstPicker.tsx';
export {RadioSexButton} from './RadioSexButton.tsx';
export type {CheckEntry} from './Ticks.ts';
export {UnionPicker, type UnionPickerHandle} from './UnionPicker.tsx';
