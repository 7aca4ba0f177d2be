import AsyncStorage from '@react-native-async-storage/async-storage';

/** Option groups by name; each belongs to the module that reads it. */
type Option = Record<string, any>;
export type SkinConfig = {name: string; desc: string; option: Option};

const CACHE_KEY = 'skin_manager_cache_skin';

/** The named sets of options that the sub-apps draw with, one of which is in use. */
class Manager {
  private currentSkinConfig: SkinConfig = {name: 'default', desc: '默认', option: {}};
  private skinConfigs: SkinConfig[] = [];
  private moduleSkinOption: Option = {};
  private switches = 0;

  /** Gives a module's groups to all sets that are registered from now on. */
  addSkin({option}: Pick<SkinConfig, 'option'>) {
    this.moduleSkinOption = {...this.moduleSkinOption, ...option};
  }

  init(skinConfigs: SkinConfig[], defaultName: string) {
    this.margeSkinConfig(skinConfigs);
    if (!this.use(defaultName)) throw new Error('The default skin was not found in the skin configuration');
    const {switches} = this;
    void this.getCacheSkinName().then(name => {
      // A user who has chosen meanwhile knows better than the last run.
      if (switches === this.switches) this.use(name);
    });
  }

  margeSkinConfig(skinConfigs: SkinConfig[]) {
    for (const config of skinConfigs) config.option = {...this.moduleSkinOption, ...config.option};
    this.skinConfigs = skinConfigs;
    // The next sub-app's sets replace these but keep their groups. The first of several sets stands for its module.
    for (const {option} of skinConfigs.toReversed()) this.addSkin({option});
  }

  switch(name: string, save = true) {
    if (!this.use(name)) return false;
    this.switches++;
    if (save) this.saveCacheSkinName(name);
    return true;
  }

  getSkin = (group = 'main') => this.currentSkinConfig.option[group];
  getSkinConfig = () => this.currentSkinConfig;
  getSkinConfigs = () => this.skinConfigs;

  saveCacheSkinName = (name: string) => void AsyncStorage.setItem(CACHE_KEY, name).catch(() => {});
  getCacheSkinName = async () => (await AsyncStorage.getItem(CACHE_KEY).catch(() => null)) ?? '';

  private use(name: string) {
    const config = this.skinConfigs.find(known => known.name === name);
    if (config) this.currentSkinConfig = config;
    return config !== undefined;
  }
}

export const SkinManager = new Manager();

/** Fails at once, not through its promise, when no set has the default name. */
export function initSkin(skinConfigs: SkinConfig[], defaultName: string): Promise<true> {
  SkinManager.init(skinConfigs, defaultName);
  return Promise.resolve(true);
}
