import type {BusinessGroups, BusinessSkin} from './business/index.ts';
import {setCurrentThemeColor} from './forum.ts';
import {setAccent} from './look.ts';
import {isThemeName, type ThemeName, themeNames} from './names.ts';
import {makePublicSkin, type PublicGroups} from './public/index.ts';
import {lazyTable, merged} from './table.ts';

/** The answer of `getSkin`. Groups that some theme does without are optional; `getStyle` always has them. */
type Skin = PublicGroups & BusinessGroups;
/** The groups as the default theme has them wherever the current one doesn't, and the business's by section. */
type MergedSkin = PublicGroups & BusinessSkin;

let currentName: string | undefined;
const tables: Partial<Record<ThemeName, Skin>> = {};

/** Absent until `setSkin` has run, which the start does before the first screen. */
export let skins: MergedSkin;

type Additions = {readonly [Theme in ThemeName]?: object | null};
/** What features brought, the newest first. */
let additions: readonly Additions[] = [];

const ownGroups: Partial<Record<ThemeName, PublicGroups>> = {};

/** A theme's own groups under those that were added to them. */
function makeSkin(theme: ThemeName, added: () => readonly Additions[]) {
  const own = (ownGroups[theme] ??= makePublicSkin(theme));
  const sources = () => [...added().map(groups => groups[theme] ?? {}), own] as Record<string, unknown>[];
  return lazyTable<Skin>(
    () => sources().flatMap(namesOf),
    name => sources().find(groups => Object.hasOwn(groups, name))?.[name],
  );
}

const publicSkin = (theme: ThemeName) => (tables[theme] ??= makeSkin(theme, () => additions));

/** Unlike `Object.keys` this leaves groups unmade. */
const namesOf = (table: object) => Reflect.ownKeys(table) as string[];

const themeInForce = (): ThemeName => (isThemeName(currentName) ? currentName : 'default');

/** The current theme's own table. */
const getPublicSkinByName = () => publicSkin(themeInForce());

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
  additions = [groups, ...additions];
  for (const theme of themeNames) {
    const table = tables[theme];
    // Entries that a table has made already would hide the new ones.
    if (table && groups[theme]) for (const name of namesOf(groups[theme])) delete table[name as keyof Skin];
  }
}

/** The chart business's groups by section. They are many, and come with its pages. */
let businessSkin = (_theme?: string): Partial<BusinessSkin> => ({});
export const provideBusSkins = (make: typeof businessSkin) => void (businessSkin = make);

export function initNewSkins() {
  // Groups that are added from now on don't belong to it.
  const added = additions;
  const [base, own] = (['default', themeInForce()] as const).map(theme => makeSkin(theme, () => added));
  const business = businessSkin(currentName);
  skins = lazyTable<MergedSkin>(
    () => [base, own, business].flatMap(namesOf),
    name => business[name as keyof BusinessSkin] ?? merged(base[name as keyof Skin], own[name as keyof Skin]),
  );
}

/** Pages that are open already keep the theme that they were made with. */
export function setSkin({name}: {name: ThemeName | (string & {})}) {
  currentName = name;
  initNewSkins();
  setAccent(getThemeColor());
  setCurrentThemeColor(getThemeColor());
}
