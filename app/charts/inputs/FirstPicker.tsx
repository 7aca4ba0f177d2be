/*
 * Shows the name of the chosen option and opens a sheet with all of them on a press.
 */
import {openSheet} from './openSheet.ts';
import {PickerField, type PickerLook} from './PickerField.tsx';

type Props<Value> = PickerLook & {
  data: readonly {name: string; value: Value}[];
  value: Value | undefined;
  onChange(value: Value, index: number): void;
};

/** One of a few values. */
export function FirstPicker<Value>({data, value, onChange, ...look}: Props<Value>) {
  // Compared by identity; a value that matches no option leaves the placeholder.
  const chosen = data.find(option => option.value === value);
  const open = () =>
    openSheet(async () => {
      // Loaded only when the sheet is first wanted.
      const {pickOption} = await import('../../ground/kit/pickOption.ts');
      pickOption({title: look.title, data, value, onChange});
    });
  return <PickerField {...look} chosen={chosen && [chosen.name]} onPress={open} />;
}
