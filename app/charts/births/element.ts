import {elementOf} from '../../../almanac/bazi/index.ts';
import {elementColours} from '../../ground/skins/elements.ts';

/** Stems and branches are read by the colours of their elements. */
export const signColour = (sign: string) => ({color: elementColours[elementOf(sign) as keyof typeof elementColours]});
