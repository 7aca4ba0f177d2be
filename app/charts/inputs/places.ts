import {slot} from '../../ground/shell/slot.ts';

/** What the calendar adds to fields for dates, which it is itself made of. */
export const inputPlaces = slot({
  /** Lets the user choose a day from a month. */
  showMonth: undefined as ((month: {date: string; onPick(date: string): void}) => unknown) | undefined,
});
