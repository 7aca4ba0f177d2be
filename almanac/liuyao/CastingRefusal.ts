export type CastingFault = 'method' | 'time' | 'lines' | 'number' | 'characters' | 'hexagram' | 'place';

/** The casting input gives no chart; `fault` says which part of it, for the caller to put into words. */
export class CastingRefusal extends Error {
  readonly fault: CastingFault;

  constructor(fault: CastingFault) {
    super(`No chart can be cast from this ${fault}`);
    this.name = 'CastingRefusal';
    this.fault = fault;
  }
}
