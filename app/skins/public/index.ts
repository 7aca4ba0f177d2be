import {currentThemes, type ThemeName} from '../names.ts';
import {type Resolved, themed} from '../table.ts';
import {publicGroups} from './groups.ts';
import {releaseStyle} from './releaseStyle.ts';
import {type PartlyHeld, publicThemes} from './themes.ts';

type Groups = Resolved<typeof publicGroups>;
export type PublicGroups = Omit<Groups, PartlyHeld> &
  Partial<Pick<Groups, PartlyHeld>> & {currentTheme: (typeof currentThemes)[ThemeName]};

/** The style groups of the shell, the widgets and the pages outside the chart business, in one theme. */
export function makePublicSkin(theme: ThemeName) {
  const table = {currentTheme: currentThemes[theme]} as PublicGroups;
  themed(publicGroups, publicThemes[theme](), table);
  if (theme === 'red' || theme === 'orange') themed({releaseStyle: () => releaseStyle(theme)}, [], table);
  return table;
}
