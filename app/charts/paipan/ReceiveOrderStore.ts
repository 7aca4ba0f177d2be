import {makeAutoObservable, runInAction} from 'mobx';
import {ask} from '../../ground/network/ask.ts';
import {currentLogin} from '../../ground/shell/login.ts';

/** Whether a master wants to hear of new questions with a reward. */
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
    const answer = await ask('applyForEnterAppAction', 'getReceiveSwitchInfo').catch(() => undefined);
    if (!answer || currentLogin.userId() !== userId) return;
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
    try {
      await ask('applyForEnterAppAction', 'setReceiveSwitch', {receiveSwitch: receive ? 1 : 0}, {tells: true});
    } catch {
      runInAction(() => (this.receive = !receive));
    }
    return isFirstSelect;
  }
}
