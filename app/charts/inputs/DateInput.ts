import type {DateShape} from './dates.ts';

export type DateInput = DateShape & {
  title: string;
  /** Empty before anything is given. */
  value: string;
  /** Where the wheels stand until then, in place of the present moment. */
  usual?: string;
  /** Where `isLunar` is given, the wheels offer both calendars. */
  onChange(value: string, isLunar: boolean): void;
  /** One press turns the wheels to the present moment. */
  offersNow?: boolean;
};
