import {startAccent} from './look.ts';

/** The themes, in the order in which the registry visits them. */
export const skinNames = {
  DEFAULT: 'default',
  RED: 'red',
  ORANGE: 'orange',
  BLUE: 'blue',
  GREEN: 'green',
  TOMATO: 'tomato',
  WHITE: 'white',
} as const;

export type ThemeName = (typeof skinNames)[keyof typeof skinNames];

export const themeNames = Object.values(skinNames);
export const isThemeName = (name: unknown): name is ThemeName => themeNames.includes(name as ThemeName);

type CurrentTheme = {themeColor: string; gradientColor: readonly [string, string]; themeOpacityColor: string};

const sky = ['#00aaee', '#128adc'] as const;

/** The three basic colours of each theme. */
export const currentThemes: Record<ThemeName, CurrentTheme> = {
  default: {themeColor: '#00AAEE', gradientColor: sky, themeOpacityColor: 'rgba(0,170,238,0.6)'},
  red: {themeColor: '#f64a2f', gradientColor: ['#f64a2f', '#e31e1e'], themeOpacityColor: 'rgba(246,74,47,0.6)'},
  // Floating buttons are warmer than the theme's own yellow, like everything else that orange colours.
  orange: {themeColor: '#FFD100', gradientColor: ['#FFD100', '#ff9c0f'], themeOpacityColor: 'rgba(255,185,15,0.6)'},
  blue: {themeColor: startAccent, gradientColor: ['#2F86FF', '#128adc'], themeOpacityColor: 'rgba(47,134,255,0.6)'},
  green: {themeColor: '#28B7A3', gradientColor: sky, themeOpacityColor: 'rgba(40,183,163,0.6)'},
  tomato: {themeColor: '#d11817', gradientColor: ['#e62929', '#d11817'], themeOpacityColor: 'rgba(209,24,23,0.6)'},
  white: {themeColor: '#1B92ED', gradientColor: sky, themeOpacityColor: 'rgba(27,146,237,0.6)'},
};
