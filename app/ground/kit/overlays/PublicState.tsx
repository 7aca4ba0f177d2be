import {useState} from 'react';
import {ActivityIndicator, StyleSheet, View} from 'react-native';
import {getSkin} from '../../skins/index.ts';
import {colours, space} from '../../skins/look.ts';
import {AdaptorText} from '../AdaptorText.tsx';
import {type OverlayHandle, showOverlay} from '../overlay.tsx';

const LIMIT = 60_000;
const SPINNER = 36;
/** Of the card around it. */
const EDGE = 24;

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
      PublicState.closeState();
      onTimeout?.();
    }, LIMIT);
    overlay ??= showOverlay(<PublicStatePage text={text} />, {place: 'fill', dismissible: false});
  },

  closeState() {
    PublicState.clearTimeout();
    overlay?.close();
    overlay = undefined;
  },

  clearTimeout() {
    clearTimeout(closeTimeOut);
    closeTimeOut = undefined;
  },
};

export function PublicStatePage({text}: {text?: string}) {
  const [{backgroundColor, backgroundOpacity, indicatorColor}] = useState(() => getSkin().publicState);
  return (
    <View role="progressbar" aria-label={text || '请稍候'} style={styles.layer}>
      <View style={[styles.layer, {backgroundColor, opacity: backgroundOpacity}]} />
      <View style={[styles.card, !!text && styles.withText]}>
        {!!text && <AdaptorText style={[styles.text, {color: indicatorColor}]}>{text}</AdaptorText>}
      </View>
      <ActivityIndicator aria-hidden size="large" color={indicatorColor} style={styles.spinner} />
    </View>
  );
}

const styles = StyleSheet.create({
  layer: {position: 'absolute', inset: 0, alignItems: 'center', justifyContent: 'center'},
  // The spinner stays in the exact middle whether there is a text or not.
  card: {
    position: 'absolute',
    top: '50%',
    marginTop: -EDGE - SPINNER / 2,
    minWidth: SPINNER + 2 * EDGE,
    minHeight: SPINNER + 2 * EDGE,
    maxWidth: '80%',
    borderRadius: space.radius,
    backgroundColor: colours.card,
  },
  withText: {paddingTop: EDGE + 40, paddingBottom: 20, paddingHorizontal: EDGE},
  spinner: {width: SPINNER, height: SPINNER},
  text: {textAlign: 'center'},
});
