/*
 * Draws the launch advert over the whole screen, with a skip button that also shows the seconds
 * left. The advert and the countdown live in LaunchStore, so each tick redraws it. Once the store
 * has ended, AdvertisePage puts the app in its place.
 */
import {observer} from 'mobx-react-lite';
import {useState} from 'react';
import {Image, Pressable, StyleSheet} from 'react-native';
import {useSafeAreaInsets} from 'react-native-safe-area-context';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {colours, type} from '../../ground/skins/look.ts';
import type {LaunchStore} from './LaunchStore.ts';

export const LaunchAdvert = observer(function LaunchAdvert({launch}: {launch: LaunchStore}) {
  const {top} = useSafeAreaInsets();
  const [pressed, setPressed] = useState(false);
  // Drops further presses once the first has been redrawn. Two quicker ones still call onEnd once,
  // since end returns when the launch has ended already.
  const once = (run: () => void) => () => {
    if (pressed) return;
    setPressed(true);
    run();
  };
  const {advert, countDown} = launch;
  return (
    <Pressable style={styles.fill} role="link" aria-label={advert?.name ?? '启动页广告'} onPress={() => launch.open()}>
      {/* The phone may have cleared the picture away since it was fetched. */}
      {advert?.source && (
        <Image source={advert.source} resizeMode="cover" style={styles.fill} onError={() => launch.end()} />
      )}
      <Pressable role="button" hitSlop={8} style={[styles.skip, {top: top + 12}]} onPress={once(() => launch.end())}>
        <AdaptorText style={styles.skipText}>跳过 {countDown}</AdaptorText>
      </Pressable>
    </Pressable>
  );
});

const styles = StyleSheet.create({
  fill: {flex: 1},
  skip: {
    position: 'absolute',
    right: 15,
    minWidth: 80,
    height: 34,
    borderRadius: 17,
    paddingHorizontal: 14,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: colours.dim,
  },
  skipText: {color: colours.onStrong, fontSize: type.side},
});
