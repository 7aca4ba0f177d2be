import type {ComponentType} from 'react';
import {Image, type ImageSourcePropType, type ImageStyle, type StyleProp, StyleSheet, View} from 'react-native';
import {colours} from '../skins/look.ts';
import {Sign} from './Sign.tsx';

/** Everything that may stand for a picture: an icon, a file or an address. */
export type PictureSource = ComponentType<{size?: number; color?: string}> | ImageSourcePropType;
export type PictureStyle = ImageStyle;

const isFile = (source: PictureSource): source is ImageSourcePropType =>
  typeof source === 'number' || Array.isArray(source) || 'uri' in source;

/** Takes its size and colour from width, height and tint of its style. */
export function PictureView({source, style}: {source: PictureSource | undefined; style?: StyleProp<PictureStyle>}) {
  if (source === undefined) return null;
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
