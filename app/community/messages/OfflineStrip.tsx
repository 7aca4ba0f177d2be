/*
 * Draws a red strip that stands only while the manager reports no connection, and renders nothing
 * otherwise. Being an observer, it comes and goes with `isConnected` and needs no props from the
 * screen that holds it. A press leads to `noNetContentPage`; where the stack has no page of that
 * name, the press is disabled and the strip only informs.
 */
import WifiOff from 'lucide-react-native/icons/wifi-off';
import {observer} from 'mobx-react-lite';
import {StyleSheet} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Press} from '../../ground/kit/Press.tsx';
import {Sign} from '../../ground/kit/Sign.tsx';
import {getStackPages} from '../../ground/shell/pages.ts';
import {gotoNamed} from '../../ground/shell/powers.ts';
import {colours, space, type} from '../../ground/skins/look.ts';
import {newsManager} from './NewsManager.ts';

/** Says why nothing new comes. */
export const OfflineStrip = observer(() =>
  newsManager().isConnected ? null : (
    <Press
      disabled={!getStackPages().noNetContentPage}
      style={styles.strip}
      onPress={() => void gotoNamed('noNetContentPage')}
    >
      <Sign icon={WifiOff} size={20} color={colours.red} />
      <AdaptorText style={styles.text}>网络不可用，请检查网络设置</AdaptorText>
    </Press>
  ),
);

const styles = StyleSheet.create({
  strip: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'flex-start',
    gap: 10,
    minHeight: 50,
    paddingHorizontal: space.padding,
    backgroundColor: colours.redSoft,
  },
  text: {flex: 1, fontSize: type.text, color: colours.ink},
});
