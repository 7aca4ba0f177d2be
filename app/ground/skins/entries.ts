import {colours} from './look.ts';

/** Our own colours, for entries whose colour means nothing; a theme may give others. */
export const neutral: {[Name in keyof typeof colours]: string} = colours;

/** A ready layout for one element, to be handed on as its style. */
export type Layout = {
  width?: number | `${number}%`;
  height?: number | `${number}%`;
  minWidth?: number;
  flex?: number;
  flexDirection?: 'row' | 'column';
  flexWrap?: 'wrap' | 'nowrap';
  alignItems?: 'center' | 'flex-start' | 'flex-end' | 'stretch';
  alignSelf?: 'center' | 'flex-start' | 'flex-end' | 'stretch';
  justifyContent?: 'center' | 'flex-start' | 'flex-end' | 'space-between' | 'space-around';
  margin?: number;
  marginTop?: number;
  marginBottom?: number;
  marginLeft?: number;
  marginRight?: number;
  marginHorizontal?: number;
  marginVertical?: number;
  padding?: number;
  paddingTop?: number;
  paddingBottom?: number;
  paddingHorizontal?: number;
  paddingVertical?: number;
  borderWidth?: number;
  borderBottomWidth?: number;
  borderColor?: string;
  borderBottomColor?: string;
  borderRadius?: number;
  backgroundColor?: string;
  color?: string;
  tintColor?: string;
  fontSize?: number;
  fontWeight?: 'bold' | '400' | '500' | '600' | '800';
  lineHeight?: number;
  textAlign?: 'center' | 'left' | 'right';
};

export const layout = (style: Layout) => style;

/** The name of a picture. Nobody has drawn these: pages show icons. */
export const picture = (name: string) => name;

/** Entries that only some themes have: without a value the default theme is not among them. */
export const someColour = (value?: string) => value;
export const somePicture = (name?: string) => name;
export const someLayout = (style?: Layout) => style;

/** Changes of a theme to a table, down to single entries. null takes an entry away; lists are replaced whole. */
export type Changes<T> = T extends readonly unknown[]
  ? T
  : T extends object
    ? {[Key in keyof T]?: Changes<T[Key]>}
    : undefined extends T
      ? T | null
      : T;
