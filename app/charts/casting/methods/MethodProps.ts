import type {ReactNode} from 'react';
import type {DateInput} from '../../inputs/index.ts';

/** The form of a method is an input like others. */
export type MethodProps = {
  /** The entry of the method, in the form in which it is sent. */
  value: string;
  onChange(value: string): void;
  /** Says what is missing, once somebody has tried to cast. */
  error?: string;
  /** The casting time, for those who make a chart of it. */
  time: DateInput;
  /** The button that casts. */
  children: ReactNode;
};
