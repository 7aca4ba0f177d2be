import {makeAutoObservable, observableRef} from 'mobx';
import {router} from '../shell/router.ts';
import {type BusinessGroups, type BusinessSkin, getBusSkinByName, getBusSkins} from './business/index.ts';
import {setCurrentThemeColor} from './forum.ts';
import {isThemeName, type ThemeName, themeNames} from './names.ts';
import {makePublicSkin, type PublicGroups} from './public/index.ts';
import {lazyTable, merged} from './table.ts';

/** What `getSkin` answers. Groups that some theme does without are optional; `getStyle` always has them. */
export type Skin = PublicGroups & BusinessGroups;
/** The groups as the default theme has them wherever the current one doesn't, and the business's by section. */
export type MergedSkin = PublicGroups & BusinessSkin;
type ThemeRecord = {back(): void} & Record<string, unknown>;

let currentName: string | undefined;
const tables: Partial<Record<ThemeName, Skin>> = {};

/** Absent until `setSkin` has run, which the start does before the first screen. */
export let skins: MergedSkin;

type Additions = {readonly [Theme in ThemeName]?: object | null};
/** Most themes are never looked at, so what is added to them waits until one is. */
const additions: Additions[] = [];

function publicSkin(theme: ThemeName) {
  if (!tables[theme]) {
    tables[theme] = makePublicSkin(theme) as Skin;
    for (const added of additions) add(tables[theme], added[theme]);
  }
  return tables[theme];
}

const add = (table: object, groups: object | null | undefined) =>
  void (groups && lazyTable(Object.keys(groups), key => groups[key as keyof typeof groups], table));

/** The current theme's own table. */
export const getPublicSkinByName = () => publicSkin(isThemeName(currentName) ? currentName : 'default');

/** A view of the current theme: groups that are added later show in it, what is set on it stays with it. */
export const getSkin = <Added extends object = {}>(): Skin & Partial<Added> => Object.create(getPublicSkinByName());

export const getSkinName = () => currentName;
export const getThemeColor = () => getPublicSkinByName().currentTheme.themeColor;

/** A group for pages that must stand under every theme, also under those that do without it. */
export function getStyle<Key extends keyof Skin>(key: Key): NonNullable<Skin[Key]> {
  const held = [getPublicSkinByName(), publicSkin('default'), publicSkin('blue')].find(table => table[key]);
  return held![key]!;
}

/** Adds groups to the themes' tables; a group of the same name gives way. */
export function addSkins(groups: Additions) {
  additions.push(groups);
  for (const theme of themeNames) if (tables[theme]) add(tables[theme], groups[theme]);
}

/** Makes the chart business's groups known to every theme's pages. */
export const addBusSkinAll = () => addSkins(getBusSkins());

export function initNewSkins() {
  const base = publicSkin('default');
  const own = getPublicSkinByName();
  const make = (key: string) => merged(base[key as keyof Skin], own[key as keyof Skin]);
  skins = lazyTable<MergedSkin>(new Set([...Object.keys(base), ...Object.keys(own)]), make);
  add(skins, getBusSkinByName(currentName));
}

class ThemeConfigStore {
  theme: ThemeRecord = {back: () => router.goBack()};

  constructor() {
    makeAutoObservable(this, {theme: observableRef});
  }

  setTheme(entries: Partial<ThemeRecord>) {
    this.theme = {...this.theme, ...entries} as ThemeRecord;
  }
}

/** The tokens that the widget kit takes from the chosen theme. */
export const ThemeConfig = new ThemeConfigStore();

/** Pages that are open already keep the theme that they were made with. */
export function setSkin({name, theme}: {name: ThemeName | (string & {}); theme?: Record<string, unknown>}) {
  currentName = name;
  initNewSkins();
  setCurrentThemeColor(getThemeColor());
  if (theme) ThemeConfig.setTheme(theme);
}
