/*
 * Checks how a host is chosen from a group and how addresses are built from it. A small local
 * server plays the host that answers, while ports 1 and 2 of localhost play silent ones. `asked`
 * collects the paths requested and is never emptied, so the first test has to run before the other
 * one that reaches the server.
 */
import {createServer, type Server} from 'node:http';
import type {AddressInfo} from 'node:net';
import {afterAll, beforeAll, expect, test, vi} from 'vitest';
import {Config} from '../shell/Config.ts';
import {configNetwork} from './configNetwork.ts';
import {addressOf, DomainUtil} from './DomainUtil.ts';
import {getAvatar} from './getAvatar.ts';

const asked: string[] = [];
let server: Server;
let live: string;
beforeAll(async () => {
  server = createServer((request, response) => {
    asked.push(request.url!);
    response.setHeader('Access-Control-Allow-Origin', '*').end('ok');
  });
  await new Promise<void>(resolve => server.listen(0, resolve));
  // Port 0 lets the system choose, so the address is known only once the server listens.
  live = `localhost:${(server.address() as AddressInfo).port}`;
  Config.network.agreement = 'http://';
});
afterAll(() => void server.close());

test('a silent host gives way to one that answers, and is not asked again at once', async () => {
  DomainUtil.initDomains('test', ['localhost:1', 'localhost:2', live], 500, 60_000, '/check');
  expect(DomainUtil.getDomain('test')).toBe('localhost:1');
  await DomainUtil.checkDomains('test');
  expect(DomainUtil.getDomain('test')).toBe(live);
  // Falls within the interval of 60,000, so no second "/check" may reach the server.
  await DomainUtil.checkDomains('test');
  expect(asked).toEqual(['/check']);
});

test('an edition that names several hosts begins with one that answers', async () => {
  vi.stubEnv('EXPO_PUBLIC_SERVICE', `http://localhost:1,http://${live}`);
  // The modules must load again to see the stubbed variable, and the imports below then bring
  // copies apart from those at the top.
  vi.resetModules();
  const {configNetwork: network, configSocket} = await import('./configNetwork.ts');
  const {HttpConfigStore} = await import('./HttpConfigStore.ts');
  const {DomainUtil: domains} = await import('./DomainUtil.ts');
  HttpConfigStore.init(network, configSocket);
  await domains.checkDomains('easy');
  expect([domains.getDomain('easy'), domains.getImgUrl('/a.png')]).toEqual([live, `http://${live}/a.png`]);
  vi.unstubAllEnvs();
});

test('when no host answers the current one stays, and an unknown group has the host that the caller names', async () => {
  DomainUtil.initDomains('gone', ['localhost:1', 'localhost:2']);
  await DomainUtil.checkDomains('gone');
  expect(DomainUtil.getDomain('gone', 'other')).toBe('localhost:1');
  await DomainUtil.checkDomains('unknown');
  expect(DomainUtil.getDomain('unknown', 'other')).toBe('other');
});

// An entry without a port matches on port 8080 too, one with a port needs exactly that. In the
// last row "a.example" is only the user name before the "@".
test.each([
  ['http://a.example:8080/path', true],
  ['http://b.example:81/', true],
  ['http://b.example/', false],
  ['http://a.example@elsewhere.example/', false],
])('whether %s is on a host of ours: %s', (url, isOwn) => {
  DomainUtil.initDomains('own', ['a.example', 'b.example:81']);
  expect(DomainUtil.isOwnHost(url)).toBe(isOwn);
});

// The group "none" is not set up, so the host is the configured `domain`. A port already in the
// host wins over `port`.
test.each([
  ['http://', 'a.example', 80, 'http://a.example'],
  ['https://', 'a.example', 80, 'https://a.example'],
  ['http://', 'a.example', 8080, 'http://a.example:8080'],
  ['http://', 'localhost:8080', 80, 'http://localhost:8080'],
])('%s with host %s and port %i is asked at %s', (agreement, domain, port, address) => {
  expect(
    addressOf({
      ...configNetwork,
      agreement,
      domain,
      port,
      domainCheckConfig: {...configNetwork.domainCheckConfig, domainKey: 'none'},
    }),
  ).toBe(address);
});

test.each([
  ['/avatar/7.svg', `http://${configNetwork.imgDomain}/images/avatar/avatar/7.svg`],
  ['/tem/7.png', `http://${configNetwork.imgDomain}/tem/7.png`],
  ['https://elsewhere.example/7.png', 'https://elsewhere.example/7.png'],
])("the user's picture %s is found at %s", (path, address) => expect(getAvatar(path)).toBe(address));
