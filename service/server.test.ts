import {afterAll, beforeAll, expect, test} from 'vitest';
import {type Service, startService} from './server.ts';

let service: Service;
beforeAll(async () => {
  service = await startService({port: 0, seed: false});
});
afterAll(() => service.stop());

async function post(body: string, path = '/', type = 'application/x-www-form-urlencoded;charset=UTF-8;') {
  const reply = await fetch(`http://localhost:${service.port}${path}`, {
    method: 'POST',
    headers: {'content-type': type},
    body,
  });
  return reply.json();
}

test.each([
  ['an unknown module', 'module=nothing&action=none'],
  ['a name that every object has', 'module=constructor&action=name'],
  ['an unknown action of a path', '', '/mail/none'],
  ['no module at all', ''],
  ['broken escapes', 'module=%E4%ZZ&action=%'],
  ['broken JSON', '{"module":', '/', 'application/json'],
])('%s is refused with a text', async (_, body, path?, type?) => {
  expect(await post(body, path, type)).toMatchObject({isSucc: -1, succText: expect.stringMatching(/./)});
});
