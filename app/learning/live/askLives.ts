import {ask} from '../../ground/network/ask.ts';
import type {Reply} from '../../ground/network/contract.ts';

export type Live = Reply<'liveRoom', 'selectLiveRoomList'>['rooms'][number];

const SIZE = 50;

/** All rooms that are live now. */
export async function askLives() {
  const all: Live[] = [];
  for (let page = 1; ; page++) {
    const {rooms} = await ask('liveRoom', 'selectLiveRoomList', {page, size: SIZE});
    // The order may change between two pages.
    all.push(...rooms.filter(({id}) => !all.some(room => room.id === id)));
    if (rooms.length < SIZE) return all;
  }
}
