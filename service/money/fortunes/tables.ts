import {OF_THE_LEFT} from '../../ground/account/index.ts';

export const fortuneTables = [
  `-- What a report is read from. Like charts they are worked out anew whenever somebody reads them.
  CREATE TABLE fortune (
    id INTEGER PRIMARY KEY AUTOINCREMENT,
    userId INTEGER NOT NULL REFERENCES user,
    kind TEXT NOT NULL,
    -- The cast of the four pillars.
    birth TEXT NOT NULL,
    -- The year, name or number that it is about.
    about TEXT NOT NULL,
    -- When it was paid, or taken for nothing as a member may.
    openedAt INTEGER,
    isFree INTEGER NOT NULL DEFAULT 0
  ) STRICT;
  CREATE INDEX fortunesOfUser ON fortune (userId, openedAt);`,
  `DELETE FROM fortune WHERE ${OF_THE_LEFT}`,

  // Until now they led to the report as soon as they were paid for.
  `ALTER TABLE fortune ADD COLUMN readAt INTEGER;
  UPDATE fortune SET readAt = openedAt`,
];
