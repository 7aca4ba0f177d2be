/*
 * Runs the service and the bundler side by side in one terminal, with one environment that tells
 * the app the service's address. Once either ends or a signal comes, both are killed.
 */
import {spawn} from 'node:child_process';
import {networkInterfaces} from 'node:os';
import {join} from 'node:path';
import {root} from './build.ts';

// The app is served by the bundler, with fast refresh, and asks the service beside it.
const port = process.env.PORT ?? '8080';
const lan = Object.values(networkInterfaces())
  .flat()
  .find(at => at?.family === 'IPv4' && !at.internal)?.address;
const service = process.env.EXPO_PUBLIC_SERVICE ?? `http://${lan ?? 'localhost'}:${port}`;
const env = {...process.env, EXPO_PUBLIC_SERVICE: service, EXPO_NO_TELEMETRY: '1', READERS: '0'};

const children = [
  spawn(process.execPath, ['--watch', join(root, 'service/main.ts')], {cwd: root, stdio: 'inherit', env}),
  spawn(process.execPath, [join(root, 'node_modules/expo/bin/cli'), 'start', ...process.argv.slice(2)], {
    cwd: root,
    stdio: 'inherit',
    env,
  }),
];

const stop = () => children.forEach(child => child.kill());
// The first child to end sets the exit code, which `??=` then keeps; one that a signal ended has
// none and counts as 0.
for (const child of children) child.on('exit', code => (stop(), (process.exitCode ??= code ?? 0)));
process.on('SIGINT', stop);
process.on('SIGTERM', stop);
