import {LinearGradient} from 'expo-linear-gradient';
import {type StyleProp, StyleSheet, type ViewStyle} from 'react-native';
import {Press, type PressProps} from '../Press.tsx';

type Props = PressProps & {colors?: readonly [string, string, ...string[]]};

const CLEAR = ['transparent', 'transparent'] as const;

/** Whatever says where a view stands rather than how it looks. */
const place =
  /^(margin|position$|top$|right$|bottom$|left$|start$|end$|inset|flex(Grow|Shrink|Basis)?$|alignSelf$|zIndex$|opacity$|transform|width$|height$|m(in|ax)(Width|Height)$|aspectRatio$)/;

/** A press area with a gradient behind its content. Unlike the button of the same name that pages submit with, it never locks. */
export function GradientPress({colors = CLEAR, style, children, ...rest}: Props) {
  const [outer, inner] = split(style);
  return (
    <Press {...rest} style={[styles.press, outer]}>
      <LinearGradient colors={colors} start={{x: 0, y: 1}} end={{x: 1, y: 0}} style={[styles.gradient, inner]}>
        {children}
      </LinearGradient>
    </Press>
  );
}

function split(style: StyleProp<ViewStyle>) {
  const fields = Object.entries(StyleSheet.flatten(style) ?? {});
  const part = (placing: boolean) => Object.fromEntries(fields.filter(([name]) => place.test(name) === placing));
  return [part(true), part(false)] as ViewStyle[];
}

const styles = StyleSheet.create({
  press: {minWidth: 0, minHeight: 0},
  gradient: {flexGrow: 1, flexDirection: 'column', alignItems: 'center', justifyContent: 'center', width: '100%'},
});
