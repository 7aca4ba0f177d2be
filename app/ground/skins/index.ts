export {skinNames, type ThemeName} from './names.ts';
export {addBusSkinAll} from './addBusSkinAll.ts';
export {
  addSkins,
  getSkin,
  getSkinName,
  getStyle,
  getThemeColor,
  initNewSkins,
  setSkin,
  skins,
} from './registry.ts';
export {getBusSkinByName, getBusSkins, getLocSkin} from './business/index.ts';
export {themeInUse} from './themeInUse.ts';
export {getCurrentThemeColor, setCurrentThemeColor} from './forum.ts';
