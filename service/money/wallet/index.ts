import type {Feature} from '../../ground/feature.ts';
import {settleCard, withdrawalDesk, withdrawalTables, withdrawalTie} from './withdrawals.ts';

export {bill} from './bill.ts';
export {perCenter} from './withdrawals.ts';

export const wallet: Feature = {
  tables: withdrawalTables,
  desk: withdrawalDesk,
  ties: withdrawalTie,
  leave: settleCard,
};
