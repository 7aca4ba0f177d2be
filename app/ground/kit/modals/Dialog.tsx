import {createContext, type ReactElement, type ReactNode, useContext, useEffect, useState} from 'react';
import {Animated, Pressable, ScrollView, type StyleProp, StyleSheet, View, type ViewStyle} from 'react-native';
import {AdaptorText} from '../AdaptorText.tsx';
import {move} from '../motion/motion.ts';
import {KitModals, useModal} from '../overlays/KitModal.tsx';
import {type Style, useTheme} from '../ui/theme.ts';

const FADE = 160;
const Shown = createContext(new Animated.Value(1));

/** Opens a dialog of the kit, which fades in and out. */
export function showDialog(dialog: ReactElement) {
  const shown = new Animated.Value(0);
  return KitModals.showModal(
    <Shown value={shown}>{dialog}</Shown>,
    () => new Promise<void>(resolve => void move(shown, 0, {duration: FADE, onEnd: resolve})),
  );
}

type Props = {
  title?: string;
  /** Where the card lies within the dim layer. */
  maskStyle?: StyleProp<ViewStyle>;
  /** Of the card. */
  style?: StyleProp<ViewStyle>;
  /** A press beside the card; without one it closes the dialog. */
  onMask?(): void;
  /** How much of the dialog is left to see while the dim layer is pressed. */
  maskOpacity?: number;
  children: ReactNode;
};

/** The card of a dialog and the dim layer around it. */
export function Dialog({title, maskStyle, style, onMask, maskOpacity = 1, children}: Props) {
  const modal = useModal();
  const {modal_background_color} = useTheme();
  const shown = useContext(Shown);
  const [pressed, setPressed] = useState(false);
  useEffect(() => void move(shown, 1, {duration: FADE}), [shown]);
  const scale = shown.interpolate({inputRange: [0, 1], outputRange: [0.94, 1]});
  return (
    <Animated.View style={[styles.layer, {opacity: shown}]}>
      <View style={[styles.layer, pressed && {opacity: maskOpacity}]}>
        <Pressable
          aria-hidden
          tabIndex={-1}
          style={[styles.layer, {backgroundColor: modal_background_color}]}
          onPressIn={() => setPressed(true)}
          // The press itself is reported after this: a dialog that it closes must not appear again.
          onPressOut={() => setTimeout(() => modal.isLeaving || setPressed(false), 50)}
          onPress={onMask ?? modal.close}
        />
        <View pointerEvents="box-none" style={[styles.layer, styles.centre, maskStyle]}>
          <Animated.View
            role="dialog"
            aria-modal
            aria-label={title}
            style={[styles.card, style, {transform: [{scale}]}]}
          >
            {children}
          </Animated.View>
        </View>
      </View>
    </Animated.View>
  );
}

type TextsProps = {title?: string; content?: string; styles: {text_box?: Style; title: Style; content: Style}};

/** What a dialog says. Where the screen can't hold it, it scrolls: the buttons below stay within reach. */
export const DialogTexts = ({title, content, styles}: TextsProps) => (
  <ScrollView bounces={false} contentContainerStyle={styles.text_box}>
    {!!title && (
      <AdaptorText role="heading" style={styles.title}>
        {title}
      </AdaptorText>
    )}
    {!!content && <AdaptorText style={styles.content}>{content}</AdaptorText>}
  </ScrollView>
);

const styles = StyleSheet.create({
  layer: {position: 'absolute', top: 0, right: 0, bottom: 0, left: 0},
  centre: {alignItems: 'center', justifyContent: 'center'},
  card: {maxHeight: '75%', backgroundColor: '#fff', overflow: 'hidden'},
});
