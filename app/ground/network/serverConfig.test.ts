/*
 * Runs the settings code against a real service on a free port, with `fetch` replaced so that a
 * test can put a reply of its own in `answer`. The tests share `Config` and the storage, and
 * between them only `answer` and `asked` are reset. A test that needs stored settings therefore
 * calls `tellMember` first.
 */
import {afterAll, beforeAll, beforeEach, expect, test, vi} from 'vitest';
import {Config} from '../shell/Config.ts';
import {provideLogin} from '../shell/login.ts';
import {get} from '../shell/storage.ts';
import {getServerConfig, initServerConfig, requestServerConfig, storageConfig} from './serverConfig.ts';
import {type Service, startService} from '../../../service/server.ts';

let service: Service;
let answer: unknown;
/**
 * Taken before the stub replaces it, or the stub would end up calling itself.
 */
const reach = globalThis.fetch;
const asked: string[] = [];

beforeAll(async () => {
  service = await startService({port: 0, seed: false});
  Object.assign(Config.network, {agreement: 'http://', domain: `localhost:${service.port}`});
  vi.stubGlobal('fetch', (url: string, options: object) => {
    asked.push(url);
    // A promise is handed on as it is, so one that never settles plays a service that stays
    // silent.
    if (answer instanceof Promise) return answer;
    return answer === undefined ? reach(url, options) : Promise.resolve(new Response(JSON.stringify(answer)));
  });
  vi.spyOn(console, 'warn').mockReturnValue();
  vi.spyOn(console, 'info').mockReturnValue();
});
afterAll(() => service.stop());

beforeEach(() => {
  answer = undefined;
  asked.length = 0;
});

const settings = (level: number) => ({log: {level}});

/** The settings as an earlier run got them. */
async function tellMember() {
  provideLogin({groups: async () => [123]});
  // The blank before 123 and its being a text must not matter: ids are trimmed and compared as
  // texts, so the number 123 matches.
  answer = {isGroupObtain: true, groups: '5, 123', data: settings(0)};
  await getServerConfig();
}

test('the service has a document for this edition', async () => {
  expect(await requestServerConfig(false)).toMatchObject({weChatNoticeEnable: false});
  expect(asked).toEqual([`http://localhost:${service.port}/config/sx/android.json`]);
});

test.each([
  ['a member of the groups', [123], 0],
  ['somebody else', ['7'], 2],
  ['a guest', [], 2],
])('settings for some groups reach %s as they should, and hold at the next start', async (_, groups, level) => {
  await tellMember();
  Config.log.level = 2;
  provideLogin({groups: async () => groups});
  await getServerConfig();
  expect(Config.log.level).toBe(level);
  // Set away from the stored 0 again, so that a 0 below can only come from the storage.
  Config.log.level = 2;
  await storageConfig();
  // The settings of an earlier run stay when a document is not for this user.
  expect(Config.log.level).toBe(0);
});

test('a refusal or an unreachable service leaves the settings and the stored document alone', async () => {
  await tellMember();
  answer = {isSucc: -1, succText: '没有找到'};
  Config.log.level = 2;
  await getServerConfig();
  await expect(requestServerConfig(false)).rejects.toEqual(answer);
  expect(Config.log.level).toBe(2);
  expect(await get('serverConfig', 'storageId')).toMatchObject({data: settings(0)});
});

test('with the settings of an earlier run the app does not wait for a silent service', async () => {
  await tellMember();
  answer = new Promise(() => {});
  // `tellMember` has stored a document, so `configured` is already settled. If it followed the
  // request instead, the next line would wait forever.
  const {configured} = await initServerConfig(() => {});
  await configured;
});
