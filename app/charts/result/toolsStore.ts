import {makeAutoObservable, runInAction} from 'mobx';
import {userZyDataStore} from '../../ground/account/index.ts';
import {get, put} from '../../ground/shell/storage.ts';

const KEY = 'chartTools';

/** Whether charts show their stars and tools. It stays as the user has left it; masters find them open at first. */
class ToolsStore {
  private chosen: boolean | undefined = undefined;

  constructor() {
    makeAutoObservable(this);
    get<boolean>(KEY, 1).then(
      isOpen => runInAction(() => (this.chosen ??= isOpen)),
      () => {},
    );
  }

  get isOpen() {
    return this.chosen ?? userZyDataStore.isPassExam();
  }

  toggle() {
    this.chosen = !this.isOpen;
    put(KEY, 1, this.chosen);
  }
}

export const toolsStore = new ToolsStore();
