import {defineConfig} from 'vitest/config';

// A poll gives up after a second otherwise, which a busy machine takes for much less. The limits are there to end what hangs: a
// calculation of four seconds takes forty beside others.
const unit = {isolate: false, testTimeout: 120_000, hookTimeout: 120_000, expect: {poll: {timeout: 15_000}}};

export default defineConfig({
  test: {
    globalSetup: 'scripts/ownTemporaryFolder.ts',
    projects: [
      {
        test: {
          name: 'node',
          include: ['{native,almanac,markup,service,scripts}/**/*.test.ts'],
          setupFiles: 'vitest.setup.ts',
          ...unit,
        },
      },
      // They need the built app and a browser: `npm test` runs them apart from the unit tests.
      {
        test: {
          name: 'journeys',
          include: ['journeys/*.test.ts'],
          globalSetup: 'journeys/build.ts',
          isolate: false,
          // Each press has a limit of its own, which finds faults; this one ends what hangs.
          testTimeout: 240_000,
          hookTimeout: 240_000,
          // As patient as the phones are with what they look for.
          expect: {poll: {timeout: 20_000}},
        },
      },
      // The editions for phones, without a phone.
      {
        test: {
          name: 'phones',
          include: ['journeys/phones/*.test.ts'],
          globalSetup: 'journeys/phones/build.ts',
          ...unit,
        },
      },
      {
        // The app's modules run here as in the browser; tests start the real service beside them.
        resolve: {
          alias: {
            'react-native': 'react-native-web',
            // Pictures are drawn with a package that asks for it.
            '@react-native/assets-registry/registry': 'react-native-web/dist/modules/AssetRegistry',
          },
          mainFields: ['module', 'main'],
          extensions: ['.web.tsx', '.web.ts', '.tsx', '.ts', '.web.js', '.js', '.json'],
        },
        define: {__DEV__: 'true'},
        test: {
          name: 'app',
          include: ['app/**/*.test.{ts,tsx}'],
          environment: './app/testing/environment.ts',
          setupFiles: ['vitest.setup.ts', 'app/testing/device.ts'],
          // Animations take no time in what passes for a test.
          env: {NODE_ENV: 'development'},
          ...unit,
          server: {deps: {inline: [/react-native/, /expo/, /react-navigation/]}},
        },
      },
    ],
  },
});
