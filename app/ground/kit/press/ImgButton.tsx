/*
 * Draws one picture of a button, left or right, inside a view of its own. Both styles go through
 * `completed`, so the caller's filled fields win over the skin's one by one, while the source is
 * taken whole: the caller's, or the skin's where that is missing.
 */
import {useState} from 'react';
import {type StyleProp, View, type ViewStyle} from 'react-native';
import {getStyle} from '../../skins/index.ts';
import {type PictureSource, type PictureStyle, PictureView} from '../PictureView.tsx';
import {completed} from './completed.ts';

export type ImgButtonProps = {
  leftSource?: PictureSource;
  leftImgStyle?: StyleProp<PictureStyle>;
  leftViewStyle?: StyleProp<ViewStyle>;
  rightSource?: PictureSource;
  rightImgStyle?: StyleProp<PictureStyle>;
  rightViewStyle?: StyleProp<ViewStyle>;
};

/** One picture of a skinned button. */
export function ImgButton({type, ...props}: ImgButtonProps & {type?: 'left' | 'right'}) {
  // Read once at mounting; later renders keep this skin.
  const [skin] = useState(() => getStyle('exButtonStyle'));
  // A missing type counts as right.
  const side = type === 'left' ? 'left' : 'right';
  return (
    <View style={completed(props[`${side}ViewStyle`], skin[`${side}ViewStyle`])}>
      <PictureView
        source={props[`${side}Source`] ?? skin[`${side}Source`]}
        style={completed(props[`${side}ImgStyle`], skin[`${side}ImgStyle`])}
      />
    </View>
  );
}
