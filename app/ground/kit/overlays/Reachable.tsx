import {type ReactNode, useLayoutEffect, useRef} from 'react';
import {type HostInstance, Platform, type StyleProp, View, type ViewStyle} from 'react-native';

type Props = {
  /** False takes the content from fingers, keyboard and screen reader alike. */
  reachable: boolean;
  /** In the browser the keyboard goes on here as soon as it appears; phones see to that themselves. */
  takesFocus?: boolean;
  style?: StyleProp<ViewStyle>;
  /** Hears every touch of the content, which goes on to where it was meant. */
  onTouch?(): void;
  children: ReactNode;
};

export function Reachable({reachable, takesFocus = false, style, onTouch, children}: Props) {
  const view = useRef<HostInstance>(null);
  const left = useRef<HTMLElement>(null);

  useLayoutEffect(() => {
    if (Platform.OS !== 'web' || !view.current) return;
    const element = view.current as unknown as HTMLElement;
    const focused = document.activeElement as HTMLElement | null;
    if (!reachable) left.current = element.contains(focused) ? focused : null;
    element.inert = !reachable;
    if (reachable) left.current?.focus({preventScroll: true});
  }, [reachable]);

  useLayoutEffect(() => {
    if (Platform.OS !== 'web' || !takesFocus) return;
    // The browser lays the page out before it moves the focus, which it does for the next frame anyway.
    const frame = requestAnimationFrame(() => {
      const layer = view.current as unknown as HTMLElement;
      // An input of the content may have the focus already.
      if (layer.contains(document.activeElement)) return;
      // Screen readers then say what has opened.
      const element = layer.querySelector<HTMLElement>('[role$=dialog]') ?? layer;
      element.tabIndex = -1;
      element.style.outline = 'none';
      element.focus({preventScroll: true});
    });
    return () => cancelAnimationFrame(frame);
  }, [takesFocus]);

  return (
    <View
      ref={view}
      style={style}
      pointerEvents={reachable ? 'box-none' : 'none'}
      accessibilityElementsHidden={!reachable}
      importantForAccessibility={reachable ? 'auto' : 'no-hide-descendants'}
      onTouchStart={onTouch}
      onPointerDown={onTouch}
    >
      {children}
    </View>
  );
}
