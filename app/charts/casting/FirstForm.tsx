import {useEffect, useRef} from 'react';
import {StyleSheet, View, type ViewInstance} from 'react-native';
import {isCovered} from '../../ground/kit/overlay.tsx';
import {initI18n} from '../../ground/shell/I18n.ts';
import {provideToast} from '../../ground/shell/Toast.ts';
import {CastingFrame} from './CastingFrame.tsx';
import {tabCasting} from './tabCasting.ts';
import {castingTexts} from './texts.ts';

initI18n(castingTexts);
// Toasts load their code when the first one is shown: the form rarely needs one, and the kit arrives soon anyway.
provideToast(text => void import('../../ground/kit/Toast.tsx').then(({Toast}) => Toast.show(text)));

/** Milliseconds after a touch in which the next one may follow, and coins come to lie. */
const PAUSE = 800;
const TOUCHES = [
  'pointerdown',
  'pointerup',
  'touchstart',
  'touchend',
  'touchcancel',
  'scroll',
  'keydown',
  'input',
] as const;

let place: HTMLElement | null = null;
let touchedAt = 0;
let isHeld = false;
let tell = () => {};

function noteTouch(event: Event) {
  touchedAt = Date.now();
  if ('touches' in event) isHeld = (event as TouchEvent).touches.length > 0;
  else if (event instanceof PointerEvent && event.pointerType === 'mouse') isHeld = event.buttons > 0;
  tell();
}

function Form() {
  const view = useRef<ViewInstance>(null);
  useEffect(() => {
    place = view.current as unknown as HTMLElement;
    for (const name of TOUCHES) place.addEventListener(name, noteTouch, {capture: true, passive: true});
  }, []);
  return (
    <View ref={view} style={styles.fill}>
      <CastingFrame action={tabCasting()} />
    </View>
  );
}

/**
 * The casting tab as far as it goes without the rest of the app, which takes its place and goes on with what stands here. Only the
 * keyboard, an open sheet and coins in the air couldn't go on.
 */
export const first = {
  Form,
  isInUse: () =>
    touchedAt > 0 &&
    (isHeld ||
      Date.now() - touchedAt < PAUSE ||
      tabCasting().yaogua.yaoCoin ||
      isCovered() ||
      Boolean(place?.querySelector(':focus-visible'))),
  onTouch: (listener: () => void) => void (tell = listener),
};

const styles = StyleSheet.create({fill: {flex: 1}});
