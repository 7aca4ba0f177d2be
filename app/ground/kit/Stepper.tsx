/*
 * Shows a number between a minus and a plus button and keeps no state of its own. A press hands
 * the new number to `onChange`, and the display changes once the caller passes it back as `value`.
 */
import Minus from 'lucide-react-native/icons/minus';
import Plus from 'lucide-react-native/icons/plus';
import {StyleSheet, View} from 'react-native';
import {readable} from '../shell/I18n.ts';
import {colours, type} from '../skins/look.ts';
import {AdaptorText} from './AdaptorText.tsx';
import {Press} from './Press.tsx';
import {Sign} from './Sign.tsx';

type Props = {
  value: number;
  onChange(value: number): void;
  /**
   * Both bounds can themselves be reached. Without `most`, plus is never disabled.
   */
  least?: number;
  most?: number;
};

/** A small number, one up or down with each press. */
export function Stepper({value, onChange, least = 1, most = Infinity}: Props) {
  // Builds either button; the sign of `by` chooses label and icon.
  const step = (by: 1 | -1) => {
    const next = value + by;
    // Tests the number after the step: at 1 with a `least` of 1, minus would give 0 and is
    // disabled.
    const disabled = next < least || next > most;
    return (
      <Press
        aria-label={by > 0 ? '数量加一' : '数量减一'}
        disabled={disabled}
        style={styles.step}
        onPress={() => onChange(next)}
      >
        <Sign icon={by > 0 ? Plus : Minus} size={18} color={disabled ? colours.outline : colours.ink} weight={2.2} />
      </Press>
    );
  };
  return (
    <View style={styles.stepper}>
      {step(-1)}
      <AdaptorText role="status" aria-label={readable(`数量 ${value}`)} style={styles.value}>
        {value}
      </AdaptorText>
      {step(1)}
    </View>
  );
}

const styles = StyleSheet.create({
  stepper: {
    flexDirection: 'row',
    alignItems: 'center',
    alignSelf: 'flex-start',
    height: 36,
    borderRadius: 18,
    backgroundColor: colours.ground,
  },
  step: {alignItems: 'center'},
  value: {minWidth: 24, fontSize: type.body, color: colours.ink, textAlign: 'center', fontVariant: ['tabular-nums']},
});
