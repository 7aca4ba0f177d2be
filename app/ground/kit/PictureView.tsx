import type {ImageStyle, StyleProp} from 'react-native';
import {Picture, type PictureName} from '../skins/index.ts';
import {Icon, type Picture as Drawn} from './ui/Icon.tsx';

/** Whatever may stand for a picture: the name of one of ours, a drawn icon, a file or an address. */
export type PictureSource = PictureName | Drawn;
export type PictureStyle = ImageStyle;

export function PictureView({source, style}: {source: PictureSource | undefined; style?: StyleProp<PictureStyle>}) {
  if (source === undefined) return null;
  if (typeof source === 'string') return <Picture name={source} style={style} />;
  return <Icon source={source} style={style as object} />;
}
