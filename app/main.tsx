import {observer} from 'mobx-react-lite';
import {makeAutoObservable, observableRef, runInAction} from 'mobx';
import {useEffect} from 'react';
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
import {emitter} from './shell/ListenerManager.ts';
import {COLUMN} from './shell/screen.ts';
import {afterLaunch, init} from './start.ts';

holdSplash();
emitter.addListener('closeAnimation', isReady => isReady && closeSplash(Config.startAnimation));

/** How far the start has come. */
class Start {
  launch: LaunchStore | undefined = undefined;
  failed = false;

  constructor() {
    makeAutoObservable(this, {launch: observableRef});
  }

  async run() {
    this.failed = false;
    try {
      const policyShown = await init();
      const onEnd = (advertOpened: boolean) => afterLaunch({policyShown, advertOpened});
      runInAction(() => (this.launch = new LaunchStore({policyShown, onEnd})));
    } catch (error) {
      console.error('start', error);
      runInAction(() => (this.failed = true));
      emitter.emit('closeAnimation', true);
    }
  }
}

const start = new Start();

/** The root: a gradient behind everything, the launch page, the app, and above them all overlays. */
export const App = observer(function App() {
  const {launch, failed} = start;
  useEffect(() => void start.run(), []);
  const [top, upper, lower, bottom] = LinearGradientColor.currentGradient;
  return (
    <SafeAreaProvider style={styles.column}>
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
          {failed && <FailedState text="启动没有完成" action="重试" onPress={() => start.run()} />}
        </LinearGradient>
      </OverlayHost>
    </SafeAreaProvider>
  );
});

const styles = StyleSheet.create({
  column: {width: '100%', maxWidth: COLUMN, marginHorizontal: 'auto'},
  fill: {flex: 1},
});
