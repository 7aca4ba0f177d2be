export const profileTables = [
  `-- What a master says of themselves. Others read a new text once it has been looked at.
  CREATE TABLE masterProfile (
    userId INTEGER PRIMARY KEY REFERENCES user,
    profile TEXT NOT NULL DEFAULT '',
    proposed TEXT NOT NULL DEFAULT '',
    -- Of the proposed text: 1 waits, 2 rejected, 3 passed
    examineStatus INTEGER NOT NULL DEFAULT 3,
    -- The year in which they began.
    since INTEGER
  ) STRICT;

  -- The categories of questions that a master wants to be asked about.
  CREATE TABLE goodType (
    userId INTEGER NOT NULL REFERENCES user,
    type1 INTEGER NOT NULL,
    PRIMARY KEY (userId, type1)
  ) STRICT, WITHOUT ROWID;

  CREATE TABLE accusation (
    id INTEGER PRIMARY KEY AUTOINCREMENT,
    userId INTEGER NOT NULL REFERENCES user,
    -- Whom it is about, where the service knows that by itself.
    reportedId INTEGER REFERENCES user,
    paipanId INTEGER NOT NULL,
    replyId INTEGER NOT NULL,
    replyType INTEGER NOT NULL,
    content TEXT NOT NULL,
    reasons TEXT NOT NULL,
    cause TEXT NOT NULL,
    at INTEGER NOT NULL,
    answer TEXT
  ) STRICT;
  CREATE INDEX openAccusations ON accusation (id) WHERE answer IS NULL`,

  `-- Changes of somebody's name, but for the first.
  CREATE TABLE renaming (
    id INTEGER PRIMARY KEY AUTOINCREMENT,
    userId INTEGER NOT NULL REFERENCES user,
    isPaid INTEGER NOT NULL,
    at INTEGER NOT NULL
  ) STRICT;
  CREATE INDEX renamingsOfUser ON renaming (userId, at)`,

  `-- When each was written last: an application that the desk passes later may be older.
  ALTER TABLE masterProfile ADD COLUMN writtenAt INTEGER NOT NULL DEFAULT 0;
  ALTER TABLE masterProfile ADD COLUMN sinceAt INTEGER NOT NULL DEFAULT 0;
  ALTER TABLE masterProfile ADD COLUMN typesAt INTEGER NOT NULL DEFAULT 0`,

  'CREATE INDEX reportsOfUser ON accusation (reportedId)',

  // The desk counts what waits every few minutes.
  'CREATE INDEX openProfiles ON masterProfile (writtenAt) WHERE examineStatus = 1',

  `-- Reports had copies of what they are about. The desk reads it where it stands. The keys of what they have cost name it, too.
  UPDATE OR IGNORE honesty SET key = 'reported ' || userId || ' ' || paipanId || ' 0 ' FROM
      (SELECT DISTINCT reportedId, paipanId, content FROM accusation WHERE replyId = 0 AND paipanId > 0)
    WHERE userId = reportedId AND key = 'reported ' || userId || ' ' || paipanId || ' 0 ' || content;
  UPDATE accusation SET content = ''
    WHERE reportedId IS NOT NULL AND iif(replyId > 0, replyType IN (2, 3, 4, 5, 6, 10, 11, 12), paipanId > 0)`,

  `-- The text before the present one, which comes back when that is taken down.
  ALTER TABLE masterProfile ADD COLUMN former TEXT NOT NULL DEFAULT ''`,

  `-- The desk decides on reports of one thing at once, by the number of the first. All decisions on it that say the same had been one.
  ALTER TABLE accusation ADD COLUMN decision INTEGER;
  UPDATE accusation SET decision = first FROM (
      SELECT id AS each, min(id) OVER (PARTITION BY substr(answer, 1, 5),
        reportedId, paipanId, replyType, replyId, iif(replyId > 0, '', content)) AS first FROM accusation)
    WHERE id = each;
  DROP INDEX openAccusations;
  CREATE INDEX openAccusations ON accusation (decision) WHERE answer IS NULL;
  CREATE INDEX decisions ON accusation (decision);
  UPDATE OR IGNORE honesty SET key = 'reported ' || decision FROM accusation
    WHERE accusation.id = decision AND answer NOT GLOB 'dismiss*' AND honesty.userId = reportedId AND key =
      'reported ' || reportedId || ' ' || paipanId || ' ' || replyType || ' ' || iif(replyId > 0, replyId, content)`,

  `-- Whether the desk, or its writer, had taken it away before, and the person's name and picture.
  ALTER TABLE accusation ADD COLUMN wasGone INTEGER NOT NULL DEFAULT 0;
  ALTER TABLE accusation ADD COLUMN wasHidden INTEGER NOT NULL DEFAULT 0`,
];
