/*
 * Draws one topic as a round sign above its title, in a button whose width the caller sets as a
 * share of the row. Icon and colour come from signOf by the topic's id. A title of just four Han
 * signs gets an invisible break after the second, so 求职应聘 can wrap as 求职 and 应聘; titles of other
 * lengths stay as they are.
 */
import {observer} from 'mobx-react-lite';
import {StyleSheet, View} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {AutoLockButton} from '../../ground/kit/AutoLockButton.tsx';
import {Sign} from '../../ground/kit/Sign.tsx';
import {evenLines, wholeWords} from '../../ground/kit/webStyle.ts';
import {readable} from '../../ground/shell/I18n.ts';
import {colours, type} from '../../ground/skins/look.ts';
import {signOf} from './topicSigns.ts';

type Props = {type1Id: number; title: string; width: `${number}%`; onPress(): void};

/** Something that people ask about. */
export const TopicButton = observer(function TopicButton({type1Id, title, width, onPress}: Props) {
  // The circle appends 1A to colour, an opacity of 26/255 or about a tenth, so colour must be a
  // hex value of six digits.
  const {icon, colour} = signOf(type1Id);
  return (
    <AutoLockButton style={[styles.button, {width}]} onPress={onPress}>
      <View style={[styles.sign, {backgroundColor: `${colour}1A`}]}>
        <Sign icon={icon} size={22} color={colour} />
      </View>
      <AdaptorText asWritten numberOfLines={2} style={styles.title}>
        {inHalves(readable(title))}
      </AdaptorText>
    </AutoLockButton>
  );
});

/** Four signs that are too large for one line break in their middle. */
const inHalves = (name: string) => name.replace(/^(\p{Script=Han}{2})(?=\p{Script=Han}{2}$)/u, '$1\u200B');

const styles = StyleSheet.create({
  button: {alignItems: 'center', justifyContent: 'flex-start', gap: 6, paddingVertical: 8, paddingHorizontal: 2},
  sign: {width: 45, height: 45, borderRadius: 23, alignItems: 'center', justifyContent: 'center'},
  title: {fontSize: type.side, color: colours.soft, textAlign: 'center', ...evenLines, ...wholeWords},
});
