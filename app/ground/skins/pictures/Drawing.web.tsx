/*
 * Draws the same shapes with the browser's own SVG elements; a change to the strokes or fills here
 * belongs in the native drawing too.
 */
import type {DrawingProps} from './shapes.ts';

/** A browser draws by itself. */
export function Drawing({shapes, color, size, width = size, grid = '0 0 24 24'}: DrawingProps) {
  // Without a `width` the box is square: size 24 gives 24 by 24.
  return (
    <svg aria-hidden width={width} height={size} viewBox={grid}>
      {shapes.map(({d, line: stroke, colour = color, opacity}) =>
        stroke ? (
          <path
            key={d}
            d={d}
            fill="none"
            stroke={colour}
            strokeWidth={stroke}
            strokeLinecap="round"
            strokeLinejoin="round"
            opacity={opacity}
          />
        ) : (
          <path key={d} d={d} fill={colour} fillRule="evenodd" opacity={opacity} />
        ),
      )}
    </svg>
  );
}
