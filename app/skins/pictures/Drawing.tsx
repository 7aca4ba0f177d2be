import Svg, {Path} from 'react-native-svg';

/** One stroke or surface on a grid of 24. Without a colour of its own it takes the one that the page gives. */
export type Shape = {d: string; line?: number; colour?: string; opacity?: number};

export const line = (d: string, colour?: string, width = 1.7): Shape => ({d, colour, line: width});
export const fill = (d: string, colour?: string, opacity?: number): Shape => ({d, colour, opacity});

type Props = {
  shapes: readonly Shape[];
  color: string;
  size: number;
  width?: number;
  height?: number;
  /** Fills width and height without regard to its proportions. */
  stretched?: boolean;
};

export function Drawing({shapes, color, size, width = size, height = size, stretched}: Props) {
  return (
    <Svg width={width} height={height} viewBox="0 0 24 24" preserveAspectRatio={stretched ? 'none' : undefined}>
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
