/** The promises of a published question that its chart doesn't hold: amount, level and end stand there. */
export const offerTables = [
  `CREATE TABLE offer (
    chartId INTEGER PRIMARY KEY REFERENCES chart,
    -- How many masters can answer; each of them earns the same part of the reward.
    places INTEGER NOT NULL,
    leastWords INTEGER NOT NULL,
    -- Stands above the others in the hall until then.
    topUntil INTEGER NOT NULL DEFAULT 0,
    -- Until then the asker chooses who may answer, and nobody sees the question in the hall.
    choiceEndsAt INTEGER NOT NULL DEFAULT 0,
    -- The rewards have been shared out.
    isSettled INTEGER NOT NULL DEFAULT 0
  ) STRICT;

  -- Masters who may answer: they have taken a place themselves, or the asker has appointed them.
  CREATE TABLE offerPlace (
    chartId INTEGER NOT NULL REFERENCES offer,
    masterId INTEGER NOT NULL REFERENCES user,
    isAppointed INTEGER NOT NULL DEFAULT 0,
    takenAt INTEGER NOT NULL,
    answeredAt INTEGER,
    PRIMARY KEY (chartId, masterId)
  ) STRICT, WITHOUT ROWID;
  CREATE INDEX placesOfMaster ON offerPlace (masterId, takenAt);

  INSERT INTO offer (chartId, places, leastWords, isSettled)
    SELECT id, 3, 50, offerStopTime <= unixepoch() * 1000 FROM chart WHERE paipantype = 0 AND offerStopTime IS NOT NULL;
  UPDATE chart SET releaseMode = 4 WHERE paipantype = 0 AND releaseMode = 1`,

  `-- In tenths, what the asker has paid: a coupon's part never comes back to them.
  ALTER TABLE offer ADD COLUMN paid INTEGER NOT NULL DEFAULT 0;
  UPDATE offer SET paid = (SELECT offerAmount * 10 FROM chart WHERE id = chartId);

  -- Masters whom an asker would like to answer and has told so; no chart is 0.
  CREATE TABLE masterNotice (
    chartId INTEGER NOT NULL,
    userId INTEGER NOT NULL REFERENCES user,
    masterId INTEGER NOT NULL REFERENCES user,
    at INTEGER NOT NULL,
    PRIMARY KEY (userId, masterId, chartId)
  ) STRICT, WITHOUT ROWID`,

  `-- How things turned out, told by the asker. Later ones are added below the first.
  CREATE TABLE unifyFb (
    id INTEGER PRIMARY KEY AUTOINCREMENT,
    chartId INTEGER NOT NULL REFERENCES chart,
    content TEXT NOT NULL,
    -- 3 it has shown, 2 it has yet to show
    isVerification INTEGER NOT NULL,
    verificationTime INTEGER,
    at INTEGER NOT NULL
  ) STRICT;
  CREATE INDEX feedbackOfChart ON unifyFb (chartId)`,

  `-- When the asker wants to be reminded that they haven't told yet how things turned out.
  CREATE TABLE feedbackReminder (
    chartId INTEGER PRIMARY KEY REFERENCES chart,
    at INTEGER NOT NULL
  ) STRICT`,
  `CREATE INDEX noticesOfChart ON masterNotice (chartId);
  CREATE INDEX noticesOfMaster ON masterNotice (masterId);
  CREATE INDEX answeredPlaces ON offerPlace (masterId, answeredAt)`,
];
