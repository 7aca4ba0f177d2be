import {type ReactNode, useEffect, useEffectEvent, useRef} from 'react';
import {type HostInstance, StyleSheet, View} from 'react-native';
import {webStyle} from '../webStyle.ts';

type Props = {navigation: object; title?: string; children: ReactNode};
type Navigation = {addListener(event: 'focus', listener: () => void): () => void};

/** So many controls are remembered: a form that goes away takes its own along. */
const TRAIL = 10;

/**
 * Puts keyboard and screen reader where they go on: at the beginning of a page that opens, on a page that is seen again at the
 * control that had opened the other, and at the one before a control that goes away. Browsers forget all of this.
 */
export function PageFocus({navigation, title, children}: Props) {
  const view = useRef<HostInstance>(null);
  const trail = useRef<HTMLElement[]>([]);
  const goOn = useEffectEvent((page: HTMLElement) => {
    trail.current = trail.current.filter(element => element.isConnected);
    (trail.current.at(-1) ?? page).focus({preventScroll: true});
  });
  const arrive = useEffectEvent(() => {
    // The page before is hidden by then.
    const frame = requestAnimationFrame(() => {
      const page = view.current as unknown as HTMLElement | null;
      const focused = document.activeElement;
      if (!page || page.contains(focused) || (focused !== document.body && focused?.checkVisibility())) return;
      goOn(page);
    });
    return () => cancelAnimationFrame(frame);
  });
  useEffect(() => {
    const page = view.current as unknown as HTMLElement;
    const remember = ({target}: FocusEvent) =>
      void (trail.current = [...trail.current, target as HTMLElement].slice(-TRAIL));
    page.addEventListener('focusin', remember);
    // A finger needs no focus, and would be shown one far away.
    let isTouched = false;
    const notice = ({type}: Event) => void (isTouched = type === 'pointerdown');
    document.addEventListener('pointerdown', notice, true);
    document.addEventListener('keydown', notice, true);
    const changes = new MutationObserver(() => {
      const last = trail.current.at(-1);
      if (isTouched || !last || last.isConnected || document.activeElement !== document.body) return;
      if (page.checkVisibility() && !page.closest('[inert]')) goOn(page);
    });
    changes.observe(page, {childList: true, subtree: true});
    const forget = (navigation as Navigation).addListener('focus', () => void arrive());
    const stop = arrive();
    return () => {
      page.removeEventListener('focusin', remember);
      document.removeEventListener('pointerdown', notice, true);
      document.removeEventListener('keydown', notice, true);
      changes.disconnect();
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
