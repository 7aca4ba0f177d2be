/**
 * The first screen: the consent dialog and the five tabs. The browser loads it as one bundle, and everything else comes behind
 * it. This keeps it quick:
 *
 * - What this file and `start.ts` import is part of the first bundle. Everything else stands behind `features.ts` or an
 *   `import()`. `npm test` fails when the bundle grows past its limit, and `npm run bench` compares its time with that of an empty
 *   app.
 * - An index file brings along all that it names, so the first screen imports the one file that it needs
 *   (`skins/pictures/TabIcon.tsx`, not `skins/index.ts`).
 * - The casting form comes next, alone (`behind.ts`). On 400 kbit/s it stands after 8 s, the whole app after 15. `FirstForm.tsx`
 *   keeps clear of large index files, too.
 * - The navigator isn't in it. `Home.tsx` shows the real tab bar, and hands the chosen tab over when the navigator has come.
 *   `shell/router.ts` therefore writes its actions out.
 * - It doesn't wait for the service: the settings of an earlier run hold until the present ones have come. Only a first start
 *   waits for them.
 * - `Animated` and the SVG package aren't in it. In the browser, `kit/motion/Arriving`, `kit/motion/Pulse` and
 *   `skins/pictures/Drawing` have twins that leave the work to it.
 * - All texts share one family of fonts with few weights (`public/index.html`), because a browser looks for each while the first
 *   screen waits.
 * - A module runs when it is first used, not when it is imported (`inlineRequires`). One that must listen from the beginning is
 *   imported for its effect alone.
 * - Style sheets cost time when they are made, so what is rarely seen has a file of its own.
 */

// Listens for the wish for less motion before anything moves.
import './ground/kit/motion/still.ts';
import {observer} from 'mobx-react-lite';
import {makeAutoObservable, observableRef, runInAction} from 'mobx';
import {StyleSheet, View} from 'react-native';
import {SafeAreaProvider} from 'react-native-safe-area-context';
import {fetchFeatures, fetchForm} from './behind.ts';
import {Home} from './entrance/home/Home.tsx';
import {OverlayHost} from './ground/kit/overlay.tsx';
import {FailedState} from './ground/kit/States.tsx';
import {AdvertisePage} from './entrance/launch/AdvertisePage.tsx';
import {ChoiceIdentityPage} from './entrance/launch/ChoiceIdentityPage.tsx';
import {LaunchStore} from './entrance/launch/LaunchStore.ts';
import {firstMetrics} from './ground/platform/firstMetrics';
import {closeSplash, holdSplash} from './ground/platform/splash';
import {VerticalGradient} from './ground/platform/VerticalGradient';
import {Config} from './ground/shell/Config.ts';
import {currentLocale, prepareLocale} from './ground/shell/I18n.ts';
import {LinearGradientColor} from './ground/shell/LinearGradientColor.ts';
import {emitter} from './ground/shell/ListenerManager.ts';
import {preloadPage} from './ground/shell/pages.ts';
import {COLUMN} from './ground/shell/screen.ts';
import {colours} from './ground/skins/look.ts';
import {init} from './start.ts';

holdSplash();
emitter.addListener('closeAnimation', isReady => isReady && closeSplash(Config.startAnimation));

let endLaunch = () => {};
const launchEnded = new Promise<void>(resolve => (endLaunch = resolve));

/** How far the start has come. */
class Start {
  launch: LaunchStore | undefined = undefined;
  failed = false;
  configured: Promise<void> | undefined = undefined;

  constructor() {
    makeAutoObservable(this, {launch: observableRef, configured: false});
  }

  async run() {
    this.failed = false;
    try {
      const {policyShown, configured} = await init();
      this.configured = configured;
      runInAction(() => (this.launch = new LaunchStore({policyShown, onEnd: endLaunch})));
    } catch (error) {
      console.error('start', error);
      runInAction(() => (this.failed = true));
      emitter.emit('closeAnimation', true);
    }
  }
}

const start = new Start();
// Before anything is drawn: the service's answer is on its way meanwhile.
void start.run();

const loadFirst =
  fetchForm &&
  (async () => {
    await start.configured;
    return fetchForm!();
  });

/**
 * The form has its words, and the books come behind it. Nobody is to see a page in a language that isn't theirs, but both ways of
 * writing Chinese can be read by all who read one.
 */
const readersWords = async () => {
  await fetchForm?.().catch(() => {});
  const words = prepareLocale(currentLocale());
  if (!currentLocale().startsWith('zh')) await words;
};

/** All that the first screen does without. */
async function loadPages() {
  const [{afterLaunch, initFeatures, Pages}] = await Promise.all([
    fetchFeatures(),
    // Features read the settings as they start.
    start.configured,
    start.configured?.then(readersWords),
    // The page that takes the form's place comes along, so that nothing stands between them.
    fetchForm?.()
      .then(() => import('./charts/casting/CastingTab.tsx'))
      .catch(() => {}),
  ]);
  await initFeatures();
  if (fetchForm) await preloadPage('排盘');
  void launchEnded.then(afterLaunch);
  return Pages;
}

/** The root: a gradient behind everything, the launch page, the app, and above them all overlays. */
export const App = observer(function App() {
  const {launch, failed} = start;
  const [top, upper, lower, bottom] = LinearGradientColor.currentGradient;
  return (
    <SafeAreaProvider initialMetrics={firstMetrics} style={styles.column}>
      <OverlayHost>
        <VerticalGradient
          style={styles.fill}
          stops={[
            [top, 0],
            [upper, 0.5],
            [lower, 0.6],
            [bottom, 1],
          ]}
        >
          {launch && (
            <AdvertisePage launch={launch}>
              <ChoiceIdentityPage>
                <Home load={loadPages} loadFirst={loadFirst} />
              </ChoiceIdentityPage>
            </AdvertisePage>
          )}
          {failed && (
            <View style={styles.failed}>
              <FailedState text="启动没有完成" action="重试" onPress={() => start.run()} />
            </View>
          )}
        </VerticalGradient>
      </OverlayHost>
    </SafeAreaProvider>
  );
});

const styles = StyleSheet.create({
  column: {width: '100%', maxWidth: COLUMN, marginHorizontal: 'auto'},
  fill: {flex: 1},
  failed: {flex: 1, backgroundColor: colours.ground},
});
