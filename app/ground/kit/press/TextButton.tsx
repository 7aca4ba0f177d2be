import {type StyleProp, type TextStyle, View, type ViewStyle} from 'react-native';
import {getStyle} from '../../skins/index.ts';
import {AdaptorText} from '../AdaptorText.tsx';
import {completed} from './completed.ts';

export type TextButtonProps = {
  textViewStyle?: StyleProp<ViewStyle>;
  textStyle?: StyleProp<TextStyle>;
  textValue?: string;
};

/** The text part of a skinned button; what the caller leaves open is the skin's. */
export function TextButton({textViewStyle, textStyle, textValue}: TextButtonProps) {
  const skin = getStyle('exButtonStyle');
  return (
    <View style={{flex: 1}}>
      <View style={completed(textViewStyle, skin.textViewStyle)}>
        <AdaptorText style={completed(textStyle, skin.textStyle)}>{textValue ?? skin.textValue}</AdaptorText>
      </View>
    </View>
  );
}
