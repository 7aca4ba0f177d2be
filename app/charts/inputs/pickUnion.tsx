import type {Columns} from '../../ground/kit/WheelSheet.tsx';
import {openSheet} from './openSheet.ts';
import {WheelTitles} from './WheelTitles.tsx';

type Entry<Value> = {name: string; value: Value};

export type Union<Value> = {
  data: readonly (Entry<Value> & {values: readonly Entry<Value>[]})[];
  /** The names of the two wheels. */
  levels: readonly string[];
  /** The values of both levels. */
  value: readonly Value[] | undefined;
  onChange(value: [first: Value, second: Value]): void;
};

const names = (entries: readonly {name: string}[]) => entries.map(({name}) => name);

/** The places of both levels, -1 where nothing is chosen. */
export function placesOf<Value>({data, value = []}: Pick<Union<Value>, 'data' | 'value'>) {
  const first = data.findIndex(entry => entry.value === value[0]);
  return [first, data[first]?.values.findIndex(entry => entry.value === value[1]) ?? -1];
}

/** Opens the sheet for a choice on two levels, such as a question's category. */
export function pickUnion<Value>({title, data, levels, value, onChange}: Union<Value> & {title?: string}) {
  const columns: Columns = ([row]) => [
    {label: levels[0], rows: names(data)},
    {label: levels[1], rows: names(data[row].values)},
  ];
  return openSheet(async () => {
    const {WheelSheet} = await import('../../ground/kit/WheelSheet.tsx');
    const picked = placesOf({data, value}).map(place => Math.max(0, place));
    WheelSheet.show({
      title,
      columns,
      picked,
      children: <WheelTitles columns={columns(picked)} />,
      onPicker: ([one, two]) => onChange([data[one].value, data[one].values[two].value]),
    });
  });
}
