import {NavigationContext} from '@react-navigation/native';
import {type ReactElement, type ReactNode, use, useEffect, useEffectEvent, useRef, useState} from 'react';
import {Dimensions, type HostInstance, StyleSheet, View} from 'react-native';
import {firstMetrics} from '../platform/firstMetrics';
import {currentLogin} from '../shell/login.ts';
import {onPageChange} from '../shell/stack.ts';
import {get, put} from '../shell/storage.ts';
import {colours, space, type} from '../skins/look.ts';
import {AdaptorText} from './AdaptorText.tsx';
import {isCovered, type OverlayHandle, showOverlay} from './overlay.tsx';

type Props = {
  /** Each user is shown a mark of this name once. */
  kind: string;
  text: string;
  /** Asked right before the mark is shown, since some users know the button already. */
  isNeeded?(): Promise<boolean>;
  children: ReactNode;
};

type Place = {x: number; y: number; width: number; height: number};
type Target = Required<Omit<Props, 'children'>> & {isOnTop(): boolean; measure(): Promise<Place>};

/**
 * Points out what stands in it, as soon as that has come to rest on the screen. The next touch puts the mark away, and does besides
 * what it would have done without it.
 */
export function CoachMark({kind, text, isNeeded, children}: Props) {
  const view = useRef<HostInstance>(null);
  const navigation = use(NavigationContext);
  const isOnTop = useEffectEvent(() => navigation?.isFocused() ?? true);
  const asks = useEffectEvent(async () => isNeeded?.() ?? true);
  useEffect(() => {
    const measure = () =>
      new Promise<Place>(resolve =>
        view.current?.measureInWindow((x, y, width, height) => resolve({x, y, width, height})),
      );
    return watch({kind, text, isOnTop: () => isOnTop(), isNeeded: () => asks(), measure});
  }, [kind, text]);
  return (
    <View ref={view} collapsable={false}>
      {children}
    </View>
  );
}

const LOOK = 800;
const REST = 300;

const targets = new Set<Target>();
let timer: ReturnType<typeof setInterval> | undefined;
let isLooking = false;
let shown: OverlayHandle | undefined;

function watch(target: Target) {
  targets.add(target);
  timer ??= setInterval(() => void look(), LOOK);
  return () => void drop(target);
}

function drop(target: Target) {
  targets.delete(target);
  if (targets.size) return;
  clearInterval(timer);
  timer = undefined;
}

async function look() {
  const userId = currentLogin.userId();
  if (isLooking || shown || !userId || isCovered()) return;
  isLooking = true;
  try {
    for (const target of targets) {
      if (!target.isOnTop()) continue;
      const key = `MaskTip${target.kind}`;
      if (await get<boolean>(key, userId).catch(() => false)) {
        drop(target);
        continue;
      }
      const place = await target.measure();
      if (!isSeen(place)) continue;
      await new Promise(resolve => setTimeout(resolve, REST));
      if ((await target.measure()).y !== place.y || isCovered()) return;
      // A user who can't be asked now is asked on another page.
      const isNeeded = await target.isNeeded().catch(() => undefined);
      drop(target);
      if (isNeeded === undefined) return;
      if (isNeeded) show(<Mark place={place} text={target.text} />);
      put(key, userId, true);
      return;
    }
  } finally {
    isLooking = false;
  }
}

/** In ms. A page that is scrolled by a wheel moves on below the mark. */
const SHOWN = 8000;

function show(mark: ReactElement) {
  const overlay = showOverlay(mark, {place: 'fill', modal: false, untilTouch: true});
  shown = overlay;
  const forget = onPageChange(() => overlay.close());
  const end = setTimeout(overlay.close, SHOWN);
  void overlay.closed.then(() => {
    forget();
    clearTimeout(end);
    shown = undefined;
  });
}

/** The room for the words, with the foot of the page below them. */
const ROOM = 210;

/** Clear of the title bar, with room for the words below: above it stands what the button is about, and has to be read. */
function isSeen({y, width, height}: Place) {
  const screen = Dimensions.get('window');
  const bar = space.touch + (firstMetrics?.insets.top ?? 0);
  return width > 0 && y > bar && y + height < screen.height - ROOM;
}

function Mark({place, text}: {place: Place; text: string}) {
  const layer = useRef<HostInstance>(null);
  const [origin, setOrigin] = useState<{x: number; y: number}>();
  const {x, y, width, height} = place;
  const left = x - (origin?.x ?? 0);
  const top = y - (origin?.y ?? 0);
  return (
    <View
      ref={layer}
      pointerEvents="none"
      style={styles.layer}
      onLayout={() => layer.current?.measureInWindow((layerX, layerY) => setOrigin({x: layerX, y: layerY}))}
    >
      {origin && (
        <>
          <View style={[styles.ring, {left, top, width, height, borderColor: colours.accentStrong}]} />
          <View style={[styles.words, {top: top + height + GAP}]}>
            <AdaptorText role="status" style={styles.text}>
              {text}
            </AdaptorText>
          </View>
        </>
      )}
    </View>
  );
}

/** Small enough that a hint of one line covers nothing that can be pressed on the next card. */
const GAP = 6;

const styles = StyleSheet.create({
  layer: {flex: 1, overflow: 'hidden'},
  ring: {position: 'absolute', borderRadius: 12, borderWidth: 2},
  words: {
    position: 'absolute',
    right: space.margin,
    maxWidth: 280,
    paddingHorizontal: space.padding,
    paddingVertical: 8,
    borderRadius: space.radius,
    backgroundColor: colours.card,
    boxShadow: `0 2px 16px ${colours.dim}`,
  },
  text: {fontSize: type.body, lineHeight: 25, color: colours.ink},
});
