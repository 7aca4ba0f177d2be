import {Pressable, type StyleProp, type ViewStyle} from 'react-native';

type Props = {onPress(): void; style?: StyleProp<ViewStyle>; children: React.ReactNode};

/**
 * Takes presses beside the buttons that stand in it. It is none itself, since a button can't hold others: one of them does the same,
 * for keyboards and screen readers.
 */
export const PressArea = ({onPress, style, children}: Props) => (
  <Pressable
    accessible={false}
    focusable={false}
    tabIndex={-1}
    style={({pressed}) => [style, pressed && {opacity: 0.6}]}
    onPress={onPress}
  >
    {children}
  </Pressable>
);
