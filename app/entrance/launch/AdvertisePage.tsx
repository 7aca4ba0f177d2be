import {observer} from 'mobx-react-lite';
import {useEffect} from 'react';
import {StyleSheet, View} from 'react-native';
import {LaunchAdvert} from './LaunchAdvert.tsx';
import type {LaunchStore} from './LaunchStore.ts';

/** The first screen of every start: the launch advert when there is one, and then the app. */
export const AdvertisePage = observer(function AdvertisePage({
  launch,
  children,
}: {
  launch: LaunchStore;
  children: React.ReactNode;
}) {
  useEffect(() => {
    void launch.start();
    return () => launch.stop();
  }, [launch]);

  if (launch.isAdvertShown) return <LaunchAdvert launch={launch} />;
  return (
    <View style={styles.fill} onLayout={launch.onAppShown}>
      {children}
    </View>
  );
});

const styles = StyleSheet.create({fill: {flex: 1}});
