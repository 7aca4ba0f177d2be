import {observer} from 'mobx-react-lite';
import {StyleSheet, View} from 'react-native';
import {FontSizeStore} from '../shell/FontSizeStore.ts';
import {readable} from '../shell/I18n.ts';
import {colours, space, type} from '../skins/look.ts';
import {AdaptorText} from './AdaptorText.tsx';
import {Press} from './Press.tsx';

type Props = {
  /** What is chosen, where no group around them says it. */
  label?: string;
  names: readonly string[];
  /** Position of the one in force; -1 for none. */
  chosen: number;
  onChoose(index: number): void;
  /** They stand on the page's ground, not on a card. */
  onGround?: boolean;
};

/** Two or three words side by side of which one is in force. For more take `Chips`. */
export const Segments = observer(({label, names, chosen, onChoose, onGround = false}: Props) => (
  <View role="radiogroup" aria-label={readable(label, true)} style={[styles.track, onGround && styles.card]}>
    {names.map((name, index) => {
      const on = index === chosen;
      return (
        <Press
          key={name}
          role="radio"
          aria-checked={on}
          reach={BESIDE}
          // Larger words need the air beside them.
          style={[
            styles.choice,
            {paddingHorizontal: 10 - 2 * Math.max(0, FontSizeStore.fontS)},
            on && (onGround ? {backgroundColor: colours.accentSoft} : styles.on),
          ]}
          onPress={() => onChoose(index)}
        >
          <AdaptorText numberOfLines={2} style={[styles.text, on && {fontWeight: '600', color: colours.accentStrong}]}>
            {name}
          </AdaptorText>
        </Press>
      );
    })}
  </View>
));

/** Neighbours touch: each reaches only up and down. */
const BESIDE = {top: 8, bottom: 8, left: 0, right: 0};

const styles = StyleSheet.create({
  track: {flexDirection: 'row', borderRadius: 9, padding: 2, backgroundColor: colours.ground},
  card: {backgroundColor: colours.card},
  choice: {
    minWidth: space.touch,
    flexGrow: 1,
    flexShrink: 1,
    borderRadius: 7,
    paddingVertical: 5,
  },
  on: {backgroundColor: colours.card, boxShadow: `0 1px 2px ${colours.shadow}`},
  text: {fontSize: type.text, color: colours.soft, textAlign: 'center'},
});
