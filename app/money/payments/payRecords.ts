import {currentLogin} from '../../ground/shell/login.ts';
import {get, put, remove} from '../../ground/shell/storage.ts';
import type {PayData} from './purchase.ts';

export const PAY_RECORD = 'payRecord';

/** A payment that began on this phone and has not been heard of since. A store's receipt is the only proof of what was paid there. */
export type PayRecord = PayData & {orderId: number; payType: string; receipt?: string; userId: number};

const keyOf = (userId = currentLogin.userId()) => `${PAY_RECORD}${userId}`;

export const payRecords = {
  keep(record: Omit<PayRecord, 'userId'>) {
    const userId = currentLogin.userId();
    if (userId && userId > 1) put(keyOf(userId), record.orderId, {...record, userId});
  },

  /** Of the logged user. */
  all: () => get<PayRecord>(keyOf(), null).catch(() => []),
  of: (orderId: number) => get<PayRecord>(keyOf(), orderId).catch(() => undefined),

  /** The service holds the order; what it doesn't hold is a receipt that it hasn't taken yet. */
  settled: (orderId: number) => remove(keyOf(), orderId),
};
