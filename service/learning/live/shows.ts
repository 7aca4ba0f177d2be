import {forWriter, type Kind, NAMED} from '../../ground/shown.ts';
import {LiveState} from './rooms.ts';

/** By the number of its anchor. */
const room: Kind = {
  sql: `SELECT userId AS id, userId, title AS content FROM liveRoom
    WHERE userId ${NAMED} AND state <> ${LiveState.BANNED}`,
};

export const shownRooms: Record<string, Kind> = {
  live: room,
  livePaper: room,
  liveReport: {sql: `SELECT id, userId, content FROM liveReport WHERE id ${NAMED}`, wordsFor: forWriter},
};
