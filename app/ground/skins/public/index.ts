import {currentThemes, type ThemeName} from '../names.ts';
import {type Resolved, type Source, themed} from '../table.ts';
import {publicGroups} from './groups.ts';
import {releaseStyle} from './releaseStyle.ts';
import {type PartlyHeld, publicThemes} from './themes.ts';

type Groups = Resolved<typeof publicGroups>;
export type PublicGroups = Omit<Groups, PartlyHeld> &
  Partial<Pick<Groups, PartlyHeld>> & {currentTheme: (typeof currentThemes)[ThemeName]};

/** The style groups of the shell, the widgets and the pages outside the chart business, in one theme. */
export function makePublicSkin(theme: ThemeName): PublicGroups {
  const source: Source = {currentTheme: currentThemes[theme], ...publicGroups};
  if (theme === 'red' || theme === 'orange') source.releaseStyle = () => releaseStyle(theme);
  return themed(source, publicThemes[theme]());
}
