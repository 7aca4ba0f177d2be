import {Platform, StyleSheet, View} from 'react-native';
import {announce} from '../platform/announce';
import {readable} from '../shell/I18n.ts';
import {onPageChange} from '../shell/stack.ts';
import {colours, space, type} from '../skins/look.ts';
import {AdaptorText} from './AdaptorText.tsx';
import {Arriving} from './motion/Arriving';
import {useFootHeight} from './frame/foot.ts';
import {type OverlayHandle, showOverlay} from './overlay.tsx';
import {Press} from './Press.tsx';

type ToastAction = {text: string; onPress(): void};

const SHOWN = 2000;
/** Longer than a plain toast: the user has to read it, and then to reach its button. */
const WITH_ACTION = 4000;
/** A toast outlives a page that closes sooner than this: such a page has told of its success and left. */
const CLOSING = 500;
/** Clear of the tab bar, where there is no footer. */
const LOWEST = 96;

let latest: OverlayHandle | undefined;

/** A short message above the footer that goes away by itself, with its page, or when the next one comes. */
export const Toast = {
  show(text: string, action?: ToastAction) {
    latest?.close();
    if (Platform.OS !== 'web') announce(readable(text, true));
    const toast = showOverlay(<Message text={text} action={action} />, {place: 'fill', modal: false});
    latest = toast;
    const since = Date.now();
    const forget = onPageChange(() => Date.now() - since > CLOSING && toast.close());
    const end = setTimeout(toast.close, action ? WITH_ACTION : SHOWN);
    void toast.closed.then(() => {
      forget();
      clearTimeout(end);
    });
  },
};

function Message({text, action}: {text: string; action?: ToastAction}) {
  const paddingBottom = Math.max(LOWEST, useFootHeight() + space.margin);
  return (
    <Arriving by="fade" leaving={false} duration={160} pointerEvents="box-none" style={[styles.place, {paddingBottom}]}>
      {/* Browsers read out only these when they appear with their text. */}
      <View role="alert" pointerEvents={action ? 'auto' : 'none'} style={styles.toast}>
        <AdaptorText byApp style={styles.text}>
          {text}
        </AdaptorText>
        {action && (
          <Press
            reach={12}
            onPress={() => {
              latest?.close();
              action.onPress();
            }}
          >
            <AdaptorText style={styles.action}>{action.text}</AdaptorText>
          </Press>
        )}
      </View>
    </Arriving>
  );
}

const styles = StyleSheet.create({
  place: {flex: 1, alignItems: 'center', justifyContent: 'flex-end', paddingHorizontal: 24},
  toast: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 16,
    maxWidth: '100%',
    paddingHorizontal: 18,
    paddingVertical: 11,
    borderRadius: 10,
    backgroundColor: colours.toast,
  },
  text: {flexShrink: 1, fontSize: type.text, lineHeight: 22, color: colours.onStrong},
  action: {fontSize: type.text, fontWeight: '600', color: colours.onToast},
});
