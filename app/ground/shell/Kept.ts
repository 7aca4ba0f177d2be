import {makeAutoObservable, observableRef, runInAction} from 'mobx';
import {emitter, ListenerManager} from './ListenerManager.ts';
import {currentLogin} from './login.ts';

/** The service's data for a user. Nobody sees those of the one before. */
export class Kept<T> {
  value: T | undefined = undefined;
  state: 'idle' | 'loading' | 'failed' = 'idle';
  private readonly fetch: () => Promise<T>;
  private latest = 0;

  constructor(fetch: () => Promise<T>) {
    this.fetch = fetch;
    makeAutoObservable<this, 'fetch' | 'latest'>(this, {value: observableRef, fetch: false, latest: false});
    emitter.addListener(ListenerManager.NAME.login, () => this.forget());
  }

  /** The present data stay until the new ones have come, also when that fails. */
  async load() {
    const request = ++this.latest;
    const userId = currentLogin.userId();
    this.state = 'loading';
    const value = await this.fetch().catch(() => undefined);
    if (request !== this.latest || userId !== currentLogin.userId()) return;
    runInAction(() => {
      this.state = value === undefined ? 'failed' : 'idle';
      this.value = value ?? this.value;
    });
  }

  /** Shown at once, before the service has heard of it. */
  set(value: T) {
    this.value = value;
  }

  private forget() {
    this.latest++;
    this.value = undefined;
    this.state = 'idle';
  }
}
