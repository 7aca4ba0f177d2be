/*
 * Describes an advert as the service lists it, which must also fit the shape the launch screen
 * works with.
 */
import type {Reply} from '../../ground/network/contract.ts';
import type {Advert as Shown} from '../launch/index.ts';

export type Advert = Reply<'advertise', 'getAdvertise'>['advArray'][number] & Shown;
