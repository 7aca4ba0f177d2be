export {ThemeContext, useTheme, useThemeStyles, WithTheme} from './formTheme.tsx';
export {AppProvider, Provider} from './Provider.tsx';
export {initSkin, type SkinConfig, SkinManager} from './SkinManager.ts';
export {ThemeProvider, type Themes, useInitTheme, useSwitchTheme, useThemeName} from './ThemeProvider.tsx';
