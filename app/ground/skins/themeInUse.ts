import {makeAutoObservable, runInAction} from 'mobx';
import {get, put} from '../shell/storage.ts';
import {isThemeName, skinNames, type ThemeName} from './names.ts';
import {setSkin} from './registry.ts';

const KEY = 'app-theme';
const ID = '-1';

/** The theme in which everything is drawn. The navigator draws its pages anew when it changes. */
class ThemeInUse {
  name: ThemeName = skinNames.BLUE;

  constructor() {
    makeAutoObservable(this);
  }

  /** Takes up the choice of an earlier run. */
  async begin() {
    const chosen = await get<string>(KEY, ID, true).catch(() => this.name);
    this.use(isThemeName(chosen) ? chosen : this.name);
  }

  switch(name: ThemeName) {
    put(KEY, ID, name, null, true);
    this.use(name);
  }

  private use(name: ThemeName) {
    setSkin({name});
    runInAction(() => (this.name = name));
  }
}

export const themeInUse = new ThemeInUse();
