import {BottomInputModal} from './BottomInputModal.tsx';
import {regions} from './pickers/regions.ts';
import {type Columns, WheelSheet} from './WheelSheet.tsx';

type Region = {province: string; city: string};

const ABROAD = {name: '国外', cities: ['填写城市']};

/** Lets the user choose a province and one of its cities. People who live `abroad` write theirs, if the form has a use for it. */
export function pickRegion({province, city}: Region, onPicker: (region: Region) => void, abroad = false) {
  const places = abroad ? [...regions, ABROAD] : regions;
  const columns: Columns = ([first]) => [
    {label: '省份', rows: places.map(({name}) => name)},
    {label: '城市', rows: places[first].cities},
  ];
  const at = Math.max(
    0,
    places.findIndex(({name}) => name === province),
  );
  const write = () =>
    BottomInputModal.show({
      title: '所在城市',
      placeholder: '国家和城市，例如：新加坡',
      defaultText: province === ABROAD.name ? city : '',
      inputMaxLength: 30,
      forceText: true,
      onConfirm: written => onPicker({province: ABROAD.name, city: written.trim()}),
    });
  WheelSheet.show({
    title: '选择地区',
    columns,
    picked: [at, Math.max(0, places[at].cities.indexOf(city))],
    onPicker: ([first, second]) =>
      places[first] === ABROAD ? write() : onPicker({province: places[first].name, city: places[first].cities[second]}),
  });
}
