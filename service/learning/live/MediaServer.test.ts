import {createServer} from 'node:http';
import type {AddressInfo} from 'node:net';
import {expect, onTestFinished, test} from 'vitest';
import {MediaServer} from './MediaServer.ts';

test('a media server of the operator’s takes broadcasts over, and ends them with us', async () => {
  const asked: string[] = [];
  const server = createServer((request, response) => {
    asked.push(`${request.method} ${request.url}`);
    const isRefused = request.url!.includes('live-6');
    response.writeHead(isRefused ? 500 : 201, {Location: '/resource/1'}).end('answer');
  });
  await new Promise<void>(resolve => server.listen(0, resolve));
  const address = `http://localhost:${(server.address() as AddressInfo).port}/{room}/{protocol}`;
  const heard: unknown[] = [];
  let isThere = true;
  const onRoom = (...news: unknown[]) => void heard.push(news);
  const media = new MediaServer(address, {onRoom, onLeft() {}}, () => isThere);
  onTestFinished(async () => {
    await media.close();
    server.close();
  });

  const {id, sdp} = await media.connect('5', 'offer', true);
  expect([sdp, heard]).toEqual(['answer', [['5', true]]]);
  await media.connect('5', 'offer', false);
  await expect(media.connect('6', 'offer', true)).rejects.toThrow('500');
  // It says nothing when pictures stop.
  isThere = false;
  await expect
    .poll(() => heard)
    .toEqual([
      ['5', true],
      ['5', false],
    ]);
  media.end(id);
  await expect
    .poll(() => asked)
    .toEqual(['POST /live-5/whip', 'POST /live-5/whep', 'POST /live-6/whip', 'DELETE /resource/1']);
});
