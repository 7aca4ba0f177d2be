/*
 * Shows the name of the entry whose value is chosen and, when pressed, a bottom sheet with the
 * names of all entries. The sheet deals in row indexes, which are turned back into values for the
 * owner; the choice itself is the owner's, so the field changes only with the value it is given.
 */
import {openSheet} from './openSheet.ts';
import {PickerField, type PickerLook} from './PickerField.tsx';

type Props<Value> = PickerLook & {
  data: readonly {name: string; value: Value}[];
  value: Value | undefined;
  onChange(value: Value): void;
};

const LONGEST = 10;

/** One choice out of a list. */
export function FirstPicker<Value>({data, value, onChange, ...look}: Props<Value>) {
  // It is -1 when no entry has the value; data[-1] is then undefined, and the field gets no chosen
  // name.
  const activeIndex = data.findIndex(entry => entry.value === value);
  const open = () =>
    openSheet(async () => {
      const {BottomListPicker} = await import('../../../ground/kit/BottomListPicker.tsx');
      BottomListPicker.show({
        title: look.title,
        data: data.map(({name}) => ({text: name})),
        activeIndex,
        numberOfLines: Math.min(LONGEST, data.length),
        onPicker: (_, index) => onChange(data[index].value),
      });
    });
  return <PickerField {...look} chosen={data[activeIndex] && [data[activeIndex].name]} onPress={open} />;
}
