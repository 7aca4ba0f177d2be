import type {ConfigContext, ExpoConfig} from 'expo/config';
import {ios as permissions} from './native/words/zh-Hans.json';

const BLUE = '#2F86FF';
const LANGUAGES = ['zh-Hans', 'zh-Hant', 'en', 'ja'];

/** What only phones take, beside app.json, which the first screen of browsers loads. */
export default ({config}: ConfigContext): ExpoConfig => ({
  ...(config as ExpoConfig),
  icon: './native/icon.png',
  userInterfaceStyle: 'light',
  locales: Object.fromEntries(LANGUAGES.map(language => [language, `./native/words/${language}.json`])),
  ios: {
    bundleIdentifier: 'app.ruvazu',
    supportsTablet: true,
    infoPlist: {
      UISupportedInterfaceOrientations: [
        'UIInterfaceOrientationPortrait',
        'UIInterfaceOrientationLandscapeLeft',
        'UIInterfaceOrientationLandscapeRight',
      ],
      ...permissions,
    },
  },
  android: {
    ...config.android,
    adaptiveIcon: {
      foregroundImage: './native/sign.png',
      monochromeImage: './native/sign.png',
      backgroundColor: BLUE,
    },
    permissions: [
      'CAMERA',
      'RECORD_AUDIO',
      'ACCESS_COARSE_LOCATION',
      'READ_PHONE_STATE',
      'READ_EXTERNAL_STORAGE',
      'WRITE_EXTERNAL_STORAGE',
      'READ_MEDIA_IMAGES',
      'READ_MEDIA_VIDEO',
      'READ_MEDIA_VISUAL_USER_SELECTED',
      'REQUEST_INSTALL_PACKAGES',
    ],
  },
  plugins: [
    ['expo-splash-screen', {image: './native/splash.png', imageWidth: 88, backgroundColor: '#F2F4F7'}],
    // Nobody sends messages that could wake the app.
    ['expo-notifications', {icon: './native/notice.png', color: BLUE, enableRemoteNotifications: false}],
    [
      'expo-location',
      {
        locationAlwaysPermission: false,
        locationAlwaysAndWhenInUsePermission: false,
        locationFullAccuracyPermission: false,
      },
    ],
    'expo-speech-recognition',
    ['expo-screen-orientation', {initialOrientation: 'PORTRAIT_UP'}],
    ['react-native-permissions', {iosPermissions: ['Camera', 'PhotoLibrary', 'Microphone']}],
  ],
});
