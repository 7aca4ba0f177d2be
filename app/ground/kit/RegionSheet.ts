import {regions} from './pickers/regions.ts';
import {type Columns, WheelSheet} from './WheelSheet.tsx';

export type Region = {province: string; city: string};

const columns: Columns = ([province]) => [
  {label: '省份', rows: regions.map(({name}) => name)},
  {label: '城市', rows: regions[province].cities},
];

/** Lets the user choose a province and one of its cities. */
export function pickRegion({province, city}: Region, onPicker: (region: Region) => void) {
  const at = Math.max(
    0,
    regions.findIndex(({name}) => name === province),
  );
  WheelSheet.show({
    title: '选择地区',
    columns,
    picked: [at, Math.max(0, regions[at].cities.indexOf(city))],
    onPicker: ([first, second]) => onPicker({province: regions[first].name, city: regions[first].cities[second]}),
  });
}
