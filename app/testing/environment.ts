import type {Environment} from 'vitest/runtime';

/** Modules are found as for a browser. The browser itself comes with each test file: see device.ts. */
export default {
  name: 'phone',
  viteEnvironment: 'client',
  setup: () => ({teardown() {}}),
} satisfies Environment;
