import type {DateShape} from './dates.ts';

export type DateInput = DateShape & {
  title: string;
  /** Empty before anything is given. */
  value: string;
  /** The moment at which the wheels start, in place of the present one. */
  usual?: string;
  /** If `isLunar` is given, the wheels offer both calendars. */
  onChange(value: string, isLunar: boolean): void;
  /** One press turns the wheels to the present moment. */
  offersNow?: boolean;
};
