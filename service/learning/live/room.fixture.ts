import {expect, onTestFinished} from 'vitest';
import {WebSocket} from 'ws';
import type {testService} from '../../testing/service.ts';
import type {LiveNews} from './news.ts';

const about = {title: '六冲卦', forumId: 12502, price: 0, coverImg: 'kept'};

/** What anchors and viewers do in live rooms, but for their pictures. */
export function liveRooms({
  db,
  host,
  as,
  hashOf,
}: Pick<Awaited<ReturnType<typeof testService>>, 'db' | 'host' | 'as' | 'hashOf'>) {
  /** A room that is ready to broadcast. */
  async function run(who: number, price = 0) {
    const {room} = await as(who, 'liveRoom/getRoomByUserId');
    db.update('liveRoom', room.id, {coverImg: '/course/1.webp'});
    const {data} = await as(who, 'liveRoom/run', {...about, price, roomId: room.id});
    return {roomId: room.id as number, recordId: data as number};
  }

  /** A phone in the room, and what it hears there. */
  async function enter(who: number, roomId: number) {
    const socket = new WebSocket(`${host.replace('http', 'ws')}/websocket`);
    const heard: LiveNews[] = [];
    socket.on('message', message => {
      const {item} = JSON.parse(String(message));
      if (item?.pageName === 'live') heard.push(item);
    });
    await new Promise(resolve => socket.once('open', resolve));
    const beat = new Promise(resolve => socket.once('message', resolve));
    socket.send(`bbsUserHash=${hashOf(who)}`);
    await beat;
    onTestFinished(() => socket.terminate());
    const reply = await as(who, 'liveRoom/getActiveRoom', {roomId});
    const lines = () =>
      heard
        .flatMap(news => (news.kind === 'barrage' ? news.messages : []))
        .map(({type, sendUser, content, desc}) => [type, sendUser.nickName, content || desc].join(' ').trim());
    return {reply, heard, lines};
  }

  const stateOf = (roomId: number) =>
    db.get<{state: number; lostUntil: number | null}>('SELECT state, lostUntil FROM liveRoom WHERE id = ?', roomId)!;
  const isLive = (roomId: number) => expect.poll(() => stateOf(roomId).state).toBe(1);
  return {run, enter, stateOf, isLive};
}
