import {isThemeName, type ThemeName, themeNames} from '../names.ts';
import {copied, lazyTable, merged, themed} from '../table.ts';
import {sections, type Sections} from './sections.ts';
import {businessThemes} from './themes.ts';

export type BusinessSkin = Sections;
type Union<T> = (T extends unknown ? (section: T) => void : never) extends (all: infer All) => void ? All : never;
/** All style groups without their sections. */
export type BusinessGroups = Union<Sections[keyof Sections]>;

const names = Object.keys(sections) as (keyof Sections)[];
const built: Partial<Record<ThemeName, BusinessSkin>> = {};

function businessSkin(theme: ThemeName) {
  return (built[theme] ??= make(theme));
}

function make(theme: ThemeName) {
  const layers = businessThemes[theme]();
  return lazyTable<BusinessSkin>(names, name =>
    themed(
      sections[name as keyof Sections],
      layers.map(layer => layer[name as keyof Sections] ?? {}),
    ),
  );
}

export const skin = businessSkin('default');
/** A copy to play with. */
export const getDefaultSkin = lazyTable<BusinessSkin>(names, name => copied(skin[name as keyof Sections]));

/** A theme's own groups: all of them, or one section's. */
export function getLocSkin(name: string): BusinessSkin | undefined;
export function getLocSkin<Name extends keyof Sections>(name: string, section: Name): Sections[Name] | undefined;
export function getLocSkin(name: string, section?: keyof Sections) {
  if (!isThemeName(name)) return undefined;
  return section ? businessSkin(name)[section] : businessSkin(name);
}

/** A new table: the theme's entries, and the default's where the theme has none. */
export function getBusSkinByName(name?: string): BusinessSkin {
  const over = isThemeName(name) ? businessSkin(name) : skin;
  return lazyTable(names, section => merged(skin[section as keyof Sections], over[section as keyof Sections]));
}

const groupSections = new Map(names.flatMap(name => Object.keys(sections[name]).map(group => [group, name] as const)));

function flat(theme: ThemeName) {
  const all = businessSkin(theme);
  return lazyTable<BusinessGroups>(
    groupSections.keys(),
    group => (all[groupSections.get(group)!] as Record<string, object>)[group],
  );
}

/** Every theme's own groups without their sections, as pages look them up. */
export const getBusSkins = () =>
  lazyTable<Record<ThemeName, BusinessGroups>>(themeNames, theme => flat(theme as ThemeName));
