import {numbersIn} from '../../../almanac/liuyao/asked/numbersIn.ts';

/** Whom to call for help where this phone is, unless that may be mainland China. */
export const numbersHere = () => numbersIn(Intl.DateTimeFormat().resolvedOptions().timeZone ?? '');
