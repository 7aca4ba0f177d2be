/*
 * Shows a reason that can be selected and copied beside a small button, whose press goes straight
 * to `onMend`.
 */
import {StyleSheet, View} from 'react-native';
import {colours, space, type} from '../skins/look.ts';
import {AdaptorText} from './AdaptorText.tsx';
import {Button} from './Button.tsx';

/** Below a row of the user's own work: why it didn't pass, and the way to mend it. */
export const Refusal = ({reason, onMend}: {reason: string; onMend(): void}) => (
  <View style={styles.why}>
    <AdaptorText byPeople selectable style={styles.reason}>
      {reason}
    </AdaptorText>
    <Button small kind="soft" style={styles.mend} onPress={onMend}>
      去修改
    </Button>
  </View>
);

/**
 * `flex: 1` gives the reason the width that the button leaves, so a long one breaks into lines
 * instead of pushing the button out. The button takes the card's colour to stand out from the box,
 * which has that of the ground.
 */
const styles = StyleSheet.create({
  why: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    marginHorizontal: space.padding,
    marginBottom: 10,
    borderRadius: 8,
    paddingVertical: 6,
    paddingLeft: 12,
    paddingRight: 8,
    backgroundColor: colours.ground,
  },
  reason: {flex: 1, fontSize: type.text, lineHeight: 21, color: colours.ink},
  mend: {backgroundColor: colours.card},
});
