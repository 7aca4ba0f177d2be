import {useState} from 'react';
import {Sheet, showSheet} from '../../ground/kit/Sheet.tsx';
import {useOverlay} from '../../ground/kit/overlay.tsx';
import {Calendar} from './Calendar.tsx';
import {CalendarDate} from './CalendarDate.ts';

type Props = {
  /** "YYYY-MM-DD HH:mm"; now unless it is given. */
  date?: string;
  /** Gets the chosen date. Without it the calendar is only there to be read. */
  onPick?(date: string): void;
};

export function CalendarModal({date, onPick}: Props) {
  const [shown] = useState(() => new CalendarDate(date));
  const overlay = useOverlay();
  return (
    <Sheet
      title="万年历"
      choices={!onPick}
      flush={false}
      action={onPick && '选这一天'}
      onAction={() => overlay.close(() => onPick?.(shown.text))}
    >
      <Calendar shown={shown} />
    </Sheet>
  );
}

/** Lays the calendar over a page. */
export const showCalendarModal = (props: Props = {}) => showSheet(<CalendarModal {...props} />);
