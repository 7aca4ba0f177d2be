/** One stroke or surface on a grid of 24. Without a colour of its own it takes the one that the page gives. */
export type Shape = {d: string; line?: number; colour?: string; opacity?: number};

export const line = (d: string, colour?: string, width = 1.7): Shape => ({d, colour, line: width});
export const fill = (d: string, colour?: string, opacity?: number): Shape => ({d, colour, opacity});

export type DrawingProps = {
  shapes: readonly Shape[];
  color: string;
  size: number;
  width?: number;
  /** The measures on which it is drawn, where that isn't the grid of 24. */
  grid?: string;
};
