/** The remainder that stays within 0..divisor-1 for numbers below zero as well. */
export function modulo(number: number, divisor: number): number {
  return ((number % divisor) + divisor) % divisor;
}
