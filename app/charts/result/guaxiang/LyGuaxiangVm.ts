import {makeAutoObservable, observableRef} from 'mobx';
import type {LyGuaxiang, LyYao, MhGuaxiang} from '../../../../almanac/liuyao/index.ts';
import {guaxiangRules} from '../../paipan/index.ts';
import {emitter} from '../../../ground/shell/ListenerManager.ts';

declare module '../../../ground/platform/emitter.ts' {
  interface Events {
    updateMhGuaxiang: MhGuaxiang;
    switchShowGuaxiang: boolean;
    updateSwitchButton: MhGuaxiang;
  }
}

/** The names of the events about the plum-blossom set. The id of their chart comes after their payload. */
export const mhEvents = {
  set: 'updateMhGuaxiang',
  show: 'switchShowGuaxiang',
  button: 'updateSwitchButton',
} as const;

/** Charts lie one above the other, and each keeps its own set. One without an id may be any of them. */
export const isSameChart = (one = 0, other = 0) => !one || !other || one === other;

/** As much of a hexagram record as there is: those of other chart types have no lines. */
export type Guaxiang = Partial<LyGuaxiang>;

/** The height that a container is asked for while all shensha are listed. */
const OPEN_HEIGHT = 495;

/** The container's part in opening and closing the list of shensha. */
export type ShenshaContainer = {setFoldGuaxiang?(height: number): void; initFoldGuaxiang?(isClosed: true): void};

/** What a six-line chart shows of itself at the moment. */
export class LyGuaxiangVm {
  shensha: LyGuaxiang['shensha'] = [];
  isShowShensha = false;
  zhuGuaYao: LyYao[] | undefined;
  bianGuaYao: LyYao[] | undefined;
  mhGuaxiang: MhGuaxiang | undefined;
  isShowMhGuaxiang = false;
  private readonly container: ShenshaContainer;

  constructor(guaxiang: Guaxiang, container: ShenshaContainer = {}) {
    this.container = container;
    this.updateGuaxiang(guaxiang);
    makeAutoObservable<this, 'container'>(
      this,
      // The help view tells lines apart by their identity.
      {container: false, shensha: observableRef, zhuGuaYao: observableRef, bianGuaYao: observableRef},
      {autoBind: true},
    );
  }

  /** A line moves. Otherwise there is no changed hexagram to show. */
  get jinggua() {
    return this.zhuGuaYao?.some(({fadong}) => fadong === guaxiangRules.DONG) ?? false;
  }

  updateGuaxiang({shensha = [], zhugua, biangua}: Guaxiang) {
    this.shensha = shensha;
    this.zhuGuaYao = zhugua?.yaos;
    this.bianGuaYao = biangua?.yaos;
    this.isShowShensha = false;
  }

  _show(isOpen: boolean) {
    this.isShowShensha = !isOpen;
    if (isOpen) this.container.initFoldGuaxiang?.(true);
    else this.container.setFoldGuaxiang?.(OPEN_HEIGHT);
  }

  /** Follows the tools of this chart until the answer is called. */
  listen(paipanId?: number) {
    const set = emitter.addListener(
      mhEvents.set,
      (next: MhGuaxiang, id?: number) => isSameChart(id, paipanId) && this.takeSet(next),
    );
    const show = emitter.addListener(
      mhEvents.show,
      (isShown: boolean, id?: number) => isSameChart(id, paipanId) && this.showSet(isShown),
    );
    return () => {
      set.remove();
      show.remove();
    };
  }

  takeSet(set: MhGuaxiang) {
    this.mhGuaxiang = set;
  }

  showSet(isShown: boolean) {
    this.isShowMhGuaxiang = isShown;
  }
}
