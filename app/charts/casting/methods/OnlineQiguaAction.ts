import {action, actionBound, computed, makeObservable, observableRef} from 'mobx';
import {t} from '../../../ground/shell/I18n.ts';
import {Log} from '../../../ground/shell/Log.ts';
import {type Toss, YaoguaAction} from '../coins/YaoguaAction.ts';
import {MethodAction, type MethodHost} from './MethodAction.ts';
import {formatQiguaData, LINES, type TossedLine} from './tosses.ts';

export type CoinHost = MethodHost & {
  /** Hears of every toss that begins, with the number of those made before it. */
  onStart?(num: number): void;
};

/** Six tosses of three coins, one for each line from the lowest up. */
export class OnlineQiguaAction extends MethodAction<CoinHost> {
  /** The latest first, which is the order of the lines in a hexagram and of the method data. */
  data: TossedLine[] = [];
  readonly yaogua = new YaoguaAction({isAutomatic: false, callBack: toss => this.callBack(toss)});
  private qiguaData = '';

  constructor(host: CoinHost) {
    super(host);
    makeObservable(this, {
      data: observableRef,
      num: computed,
      isYaoCoinIng: computed,
      press: actionBound,
      startCoin: actionBound,
      stopCoin: actionBound,
      callBack: action,
      receiveProps: action,
    });
    this.receiveProps(host.qiguaData);
  }

  get num() {
    return this.data.length;
  }

  get isYaoCoinIng() {
    return this.yaogua.yaoCoin;
  }

  /** A press on the coins. */
  press() {
    if (this.num === LINES) Log.warn(t('bus.qigua.lyQigua.Prompt'));
    else if (this.isYaoCoinIng) this.stopCoin();
    else this.startCoin();
  }

  startCoin() {
    this.host.onStart?.(this.num);
    this.yaogua.start();
  }

  stopCoin() {
    if (this.isYaoCoinIng) this.yaogua.stop();
  }

  callBack({yao}: Toss) {
    this.data = [{value: yao, index: this.num}, ...this.data];
  }

  /** Shows the tosses of an earlier cast, once, when the page brings them. */
  receiveProps(qiguaData?: string) {
    if (!qiguaData || qiguaData === this.qiguaData) return;
    this.qiguaData = qiguaData;
    this.data = formatQiguaData(qiguaData);
  }

  protected isComplete() {
    if (this.num === LINES) return true;
    Log.warn('请摇完六次再起卦哟');
    return false;
  }

  protected read() {
    return this.data.map(({value}) => value).join();
  }

  protected clear() {
    this.data = [];
    this.qiguaData = '';
    this.yaogua.reset();
  }
}
