import {type ReactNode, useState} from 'react';
import {useOverlay} from './overlay.tsx';
import type {Columns} from './pickers/linked.ts';
import {Wheel} from './pickers/Wheel.tsx';
import {Sheet, showSheet} from './Sheet.tsx';

export type {Columns, WheelColumn} from './pickers/linked.ts';

type WheelSheetProps = {
  title?: string;
  columns: Columns;
  picked: readonly number[];
  /** Runs once the sheet is gone. */
  onPicker(picked: number[]): void;
  /** Hears of every turn, before anything is confirmed. */
  onTurn?(picked: number[]): void;
  /** Between head and wheel, such as a switch of calendars. */
  children?: ReactNode;
};

/** A wheel on a sheet, whose choice counts when it is confirmed. */
export function WheelSheet({title, columns, picked, onPicker, onTurn, children}: WheelSheetProps) {
  const overlay = useOverlay();
  const [chosen, setChosen] = useState([...picked]);
  const turn = (next: number[]) => {
    setChosen(next);
    onTurn?.(next);
  };
  return (
    <Sheet title={title} action="确定" flush onAction={() => overlay.close(() => onPicker(chosen))}>
      {children}
      <Wheel columns={columns} picked={chosen} onPick={turn} />
    </Sheet>
  );
}

WheelSheet.show = (props: WheelSheetProps) => showSheet(<WheelSheet {...props} />);
