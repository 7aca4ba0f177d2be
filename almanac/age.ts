/** In years. Nobody is older. */
const OLDEST = 120;

export const isAge = (age: number) => age > 0 && age <= OLDEST;
