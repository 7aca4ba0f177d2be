import {makeAutoObservable, runInAction} from 'mobx';
import {HttpConnection2} from '../../ground/network/HttpConnection2.ts';
import {Log} from '../../ground/shell/Log.ts';
import {currentLogin} from '../../ground/shell/login.ts';

function quietly() {
  const connection = new HttpConnection2();
  connection.isShowState = false;
  return connection;
}

/** Whether a master takes new orders. */
export class ReceiveOrderStore {
  receive = false;
  isShowSwitch = false;
  /** The user has never chosen: the first press explains the switch. */
  isFirstSelect = false;

  constructor() {
    makeAutoObservable(this, {}, {autoBind: true});
  }

  /** Runs when the page is first shown and after every login and logout. */
  async load() {
    const userId = currentLogin.userId();
    this.isShowSwitch = false;
    if (!currentLogin.isLogged()) return;
    const connection = quietly();
    connection.autoGotoError = connection.autoGotoPage = false;
    const answer = await connection
      .syncPostAction('applyForEnterAppAction', 'getReceiveSwitchInfo')
      .catch(() => undefined);
    if (!answer?.data || currentLogin.userId() !== userId) return;
    const {canShowSwitch, receiveSwitch} = answer.data;
    runInAction(() => {
      this.isShowSwitch = canShowSwitch === 1;
      this.isFirstSelect = receiveSwitch === -1;
      this.receive = receiveSwitch === 1;
    });
  }

  /** Answers whether this was the user's first choice. A switch that the service doesn't take goes back. */
  async toggle() {
    const {isFirstSelect} = this;
    const receive = !this.receive;
    this.receive = receive;
    this.isFirstSelect = false;
    const connection = quietly();
    connection.sOnError = Log.warn;
    await connection
      .syncPostAction('applyForEnterAppAction', 'setReceiveSwitch', {receiveSwitch: receive ? 1 : 0})
      .catch(() => runInAction(() => (this.receive = !receive)));
    return isFirstSelect;
  }
}
