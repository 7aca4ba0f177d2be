import {StyleSheet, View} from 'react-native';
import {colours, type} from '../skins/look.ts';
import {AdaptorText} from './AdaptorText.tsx';
import {Press} from './Press.tsx';

type Props = {
  names: readonly string[];
  /** Position of the one in force; -1 for none. */
  chosen: number;
  onChoose(index: number): void;
  /** Draws chips that take as many lines as they need, for more than three. */
  chips?: boolean;
};

/** A few words of which one is in force. */
export function Segments({names, chosen, onChoose, chips = false}: Props) {
  const look = chips ? chipLook : trackLook;
  return (
    <View role="radiogroup" style={look.group}>
      {names.map((name, index) => {
        const on = index === chosen;
        return (
          <Press
            key={name}
            role="radio"
            aria-checked={on}
            reach={chips ? 4 : BESIDE}
            style={[look.choice, on && look.on]}
            onPress={() => onChoose(index)}
          >
            <AdaptorText numberOfLines={1} style={[styles.text, on && styles.chosen]}>
              {name}
            </AdaptorText>
          </Press>
        );
      })}
    </View>
  );
}

/** Neighbours touch: each reaches only up and down. */
const BESIDE = {top: 10, bottom: 10, left: 0, right: 0};

const trackLook = StyleSheet.create({
  group: {flexDirection: 'row', borderRadius: 8, padding: 2, backgroundColor: colours.ground},
  choice: {flexShrink: 1, borderRadius: 6, paddingVertical: 5, paddingHorizontal: 16},
  on: {backgroundColor: colours.card, boxShadow: '0 1px 2px #0000001A'},
});

const chipLook = StyleSheet.create({
  group: {flexDirection: 'row', flexWrap: 'wrap', gap: 8},
  choice: {maxWidth: '100%', minHeight: 36, borderRadius: 18, paddingHorizontal: 16, backgroundColor: colours.ground},
  on: {backgroundColor: colours.accentSoft},
});

const styles = StyleSheet.create({
  text: {fontSize: type.side, color: colours.soft},
  chosen: {fontWeight: '600', color: colours.accent},
});
