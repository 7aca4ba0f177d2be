import {StyleSheet} from 'react-native';
import {colours, space} from '../skins/look.ts';
import {Press, type PressProps} from './Press.tsx';

type Props = PressProps & {isChosen: boolean};

/** One of several things to choose from; its frame shows whether it is. They stand in a `radiogroup`. */
export const Option = ({isChosen, style, ...rest}: Props) => (
  <Press
    role="radio"
    aria-checked={isChosen}
    {...rest}
    style={[styles.option, style, isChosen && {borderColor: colours.accentStrong, backgroundColor: colours.accentSoft}]}
  />
);

const styles = StyleSheet.create({
  option: {borderRadius: space.radius, borderWidth: 1.5, borderColor: colours.hairline},
});
