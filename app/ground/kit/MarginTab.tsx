import {observer} from 'mobx-react-lite';
import type {ComponentType} from 'react';
import {StyleSheet} from 'react-native';
import {readable} from '../shell/I18n.ts';
import {adapterSize} from '../shell/scaling.ts';
import {colours, space, type} from '../skins/look.ts';
import {AdaptorText} from './AdaptorText.tsx';
import {useBottomInset} from './frame/useBottomInset.ts';
import {Press} from './Press.tsx';
import {Sign} from './Sign.tsx';

/** Signs that can stand one below the other. */
const SHORT = /^[^a-z]{1,4}$/i;

type Props = {
  name: string;
  /** Stands there in languages that need more room for the name. */
  icon: ComponentType<any>;
  onPress(): void;
};

/**
 * Something that stays at hand while one reads. It is as slim as the margin beside what stands in cards, so that it covers none of
 * that.
 */
export const MarginTab = observer(({name, icon, onPress}: Props) => {
  const words = readable(name);
  const bottom = useBottomInset() + 8;
  return (
    <Press
      aria-label={SHORT.test(words) ? undefined : name}
      reach={REACH}
      style={[styles.tab, {bottom}]}
      onPress={onPress}
    >
      {SHORT.test(words) ? (
        // As wide as one sign: with breaks between them they would be so many words to a screen reader.
        <AdaptorText asWritten style={[styles.words, {width: adapterSize(type.side) + 1, color: colours.accentStrong}]}>
          {words}
        </AdaptorText>
      ) : (
        <Sign icon={icon} size={20} color={colours.accentStrong} />
      )}
    </Press>
  );
});

const WIDTH = space.margin + space.padding;
const REACH = {left: space.touch - WIDTH, right: 0, top: 0, bottom: 0};

const styles = StyleSheet.create({
  tab: {
    position: 'absolute',
    right: 0,
    width: WIDTH,
    minWidth: 0,
    alignItems: 'center',
    paddingVertical: 10,
    borderTopLeftRadius: space.radius,
    borderBottomLeftRadius: space.radius,
    backgroundColor: colours.card,
    boxShadow: `0 2px 10px ${colours.shadow}`,
  },
  words: {fontSize: type.side, lineHeight: 17, fontWeight: '600', textAlign: 'center'},
});
