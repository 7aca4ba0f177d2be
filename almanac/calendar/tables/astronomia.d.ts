declare module 'astronomia/data/vsop87Dearth' {
  /** Series of falling order; a term is amplitude, phase and rate per millennium. */
  const earth: Record<'L' | 'B' | 'R', Record<string, number[][]>>;
  export default earth;
}

declare module 'astronomia/data/elpMppDe' {
  /** A term is an amplitude and a polynomial of the fourth degree in centuries, its argument. */
  const moon: Record<'L' | 'B' | 'R', Record<string, number[][]>> & {W1: number[]};
  export default moon;
}

declare module 'astronomia/nutation' {
  export function nutation(julianDay: number): [longitude: number, obliquity: number];
  export function meanObliquityLaskar(julianDay: number): number;
}

declare module 'astronomia/deltat' {
  export function deltaT(year: number): number;
}
