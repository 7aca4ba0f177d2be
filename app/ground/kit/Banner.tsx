import CircleAlert from 'lucide-react-native/icons/circle-alert';
import CircleCheck from 'lucide-react-native/icons/circle-check';
import X from 'lucide-react-native/icons/x';
import {Platform, StyleSheet, View} from 'react-native';
import {useSafeAreaInsets} from 'react-native-safe-area-context';
import {announce} from '../platform/announce';
import {isInForeground} from '../platform/foreground.ts';
import {showNotice} from '../platform/notifications';
import {readable} from '../shell/I18n.ts';
import {colours, space, type} from '../skins/look.ts';
import {AdaptorText} from './AdaptorText.tsx';
import {Button} from './Button.tsx';
import {Arriving} from './motion/Arriving';
import {type OverlayHandle, showOverlay, useOverlay} from './overlay.tsx';
import {Press} from './Press.tsx';
import {Sign} from './Sign.tsx';

type News = {
  title: string;
  /** What it is about. */
  text: string;
  /** Names the way there. */
  action: string;
  onPress(): void;
  isBad?: boolean;
};

let latest: OverlayHandle | undefined;

/**
 * Tells something that the user has waited for, wherever they are by now. It takes nobody away from what they do: it stays, also on
 * other pages, until they follow it or put it away, or the next one comes.
 */
export const Banner = {
  show(news: News) {
    latest?.close();
    if (Platform.OS !== 'web') announce(`${readable(news.title, true)} ${readable(news.text, true)}`);
    latest = showOverlay(<Message {...news} />, {place: 'fill', modal: false});
    // Press it, and the app comes back with the banner.
    if (!isInForeground()) void showNotice({title: news.title, message: news.text, userInfo: {}});
  },

  close: () => latest?.close(),
};

function Message({title, text, action, onPress, isBad = false}: News) {
  const overlay = useOverlay();
  const {top} = useSafeAreaInsets();
  return (
    <Arriving by="fade" leaving={false} duration={200} pointerEvents="box-none" style={{paddingTop: top + BAR}}>
      <View role="alert" style={styles.banner}>
        <Sign icon={isBad ? CircleAlert : CircleCheck} size={24} color={isBad ? colours.red : colours.accentStrong} />
        <View style={styles.words}>
          <AdaptorText style={styles.title}>{title}</AdaptorText>
          <AdaptorText style={styles.text} numberOfLines={2}>
            {text}
          </AdaptorText>
        </View>
        <Button small kind="soft" onPress={() => overlay.close(onPress)}>
          {action}
        </Button>
        <Press aria-label="关闭" style={styles.close} onPress={() => overlay.close()}>
          <Sign icon={X} size={18} color={colours.soft} />
        </Press>
      </View>
    </Arriving>
  );
}

/** The way back stays in reach. */
const BAR = 48;

const styles = StyleSheet.create({
  banner: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    marginHorizontal: space.margin,
    paddingVertical: 10,
    paddingLeft: space.padding,
    borderRadius: space.radius,
    backgroundColor: colours.card,
    boxShadow: `0 4px 20px ${colours.shadow}`,
  },
  words: {flex: 1, gap: 2},
  title: {fontSize: type.body, fontWeight: '600', color: colours.ink},
  text: {fontSize: type.side, lineHeight: 18, color: colours.soft},
  close: {alignItems: 'center'},
});
