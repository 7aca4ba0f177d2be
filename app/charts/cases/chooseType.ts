import {WheelSheet} from '../../ground/kit/WheelSheet.tsx';
import {lyTypeData} from '../paipan/index.ts';
import {caseSearch} from './CaseSearch.ts';

/** The entry for "not chosen" stands for nothing here: every case has a category. */
const categories = lyTypeData.filter(({value}) => value > 0);

/** Asks for the category in which cases are looked for. */
export function chooseType(next?: () => void) {
  const seconds = (first: number) => [{name: '全部', value: -1}, ...categories[first].values];
  const first = Math.max(
    0,
    categories.findIndex(({value}) => value === caseSearch.type1),
  );
  const second = seconds(first).findIndex(({value}) => value === caseSearch.type2);
  WheelSheet.show({
    title: '类别',
    columns: ([at]) => [
      {label: '类别', rows: categories.map(({name}) => name)},
      {label: '方向', rows: seconds(at).map(({name}) => name)},
    ],
    picked: [first, Math.max(0, second)],
    onPicker([at, below]) {
      caseSearch.chooseType(categories[at].value, seconds(at)[below].value);
      next?.();
    },
  });
}
