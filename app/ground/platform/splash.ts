import * as SplashScreen from 'expo-splash-screen';

/** Keeps the picture that the system shows while the app starts. */
export const holdSplash = () => void SplashScreen.preventAutoHideAsync().catch(() => {});

export function closeSplash({duration, delay}: {duration: number; delay: number}) {
  SplashScreen.setOptions({duration, fade: true});
  setTimeout(() => void SplashScreen.hideAsync().catch(() => {}), delay);
}
