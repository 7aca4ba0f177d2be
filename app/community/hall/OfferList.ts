import {makeAutoObservable, observableRef, runInAction} from 'mobx';
import type {OfferRow} from '../../../service/community/hall/lists.ts';
import {PaiPanService} from '../../charts/paipan/index.ts';
import {PagedList} from '../../ground/kit/PagedList.ts';
import {ask} from '../../ground/network/ask.ts';
import {t} from '../../ground/shell/I18n.ts';
import {Log} from '../../ground/shell/Log.ts';
import {EVERYTHING, type OfferType, RECOMMENDED, WHOLE} from './menuData.ts';

/** The questions that a list shows, by what the user has done with them. */
export const DisplayType = {ALL: 0, ANSWERED: 1, OPEN: 2} as const;
export type DisplayType = (typeof DisplayType)[keyof typeof DisplayType];

const selectTypeOf = (type1: number, type2: number | string) => {
  if (type1 === RECOMMENDED || type1 === EVERYTHING) return 0;
  return typeof type2 === 'number' ? 2 : 1;
};

/** False if it failed. Then the user has read why. */
const isDone = (request: Promise<unknown>) =>
  request.then(
    () => true,
    () => false,
  );

/** The running offers of one kind of question, and those among them that the user has put aside. */
export class OfferList {
  type: OfferType;
  type2: number | string;
  displayType: DisplayType;
  /** Their ids, in the order in which they were put aside. */
  hidden: number[] = [];
  readonly list: PagedList<OfferRow>;
  /** The row after which the next page begins, and the time when the first one was asked for. */
  private last = {after: 0, asOf: 0};
  private requests = 0;

  constructor(type: OfferType, type2: number | string = WHOLE) {
    this.type = type;
    this.type2 = type2;
    // In the list of all questions, finished ones are in the way.
    this.displayType = this.isMixed ? DisplayType.OPEN : DisplayType.ALL;
    this.list = new PagedList(({start}) => this.fetch(start), {id: row => row.id});
    makeAutoObservable<this, 'last' | 'requests'>(this, {
      list: false,
      type: observableRef,
      last: false,
      requests: false,
    });
  }

  /** Both lists reach over all types. */
  get isMixed() {
    return this.type.value === RECOMMENDED || this.type.value === EVERYTHING;
  }

  isHidden(id: number) {
    return this.canHide && this.hidden.includes(id);
  }

  /** Questions that the user has answered can't be put aside. */
  get canHide() {
    return this.displayType !== DisplayType.ANSWERED;
  }

  get hiddenRows() {
    const rows = new Map(this.list.rows.map(row => [row.id, row]));
    return this.canHide ? this.hidden.flatMap(id => rows.get(id) ?? []) : [];
  }

  choose(type: OfferType, type2: number | string = WHOLE) {
    this.type = type;
    this.type2 = type2;
    return this.startOver();
  }

  show(displayType: DisplayType) {
    if (displayType === this.displayType) return;
    this.displayType = displayType;
    return this.startOver();
  }

  async hide({id, offerStopTime}: OfferRow) {
    if (offerStopTime < Date.now()) return Log.warn(t('bus.offerPaiPanPage.offerStop'));
    if (!(await isDone(PaiPanService.offerExcludePaiPan(id)))) return;
    runInAction(() => this.hidden.push(id));
    Log.warn(t('bus.offerPaiPanPage.excludeDone'));
  }

  /** It comes back at the end of the list, right above where it was. */
  async restore(row: OfferRow) {
    if (!(await isDone(PaiPanService.updateExcludeNotAvailable(row.id)))) return;
    runInAction(() => {
      this.hidden = this.hidden.filter(id => id !== row.id);
      this.list.rows.remove(row);
      this.list.rows.push(row);
    });
    Log.warn(t('bus.offerPaiPanPage.restoreDone'));
  }

  /** Clears the rows before it loads the next choice: they would stand under the wrong name. */
  private startOver() {
    this.list.rows.clear();
    return this.list.refresh();
  }

  private async fetch(start: number) {
    const request = ++this.requests;
    const {type, type2, displayType} = this;
    const reply = await ask('publicPaiPan', type.value === RECOMMENDED ? 'getRecomOffer' : 'allOffer', {
      limit: start,
      type1ID: type.value,
      type2ID: Number(type2),
      selectType: selectTypeOf(type.value, type2),
      displayType,
      isUserTypeOffer: true,
      ...(start > 0 && this.last),
    });
    if (request === this.requests)
      runInAction(() => {
        const {data, asOf, excludePidList} = reply;
        this.last = {after: data.at(-1)?.id ?? this.last.after, asOf};
        // Those that were put aside while the page was on its way aren't among them yet.
        this.hidden = start ? [...new Set([...this.hidden, ...excludePidList])] : excludePidList;
      });
    return reply.data;
  }
}
