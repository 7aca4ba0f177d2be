import {observer} from 'mobx-react-lite';
import {useCallback, useEffect, useState} from 'react';
import {StyleSheet} from 'react-native';
import {LinearGradient} from 'expo-linear-gradient';
import {SafeAreaProvider} from 'react-native-safe-area-context';
import {MainNavigator} from './home/MainNavigator.tsx';
import {OverlayHost} from './kit/overlay.tsx';
import {AppProvider} from './kit/theme/index.ts';
import {FailedState} from './kit/States.tsx';
import {AdvertisePage} from './launch/AdvertisePage.tsx';
import {ChoiceIdentityPage} from './launch/ChoiceIdentityPage.tsx';
import {LaunchStore} from './launch/LaunchStore.ts';
import {closeSplash, holdSplash} from './platform/splash';
import {Config} from './shell/Config.ts';
import {LinearGradientColor} from './shell/LinearGradientColor.ts';
import {afterLaunch, init} from './start.ts';

holdSplash();
const closeAnimation = () => closeSplash(Config.startAnimation);

/** The root: a gradient behind everything, the launch page, the app, and above them all overlays. */
export const App = observer(function App() {
  const {launch, failed, retry} = useStart();
  const [top, upper, lower, bottom] = LinearGradientColor.currentGradient;
  return (
    <SafeAreaProvider>
      <OverlayHost>
        <LinearGradient colors={[top, upper, lower, bottom]} locations={[0, 0.5, 0.6, 1]} style={styles.fill}>
          {launch && (
            <AppProvider>
              <AdvertisePage launch={launch}>
                <ChoiceIdentityPage>
                  <MainNavigator />
                </ChoiceIdentityPage>
              </AdvertisePage>
            </AppProvider>
          )}
          {failed && <FailedState text="启动没有完成" action="重试" onPress={retry} />}
        </LinearGradient>
      </OverlayHost>
    </SafeAreaProvider>
  );
});

function useStart() {
  const [launch, setLaunch] = useState<LaunchStore>();
  const [failed, setFailed] = useState(false);
  const start = useCallback(async () => {
    setFailed(false);
    try {
      const policyShown = await init();
      const onEnd = (advertOpened: boolean) => afterLaunch({policyShown, advertOpened});
      setLaunch(new LaunchStore({policyShown, onVisible: closeAnimation, onEnd}));
    } catch (error) {
      console.error('start', error);
      setFailed(true);
      closeAnimation();
    }
  }, []);
  useEffect(() => void start(), [start]);
  return {launch, failed, retry: start};
}

const styles = StyleSheet.create({fill: {flex: 1}});
