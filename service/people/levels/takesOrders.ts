import type {Database} from '../../ground/database.ts';
import {leastLevel} from './prices.ts';
import {type Standing, stopped} from '../../ground/account/index.ts';

/** Honest points that it takes to answer for money. */
export const LEAST_HONEST = 60;

/** Certified masters can be appointed. */
export const canBeAppointed = ({masterLevel, honestPoint, isNewEnterState}: Standing) =>
  isNewEnterState === 1 && (masterLevel ?? 0) >= leastLevel(1) && honestPoint >= LEAST_HONEST;

/** A condition on `appointSwitch`: nobody shall pay for the answer of a master who can't give one. */
export const TAKES_ORDERS = `isOpen = 1 AND NOT ${stopped('appointSwitch.userId')}`;

/** Whether the master takes orders at present. */
export const appointmentsOpen = (db: Database, userId: number) =>
  db.get(`SELECT 1 FROM appointSwitch WHERE userId = ? AND ${TAKES_ORDERS}`, userId) !== undefined;
