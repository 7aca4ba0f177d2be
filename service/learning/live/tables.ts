import type {Step} from '../../ground/migrate.ts';
import {removeTitles} from './removing.ts';
import {LiveState, type Room} from './rooms.ts';

export const liveTables: readonly Step[] = [
  `CREATE TABLE liveRoom (
    id INTEGER PRIMARY KEY AUTOINCREMENT,
    userId INTEGER NOT NULL UNIQUE REFERENCES user,
    forumId INTEGER NOT NULL DEFAULT -1,
    title TEXT NOT NULL DEFAULT '',
    coverImg TEXT NOT NULL DEFAULT '',
    -- In coins; -1 until one is chosen.
    price INTEGER NOT NULL DEFAULT -1,
    orientation INTEGER NOT NULL DEFAULT 0,
    liveType INTEGER NOT NULL DEFAULT 1,
    state INTEGER NOT NULL DEFAULT 0,
    -- The broadcast that runs, or waits for its first picture.
    recordId INTEGER REFERENCES liveRecord,
    -- The document that goes with it.
    paperId INTEGER REFERENCES file,
    pages INTEGER NOT NULL DEFAULT 0,
    -- The page that viewers see, from 1.
    page INTEGER NOT NULL DEFAULT 0,
    isCameraOff INTEGER NOT NULL DEFAULT 0,
    -- Until when a lost broadcast is waited for.
    lostUntil INTEGER
  ) STRICT;
  CREATE INDEX liveRoomsByState ON liveRoom (state, id);

  CREATE TABLE liveRecord (
    id INTEGER PRIMARY KEY AUTOINCREMENT,
    roomId INTEGER NOT NULL REFERENCES liveRoom,
    userId INTEGER NOT NULL REFERENCES user,
    forumId INTEGER NOT NULL,
    title TEXT NOT NULL,
    coverImg TEXT NOT NULL,
    price INTEGER NOT NULL,
    maxViews INTEGER NOT NULL DEFAULT 0,
    -- From the first picture on.
    startTime INTEGER,
    stopTime INTEGER
  ) STRICT;
  CREATE INDEX liveRecordsByEnd ON liveRecord (stopTime, id);
  CREATE INDEX liveRecordsOfUser ON liveRecord (userId);

  CREATE TABLE liveViewer (
    recordId INTEGER NOT NULL REFERENCES liveRecord,
    userId INTEGER NOT NULL REFERENCES user,
    PRIMARY KEY (recordId, userId)
  ) STRICT, WITHOUT ROWID;
  CREATE INDEX liveWatchedByUser ON liveViewer (userId);

  CREATE TABLE liveBarrage (
    id INTEGER PRIMARY KEY AUTOINCREMENT,
    recordId INTEGER NOT NULL REFERENCES liveRecord,
    userId INTEGER NOT NULL REFERENCES user,
    content TEXT NOT NULL,
    at INTEGER NOT NULL
  ) STRICT;
  CREATE INDEX liveBarrageOfRecord ON liveBarrage (recordId, userId);
  CREATE INDEX liveBarrageOfUser ON liveBarrage (userId);

  CREATE TABLE liveBan (
    recordId INTEGER NOT NULL REFERENCES liveRecord,
    userId INTEGER NOT NULL REFERENCES user,
    status INTEGER NOT NULL,
    reason TEXT NOT NULL,
    -- Without one until the broadcast ends.
    until INTEGER,
    PRIMARY KEY (recordId, userId)
  ) STRICT, WITHOUT ROWID;
  CREATE INDEX liveBansOfUser ON liveBan (userId);

  CREATE TABLE liveReport (
    id INTEGER PRIMARY KEY AUTOINCREMENT,
    userId INTEGER NOT NULL REFERENCES user,
    roomId INTEGER NOT NULL REFERENCES liveRoom,
    recordId INTEGER REFERENCES liveRecord,
    -- Whose line of the chat it is about; none where it is about the broadcast.
    writerId INTEGER REFERENCES user,
    reasons TEXT NOT NULL,
    content TEXT NOT NULL,
    at INTEGER NOT NULL
  ) STRICT;
  CREATE INDEX liveReportsOfUser ON liveReport (userId)`,
  'CREATE INDEX liveRecordsOfRoom ON liveRecord (roomId)',
  // Who has paid for a broadcast. Like other sales it outlasts the broadcast, which goes with the account of its anchor.
  `CREATE TABLE liveTicket (
    orderId INTEGER PRIMARY KEY REFERENCES payOrder,
    recordId INTEGER NOT NULL,
    userId INTEGER NOT NULL REFERENCES user,
    -- What its anchor gets, in tenths of a coin.
    share INTEGER NOT NULL,
    at INTEGER NOT NULL,
    returnedAt INTEGER
  ) STRICT;
  CREATE UNIQUE INDEX liveAdmission ON liveTicket (recordId, userId) WHERE returnedAt IS NULL;
  CREATE INDEX liveTicketsOfRecord ON liveTicket (recordId, share)`,
  // When its buyer first got the picture.
  'ALTER TABLE liveTicket ADD COLUMN seenAt INTEGER',
  // When a broadcast that has broken off had its last picture.
  'ALTER TABLE liveRoom ADD COLUMN lostAt INTEGER',
  db => {
    for (const room of db.all<Room>('SELECT * FROM liveRoom WHERE state = ?', LiveState.BANNED)) removeTitles(db, room);
  },
  `-- Whoever gives the room back returns the points of all its broadcasts since then.
  ALTER TABLE liveRoom ADD COLUMN bannedAt INTEGER NOT NULL DEFAULT 0;
  UPDATE liveRoom SET bannedAt = coalesce(
    (SELECT max(at) FROM honesty WHERE honesty.userId = liveRoom.userId AND key GLOB 'live * '), 0)`,
];
