import {currentLogin} from '../../ground/shell/login.ts';
import {get, put, remove} from '../../ground/shell/storage.ts';
import type {PayData} from './PayData.ts';

const PAY_RECORD = 'payRecord';

/** A payment that began on this phone and has not been heard of since. Receipts are kept by the store that gave them. */
export type PayRecord = PayData & {orderId: number; payType: string; busType: string; userId: number};

const keyOf = (userId = currentLogin.userId()) => `${PAY_RECORD}${userId}`;

export const payRecords = {
  keep(record: Omit<PayRecord, 'userId'>) {
    const userId = currentLogin.userId();
    if (userId && userId > 1) put(keyOf(userId), record.orderId, {...record, userId});
  },

  /** The records of the logged user. */
  all: () => get<PayRecord>(keyOf(), null).catch(() => []),
  of: (orderId: number) => get<PayRecord>(keyOf(), orderId).catch(() => undefined),

  settled: (orderId: number) => remove(keyOf(), orderId),
};
