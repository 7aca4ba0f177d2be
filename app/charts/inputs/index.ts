// The inputs of forms about charts. Each shows its `value`, tells `onChange`, and remembers nothing.
export {CalendarSwitch} from './CalendarSwitch.tsx';
export {DatePicker, pickDate, USUAL_BIRTH} from './DatePicker.tsx';
export type {DateInput} from './DateInput.ts';
export {dateParts, nowText, shortDate, shownYears} from './dates.ts';
export {FirstPicker} from './FirstPicker.tsx';
export {FormLine} from './FormLine.tsx';
export {PickerField} from './PickerField.tsx';
export {QuestionField} from './QuestionField.tsx';
export {RadioSexButton} from './RadioSexButton.tsx';
export {pickUnion} from './pickUnion.tsx';
export {UnionPicker} from './UnionPicker.tsx';
export {longestQuestion} from './longestQuestion.ts';
