import {BottomListPicker} from './BottomListPicker.tsx';

type Props<Value> = {
  title: string;
  /** Words stand for themselves, other values have a name. */
  data: readonly ((Value & string) | {name: string; value: Value})[];
  /** The one in force. */
  value: Value | undefined;
  onChange(value: Value, index: number): void;
};

/** Rows that are seen at once. */
const LINES = 10;

/** Lets the user choose one of a few values. */
export function pickOption<Value>({title, data, value, onChange}: Props<Value>) {
  const options = data.map(option => (typeof option === 'string' ? {name: option, value: option} : option));
  BottomListPicker.show({
    title,
    data: options.map(({name}) => ({text: name})),
    activeIndex: options.findIndex(option => option.value === value),
    numberOfLines: LINES,
    onPicker: (_, index) => onChange(options[index].value, index),
  });
}
