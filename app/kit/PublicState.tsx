/*
 * Blocks the whole screen with a spinner, and a text if one is given, while something is under
 * way. One overlay handle and one timer at module level serve all callers, so calls don't stack
 * up. Showing restarts the time limit and opens the overlay only if none is up; closing stops the
 * timer and drops the handle, so the next call opens a new one.
 */
import {useState} from 'react';
import {ActivityIndicator, StyleSheet, View} from 'react-native';
import {getSkin} from '../skins/index.ts';
import {colours} from '../skins/look.ts';
import {AdaptorText} from './AdaptorText.tsx';
import {type OverlayHandle, showOverlay} from './overlay.tsx';

const LIMIT = 60_000;
const SPINNER = 36;

/**
 * Undefined while nothing is shown; `showState` relies on that to tell whether it must open one.
 */
let overlay: OverlayHandle | undefined;
let closeTimeOut: ReturnType<typeof setTimeout> | undefined;

/**
 * The app's one loading overlay. However many ask for it, the first `closeState` takes it away; the time limit is for those who
 * forget to.
 */
export const PublicState = {
  showState(text?: string, onTimeout?: () => void) {
    PublicState.clearTimeout();
    closeTimeOut = setTimeout(() => {
      // Closed before the callback runs, so that `onTimeout` may itself call `showState` and get a
      // new overlay.
      PublicState.closeState();
      onTimeout?.();
    }, LIMIT);
    // While an overlay is up, a later `text` is dropped, but the later call's `onTimeout` replaces
    // the earlier one, because its timer does.
    overlay ??= showOverlay(<PublicStatePage text={text} />, {place: 'fill', dismissible: false});
  },

  closeState() {
    PublicState.clearTimeout();
    overlay?.close();
    overlay = undefined;
  },

  clearTimeout() {
    // The bare name is the global function, not this method. It accepts undefined, so closing
    // twice does no harm.
    clearTimeout(closeTimeOut);
    closeTimeOut = undefined;
  },
};

export function PublicStatePage({text}: {text?: string}) {
  // Reads the skin once, when the overlay mounts; a change of skin shows with the next overlay.
  const [{backgroundColor, backgroundOpacity, indicatorColor}] = useState(() => getSkin().publicState);
  return (
    <View role="progressbar" aria-label={text || '请稍候'} style={styles.layer}>
      <View style={[styles.layer, {backgroundColor, opacity: backgroundOpacity}]} />
      <View style={[styles.card, !!text && styles.withText]} />
      <ActivityIndicator size="large" color={indicatorColor} style={styles.spinner} />
      {!!text && <AdaptorText style={[styles.text, {color: indicatorColor}]}>{text}</AdaptorText>}
    </View>
  );
}

const styles = StyleSheet.create({
  layer: {position: 'absolute', inset: 0, alignItems: 'center', justifyContent: 'center'},
  // The spinner stays in the exact middle whether there is a text or not.
  card: {
    position: 'absolute',
    top: '50%',
    marginTop: -42,
    width: 84,
    height: 84,
    borderRadius: 12,
    backgroundColor: colours.card,
  },
  withText: {width: 220, height: 110},
  spinner: {width: SPINNER, height: SPINNER},
  text: {position: 'absolute', top: '50%', marginTop: 40 - SPINNER / 2, left: 0, right: 0, textAlign: 'center'},
});
