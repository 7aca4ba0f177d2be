import {defineConfig} from 'vitest/config';

export default defineConfig({
  test: {
    projects: [
      {test: {name: 'node', include: ['{almanac,service,scripts}/**/*.test.ts']}},
      {
        // The app's modules run here as in the browser; tests start the real service beside them.
        resolve: {
          alias: {'react-native': 'react-native-web'},
          extensions: ['.web.tsx', '.web.ts', '.tsx', '.ts', '.web.js', '.js', '.json'],
        },
        define: {__DEV__: 'true'},
        test: {
          name: 'app',
          include: ['app/**/*.test.{ts,tsx}'],
          environment: 'jsdom',
          server: {deps: {inline: [/react-native/, /expo/, /react-navigation/]}},
        },
      },
    ],
  },
});
