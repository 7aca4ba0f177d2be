import type {Columns} from '../../ground/kit/WheelSheet.tsx';
import {openSheet} from './openSheet.ts';
import {PickerField, type PickerLook} from './PickerField.tsx';
import {WheelTitles} from './WheelTitles.tsx';

type Entry<Value> = {name: string; value: Value};

type Props<Value> = PickerLook & {
  data: readonly (Entry<Value> & {values: readonly Entry<Value>[]})[];
  /** The names of the two wheels. */
  levels: readonly string[];
  /** The values of both levels. */
  value: readonly Value[] | undefined;
  onChange(value: [first: Value, second: Value]): void;
};

const names = (entries: readonly {name: string}[]) => entries.map(({name}) => name);

/** A choice on two levels, such as a question's category. */
export function UnionPicker<Value>({data, levels, value = [], onChange, ...look}: Props<Value>) {
  const first = data.findIndex(entry => entry.value === value[0]);
  const second = data[first]?.values.findIndex(entry => entry.value === value[1]) ?? -1;
  const columns: Columns = ([row]) => [
    {label: levels[0], rows: names(data)},
    {label: levels[1], rows: names(data[row].values)},
  ];
  const open = () =>
    openSheet(async () => {
      const {WheelSheet} = await import('../../ground/kit/WheelSheet.tsx');
      const picked = [Math.max(0, first), Math.max(0, second)];
      WheelSheet.show({
        title: look.title,
        columns,
        picked,
        children: <WheelTitles columns={columns(picked)} />,
        onPicker: ([one, two]) => onChange([data[one].value, data[one].values[two].value]),
      });
    });
  const chosen = second >= 0 ? names([data[first], data[first].values[second]]) : undefined;
  return <PickerField {...look} chosen={chosen} onPress={open} />;
}
