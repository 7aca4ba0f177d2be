import {closeWithin} from '../../ground/desk/index.ts';
import {TO_EMPTY} from './forgetting.ts';
import {picturesWithin} from './removing.ts';

/**
 * A chart keeps what was cast, never the chart itself: it is cast anew whenever somebody reads it. Every type of chart stands
 * in this table; `input` and `qigua` are read by type.
 */
export const chartTables = [
  `CREATE TABLE chart (
    id INTEGER PRIMARY KEY AUTOINCREMENT,
    userId INTEGER NOT NULL REFERENCES user,
    paiPanTypeId INTEGER NOT NULL,
    chatRoomId INTEGER NOT NULL DEFAULT 0,
    castId TEXT NOT NULL,
    copyOf INTEGER REFERENCES chart,
    qigua INTEGER NOT NULL,
    input TEXT NOT NULL,
    theTime TEXT NOT NULL,
    desc TEXT NOT NULL,
    myDescribe TEXT NOT NULL,
    type1 INTEGER NOT NULL,
    type2 INTEGER NOT NULL,
    name TEXT NOT NULL,
    sex INTEGER NOT NULL,
    age INTEGER NOT NULL,
    profession TEXT NOT NULL,
    saveTime INTEGER NOT NULL,
    paipanState INTEGER NOT NULL DEFAULT 0,
    paipantype INTEGER NOT NULL DEFAULT 1,
    releaseMode INTEGER NOT NULL DEFAULT 0,
    priceMode INTEGER NOT NULL DEFAULT 0,
    priceLevel INTEGER NOT NULL DEFAULT 0,
    offerAmount INTEGER NOT NULL DEFAULT 0,
    offerStartTime INTEGER,
    offerStopTime INTEGER
  ) STRICT;
  -- The app takes a chart id of 1 and less for none.
  INSERT INTO sqlite_sequence VALUES ('chart', 999);
  -- One cast is one chart, however often its saving is asked for. A deleted one may be saved again.
  CREATE UNIQUE INDEX chartOfCast ON chart (userId, castId) WHERE paipanState = 0;
  CREATE INDEX chartOfUser ON chart (userId, saveTime);
  CREATE INDEX chartOnOffer ON chart (offerStopTime) WHERE paipantype = 0;

  CREATE TABLE chartAttention (
    userId INTEGER NOT NULL REFERENCES user,
    chartId INTEGER NOT NULL REFERENCES chart,
    at INTEGER NOT NULL,
    PRIMARY KEY (userId, chartId)
  ) STRICT, WITHOUT ROWID;

  -- Questions that a master doesn't want to see in the offer hall.
  CREATE TABLE offerExclusion (
    userId INTEGER NOT NULL REFERENCES user,
    chartId INTEGER NOT NULL REFERENCES chart,
    at INTEGER NOT NULL,
    PRIMARY KEY (userId, chartId)
  ) STRICT, WITHOUT ROWID;

  -- Charts that came from a guided question.
  CREATE TABLE quiCeLog (
    chartId INTEGER PRIMARY KEY REFERENCES chart,
    at INTEGER NOT NULL
  ) STRICT;

  CREATE TABLE receiveSwitch (
    userId INTEGER PRIMARY KEY REFERENCES user,
    isOn INTEGER NOT NULL
  ) STRICT`,

  'CREATE INDEX chartCopies ON chart (copyOf) WHERE copyOf IS NOT NULL',

  `-- Stands in the links that the owner has shared.
  ALTER TABLE chart ADD COLUMN shareKey TEXT;

  -- Who has come to an unpublished chart through such a link.
  CREATE TABLE chartReader (
    chartId INTEGER NOT NULL REFERENCES chart,
    userId INTEGER NOT NULL REFERENCES user,
    PRIMARY KEY (chartId, userId)
  ) STRICT, WITHOUT ROWID`,

  `-- Cast by somebody for whom the hour from 23:00 on still belongs to the ending day. Charts of births keep that in their input.
  ALTER TABLE chart ADD COLUMN isLateZi INTEGER NOT NULL DEFAULT 0`,
  'CREATE INDEX quiCeLogAge ON quiCeLog (at)',

  `-- What owners have pressed when their chart asked whether all is well. Nobody else may ever read it.
  CREATE TABLE chartNeed (
    chartId INTEGER PRIMARY KEY REFERENCES chart,
    need TEXT NOT NULL,
    -- How far they have gone on to the chart.
    onward INTEGER NOT NULL
  ) STRICT`,
  `CREATE INDEX deletedCharts ON chart (id) WHERE ${TO_EMPTY}`,
  `-- Who has bought something below the chart, and keeps it when its owner takes the chart back.
  ALTER TABLE chartReader ADD COLUMN hasBought INTEGER NOT NULL DEFAULT 0`,
  closeWithin('chart', picturesWithin),
  'ALTER TABLE chartNeed DROP COLUMN onward',
  `-- Removed questions had become plain charts, and stay what they are from now on.
  ALTER TABLE chart ADD COLUMN isRemoved INTEGER NOT NULL DEFAULT 0;
  UPDATE chart SET isRemoved = 1, paipantype = coalesce(taken ->> '$[0].rows[0].paipantype', paipantype)
    FROM withheld WHERE withheld.name GLOB 'chart [0-9]*' AND chart.id = CAST(substr(withheld.name, 7) AS INTEGER);
  UPDATE withheld SET taken = json_remove(json_set(taken, '$[0].rows[0].isRemoved', 0), '$[0].rows[0].paipantype')
    WHERE name GLOB 'chart [0-9]*' AND taken <> '[]'`,
];
