import {makeAutoObservable, observableRef, runInAction} from 'mobx';
import {ask} from '../../ground/network/ask.ts';
import {emitter, ListenerManager} from '../../ground/shell/ListenerManager.ts';
import {currentLogin} from '../../ground/shell/login.ts';

/** What a user set out to pay for. */
export type Order = {
  id: number;
  /** The number that the user sees. */
  orderId: string;
  goodsDesc: string;
  goodsTypeDesc: string;
  price: number;
  isPayDone?: boolean;
  creatTime: number;
  payTime?: number;
  goodsType: number;
};

/** The user's orders as the pages show them, and how many they haven't looked at. */
class OrderStore {
  unreadNum = 0;
  userUnPayOrderList: Order[] = [];
  userPayDoneOrderList: Order[] = [];
  userSearchOrderList: Order[] = [];

  constructor() {
    makeAutoObservable(this, {
      userUnPayOrderList: observableRef,
      userPayDoneOrderList: observableRef,
      userSearchOrderList: observableRef,
    });
  }

  getUserUnPayOrderList = () => [...this.userUnPayOrderList];
  getUserPayDoneOrderList = () => [...this.userPayDoneOrderList];
  getUserSearchOrderList = () => [...this.userSearchOrderList];

  setUserUnPayOrderList(list: Order[]) {
    this.userUnPayOrderList = list;
  }

  setUserPayDoneOrderList(list: Order[]) {
    this.userPayDoneOrderList = list;
  }

  setUserSearchOrderList(list: Order[]) {
    this.userSearchOrderList = list;
  }

  setUnreadNum(count: number) {
    this.unreadNum = count;
  }

  /** An order doesn't know which lists show it. */
  deleteUserOrder(id: number) {
    const others = (list: Order[]) => list.filter(order => order.id !== id);
    this.userUnPayOrderList = others(this.userUnPayOrderList);
    this.userPayDoneOrderList = others(this.userPayDoneOrderList);
    this.userSearchOrderList = others(this.userSearchOrderList);
  }

  async requestUserOrderData() {
    const userId = currentLogin.userId();
    const reply = await ask('order', 'getUserOrderData').catch(() => undefined);
    // The next user must not see the former one's count.
    if (reply && currentLogin.userId() === userId) runInAction(() => (this.unreadNum = reply.unreadNum));
  }

  clearUserOrderData() {
    this.unreadNum = 0;
    this.userUnPayOrderList = this.userPayDoneOrderList = this.userSearchOrderList = [];
  }

  addLoginListener() {
    emitter.addListener(ListenerManager.NAME.login, isLogged =>
      isLogged ? void this.requestUserOrderData() : this.clearUserOrderData(),
    );
  }
}

export const UserOrderStore = new OrderStore();
