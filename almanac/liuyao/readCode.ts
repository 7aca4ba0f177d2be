/*
 * Reads six lines of text as a six-bit number, so "010001" gives 17, and refuses anything else.
 */
import {CastingRefusal} from './CastingRefusal.ts';
import type {Code} from './hexagrams.ts';

/** Top line first, as "010001" or as "0,1,0,0,0,1". */
export function readCode(text: unknown): Code {
  if (typeof text !== 'string' || !/^[01](,?[01]){5}$/.test(text)) throw new CastingRefusal('hexagram');
  return Number.parseInt(text.replaceAll(',', ''), 2);
}
