import {makeAutoObservable, observableRef, runInAction} from 'mobx';
import {drafts} from '../../ground/shell/drafts.ts';
import {currentLogin} from '../../ground/shell/login.ts';
import {Batch, BATCHES, type Kept} from './Batch.ts';
import {type ContributionVideo} from './ContributionVideo.ts';

/** All films that this device holds for the user who is logged in: those they still write about, and those on their way. */
class Store {
  batches: readonly Batch[] = [];
  private owner: number | undefined;
  private loading: Promise<void> | undefined;

  constructor() {
    makeAutoObservable<this, 'owner' | 'loading'>(this, {batches: observableRef, owner: false, loading: false});
  }

  /** Can be called again: an open draft stays as it is, unless somebody else has logged in. */
  async initData() {
    const owner = await currentLogin.owner();
    if (owner === this.owner && this.loading) return this.loading;
    this.owner = owner;
    for (const batch of this.batches) batch.close();
    runInAction(() => (this.batches = []));
    return (this.loading = this.load(owner));
  }

  private async load(owner: number | undefined) {
    if (owner === undefined) return;
    const kept = await drafts.all<Kept | undefined>(BATCHES);
    if (owner !== this.owner) return;
    // A batch whose first film was still being copied has no words yet, and nobody misses it.
    const whole = kept.filter(({value}) => value?.videos.length);
    for (const {id} of kept.filter(each => !whole.includes(each))) drafts.clear(BATCHES, id);
    const batches = whole.map(({id, value}) => new Batch(Number(id), value));
    runInAction(() => (this.batches = [...this.batches, ...batches.sort((a, b) => a.key - b.key)]));
  }

  addBatch(kept?: Partial<Kept>) {
    const last = this.batches.at(-1)?.key ?? 0;
    const batch = new Batch(Math.max(Date.now(), last + 1), kept);
    this.batches = [...this.batches, batch];
    return batch;
  }

  private of(stage: Kept['stage']) {
    return this.batches.filter(batch => batch.stage === stage && batch.videos.length > 0);
  }

  /** Those to write on, the latest first. */
  get drafts() {
    return [...this.of('saved'), ...this.of('open')].sort((a, b) => b.updateTime - a.updateTime);
  }

  get sent() {
    return this.of('sent');
  }

  /** On their way to the service, in the order in which they go. */
  get contributions(): ContributionVideo[] {
    return this.sent.flatMap(({videos}) => videos);
  }

  contain(topicId: number) {
    return this.contributions.some(({id}) => id === Number(topicId));
  }

  removeKeys(keys: readonly number[]) {
    for (const batch of this.batches) if (keys.includes(batch.key)) batch.drop();
  }
}

export const VideoContributeStore = new Store();
