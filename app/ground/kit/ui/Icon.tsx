import {type ComponentType, isValidElement, type ReactElement} from 'react';
import {Image, type ImageSourcePropType, type ImageStyle, type StyleProp, StyleSheet, View} from 'react-native';
import {Picture as Named, type PictureName} from '../../skins/index.ts';
import {colours} from '../../skins/look.ts';
import {Sign} from '../Sign.tsx';
import type {Style} from './theme.ts';

/** One of our pictures by name, an icon, or a picture file. */
export type Picture = PictureName | ComponentType<{size?: number; color?: string}> | ImageSourcePropType;

const isFile = (source: Exclude<Picture, string>): source is ImageSourcePropType =>
  typeof source === 'number' || Array.isArray(source) || 'uri' in source;

/** Takes its size and colour from width, height and tint of its style. A ready view is drawn as it is. */
export function Icon({source, style}: {source: Picture | ReactElement; style?: StyleProp<Style>}) {
  if (isValidElement(source)) return source;
  if (typeof source === 'string') return <Named name={source} style={style as ImageStyle} />;
  const {tintColor, ...box} = StyleSheet.flatten(style) ?? {};
  if (isFile(source)) {
    return <Image source={source} resizeMode="contain" tintColor={tintColor} style={box as ImageStyle} />;
  }
  return (
    <View style={box}>
      <Sign icon={source} size={typeof box.width === 'number' ? box.width : 24} color={tintColor ?? colours.ink} />
    </View>
  );
}
