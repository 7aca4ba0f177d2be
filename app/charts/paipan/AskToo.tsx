import MessageCircleQuestionMark from 'lucide-react-native/icons/message-circle-question-mark';
import {StyleSheet} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Press} from '../../ground/kit/Press.tsx';
import {Sign} from '../../ground/kit/Sign.tsx';
import {gotoCheck} from '../../ground/shell/powers.ts';
import {colours, type} from '../../ground/skins/look.ts';

/** Floats over the questions of others, and invites their readers to ask one of their own. */
export const AskToo = ({type1, type2}: {type1: number; type2?: number}) => (
  <Press reach={4} style={styles.button} onPress={() => void gotoCheck('guideMeasurePage', undefined, {type1, type2})}>
    <Sign icon={MessageCircleQuestionMark} size={18} color={colours.accentStrong} />
    <AdaptorText style={[styles.text, {color: colours.accentStrong}]}>我也要问</AdaptorText>
  </Press>
);

const styles = StyleSheet.create({
  button: {
    position: 'absolute',
    right: 0,
    bottom: 12,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    minHeight: 40,
    paddingLeft: 14,
    paddingRight: 12,
    borderTopLeftRadius: 20,
    borderBottomLeftRadius: 20,
    backgroundColor: colours.card,
    boxShadow: `0 2px 10px ${colours.shadow}`,
  },
  text: {fontSize: type.text, fontWeight: '500'},
});
