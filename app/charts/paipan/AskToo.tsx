import ChevronRight from 'lucide-react-native/icons/chevron-right';
import {StyleSheet} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {useBottomInset} from '../../ground/kit/frame/useBottomInset.ts';
import {Press} from '../../ground/kit/Press.tsx';
import {Sign} from '../../ground/kit/Sign.tsx';
import {gotoCheck} from '../../ground/shell/powers.ts';
import {colours, space, type} from '../../ground/skins/look.ts';
import {Config} from './Config.ts';

/**
 * Invites who reads others' questions to ask one of their own. It stands below their list: dates, likes and menus are at every
 * place where it could lie over that.
 */
export function AskToo({type1, type2}: {type1: number; type2?: number}) {
  const paddingBottom = useBottomInset();
  if (!invitesToAsk()) return null;
  return (
    <Press
      style={[styles.bar, {paddingBottom}]}
      onPress={() => void gotoCheck('guideMeasurePage', undefined, {type1, type2})}
    >
      <AdaptorText style={[styles.words, {color: colours.accentStrong}]}>我也要问</AdaptorText>
      <Sign icon={ChevronRight} size={16} color={colours.accentStrong} />
    </Press>
  );
}

export const invitesToAsk = () => Config.guideMeasure.guideMeasure;

const styles = StyleSheet.create({
  bar: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'flex-end',
    gap: 2,
    paddingHorizontal: space.padding,
    borderTopWidth: StyleSheet.hairlineWidth,
    borderColor: colours.hairline,
    backgroundColor: colours.card,
  },
  words: {fontSize: type.text, fontWeight: '600'},
});
