import {type ReactNode, useEffect, useEffectEvent, useRef} from 'react';
import {type HostInstance, StyleSheet, View} from 'react-native';
import {webStyle} from '../webStyle.ts';

type Props = {navigation: object; title?: string; children: ReactNode};
type Navigation = {addListener(event: 'focus', listener: () => void): () => void};

/**
 * Puts keyboard and screen reader where they go on: at the beginning of a page that opens, and on a page that is seen again at
 * the control that had opened the other. Browsers forget it with the page that they hide.
 */
export function PageFocus({navigation, title, children}: Props) {
  const view = useRef<HostInstance>(null);
  const last = useRef<HTMLElement>(null);
  const goOn = useEffectEvent(() => {
    // The page before is hidden by then.
    const frame = requestAnimationFrame(() => {
      const page = view.current as unknown as HTMLElement | null;
      const focused = document.activeElement;
      if (!page || page.contains(focused) || (focused !== document.body && focused?.checkVisibility())) return;
      (last.current?.isConnected ? last.current : page).focus({preventScroll: true});
    });
    return () => cancelAnimationFrame(frame);
  });
  useEffect(() => {
    const page = view.current as unknown as HTMLElement;
    const remember = ({target}: FocusEvent) => void (last.current = target as HTMLElement);
    page.addEventListener('focusin', remember);
    const forget = (navigation as Navigation).addListener('focus', () => void goOn());
    const stop = goOn();
    return () => {
      page.removeEventListener('focusin', remember);
      forget();
      stop();
    };
  }, [navigation]);
  return (
    <View ref={view} role="main" aria-label={title} tabIndex={-1} style={styles.page}>
      {children}
    </View>
  );
}

const styles = StyleSheet.create({page: {flex: 1, ...webStyle({outlineStyle: 'none'})}});
