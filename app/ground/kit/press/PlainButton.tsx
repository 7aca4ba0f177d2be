import type {ReactNode} from 'react';
import {useRef} from 'react';
import type {LayoutChangeEvent, StyleProp, TextStyle, ViewStyle} from 'react-native';
import {colours, space} from '../../skins/look.ts';
import {AdaptorText} from '../AdaptorText.tsx';
import {Press} from '../Press.tsx';
import {getHexWithAlpha, type Overrides, sheet, useStyles} from '../ui/theme.ts';

const buttonStyles = sheet(theme => ({
  contained_button: {backgroundColor: theme.theme_color},
  contained_inverted: {backgroundColor: getHexWithAlpha(theme.theme_color, 0.1)},
  contained_completed: {backgroundColor: colours.ground},
  outlined_button: {borderWidth: 1, borderColor: theme.theme_color},
  outlined_inverted: {borderWidth: 1, borderColor: '#FFFFFF'},
  outlined_completed: {borderWidth: 1, borderColor: '#D0D3D9'},
  text: {fontSize: 15, color: theme.text_color},
  contained_button_text: {fontSize: 16, fontWeight: theme.bold, color: '#FFFFFF'},
  contained_inverted_text: {fontSize: 16, fontWeight: theme.bold, color: theme.theme_color},
  contained_completed_text: {fontSize: 16, fontWeight: theme.medium, color: theme.text_p_color},
  outlined_button_text: {fontSize: 16, fontWeight: theme.medium, color: theme.theme_color},
  outlined_inverted_text: {fontSize: 16, fontWeight: theme.medium, color: '#FFFFFF'},
  outlined_completed_text: {fontSize: 16, fontWeight: theme.medium, color: theme.text_p_color},
}));

export type PlainButtonProps = {
  onPress?(): void;
  onLongPress?(): void;
  onLayout?(event: LayoutChangeEvent): void;
  style?: StyleProp<ViewStyle>;
  /** How much of it is left to see while it is pressed. */
  activeOpacity?: number;
  disabled?: boolean;
  text?: string;
  textStyle?: StyleProp<TextStyle>;
  /** Without it a plain area that reacts to presses and looks like its children. */
  fill?: 'contained' | 'outlined';
  status?: 'inverted' | 'completed';
  rounded?: boolean;
  height?: number;
  styles?: Overrides<keyof ReturnType<typeof buttonStyles>>;
  /** Ignores a press that follows the last one too closely; filled and outlined buttons do unless told otherwise. */
  frequencyEnable?: boolean;
  /** Takes presses this far around itself, for a button drawn smaller than a finger; one with a `height` does so by itself. */
  reach?: number;
  /** Names a button without text for screen readers. */
  'aria-label'?: string;
  role?: 'button' | 'tab' | 'radio' | 'link';
  'aria-selected'?: boolean;
  'aria-checked'?: boolean;
  tabIndex?: 0 | -1;
  children?: ReactNode;
};

const INTERVAL = 500;

export function PlainButton({
  onPress,
  style,
  activeOpacity = 0.6,
  disabled = false,
  text,
  textStyle,
  fill,
  status,
  rounded = false,
  height,
  styles: overrides,
  frequencyEnable = fill !== undefined,
  reach = height !== undefined && height < space.touch ? (space.touch - height) / 2 : undefined,
  children,
  ...rest
}: PlainButtonProps) {
  const styles = useStyles(buttonStyles, overrides);
  const last = useRef(-INTERVAL);
  const press = () => {
    const now = performance.now();
    if (frequencyEnable && now - last.current < INTERVAL) return;
    last.current = now;
    onPress?.();
  };
  const form = fill && (`${fill}_${status ?? 'button'}` as const);
  const label = text ?? (typeof children === 'string' ? children : undefined);
  return (
    <Press
      {...rest}
      reach={reach}
      disabled={disabled}
      onPress={press}
      pressedStyle={{opacity: activeOpacity}}
      style={[
        bare,
        fill && box,
        form && styles[form],
        fill && {borderRadius: rounded ? 999 : 10},
        height !== undefined && {height, minHeight: 0},
        fill && disabled && off,
        style,
      ]}
    >
      {label !== undefined && (
        <AdaptorText numberOfLines={1} style={[styles[form ? (`${form}_text` as const) : 'text'], textStyle]}>
          {label}
        </AdaptorText>
      )}
      {typeof children !== 'string' && children}
    </Press>
  );
}

const bare: ViewStyle = {minWidth: 0, minHeight: 0};
const box: ViewStyle = {
  flexDirection: 'row',
  alignItems: 'center',
  justifyContent: 'center',
  minHeight: space.touch,
  paddingHorizontal: 16,
};
const off: ViewStyle = {opacity: 0.45};
