import {makeAutoObservable, observableRef, runInAction} from 'mobx';
import {
  type Advert,
  ADVERTISING_LOCATION,
  AdvertiseController,
  AdvertStatisticManager,
} from '../../entrance/adverts/index.ts';
import {Config} from './Config.ts';

const LECTURES = 106;

/** The adverts among a board's topics: one at a time, until the user wants none. They last as long as the app runs. */
export class CircleAdverts {
  shown: Advert | undefined = undefined;
  private readonly gid: number;
  private adverts: readonly Advert[] = [];
  private readonly seen = new Set<number>();
  private isUnwanted = false;

  constructor(gid: number) {
    this.gid = gid;
    makeAutoObservable<this, 'adverts' | 'seen' | 'gid' | 'isUnwanted'>(this, {
      shown: observableRef,
      adverts: false,
      seen: false,
      gid: false,
      isUnwanted: false,
    });
  }

  private get location() {
    const {zyCircle106Enable, zyCircle108Enable} = Config.advertise.isShow;
    if (this.gid === LECTURES) return zyCircle106Enable ? ADVERTISING_LOCATION.ZY_CIRCLE_106 : undefined;
    return zyCircle108Enable ? ADVERTISING_LOCATION.ZY_CIRCLE_108 : undefined;
  }

  /** Brings another one: first each of them once, in their order, and then by chance. */
  async next() {
    const {location} = this;
    if (location === undefined || this.isUnwanted) return;
    if (!this.adverts.length) this.adverts = await AdvertiseController.getAdvertisesByLocationId(location);
    const next = this.adverts.find(({id}) => !this.seen.has(id)) ?? drawAdvert(this.adverts, this.shown?.id);
    if (!next || this.isUnwanted) return;
    this.seen.add(next.id);
    AdvertStatisticManager.addShowOrdinaryAdvEvent([next]);
    runInAction(() => (this.shown = next));
  }

  stop() {
    this.isUnwanted = true;
    this.shown = undefined;
  }
}

/** Another one than the last, those of more weight more often. `drawn` lies between 0 and 1. */
export function drawAdvert<A extends {id: number; weight: number}>(
  adverts: readonly A[],
  last: number | undefined,
  drawn = Math.random(),
): A | undefined {
  const others = adverts.length > 1 ? adverts.filter(({id}) => id !== last) : adverts;
  const byWeight = others.toSorted((a, b) => a.weight - b.weight);
  const mark = drawn * others.reduce((sum, {weight}) => sum + weight, 0);
  const lighter = byWeight.filter(({weight}) => weight <= mark).length;
  return byWeight[Math.min(lighter, byWeight.length - 1)];
}

const known = new Map<number, CircleAdverts>();

export function advertsOf(gid: number) {
  const adverts = known.get(gid) ?? new CircleAdverts(gid);
  known.set(gid, adverts);
  return adverts;
}
