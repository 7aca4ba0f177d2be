import Circle from 'lucide-react-native/icons/circle';
import CircleDot from 'lucide-react-native/icons/circle-dot';
import {useEffect, useEffectEvent, useState} from 'react';
import {type StyleProp, StyleSheet, type ViewStyle} from 'react-native';
import {colours} from '../../skins/look.ts';
import {Press} from '../Press.tsx';
import {Sign} from '../Sign.tsx';

const SIZE = 18;

type Props = {
  value?: boolean;
  onValueChange?(value: boolean): void;
  disable?: boolean;
  /** Its width and height are those of the first drawing. */
  style?: StyleProp<ViewStyle>;
  'aria-label'?: string;
};

/** On or off; each press turns it. */
export function RadioButton({value: given = false, onValueChange, disable = false, style, ...rest}: Props) {
  const [{value, from, presses}, setState] = useState({value: given, from: given, presses: 0});
  if (from !== given) setState({value: given, from: given, presses});
  const [size] = useState(() => ({width: SIZE, height: SIZE, ...StyleSheet.flatten(style)}));

  // Owners hear of a press once the new value is drawn, and nothing of a value that they set themselves.
  const report = useEffectEvent(() => onValueChange?.(value));
  useEffect(() => {
    if (presses > 0) report();
  }, [presses]);

  return (
    <Press
      {...rest}
      role="radio"
      aria-checked={value}
      disabled={disable}
      reach={13}
      style={[styles.button, size]}
      onPress={() => setState({value: !value, from, presses: presses + 1})}
    >
      <Sign
        icon={value ? CircleDot : Circle}
        size={Number(size.width) || SIZE}
        color={value ? colours.accent : colours.faint}
      />
    </Press>
  );
}

const styles = StyleSheet.create({button: {alignItems: 'center', justifyContent: 'center'}});
