import Question from 'lucide-react-native/icons/message-circle-question-mark';
import {StyleSheet} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Press} from '../../ground/kit/Press.tsx';
import {Sign} from '../../ground/kit/Sign.tsx';
import {readable} from '../../ground/shell/I18n.ts';
import {gotoCheck} from '../../ground/shell/powers.ts';
import {colours, space, type} from '../../ground/skins/look.ts';

const NAME = '我也要问';
const LATIN = /[a-z]/i;

/** Invites who reads others' questions to ask one of their own. It stands in the margin, beside the text. */
export const AskToo = ({type1, type2}: {type1: number; type2?: number}) => (
  <Press
    aria-label={NAME}
    // Further in it would take the presses that are meant for the cards.
    reach={{top: 8, bottom: 8, left: 0, right: 0}}
    style={[styles.tab, {backgroundColor: colours.accentStrong}]}
    onPress={() => void gotoCheck('guideMeasurePage', undefined, {type1, type2})}
  >
    {/* Chinese and Japanese can be read downwards. */}
    {LATIN.test(readable(NAME)) ? (
      <Sign icon={Question} size={16} color={colours.onStrong} />
    ) : (
      [...readable(NAME)].map((sign, index) => (
        <AdaptorText key={index} asWritten style={styles.sign}>
          {sign}
        </AdaptorText>
      ))
    )}
  </Press>
);

const styles = StyleSheet.create({
  tab: {
    position: 'absolute',
    right: 0,
    bottom: 96,
    // Half of a card's padding stays free beside its counts and buttons.
    width: space.margin + space.padding / 2,
    alignItems: 'center',
    paddingVertical: 10,
    borderTopLeftRadius: 10,
    borderBottomLeftRadius: 10,
  },
  sign: {fontSize: type.side, lineHeight: 17, fontWeight: '600', color: colours.onStrong},
});
