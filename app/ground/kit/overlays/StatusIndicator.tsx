/*
 * Keeps at most one notice on screen, in a layer that lets touches through. The handle and the
 * timer are module variables shared by all callers, so a hide removes whatever is showing, whoever
 * asked for it.
 */
import {ActivityIndicator, StyleSheet, View} from 'react-native';
import {colours, type} from '../../skins/look.ts';
import {AdaptorText} from '../AdaptorText.tsx';
import {type OverlayHandle, showOverlay} from '../overlay.tsx';

type Indicator = {type: string; text: string; timeout: number};

let overlay: OverlayHandle | undefined;
let end: ReturnType<typeof setTimeout> | undefined;

/** A small sign that something is under way, or went wrong, for the whole app. The page below stays usable. */
export const StatusIndicator = {
  show({type, text, timeout}: Indicator) {
    // Hiding first also stops the earlier timer. Otherwise a notice shown 1 second into one of 3
    // seconds would be taken away after 2 seconds, whatever its own timeout.
    StatusIndicator.hide();
    overlay = showOverlay(<IndicatorView type={type} text={text} />, {place: 'fill', modal: false});
    end = setTimeout(StatusIndicator.hide, timeout);
  },

  hide() {
    clearTimeout(end);
    overlay?.close();
    overlay = undefined;
  },
};

/**
 * Only the type 'load' brings the spinner; an empty text draws no status element.
 */
function IndicatorView({type, text}: {type: string; text: string}) {
  return (
    <View pointerEvents="none" style={styles.layer}>
      <View style={styles.sign}>
        {type === 'load' && <ActivityIndicator aria-hidden size="small" color={colours.onStrong} />}
        {!!text && (
          <AdaptorText role="status" style={styles.text}>
            {text}
          </AdaptorText>
        )}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  layer: {flex: 1, alignItems: 'center', justifyContent: 'center'},
  sign: {
    flexDirection: 'row',
    gap: 10,
    maxWidth: 300,
    padding: 16,
    borderRadius: 10,
    backgroundColor: colours.toast,
  },
  text: {flexShrink: 1, fontSize: type.text, color: colours.onStrong},
});
