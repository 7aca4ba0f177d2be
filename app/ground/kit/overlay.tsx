import {observable, runInAction} from 'mobx';
import {observer} from 'mobx-react-lite';
import {
  createContext,
  type ReactElement,
  type ReactNode,
  useContext,
  useEffect,
  useEffectEvent,
  useRef,
  useState,
} from 'react';
import {Keyboard, Platform, Pressable, StyleSheet, View} from 'react-native';
import {colours} from '../skins/look.ts';
import type {Arrival} from './motion/arrival.ts';
import {Arriving} from './motion/Arriving';
import {onBackKey} from '../platform/backKey';
import {onPageChange, stack} from '../shell/stack.ts';
import {endWriting} from './overlays/endWriting.ts';
import {Reachable} from './overlays/Reachable.tsx';
import {AboveKeyboard} from './frame/AboveKeyboard.tsx';
import {Recovering} from './frame/Recovering.tsx';
import {isStill} from './motion/still.ts';
import {keepsFocus} from './press/keepsFocus.ts';
import {Meanwhile} from './Meanwhile.tsx';

export type OverlayOptions = {
  /** A dialog in the middle, a sheet from an edge, or the whole screen for what places and moves itself. */
  place?: 'center' | 'bottom' | 'right' | 'fill';
  /** Colour of the layer between the overlay and the app. */
  dim?: string;
  /** Keeps everything below out of reach. A toast doesn't. */
  modal?: boolean;
  /**
   * A press beside it and the back key close it, and nothing else happens. `byKey` leaves it to the key alone, where a slip of the
   * finger would cost something. False is for what must be answered: the key then goes to what lies below.
   */
  dismissible?: boolean | 'byKey';
  /** For hints that lie in nobody's way: the next touch of the app closes them, and goes on to where it was meant. */
  untilTouch?: boolean;
  /** Gone in a moment, as a waiting sign is: a user who is writing keeps the keyboard. */
  isBrief?: boolean;
  /** Runs as soon as it begins to leave, whoever closed it. */
  onClose?(): void;
};

export type OverlayHandle = {
  /**
   * Closes this overlay and no other. The next step after a choice is handed in and runs when the screen is free for the next
   * dialog; of several choices the first one counts.
   */
  close(then?: () => unknown): void;
  update(element: ReactElement): void;
  /** Settles when it has left the screen. */
  closed: Promise<void>;
};

const LEAVE = 160;
/**
 * Milliseconds in which a second tap is ignored: longer than an unsteady finger takes, shorter than anybody needs to read a
 * dialog.
 */
const SECOND_TAP = 300;

type Overlay = Required<Pick<OverlayOptions, 'place' | 'modal' | 'dismissible' | 'untilTouch'>> & {
  id: number;
  element: ReactElement;
  dim?: string;
  leaving: boolean;
  /** The login page lies over what it belongs to. */
  aside: boolean;
  handle: OverlayHandle;
};

const overlays = observable.array<Overlay>([], {deep: false});
/** Raised for a moment whenever something closes: a second tap was meant for that, not for what lay below it. */
const shield = observable.box(false);
let latest = 0;
let lowering: ReturnType<typeof setTimeout> | undefined;

function raiseShield() {
  clearTimeout(lowering);
  runInAction(() => shield.set(true));
  lowering = setTimeout(() => runInAction(() => shield.set(false)), SECOND_TAP);
}

/**
 * A user who sends something from a sheet may have to log in first: the sheet waits below the login page with what is written in
 * it. Answers how to stop.
 */
function stepAside(change: (isAside: boolean) => void) {
  const depth = stack()?.routes.length ?? 0;
  return onPageChange(() => change((stack()?.routes.findIndex(({name}) => name === 'loginPage') ?? -1) >= depth));
}

/** Shows an element above everything that is on the screen now. */
export function showOverlay(
  element: ReactElement,
  {
    place = 'center',
    modal = true,
    dim = modal && place !== 'fill' ? colours.dim : undefined,
    dismissible = modal,
    untilTouch = false,
    isBrief = !modal,
    onClose,
  }: OverlayOptions = {},
): OverlayHandle {
  // It would come to lie behind the phone's keyboard. In browsers the focus moves on by itself, and back afterwards.
  if (!isBrief && Platform.OS !== 'web') Keyboard.dismiss();
  let settle = () => {};
  let next: (() => unknown) | undefined;
  const closed = new Promise<void>(resolve => (settle = resolve));
  const remove = () => {
    runInAction(() => overlays.remove(overlay));
    // The next step waits until the overlay is off the screen: it may take a picture of that.
    setTimeout(() => {
      settle();
      next?.();
    });
  };
  const close = (then?: () => unknown) => {
    if (overlay.leaving) return;
    next = then;
    runInAction(() => (overlay.leaving = true));
    forgetBackKey?.();
    stay?.();
    // An overlay without a dim layer has seen to its own farewell.
    if (dim === undefined || isStill()) remove();
    else setTimeout(remove, LEAVE);
    if (dim !== undefined) raiseShield();
    onClose?.();
  };
  const answerBackKey = () => {
    if (overlay.aside) return false;
    close();
    return true;
  };
  const forgetBackKey = dismissible ? onBackKey(answerBackKey) : undefined;
  const stay = modal ? stepAside(aside => runInAction(() => (overlay.aside = aside))) : undefined;
  const handle = {
    close,
    closed,
    update: (changed: ReactElement) => runInAction(() => void (overlay.element = changed)),
  };
  const overlay: Overlay = observable(
    {id: ++latest, element, place, modal, dismissible, untilTouch, dim, leaving: false, aside: false, handle},
    undefined,
    {deep: false},
  );
  runInAction(() => overlays.push(overlay));
  return handle;
}

/** Whether anything keeps the page out of reach. */
export const isCovered = () => overlays.some(({modal, aside}) => modal && !aside);

const OverlayInUse = createContext<OverlayHandle | undefined>(undefined);

/** The overlay in which the calling view is drawn. */
export function useOverlay(): OverlayHandle {
  const overlay = useContext(OverlayInUse);
  if (!overlay) throw new Error('This view is drawn in an overlay');
  return overlay;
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

function closeHints() {
  for (const {untilTouch, handle} of overlays.slice()) if (untilTouch) handle.close();
}

/** Draws the app, given as its children, and every overlay above it. */
export const OverlayHost = observer(function OverlayHost({children}: {children?: ReactNode}) {
  const cover = overlays.findLastIndex(overlay => overlay.modal && !overlay.leaving && !overlay.aside);
  return (
    <>
      {children !== undefined && (
        <Reachable style={styles.app} reachable={cover < 0} onTouch={closeHints}>
          {children}
        </Reachable>
      )}
      {overlays.map((overlay, index) => (
        <Reachable
          key={overlay.id}
          style={[styles.layer, overlay.aside && styles.aside]}
          reachable={index >= cover && !overlay.leaving && !overlay.aside}
          takesFocus={overlay.modal}
        >
          <Meanwhile>
            <Layer overlay={overlay} />
          </Meanwhile>
        </Reachable>
      ))}
      {shield.get() && <View style={styles.layer} />}
    </>
  );
});

const arrivals = {center: 'grow', bottom: 'rise', right: 'slide'} as const;

const Layer = observer(function Layer({overlay}: {overlay: Overlay}) {
  const {place, modal, dim, dismissible, leaving, element, handle} = overlay;
  const [isNew, setNew] = useState(modal);
  useEffect(() => {
    const timer = setTimeout(() => setNew(false), SECOND_TAP);
    return () => clearTimeout(timer);
  }, []);
  const moving = {leaving, duration: leaving ? LEAVE : 220};
  // An overlay without a dim layer sees to its own arrival.
  const by: Arrival | undefined = place === 'fill' ? (dim === undefined ? undefined : 'fade') : arrivals[place];
  return (
    <AboveKeyboard style={styles.layer} pointerEvents="box-none" accessibilityViewIsModal={modal}>
      {dim !== undefined && (
        <Arriving by="fade" {...moving} style={[styles.layer, {backgroundColor: dim}]}>
          <Pressable
            {...keepsFocus}
            style={styles.layer}
            aria-hidden
            tabIndex={-1}
            focusable={false}
            // A user who writes wants to see what the keyboard hides, and would lose the text with the sheet.
            onPress={() => endWriting() || (dismissible === true && handle.close())}
          />
        </Arriving>
      )}
      {/* The layer's own padding is as high as the keyboard. */}
      <View style={[styles.app, styles[place]]} pointerEvents="box-none">
        <Arriving by={by} {...moving} pointerEvents="box-none" style={place === 'fill' ? styles.app : styles.content}>
          <Recovering onLeave={() => handle.close()}>
            <OverlayInUse value={handle}>{element}</OverlayInUse>
          </Recovering>
        </Arriving>
      </View>
      {/* The second tap would close what the first has opened, or press what came under the finger. */}
      {isNew && <View style={styles.layer} />}
    </AboveKeyboard>
  );
});

const styles = StyleSheet.create({
  app: {flex: 1},
  layer: {position: 'absolute', top: 0, right: 0, bottom: 0, left: 0},
  aside: {display: 'none'},
  content: {flexShrink: 1},
  center: {justifyContent: 'center', paddingVertical: 40},
  // However much a sheet holds, there is room to press beside it, and it ends below the status bar.
  bottom: {justifyContent: 'flex-end', paddingTop: 72},
  right: {justifyContent: 'center', alignItems: 'flex-end'},
  fill: {},
});
