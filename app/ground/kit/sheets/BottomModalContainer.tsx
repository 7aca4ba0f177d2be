import {
  createRef,
  type ReactElement,
  type ReactNode,
  type Ref,
  useEffect,
  useImperativeHandle,
  useRef,
  useState,
} from 'react';
import {
  Animated,
  Keyboard,
  type LayoutChangeEvent,
  Platform,
  Pressable,
  type StyleProp,
  StyleSheet,
  View,
  type ViewStyle,
} from 'react-native';
import {keepsFocus} from '../press/keepsFocus.ts';
import {move} from '../motion/motion.ts';
import {KitModals, useModal, useModalBackHandler} from '../overlays/KitModal.tsx';
import {useTheme} from '../ui/theme.ts';

/** How far below the edge a sheet begins whose height is not known yet. */
const BELOW = 500;

export type SheetOptions = {
  /** What screen readers call it: the title of its content, unless told otherwise. */
  title?: string;
  /** Of opening and closing, in milliseconds. */
  duration?: number;
  /** Of the panel that holds the content. */
  style?: StyleProp<ViewStyle>;
  /** Colour of the dimming layer. */
  maskBackgroundColor?: string;
  /** False keeps the sheet open when somebody presses beside it. */
  maskClosable?: boolean;
  /** Draws something in the space above the panel. */
  renderTop?(): ReactNode;
  /** Runs first whenever the sheet is closed, by whomever. */
  beforeClose?(): void;
};

type Container = {close(): Promise<void>};
type Props = Omit<SheetOptions, 'beforeClose'> & {ref?: Ref<Container>; children: ReactNode};

/** A sheet that slides up from the bottom edge over a dimming layer. */
export function BottomModalContainer({
  ref,
  title,
  duration,
  style,
  maskBackgroundColor,
  maskClosable = true,
  renderTop,
  children,
}: Props) {
  const theme = useTheme();
  const modal = useModal();
  const [length] = useState(duration || theme.modal_duration);
  const [below] = useState(() => new Animated.Value(BELOW));
  const [dim] = useState(() => new Animated.Value(0));
  const height = useRef<number>(undefined);

  useModalBackHandler();
  useEffect(() => {
    move(below, 0, {duration: length});
    move(dim, 1, {duration: length});
  }, [below, dim, length]);
  useImperativeHandle(ref, () => ({
    close: () =>
      new Promise<void>(resolve => {
        move(dim, 0, {duration: length});
        move(below, height.current ?? BELOW, {duration: length, onEnd: resolve});
      }),
  }));

  const measure = ({nativeEvent}: LayoutChangeEvent) => {
    const measured = nativeEvent.layout.height;
    // A taller panel would stick out from the start. One that is leaving already must not be stopped.
    if (height.current === undefined && measured > BELOW && !modal.isLeaving) {
      below.setValue(measured);
      move(below, 0, {duration: length});
    }
    height.current = measured;
  };

  return (
    <View style={styles.screen}>
      <Animated.View
        style={[styles.dim, {backgroundColor: maskBackgroundColor ?? theme.modal_background_color, opacity: dim}]}
      />
      <Pressable
        {...keepsFocus}
        style={styles.rest}
        aria-hidden={!renderTop}
        tabIndex={-1}
        onPress={() => (isWriting() ? Keyboard.dismiss() : maskClosable && void modal.close())}
      >
        {renderTop && <Animated.View style={{flex: 1, opacity: dim}}>{renderTop()}</Animated.View>}
      </Pressable>
      <Animated.View
        role="dialog"
        aria-modal
        aria-label={title}
        onLayout={measure}
        style={[styles.panel, style, {transform: [{translateY: below}]}]}
      >
        {children}
      </Animated.View>
    </View>
  );
}

/** Who writes presses beside the sheet to put the keyboard away, and would lose the text with the sheet. */
const isWriting = () =>
  Platform.OS === 'web' ? !!(document.activeElement as HTMLInputElement).value : Keyboard.isVisible();

BottomModalContainer.show = (content: ReactElement, {beforeClose, ...options}: SheetOptions = {}) => {
  const container = createRef<Container>();
  const {title} = content.props as SheetOptions;
  return KitModals.showModal(
    <BottomModalContainer ref={container} title={title} {...options}>
      {content}
    </BottomModalContainer>,
    () => {
      beforeClose?.();
      return container.current?.close() ?? Promise.resolve();
    },
  );
};

const styles = StyleSheet.create({
  screen: {flex: 1, overflow: 'hidden'},
  dim: {position: 'absolute', top: 0, right: 0, bottom: 0, left: 0},
  // However much the panel holds, there is room to press beside it, and it ends below the status bar.
  rest: {flex: 1, minHeight: 60},
  panel: {flexShrink: 1},
});
