/*
 * Names the parameters that the `qigua` request of `lyPaipan` takes.
 */
import type {Params} from '../../ground/network/contract.ts';

export type LyCast = Params<'lyPaipan', 'qigua'>;
