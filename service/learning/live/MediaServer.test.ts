import {once} from 'node:events';
import {createServer} from 'node:http';
import type {AddressInfo} from 'node:net';
import {text} from 'node:stream/consumers';
import {expect, onTestFinished, test} from 'vitest';
import {publish} from './camera.fixture.ts';
import {MediaServer} from './MediaServer.ts';
import {Relay} from './Relay.ts';

test('with a media server of the operator’s a room is live while its pictures arrive there', async () => {
  const relay = new Relay({onRoom() {}, onLeft() {}}, undefined, 1);
  const live = new Set<string>();
  const asked: string[] = [];
  const server = createServer(async (request, response) => {
    asked.push(`${request.method} ${request.headers.authorization}`);
    const [, room, protocol] = request.url!.split('/');
    if (request.method === 'DELETE') return void response.end();
    if (protocol === 'whep' && !live.has(room)) return void response.writeHead(404).end();
    const {id, sdp} = await relay.connect(room.replace('live-', ''), await text(request), protocol === 'whip');
    live.add(room);
    response.writeHead(201, {Location: `/resource/${id}`, Link: '<turn:turn.example>; rel="ice-server"'}).end(sdp);
  });
  server.listen(0);
  await once(server, 'listening');
  const heard: boolean[] = [];
  const media = new MediaServer(
    `http://localhost:${(server.address() as AddressInfo).port}/{room}/{protocol}`,
    {onRoom: (_, isLive) => void heard.push(isLive), onLeft() {}},
    'secret',
  );
  // Stands in for us: phones bring their offers here.
  let id = '';
  const front = createServer(async (request, response) => {
    const answer = await media.connect('5', await text(request), true);
    id = answer.id;
    expect(answer.links).toContain('turn.example');
    response.writeHead(201).end(answer.sdp);
  });
  front.listen(0);
  await once(front, 'listening');
  onTestFinished(async () => {
    await media.close();
    await relay.close();
    for (const each of [server, front]) each.close();
  });

  const camera = await publish(`http://localhost:${(front.address() as AddressInfo).port}`, 5, '');
  await expect.poll(() => heard).toEqual([true]);
  // Its network fails, and nobody tells us.
  await camera.vanish();
  await expect.poll(() => heard).toEqual([true, false]);
  media.end(id);
  await expect.poll(() => asked.at(-1)).toBe('DELETE Bearer secret');
});
