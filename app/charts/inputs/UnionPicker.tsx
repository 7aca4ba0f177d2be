/*
 * Shows a two-level choice as a form field that names both chosen entries and opens the wheels of
 * `pickUnion` when pressed.
 */
import {PickerField, type PickerLook} from './PickerField.tsx';
import {pickUnion, placesOf, type Union} from './pickUnion.tsx';

/** A choice on two levels, such as a question's category. */
export function UnionPicker<Value>({data, levels, value, onChange, ...look}: PickerLook & Union<Value>) {
  const [first, second] = placesOf({data, value});
  // `second` is -1 whenever `first` is, so this one check covers both levels.
  const chosen = second >= 0 ? [data[first].name, data[first].values[second].name] : undefined;
  const open = () => pickUnion({title: look.title, data, levels, value, onChange});
  return <PickerField {...look} chosen={chosen} onPress={open} />;
}
