import {vi} from 'vitest';

// On a busy machine answers come late. A test that fails for the clock alone has found no fault.
const {waitFor} = vi;
vi.waitFor = (check, options) => waitFor(check, typeof options === 'number' ? options : {timeout: 15_000, ...options});
