import {slot} from '../shell/slot.ts';

/** How values are written in encoded mode. An edition that turns the mode on brings the routine that its service speaks. */
const encoder = slot({
  encode: (value: string, _key: string) => encodeURIComponent(value),
  decode: (text: string, _key: string) => text,
});

export const EncryptUtil = encoder.use;
export const provideEncryptUtil = encoder.fill;
