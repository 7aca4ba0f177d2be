/*
 * Lays out what a dialog says and offers, from an optional picture down to the buttons. It keeps
 * no state and closes nothing by itself: presses go to the callbacks handed in, so whoever shows
 * the card also has to take it away. Texts, colours and the dividing line can be styled from
 * outside, while the limits for height and touch are kept here.
 */
import X from 'lucide-react-native/icons/x';
import type {ReactNode} from 'react';
import {ScrollView, type StyleProp, StyleSheet, type TextStyle, View, type ViewStyle} from 'react-native';
import {useScreen} from '../../shell/screen.ts';
import {colours, space} from '../../skins/look.ts';
import {AdaptorText} from '../AdaptorText.tsx';
import {AutoLockButton} from '../AutoLockButton.tsx';
import {Press} from '../Press.tsx';
import {Sign} from '../Sign.tsx';
import {evenLines} from '../webStyle.ts';

/**
 * The style is for the text of the button, not for its surface.
 */
type DialogButton = {text: string; onPress(): void; style?: StyleProp<TextStyle>};

type Props = {
  /**
   * Without a title, or with an empty one, a space of 20 takes its place and the message becomes
   * the label for screen readers.
   */
  title?: string;
  message?: string;
  /** Above the title. */
  picture?: ReactNode;
  buttons: readonly DialogButton[];
  /** Draws a mark in the corner that closes the dialog. */
  onClose?(): void;
  /**
   * Drawn only together with onClose; null leaves the corner blank but still pressable, as the
   * default stands in for undefined alone.
   */
  closeMark?: ReactNode;
  style?: StyleProp<ViewStyle>;
  titleStyle?: StyleProp<TextStyle>;
  messageStyle?: StyleProp<TextStyle>;
  /**
   * A least height, 48 by default: it is raised to space.touch where it is smaller, and longer
   * text makes the button grow.
   */
  buttonHeight?: number;
  /** Between message and buttons, and between the buttons. */
  line?: {width: number; color: string};
};

/**
 * Also drawn above the buttons; the first button has none at its left.
 */
const LINE = {width: 0.5, color: '#e0e0e0'};

/** The card of every dialog: a title, a message and a row of buttons that share its width. */
export function DialogCard({title, message, picture, buttons, onClose, line = LINE, ...props}: Props) {
  const {closeMark = <Sign icon={X} size={20} color="#acacac" />, buttonHeight = 48} = props;
  // The message gets at most 55 % of this height and scrolls beyond that: 440 on a screen 800
  // high. The rest is left for the title and the buttons, which don't scroll.
  const {height} = useScreen();
  return (
    <View role="alertdialog" aria-label={title || message} style={[styles.card, props.style]}>
      <View style={styles.head}>
        {picture}
        {title ? (
          <AdaptorText role="heading" style={[styles.title, onClose && styles.besideMark, props.titleStyle]}>
            {title}
          </AdaptorText>
        ) : (
          <View style={styles.untitled} />
        )}
        {!!message && (
          <ScrollView style={[styles.scroll, {maxHeight: height * 0.55}]} bounces={false}>
            <AdaptorText style={[styles.message, props.messageStyle]}>{message}</AdaptorText>
          </ScrollView>
        )}
        {onClose && (
          <Press aria-label="关闭" style={styles.close} onPress={onClose}>
            {closeMark}
          </Press>
        )}
      </View>
      <View style={[styles.buttons, {borderTopWidth: line.width, borderColor: line.color}]}>
        {buttons.map(({text, onPress, style}, index) => (
          <AutoLockButton
            // Two buttons may say the same.
            key={index}
            style={[
              styles.button,
              {minHeight: Math.max(buttonHeight, space.touch)},
              index > 0 && {borderLeftWidth: line.width, borderColor: line.color},
            ]}
            pressedStyle={styles.pressed}
            onPress={onPress}
          >
            <AdaptorText style={[styles.text, style]}>{text}</AdaptorText>
          </AutoLockButton>
        ))}
      </View>
    </View>
  );
}

/**
 * The card cuts off what overflows, or a pressed button's background would stick out of the
 * rounded corners. The mark lies over the head without taking up room, so a title beside it gets a
 * margin of 20, on both sides to stay centred. The scroll view must not grow, so that a short
 * message takes no more than its own height.
 */
const styles = StyleSheet.create({
  card: {alignSelf: 'center', borderRadius: 10, backgroundColor: colours.card, overflow: 'hidden'},
  head: {alignItems: 'center', paddingHorizontal: 24, paddingTop: 22, paddingBottom: 20},
  title: {fontSize: 18, fontWeight: 'bold', color: colours.ink, textAlign: 'center'},
  besideMark: {marginHorizontal: 20},
  untitled: {height: 20},
  scroll: {alignSelf: 'stretch', flexGrow: 0, marginTop: 8},
  message: {fontSize: 14, lineHeight: 24, color: colours.soft, textAlign: 'center', ...evenLines},
  close: {position: 'absolute', top: 0, right: 0, alignItems: 'center'},
  buttons: {flexDirection: 'row'},
  button: {flex: 1, alignItems: 'center', paddingHorizontal: 6, paddingVertical: 8},
  pressed: {backgroundColor: colours.ground},
  text: {maxWidth: '100%', fontSize: 16, textAlign: 'center', ...evenLines},
});
