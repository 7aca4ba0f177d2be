import {makeAutoObservable} from 'mobx';
import {coinYaogua} from '../../../../almanac/liuyao/coins.ts';

/** Three coins: 1 shows the side with characters (字), 0 the other one (背). */
export class YaoguaAction {
  coinData = [0, 0, 0];
  /** The coins spin. Their faces are decided when they stop. */
  yaoCoin = false;

  constructor() {
    makeAutoObservable(this, undefined, {autoBind: true});
  }

  start() {
    this.yaoCoin = true;
  }

  /** Lets them land, and answers the line that they make. */
  stop() {
    const {result, yao} = coinYaogua();
    this.coinData = result;
    this.yaoCoin = false;
    return yao;
  }

  /** Takes a throw back. */
  reset() {
    this.coinData = [0, 0, 0];
    this.yaoCoin = false;
  }
}
