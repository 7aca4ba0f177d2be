import {slot} from '../../ground/shell/slot.ts';

/** The calendar's additions to fields for dates, from which it is itself made. */
export const inputPlaces = slot({
  /** Lets the user choose a day from a month. */
  showMonth: undefined as ((month: {date: string; onPick(date: string): void}) => unknown) | undefined,
});
