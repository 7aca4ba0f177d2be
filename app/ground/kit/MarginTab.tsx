import {observer} from 'mobx-react-lite';
import type {ComponentType} from 'react';
import {StyleSheet} from 'react-native';
import {readable} from '../shell/I18n.ts';
import {colours, space, type} from '../skins/look.ts';
import {AdaptorText} from './AdaptorText.tsx';
import {useBottomInset} from './frame/useBottomInset.ts';
import {Press} from './Press.tsx';
import {Sign} from './Sign.tsx';

/** Two lines of two signs. */
const SHORT = /^[^a-z]{1,4}$/i;

type Props = {
  name: string;
  /** Stands there in languages that need more room for the name. */
  icon: ComponentType<any>;
  onPress(): void;
};

/** Something that stays at hand while one reads. It stands at the edge, as high as the foot of a list, so that it covers no last row. */
export const MarginTab = observer(({name, icon, onPress}: Props) => {
  const words = readable(name);
  const bottom = useBottomInset() + 8;
  return (
    <Press aria-label={name} style={[styles.tab, {bottom}]} onPress={onPress}>
      {SHORT.test(words) ? (
        <AdaptorText asWritten style={[styles.words, {color: colours.accentStrong}]}>
          {words.replace(/^..(?=.)/, '$&\n')}
        </AdaptorText>
      ) : (
        <Sign icon={icon} size={20} color={colours.accentStrong} />
      )}
    </Press>
  );
});

const styles = StyleSheet.create({
  tab: {
    position: 'absolute',
    right: 0,
    alignItems: 'center',
    paddingHorizontal: 8,
    borderTopLeftRadius: space.radius,
    borderBottomLeftRadius: space.radius,
    backgroundColor: colours.card,
    boxShadow: `0 2px 10px ${colours.shadow}`,
  },
  words: {fontSize: type.side, lineHeight: 17, fontWeight: '600', textAlign: 'center'},
});
