import type {ConfigContext, ExpoConfig} from 'expo/config';
import {type ConfigPlugin, withMainApplication} from 'expo/config-plugins';
import {ios as permissions} from './native/words/zh-Hans.json';

const BLUE = '#2F86FF';
const LANGUAGES = ['zh-Hans', 'zh-Hant', 'en', 'ja'];

/** Android shows the screen to others only while a service of the app says so in a notice. */
const showsScreen: ConfigPlugin = config =>
  withMainApplication(config, application => {
    const {modResults} = application;
    const service = 'com.oney.WebRTCModule.WebRTCModuleOptions.getInstance().enableMediaProjectionService = true';
    modResults.contents = modResults.contents.replace('super.onCreate()', `$&\n    ${service}`);
    return application;
  });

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
      'MODIFY_AUDIO_SETTINGS',
      'FOREGROUND_SERVICE',
      'FOREGROUND_SERVICE_MEDIA_PROJECTION',
      'ACCESS_COARSE_LOCATION',
      'READ_PHONE_STATE',
      'READ_EXTERNAL_STORAGE',
      'WRITE_EXTERNAL_STORAGE',
      'READ_MEDIA_IMAGES',
      'READ_MEDIA_VIDEO',
      'READ_MEDIA_VISUAL_USER_SELECTED',
      'REQUEST_INSTALL_PACKAGES',
    ],
    // Every new project asks for this one, and stores warn of it.
    blockedPermissions: ['android.permission.SYSTEM_ALERT_WINDOW'],
  },
  plugins: [
    showsScreen as unknown as string,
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
    // Nobody chooses music.
    ['expo-media-library', {granularPermissions: ['photo', 'video']}],
    'expo-speech-recognition',
    ['expo-screen-orientation', {initialOrientation: 'PORTRAIT_UP'}],
    ['react-native-permissions', {iosPermissions: ['Camera', 'PhotoLibrary', 'Microphone']}],
  ],
});
