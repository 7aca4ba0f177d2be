import {makeAutoObservable, runInAction} from 'mobx';
import {colourSky, keepTheme, keptTheme} from './keptTheme.ts';
import {skinNames, type ThemeName} from './names.ts';
import {setSkin} from './registry.ts';

/** The theme in which everything is drawn. The navigator draws its pages anew when it changes. */
class ThemeInUse {
  name: ThemeName = skinNames.BLUE;

  constructor() {
    makeAutoObservable(this);
  }

  /** Takes up the choice of an earlier run. */
  async begin() {
    this.use((await keptTheme()) ?? this.name);
  }

  switch(name: ThemeName) {
    keepTheme(name);
    this.use(name);
  }

  private use(name: ThemeName) {
    setSkin({name});
    colourSky();
    runInAction(() => (this.name = name));
  }
}

export const themeInUse = new ThemeInUse();
