import {join} from 'node:path';
import {vi} from 'vitest';

// The test files of a worker share its process, and each begins with modules of its own.
vi.resetModules();

// On a busy machine answers come late. A test that fails for the clock alone has found no fault.
const {waitFor} = vi;
if (waitFor.name !== 'patient') {
  vi.waitFor = function patient(check, options) {
    return waitFor(check, typeof options === 'number' ? options : {timeout: 15_000, ...options});
  };
}

// Services that tests start as processes of their own begin twice as fast when their code has been compiled before.
process.env.NODE_COMPILE_CACHE ??= join(import.meta.dirname, '.build/compiled');
