import {isThemeName, type ThemeName, themeNames} from '../names.ts';
import {copied, lazyTable, merged, themed} from '../table.ts';
import {sections, type Sections} from './sections.ts';
import {businessThemes} from './themes.ts';

export type BusinessSkin = Sections;
type Union<T> = (T extends unknown ? (section: T) => void : never) extends (all: infer All) => void ? All : never;
/** All style groups without their sections. */
export type BusinessGroups = Union<Sections[keyof Sections]>;

type Name = keyof Sections;
const names = Object.keys(sections) as Name[];

/** A table of the business's sections, each made when it is first read. */
const bySection = (make: (section: Name) => object) =>
  lazyTable<BusinessSkin>(
    () => names,
    name => (Object.hasOwn(sections, name) ? make(name as Name) : undefined),
  );

const built: Partial<Record<ThemeName, BusinessSkin>> = {};
const businessSkin = (theme: ThemeName) => (built[theme] ??= makeBusinessSkin(theme));

function makeBusinessSkin(theme: ThemeName) {
  const layers = businessThemes[theme]();
  const layersOf = (section: Name) => layers.map(layer => layer[section] ?? {});
  return bySection(section => themed(sections[section], layersOf(section)));
}

export const skin = businessSkin('default');
/** The same entries as objects of their own. */
export const getDefaultSkin = bySection(name => copied(skin[name]));

/** A theme's own groups: all of them, or one section's. */
export function getLocSkin(name: string): BusinessSkin | undefined;
export function getLocSkin<Section extends Name>(name: string, section: Section): Sections[Section] | undefined;
export function getLocSkin(name: string, section?: Name) {
  if (!isThemeName(name)) return undefined;
  return section ? businessSkin(name)[section] : businessSkin(name);
}

/** A new table: the theme's entries, and the default's where the theme has none. */
export function getBusSkinByName(name?: string): BusinessSkin {
  const over = isThemeName(name) ? businessSkin(name) : skin;
  return bySection(section => merged(skin[section], over[section]));
}

const sectionOf = new Map(names.flatMap(name => Object.keys(sections[name]).map(group => [group, name] as const)));

/** Every theme's own groups without their sections, as pages look them up. */
export const getBusSkins = () =>
  Object.fromEntries(themeNames.map(theme => [theme, withoutSections(theme)])) as Record<ThemeName, BusinessGroups>;

const withoutSections = (theme: ThemeName) =>
  lazyTable<BusinessGroups>(
    () => sectionOf.keys(),
    group => {
      const section = sectionOf.get(group);
      return section && (businessSkin(theme)[section] as Record<string, object>)[group];
    },
  );
