import {defineConfig} from 'vitest/config';

export default defineConfig({
  test: {include: ['{almanac,service,app}/**/*.test.{ts,tsx}']},
});
