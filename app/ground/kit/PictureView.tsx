import type {ComponentType} from 'react';
import {Image, type ImageSourcePropType, type ImageStyle, type StyleProp, StyleSheet, View} from 'react-native';
import {colours} from '../skins/look.ts';
import type {PictureName} from '../skins/pictures/index.ts';
import {Picture} from '../skins/pictures/Picture.tsx';
import {Sign} from './Sign.tsx';

/** Everything that may stand for a picture: the name of one of ours, an icon, a file or an address. */
export type PictureSource = PictureName | ComponentType<{size?: number; color?: string}> | ImageSourcePropType;
export type PictureStyle = ImageStyle;

const isFile = (source: Exclude<PictureSource, string>): source is ImageSourcePropType =>
  typeof source === 'number' || Array.isArray(source) || 'uri' in source;

/** Takes its size and colour from width, height and tint of its style. */
export function PictureView({source, style}: {source: PictureSource | undefined; style?: StyleProp<PictureStyle>}) {
  if (source === undefined) return null;
  if (typeof source === 'string') return <Picture name={source} style={style} />;
  const {tintColor, ...box} = StyleSheet.flatten(style) ?? {};
  if (isFile(source)) return <Image source={source} resizeMode="contain" tintColor={tintColor} style={box} />;
  return (
    <View style={box as object}>
      <Sign
        icon={source}
        size={typeof box.width === 'number' ? box.width : 24}
        color={(tintColor as string | undefined) ?? colours.ink}
      />
    </View>
  );
}
