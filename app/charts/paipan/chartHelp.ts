import {makeAutoObservable, runInAction} from 'mobx';
import {Config} from './Config.ts';
import {currentLogin} from '../../ground/shell/login.ts';
import {get, put} from '../../ground/shell/storage.ts';
import {addStorePool} from '../../ground/shell/storePool.ts';

export const LUN_GUA_MODE = {general: 1, help: 2} as const;
type LunGuaMode = (typeof LUN_GUA_MODE)[keyof typeof LUN_GUA_MODE];

const KEY = 'lunGuaMode';

/** How the user reads charts, and whether help is open to them. */
class ChartHelp {
  lunGuaMode: LunGuaMode = LUN_GUA_MODE.general;
  /** Nothing until it is known. */
  isEnable: boolean | undefined = undefined;
  private isChosen = false;

  constructor() {
    makeAutoObservable(this);
    get<LunGuaMode>(KEY, 1).then(
      mode => runInAction(() => !this.isChosen && (this.lunGuaMode = mode)),
      () => {},
    );
  }

  setLunGuaMode(mode: LunGuaMode) {
    this.isChosen = true;
    this.lunGuaMode = mode;
    put(KEY, 1, mode);
  }

  /** Answers what is known now, and asks for the user's groups when nothing is. */
  isEnableFun() {
    const {openGroupId} = Config.lyLunGuaHelp;
    const userId = currentLogin.userId();
    if (openGroupId > -1 && this.isEnable === undefined && currentLogin.isLogged())
      currentLogin.groups().then(
        groups => {
          // Another user may have logged in meanwhile.
          if (currentLogin.userId() === userId) this.setIsEnable(groups.some(group => Number(group) === openGroupId));
        },
        () => {},
      );
    return this.isEnable;
  }

  isHelp() {
    return this.isEnable === true && this.lunGuaMode === LUN_GUA_MODE.help;
  }

  setIsEnable(isEnable: boolean) {
    this.isEnable = isEnable;
  }

  /** The next user's groups are asked for anew. */
  clean() {
    this.isEnable = undefined;
  }
}

export const chartHelp = new ChartHelp();
addStorePool(chartHelp);
