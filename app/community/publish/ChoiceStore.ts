import {makeAutoObservable, observableRef, runInAction} from 'mobx';
import {ask} from '../../ground/network/ask.ts';
import type {Reply} from '../../ground/network/contract.ts';
import {ListenerManager} from '../../ground/shell/ListenerManager.ts';
import {ReleaseMode} from '../../charts/paipan/index.ts';

type Offer = Reply<'dovAroZevoint', 'getPanAptData'>;
type Masters = Reply<'dovAroZevoint', 'getUserAptDataList'>;
export type Master = Masters['userAptList'][number];

const OPEN = 1;
/** To find somebody else, one writes more of the name. */
const MOST_FOUND = 100;

/** Decides who may answer a paid question: the masters who come first, or those whom its asker chooses. */
export class ChoiceStore {
  readonly chartId: number;
  offer: Offer | undefined = undefined;
  masters: Masters | undefined = undefined;
  isAppointing: boolean;
  /** Newly chosen, in the order of choosing. */
  chosen: number[] = [];
  /** Appointed already, and to make way for others. */
  replaced: number[] = [];
  noticed: number[] = [];
  words = '';
  /** The masters found by their name; missing while they are looked for. */
  found: readonly Master[] | 'failed' | undefined = undefined;

  constructor(chartId: number, isAppointing = false) {
    this.chartId = chartId;
    this.isAppointing = isAppointing;
    makeAutoObservable(this, {chartId: false, offer: observableRef, masters: observableRef, found: observableRef});
  }

  async load() {
    const [offer, masters] = await Promise.all([
      ask('dovAroZevoint', 'getPanAptData', {paiPanId: this.chartId}),
      ask('dovAroZevoint', 'getUserAptDataList', {paiPanId: this.chartId}),
    ]);
    runInAction(() => {
      this.offer = offer;
      this.masters = masters;
      this.noticed = offer.panNoticeUsers.map(({masterId}) => masterId);
      this.isAppointing ||= offer.reChangeModeData?.releaseMode === ReleaseMode.personal;
    });
  }

  get places() {
    return this.offer?.reChangeModeData?.places ?? 0;
  }

  get appointed() {
    return this.offer?.panAptUsers ?? [];
  }

  /** How many more can be chosen. */
  get free() {
    return this.places - this.appointed.length + this.replaced.length - this.chosen.length;
  }

  hasDeclined(userId: number) {
    return this.offer?.declinedIds.includes(userId) ?? false;
  }

  appointmentOf(userId: number) {
    return this.appointed.find(({appointUser}) => appointUser.id === userId);
  }

  /** Gives the place of a master who hasn't answered yet to another, or leaves it to them after all. */
  replace(userId: number) {
    if (!this.replaced.includes(userId)) this.replaced.push(userId);
    else if (this.free > 0) this.replaced = this.replaced.filter(id => id !== userId);
  }

  setAppointing(isAppointing: boolean) {
    this.isAppointing = isAppointing;
  }

  /** Answers whether there was room. */
  toggle(userId: number) {
    if (this.chosen.includes(userId)) this.chosen = this.chosen.filter(id => id !== userId);
    else if (this.free <= 0) return false;
    else this.chosen = [...this.chosen, userId];
    return true;
  }

  async search(words: string) {
    this.words = words;
    const name = words.trim();
    // Those who were found for fewer letters stay until the next ones come.
    if (!name) this.found = undefined;
    if (!name) return;
    const found = await ask('dovAroZevoint', 'fuzzySearchUserAptDataList', {name, limit: MOST_FOUND}).then(
      reply => reply.searchUserAptList,
      () => 'failed' as const,
    );
    // Only the answer to what stands in the field counts.
    if (this.words === words) runInAction(() => (this.found = found));
  }

  async remind(userId: number) {
    await ask('dovAroZevoint', 'noticeUser', {paiPanId: this.chartId, noticeUserId: userId}, {busy: true});
    runInAction(() => this.noticed.push(userId));
  }

  async openToAll() {
    await ask('dovAroZevoint', 'updatePaiPanMode', {paiPanId: this.chartId, mode: OPEN}, {busy: true});
    this.tell();
  }

  async appoint() {
    const paiPanId = this.chartId;
    if (this.offer?.reChangeModeData?.releaseMode !== ReleaseMode.personal)
      await ask('dovAroZevoint', 'updatePaiPanMode', {paiPanId, mode: ReleaseMode.personal}, {busy: true});
    const appointed = {paiPanId, appointUserIds: [...this.chosen], cancelAppointUserIds: [...this.replaced]};
    await ask('dovAroZevoint', 'appointUsers', appointed, {busy: true});
    this.tell();
  }

  private tell() {
    ListenerManager.sendListener(ListenerManager.NAME.xuanshang);
  }
}
