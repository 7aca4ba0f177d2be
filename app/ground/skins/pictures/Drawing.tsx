/*
 * Draws a list of shapes as SVG paths, stroked where a shape has a line width and filled
 * otherwise.
 */
import Svg, {Path} from 'react-native-svg';
import type {DrawingProps} from './shapes.ts';

export function Drawing({shapes, color, size, width = size, grid = '0 0 24 24'}: DrawingProps) {
  // A shape's own colour wins over `color`. Paths serve as keys, so no two shapes of one drawing
  // may share one.
  return (
    <Svg width={width} height={size} viewBox={grid}>
      {shapes.map(({d, line: stroke, colour = color, opacity}) =>
        stroke ? (
          <Path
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
          <Path key={d} d={d} fill={colour} fillRule="evenodd" opacity={opacity} />
        ),
      )}
    </Svg>
  );
}
