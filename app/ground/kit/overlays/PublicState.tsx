import type {ReactElement} from 'react';
import {ActivityIndicator, StyleSheet, View} from 'react-native';
import {colours, type} from '../../skins/look.ts';
import {AdaptorText} from '../AdaptorText.tsx';
import {Button} from '../Button.tsx';
import {type OverlayHandle, showOverlay} from '../overlay.tsx';
import {useBackKey} from '../useBackKey.ts';
import {readable} from '../../shell/I18n.ts';

const LIMIT = 60_000;

let overlay: OverlayHandle | undefined;
let closeTimeOut: ReturnType<typeof setTimeout> | undefined;

const show = (page: ReactElement) => showOverlay(page, {place: 'fill', dismissible: false, isBrief: true});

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
    overlay ??= show(<PublicStatePage text={text} />);
  },

  holdPage() {
    PublicState.clearTimeout();
    closeTimeOut = setTimeout(PublicState.closeState, LIMIT);
    overlay ??= show(<View role="progressbar" aria-label={readable('请稍候', true)} style={styles.held} />);
  },

  /** If the user waits for long, says so and lets them go. */
  offerToLeave(text: string, leave: () => void) {
    // Nobody is kept any more.
    PublicState.clearTimeout();
    overlay?.update(<PublicStatePage text={text} leave={leave} />);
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

/** Over the page, which is left as it is: only what is waited for stands out. */
const PublicStatePage = ({text, leave}: {text?: string; leave?(): void}) => (
  <View role="progressbar" aria-label={readable(text || '请稍候', true)} style={styles.layer}>
    <View style={styles.card}>
      <ActivityIndicator aria-hidden size="large" color={colours.accentStrong} />
      {!!text && <AdaptorText style={styles.text}>{text}</AdaptorText>}
      {leave && <Leave onPress={leave} />}
    </View>
  </View>
);

function Leave({onPress}: {onPress(): void}) {
  useBackKey(() => {
    onPress();
    return true;
  });
  return (
    <Button kind="soft" onPress={onPress}>
      不等了
    </Button>
  );
}

const styles = StyleSheet.create({
  held: {flex: 1},
  layer: {flex: 1, alignItems: 'center', justifyContent: 'center', backgroundColor: colours.waiting},
  card: {
    alignItems: 'center',
    gap: 16,
    maxWidth: 260,
    padding: 24,
    borderRadius: 14,
    backgroundColor: colours.card,
  },
  text: {fontSize: type.text, lineHeight: 22, color: colours.soft, textAlign: 'center'},
});
