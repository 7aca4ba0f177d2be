import {type StyleProp, StyleSheet, type TextStyle} from 'react-native';
import {colours, type} from '../skins/look.ts';
import {AdaptorText} from './AdaptorText.tsx';

type LinkProps = {children: string; style?: StyleProp<TextStyle>; onPress(): void};

/** Within a sentence. */
export const TextLink = ({children, style, onPress}: LinkProps) => (
  <AdaptorText role="link" style={[styles.link, {color: colours.accentStrong}, style]} onPress={onPress}>
    {children}
  </AdaptorText>
);

const styles = StyleSheet.create({
  // Undoes the room for a finger, which would part the words.
  link: {marginHorizontal: -6, fontSize: type.side, lineHeight: 22},
});
