import {toQR} from 'toqr';
import {Drawing} from '../skins/pictures/Drawing';
import {fill} from '../skins/pictures/shapes.ts';
import {colours} from '../skins/look.ts';

/** What a camera reads a link from. */
export const QrCode = ({text, size}: {text: string; size: number}) => (
  <Drawing shapes={rowsOf(toQR(text))} color={colours.ink} size={size} />
);

/** Its dark squares, on a grid of 24. Each row is a little too high: a hair of light would be left above the next one. */
function rowsOf(dark: Uint8Array) {
  const side = Math.sqrt(dark.length);
  const square = 24 / side;
  const place = (squares: number) => (squares * square).toFixed(3);
  return Array.from({length: side}, (_, row) => {
    const line = dark.subarray(row * side, (row + 1) * side).join('');
    const runs = [...line.matchAll(/1+/g)].map(
      ({0: run, index}) => `M${place(index)} ${place(row)}h${place(run.length)}v${place(1.04)}h-${place(run.length)}z`,
    );
    return fill(runs.join(''));
  });
}
