/*
 * The LaunchStore decides what stands on the screen, and the components here only tell it what
 * happens. Mounting starts it, presses open or end the advert, and the layout of the app's
 * container reports through onAppShown. As both components are observers, a change of
 * isAdvertShown or countDown in the store redraws them.
 */
import {observer} from 'mobx-react-lite';
import {useEffect, useState} from 'react';
import {Image, Pressable, StyleSheet, View} from 'react-native';
import {useSafeAreaInsets} from 'react-native-safe-area-context';
import {AdaptorText} from '../kit/AdaptorText.tsx';
import type {LaunchStore} from './LaunchStore.ts';

/** The first screen of every start: the launch advert when there is one, and then the app. */
export const AdvertisePage = observer(function AdvertisePage({
  launch,
  children,
}: {
  launch: LaunchStore;
  children: React.ReactNode;
}) {
  // A different store stops the former one before the new one starts.
  useEffect(() => {
    void launch.start();
    return () => launch.stop();
  }, [launch]);

  // The children aren't mounted while this holds, so their effects wait until the advert is gone.
  if (launch.isAdvertShown) return <LaunchAdvert launch={launch} />;
  return (
    <View style={styles.fill} onLayout={launch.onAppShown}>
      {children}
    </View>
  );
});

const LaunchAdvert = observer(function LaunchAdvert({launch}: {launch: LaunchStore}) {
  const {top} = useSafeAreaInsets();
  const [pressed, setPressed] = useState(false);
  // Once the first press has been rendered, later ones return early and don't call end() again.
  const once = (run: () => void) => () => {
    if (pressed) return;
    setPressed(true);
    run();
  };
  const {advert, countDown} = launch;
  return (
    <Pressable style={styles.fill} role="link" aria-label={advert?.name ?? '启动页广告'} onPress={() => launch.open()}>
      {advert?.source && <Image source={advert.source} resizeMode="cover" style={styles.fill} />}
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
    backgroundColor: '#00000066',
  },
  skipText: {color: '#FFFFFF', fontSize: 14},
});
