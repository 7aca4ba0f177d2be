/*
 * Keeps a user's orders in three paged lists, with a count beside them, in one instance that the
 * whole app shares. A login fetches the count and a logout empties everything, but only once
 * addLoginListener has been called. Deletions and refunds are patched into the loaded rows without
 * asking the service.
 */
import {makeAutoObservable, runInAction} from 'mobx';
import {PagedList} from '../../ground/kit/PagedList.ts';
import {ask} from '../../ground/network/ask.ts';
import {withTexts} from '../../ground/shell/languages/phrases.ts';
import type {Reply} from '../../ground/network/contract.ts';
import {emitter, ListenerManager} from '../../ground/shell/ListenerManager.ts';
import {currentLogin} from '../../ground/shell/login.ts';

/** A payment that a user set out to make. */
export type Order = Reply<'order', 'getUserUnPayOrders'>['orderList'][number];

const options = {limit: 5, id: ({id}: Order) => id};

/** The user's orders as the pages show them, and how many they haven't looked at. */
class OrderStore {
  unreadNum = 0;
  keyword = '';
  readonly unpaid = new PagedList<Order>(
    async ({start, limit}) => (await withTexts('goods', ask('order', 'getUserUnPayOrders', {start, limit}))).orderList,
    options,
  );
  readonly done = new PagedList<Order>(
    async ({start, limit}) =>
      (await withTexts('goods', ask('order', 'getUserPayDoneOrders', {start, limit}))).orderList,
    options,
  );
  /**
   * The keyword is read at each request, so further pages follow whatever it holds by then.
   */
  readonly found = new PagedList<Order>(
    async ({start, limit}) =>
      (await withTexts('goods', ask('order', 'searchUserOrders', {keyword: this.keyword, start, limit}))).orderList,
    options,
  );

  constructor() {
    makeAutoObservable(this, {unpaid: false, done: false, found: false});
  }

  search(keyword: string) {
    // Must be set before the refresh, whose request reads it.
    this.keyword = keyword;
    return this.found.refresh();
  }

  /** An order doesn't know which lists show it. */
  deleteUserOrder(id: number) {
    for (const {rows} of [this.unpaid, this.done, this.found]) {
      const order = rows.find(row => row.id === id);
      if (order) rows.remove(order);
    }
  }

  noteRefund(id: number, refund: Order['refund']) {
    for (const {rows} of [this.done, this.found]) {
      const at = rows.findIndex(row => row.id === id);
      // A copy takes the row's place at the same index, so the order keeps its position.
      if (at >= 0) rows[at] = {...rows[at], refund};
    }
  }

  async requestUserOrderData() {
    // Taken before the wait, to be compared after it: if user 7 asks and user 9 is logged in when
    // the reply comes, it is dropped. A failed request leaves the count as it was.
    const userId = currentLogin.userId();
    const reply = await ask('order', 'getUserOrderData').catch(() => undefined);
    // The next user must not see the former one's count.
    if (reply && currentLogin.userId() === userId) runInAction(() => (this.unreadNum = reply.unreadNum));
  }

  clearUserOrderData() {
    this.unreadNum = 0;
    for (const list of [this.unpaid, this.done, this.found]) list.clear();
  }

  addLoginListener() {
    emitter.addListener(ListenerManager.NAME.login, isLogged =>
      isLogged ? void this.requestUserOrderData() : this.clearUserOrderData(),
    );
    emitter.addListener('paidLater', () => {
      // A list still at page 0 is left alone.
      for (const list of [this.unpaid, this.done]) if (list.page > 0) void list.refresh();
    });
  }
}

export const UserOrderStore = new OrderStore();
