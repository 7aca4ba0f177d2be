import {observable, runInAction} from 'mobx';
import {observer} from 'mobx-react-lite';
import {type ReactElement, type ReactNode, Suspense, useEffect, useEffectEvent, useRef, useState} from 'react';
import {KeyboardAvoidingView, Pressable, StyleSheet, View} from 'react-native';
import {colours} from '../skins/look.ts';
import type {Arrival} from './motion/arrival.ts';
import {Arriving} from './motion/Arriving';
import {onBackKey} from '../platform/backKey';
import {Reachable} from './overlays/Reachable.tsx';
import {Recovering} from './frame/Recovering.tsx';
import {isStill} from './motion/still.ts';

export type OverlayOptions = {
  /** A dialog in the middle, a sheet from an edge, or the whole screen for what places and moves itself. */
  place?: 'center' | 'bottom' | 'right' | 'fill';
  /** Colour of the layer between the overlay and the app. */
  dim?: string;
  /** Keeps everything below out of reach. A toast doesn't. */
  modal?: boolean;
  /** A press beside it and the back key close it. Otherwise the back key goes to what lies below. */
  dismissible?: boolean;
  /** Runs as soon as it begins to leave, whoever closed it. */
  onClose?(): void;
};

export type OverlayHandle = {
  /** Closes this overlay and no other; a second call does nothing. */
  close(): void;
  update(element: ReactElement): void;
  /** Settles when it has left the screen: what comes after a dialog starts here. */
  closed: Promise<void>;
};

const LEAVE = 160;

type Overlay = Required<Pick<OverlayOptions, 'place' | 'modal' | 'dismissible'>> & {
  id: number;
  element: ReactElement;
  dim?: string;
  leaving: boolean;
  close(): void;
};

const overlays = observable.array<Overlay>([], {deep: false});
let latest = 0;

/** Shows an element above everything that is on the screen now. */
export function showOverlay(
  element: ReactElement,
  {
    place = 'center',
    modal = true,
    dim = modal && place !== 'fill' ? colours.dim : undefined,
    dismissible = modal,
    onClose,
  }: OverlayOptions = {},
): OverlayHandle {
  let settle = () => {};
  const closed = new Promise<void>(resolve => (settle = resolve));
  const remove = () => {
    runInAction(() => overlays.remove(overlay));
    settle();
  };
  const close = () => {
    if (overlay.leaving) return;
    runInAction(() => (overlay.leaving = true));
    forgetBackKey?.();
    // What stands on no dim layer has seen to its own farewell.
    if (dim === undefined || isStill()) remove();
    else setTimeout(remove, LEAVE);
    onClose?.();
  };
  const answerBackKey = () => {
    close();
    return true;
  };
  const forgetBackKey = dismissible ? onBackKey(answerBackKey) : undefined;
  const overlay: Overlay = observable(
    {id: ++latest, element, place, modal, dismissible, dim, leaving: false, close},
    undefined,
    {deep: false},
  );
  runInAction(() => overlays.push(overlay));
  return {close, closed, update: next => runInAction(() => void (overlay.element = next))};
}

/** Shows its content in an overlay for as long as it is drawn itself, and keeps it up to date. */
export function Overlaid({
  children,
  onDismiss,
  ...options
}: OverlayOptions & {children: ReactElement; onDismiss?(): void}) {
  const overlay = useRef<OverlayHandle>(null);
  const open = useEffectEvent(() => {
    let removed = false;
    const onClose = () => removed || onDismiss?.();
    const shown = showOverlay(children, {...options, onClose: () => void onClose()});
    overlay.current = shown;
    return () => {
      removed = true;
      shown.close();
    };
  });
  useEffect(() => open(), []);
  useEffect(() => overlay.current?.update(children), [children]);
  return null;
}

/** Draws the app, given as its children, and every overlay above it. */
export const OverlayHost = observer(function OverlayHost({children}: {children?: ReactNode}) {
  const cover = overlays.findLastIndex(overlay => overlay.modal && !overlay.leaving);
  return (
    <>
      {children !== undefined && (
        <Reachable style={styles.app} reachable={cover < 0}>
          {children}
        </Reachable>
      )}
      {overlays.map((overlay, index) => (
        <Reachable
          key={overlay.id}
          style={styles.layer}
          reachable={index >= cover && !overlay.leaving}
          takesFocus={overlay.modal}
        >
          <Suspense>
            <Layer overlay={overlay} />
          </Suspense>
        </Reachable>
      ))}
    </>
  );
});

/** Longer than between the two taps of an unsteady finger, shorter than anybody needs to read a dialog. */
const SECOND_TAP = 300;

const arrivals = {center: 'grow', bottom: 'rise', right: 'slide'} as const;

const Layer = observer(function Layer({overlay}: {overlay: Overlay}) {
  const {place, modal, dim, dismissible, leaving, element, close} = overlay;
  const [isNew, setNew] = useState(modal);
  useEffect(() => {
    const timer = setTimeout(() => setNew(false), SECOND_TAP);
    return () => clearTimeout(timer);
  }, []);
  const moving = {leaving, duration: leaving ? LEAVE : 220};
  // What stands on no dim layer sees to its own arrival.
  const by: Arrival | undefined = place === 'fill' ? (dim === undefined ? undefined : 'fade') : arrivals[place];
  return (
    <KeyboardAvoidingView
      behavior="padding"
      style={[styles.layer, styles[place]]}
      pointerEvents="box-none"
      accessibilityViewIsModal={modal}
    >
      {dim !== undefined && (
        <Arriving by="fade" {...moving} style={[styles.layer, {backgroundColor: dim}]}>
          <Pressable style={styles.layer} aria-hidden focusable={false} onPress={dismissible ? close : undefined} />
        </Arriving>
      )}
      <Arriving by={by} {...moving} pointerEvents="box-none" style={place === 'fill' && styles.app}>
        <Recovering onLeave={close}>{element}</Recovering>
      </Arriving>
      {/* The second tap would close what the first has opened, or press what came under the finger. */}
      {isNew && <View style={styles.layer} />}
    </KeyboardAvoidingView>
  );
});

const styles = StyleSheet.create({
  app: {flex: 1},
  layer: {position: 'absolute', top: 0, right: 0, bottom: 0, left: 0},
  center: {justifyContent: 'center'},
  bottom: {justifyContent: 'flex-end'},
  right: {justifyContent: 'center', alignItems: 'flex-end'},
  fill: {},
});
