import type {Feature} from '../../ground/feature.ts';
import {consultationLapses, consultationTie, returnToBuyers} from './oneToOne.ts';
import {consultationTables} from './tables.ts';

export {oneToOne} from './oneToOne.ts';

export const consultations: Feature = {
  tables: consultationTables,
  jobs: {consultationLapses: (order: {orderId: number}, context) => consultationLapses(order, context)},
  ties: consultationTie,
  stop: returnToBuyers,
  leave: returnToBuyers,
};
