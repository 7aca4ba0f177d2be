/*
 * Turns the two-level data into rows for a wheel sheet and the picked rows back into names. Names
 * go in and names come out; the row numbers stay in here.
 */
import type {TextStyle} from 'react-native';
import type {Columns} from '../../../ground/kit/pickers/linked.ts';
import {WheelSheet} from '../../../ground/kit/WheelSheet.tsx';
import {BottomModalContainer} from '../../../ground/kit/sheets/BottomModalContainer.tsx';
import {levels, type Names, type UnionData} from './unionChoice.ts';
import {WheelTitles} from './WheelTitles.tsx';

type Props = {
  pickerData: UnionData;
  pickerTitle?: readonly string[];
  leftStyle?: TextStyle;
  rightStyle?: TextStyle;
  names: Names;
  onTurn(): void;
  onPickerConfirm(names: Names): void;
};

/** Two linked wheels. */
export function UnionPickerModal({pickerData, pickerTitle = [], names, onTurn, onPickerConfirm, ...look}: Props) {
  const rows = levels(pickerData);
  // Called with the picked rows, so that the second wheel lists what belongs to the first one's
  // row.
  const columns: Columns = ([first]) => [
    {label: pickerTitle[0] ?? '类别', rows: rows.map(([name]) => name)},
    {label: pickerTitle[1] ?? '方向', rows: rows[first][1]},
  ];
  // Names that aren't in the data, such as the two empty ones, give -1 and so stand on row 0.
  const first = Math.max(
    0,
    rows.findIndex(([name]) => name === names[0]),
  );
  const second = Math.max(0, rows[first][1].indexOf(names[1]));
  // The second list may be empty, as with 四柱: [] in a map; the second name is then an empty
  // string.
  const confirm = ([one, two]: number[]) => onPickerConfirm([rows[one][0], rows[one][1][two] ?? '']);
  return (
    <WheelSheet
      columns={columns}
      picked={[first, second]}
      onTurn={onTurn}
      onPicker={confirm}
      styles={{cancelText: look.leftStyle, confirmText: look.rightStyle}}
    >
      {pickerTitle.length > 0 && <WheelTitles columns={pickerTitle.map(label => ({label}))} />}
    </WheelSheet>
  );
}

UnionPickerModal.show = (props: Props) =>
  BottomModalContainer.show(<UnionPickerModal {...props} />, {title: props.pickerTitle?.join('、')});
