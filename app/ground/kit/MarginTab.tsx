import {observer} from 'mobx-react-lite';
import type {ComponentType} from 'react';
import {StyleSheet} from 'react-native';
import {FontSizeStore} from '../shell/FontSizeStore.ts';
import {readable} from '../shell/I18n.ts';
import {colours, space, type} from '../skins/look.ts';
import {AdaptorText} from './AdaptorText.tsx';
import {Press} from './Press.tsx';
import {Sign} from './Sign.tsx';

const LATIN = /[a-z]/i;

type Props = {
  name: string;
  /** Stands there in languages that nobody reads downwards. */
  icon: ComponentType<any>;
  onPress(): void;
};

/** Something that stays at hand while one reads. It stands in the margin, beside the text. */
export const MarginTab = observer(({name, icon, onPress}: Props) => (
  <Press
    aria-label={name}
    // Further in it would take the presses that are meant for the menus of the cards.
    reach={{top: 8, bottom: 8, left: 12, right: 0}}
    // The margin that every text leaves free beside it, with its counts and buttons.
    style={[
      styles.tab,
      {width: space.padding + Math.max(0, FontSizeStore.fontS), backgroundColor: colours.accentStrong},
    ]}
    onPress={onPress}
  >
    {LATIN.test(readable(name)) ? (
      <Sign icon={icon} size={16} color={colours.onStrong} />
    ) : (
      [...readable(name)].map((sign, index) => (
        <AdaptorText key={index} asWritten style={styles.sign}>
          {sign}
        </AdaptorText>
      ))
    )}
  </Press>
));

const styles = StyleSheet.create({
  tab: {
    position: 'absolute',
    right: 0,
    bottom: 96,
    alignItems: 'center',
    paddingVertical: 10,
    borderTopLeftRadius: 10,
    borderBottomLeftRadius: 10,
  },
  sign: {fontSize: type.side, lineHeight: 17, fontWeight: '600', color: colours.onStrong},
});
