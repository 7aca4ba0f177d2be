import {action, actionBound, makeObservable, observable} from 'mobx';
import type {MethodData, MethodForm} from '../../paipan/index.ts';
import {autoTimeout} from '../../../ground/shell/autoTimeout.ts';
import {preloadPage} from '../../../ground/shell/pages.ts';

/** What the page on which people cast gives the form of a method. */
export type MethodHost = {
  /** The page's own test of its input. It says what is wrong; false stops the cast. */
  checkInputDataCallback(): boolean;
  goQiguaCallback(qiguaData: MethodData): unknown;
  /** Seconds between the press and the cast. */
  waitTime?: number;
  /** Method data of an earlier cast, to be shown again. */
  qiguaData?: string;
};

/** The moment in which the question is held in mind. */
const PAUSE = 2;

/**
 * What all method forms have in common: a press, the tests, a pause, the hand-over, and being busy until the page says how it
 * ended. Each form adds its entry, and what it comes to.
 */
export abstract class MethodAction<Host extends MethodHost = MethodHost> implements MethodForm {
  isQiguaing = false;
  protected host: Host;
  private pause: ReturnType<typeof setTimeout> | undefined;

  constructor(host: Host) {
    this.host = host;
    makeObservable<this, 'qigua'>(this, {
      isQiguaing: observable,
      goQigua: actionBound,
      qigua: action,
      setDisabled: action,
      setDisabledButKeepData: action,
    });
  }

  /** The page's callbacks may change while the form is shown. */
  follow(host: Host) {
    this.host = host;
  }

  /** The press of the start button. While a cast is under way it does nothing. */
  goQigua() {
    if (this.isQiguaing || !this.isComplete()) return;
    if (!this.host.checkInputDataCallback()) return this.onRefused();
    this.isQiguaing = true;
    // Whatever takes time to open is fetched while the question is held in mind.
    preloadPage('publicResultPage');
    this.pause = autoTimeout(this, this.qigua, undefined, (this.host.waitTime ?? PAUSE) * 1000);
  }

  setDisabled(_flag?: false) {
    this.isQiguaing = false;
    this.clear();
  }

  setDisabledButKeepData(_flag?: false) {
    this.isQiguaing = false;
    this.keep();
  }

  /** The form goes, and with it a cast that has not been handed over. */
  leave() {
    clearTimeout(this.pause);
  }

  /** Whether everything is there, tested at the press. Says what is missing. */
  protected isComplete() {
    return true;
  }

  /** The method data; nothing when the entry makes none, which has been said. */
  protected abstract read(): MethodData | undefined;

  /** The page's own test has failed. */
  protected onRefused() {}
  /** The cast has been answered: what belonged to it goes. */
  protected clear() {}
  /** The cast has failed: the same can be sent again. */
  protected keep() {}

  private qigua() {
    const data = this.read();
    if (data === undefined) this.isQiguaing = false;
    else this.host.goQiguaCallback(data);
  }
}
