/*
 * Shows a sheet with wheels for province, city and district and hands the chosen names to the
 * caller. The wheels work with row indexes, so `pickPlace` turns the names it gets into indexes
 * and turns the picked indexes back into names.
 */
import {regions} from '../../ground/kit/pickers/regions.ts';
import {type Columns, WheelSheet} from '../../ground/kit/WheelSheet.tsx';
import {areasOf} from './areas.ts';

type Place = {province: string; city: string; area: string};

/** Districts of Beijing stand among the cities, and some cities have none. */
const rowsOf = (city: string) => {
  const areas = areasOf(city);
  return areas.length ? areas : ['—'];
};

const columns: Columns = ([province, city]) => [
  {label: '省份', rows: regions.map(({name}) => name), share: 0.8},
  {label: '城市', rows: regions[province].cities},
  {label: '区县', rows: rowsOf(regions[province].cities[city] ?? '')},
];

/** Lets the user choose down to the district, as parcels need it. */
export function pickPlace({province, city, area}: Place, onPicker: (place: Place) => void) {
  // A name that isn't among the rows gives -1, which becomes 0, so the wheel starts at its first
  // row.
  const at = (rows: readonly string[], row: string) => Math.max(0, rows.indexOf(row));
  const first = at(
    regions.map(({name}) => name),
    province,
  );
  const {cities} = regions[first];
  const second = at(cities, city);
  WheelSheet.show({
    title: '选择地区',
    columns,
    picked: [first, second, at(rowsOf(cities[second]), area)],
    onPicker([one, two, three]) {
      const {name, cities: chosen} = regions[one];
      // A city without districts shows only "—"; index 0 then finds nothing in its empty list, and
      // the area becomes ''.
      onPicker({province: name, city: chosen[two], area: areasOf(chosen[two])[three] ?? ''});
    },
  });
}
