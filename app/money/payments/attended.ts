import {emitter} from '../../ground/shell/ListenerManager.ts';

declare module '../../ground/platform/emitter.ts' {
  interface Events {
    /** Nobody looks after this order any more, which may still be open. */
    paymentLeft: number;
  }
}

const watchers = new Map<number, number>();

/** Whether its buyer sees by themselves what becomes of this order. */
export const isAttended = (orderId: number) => watchers.has(orderId);

/** Takes care that the buyer hears of this order, until the returned function is called. */
export function attend(orderId: number) {
  watchers.set(orderId, (watchers.get(orderId) ?? 0) + 1);
  return () => {
    const others = watchers.get(orderId)! - 1;
    if (others) return void watchers.set(orderId, others);
    watchers.delete(orderId);
    emitter.emit('paymentLeft', orderId);
  };
}
