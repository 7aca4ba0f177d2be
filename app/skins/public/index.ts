import {currentThemes, type ThemeName} from '../names.ts';
import {copyGroups, type Resolved, themed} from '../table.ts';
import {publicGroups} from './groups.ts';
import {releaseStyle} from './releaseStyle.ts';
import {type PartlyHeld, publicThemes} from './themes.ts';

type Groups = Resolved<typeof publicGroups>;
export type PublicGroups = Omit<Groups, PartlyHeld> &
  Partial<Pick<Groups, PartlyHeld>> & {currentTheme: (typeof currentThemes)[ThemeName]};

/** The style groups of the shell, the widgets and the pages outside the chart business, in one theme. */
export function makePublicSkin(theme: ThemeName) {
  const table = {currentTheme: currentThemes[theme]} as PublicGroups;
  copyGroups(table, themed(publicGroups, publicThemes[theme]()));
  if (theme === 'red' || theme === 'orange') copyGroups(table, themed({releaseStyle: () => releaseStyle(theme)}));
  return table;
}
