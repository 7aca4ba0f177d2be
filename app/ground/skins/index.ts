export {skinNames, type ThemeName} from './names.ts';
export {addBusSkinAll} from './addBusSkinAll.ts';
export {
  addSkins,
  getPublicSkinByName,
  getSkin,
  getSkinName,
  getStyle,
  getThemeColor,
  initNewSkins,
  type MergedSkin,
  setSkin,
  type Skin,
  skins,
} from './registry.ts';
export {getBusSkinByName, getBusSkins, getLocSkin} from './business/index.ts';
export {getCurrentThemeColor, setCurrentThemeColor} from './forum.ts';
