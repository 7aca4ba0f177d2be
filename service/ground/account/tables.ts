/**
 * Builds and then reshapes the tables for people and how they log in, as SQL steps whose order
 * matters: an entry counts on the schema that earlier ones left, as when `loginCode` is dropped
 * and made anew per device. Some entries also need the `session`, `account` and `transfer` tables
 * and the SQL function `keyedDigest` to exist already. Coins move out of `user`: with a `point4`
 * of 250, user 1000 gets the balance 250 under `user:1000`, `house` falls by 250, and a transfer
 * records it before the column goes. From the last entry on, triggers on `session` keep
 * `standing.seenAt` current.
 */
export const accountTables = [
  `CREATE TABLE user (
    id INTEGER PRIMARY KEY AUTOINCREMENT,
    userName TEXT UNIQUE COLLATE NOCASE,
    phoneNum TEXT UNIQUE,
    email TEXT UNIQUE COLLATE NOCASE,
    emailTime INTEGER,
    passwordHash TEXT,
    nickName TEXT NOT NULL,
    avatar TEXT NOT NULL DEFAULT '',
    gender INTEGER,
    birthday TEXT NOT NULL DEFAULT '',
    biography TEXT NOT NULL DEFAULT '',
    userProfile TEXT NOT NULL DEFAULT '',
    point4 INTEGER NOT NULL DEFAULT 0,
    realNameStatus INTEGER NOT NULL DEFAULT 0,
    groupIds TEXT NOT NULL DEFAULT '[]',
    createdAt INTEGER NOT NULL
  ) STRICT;
  -- Ids of 1 and below stand for guests; people's ids start at 1000.
  INSERT INTO sqlite_sequence VALUES ('user', 999);

  CREATE TABLE thirdAccount (
    platform INTEGER NOT NULL,
    thirdId TEXT NOT NULL,
    userId INTEGER NOT NULL REFERENCES user,
    PRIMARY KEY (platform, thirdId),
    UNIQUE (userId, platform)
  ) STRICT, WITHOUT ROWID;

  -- How a user stands in the community.
  CREATE TABLE standing (
    userId INTEGER PRIMARY KEY REFERENCES user,
    masterLevel INTEGER,
    zyCircleLevel INTEGER,
    honestPoint INTEGER NOT NULL DEFAULT 100,
    isNewEnterState INTEGER NOT NULL DEFAULT 0,
    applyStatus INTEGER NOT NULL DEFAULT 0,
    accuracyRate REAL NOT NULL DEFAULT 0,
    bzAccuracyRate REAL NOT NULL DEFAULT 0,
    feedbackRate REAL NOT NULL DEFAULT 0,
    bzFeedbackRate REAL NOT NULL DEFAULT 0,
    fansSeenAt INTEGER NOT NULL DEFAULT 0
  ) STRICT;

  CREATE TABLE attention (
    userId INTEGER NOT NULL REFERENCES user,
    followedId INTEGER NOT NULL REFERENCES user,
    at INTEGER NOT NULL,
    PRIMARY KEY (userId, followedId)
  ) STRICT, WITHOUT ROWID;
  CREATE INDEX fansOfUser ON attention (followedId, at);

  CREATE TABLE blacklist (
    userId INTEGER NOT NULL REFERENCES user,
    blackId INTEGER NOT NULL REFERENCES user,
    PRIMARY KEY (userId, blackId)
  ) STRICT, WITHOUT ROWID;

  CREATE TABLE favourite (
    userId INTEGER NOT NULL REFERENCES user,
    relationId INTEGER NOT NULL,
    relationType INTEGER NOT NULL,
    PRIMARY KEY (userId, relationId, relationType)
  ) STRICT, WITHOUT ROWID;`,

  `-- A code is kept as a digest.
  CREATE TABLE loginCode (
    address TEXT PRIMARY KEY,
    salt TEXT NOT NULL,
    digest TEXT NOT NULL,
    tries INTEGER NOT NULL DEFAULT 0,
    sentAt INTEGER NOT NULL
  ) STRICT, WITHOUT ROWID;

  -- What has been tried lately, to know when it is too much.
  CREATE TABLE attempt (
    kind TEXT NOT NULL,
    subject TEXT NOT NULL,
    at INTEGER NOT NULL
  ) STRICT;
  CREATE INDEX attemptOfSubject ON attempt (kind, subject, at);
  CREATE INDEX attemptAge ON attempt (at);

  CREATE TABLE puzzle (
    device TEXT PRIMARY KEY,
    locationX INTEGER NOT NULL,
    at INTEGER NOT NULL
  ) STRICT, WITHOUT ROWID;`,

  `-- Which outside account somebody has just shown to be theirs, until they register with it.
  CREATE TABLE thirdTicket (
    digest TEXT PRIMARY KEY,
    platform INTEGER NOT NULL,
    thirdId TEXT NOT NULL,
    at INTEGER NOT NULL
  ) STRICT, WITHOUT ROWID;
  -- The outside account that the user came with.
  ALTER TABLE user ADD COLUMN thirdPartyId TEXT NOT NULL DEFAULT '';
  ALTER TABLE standing ADD COLUMN honestRestored INTEGER NOT NULL DEFAULT 0;`,

  `-- Each device has a code of its own, so that nobody can use up or replace what somebody else has asked for.
  DROP TABLE loginCode;
  CREATE TABLE loginCode (
    address TEXT NOT NULL,
    device TEXT NOT NULL,
    salt TEXT NOT NULL,
    digest TEXT NOT NULL,
    tries INTEGER NOT NULL DEFAULT 0,
    sentAt INTEGER NOT NULL,
    PRIMARY KEY (address, device)
  ) STRICT, WITHOUT ROWID;

  -- Where the account has been entered before.
  CREATE TABLE knownDevice (
    userId INTEGER NOT NULL REFERENCES user,
    device TEXT NOT NULL,
    PRIMARY KEY (userId, device)
  ) STRICT, WITHOUT ROWID;
  INSERT INTO knownDevice
    SELECT DISTINCT userId, device FROM session WHERE device <> '' AND userId IN (SELECT id FROM user);`,

  `-- Coins stand in the books.
    INSERT INTO account (name, balance) SELECT 'user:' || id, point4 FROM user WHERE point4 > 0;
    INSERT OR IGNORE INTO account (name) VALUES ('house');
    UPDATE account SET balance = balance - (SELECT coalesce(sum(point4), 0) FROM user) WHERE name = 'house';
    INSERT INTO transfer (key, fromAccount, toAccount, amount, fromKind, toKind, about, at)
      SELECT 'opening ' || id, 'house', 'user:' || id, point4, 99, 15, '{"desc":"期初余额"}', createdAt FROM user WHERE point4 > 0;
    ALTER TABLE user DROP COLUMN point4;`,

  'CREATE INDEX usersOfDevice ON knownDevice (device)',
  // Some subjects are phone numbers.
  'UPDATE attempt SET subject = keyedDigest(subject)',
  `-- A few among all who are here.
  CREATE INDEX masters ON standing (userId) WHERE masterLevel > 0;
  CREATE INDEX answerers ON standing (userId) WHERE isNewEnterState = 1`,
  // Authors see how many keep something of theirs.
  'CREATE INDEX keepersOf ON favourite (relationId, relationType)',
  `-- Whom the operator keeps out, until a time or for good.
  CREATE TABLE stoppedAccount (
    userId INTEGER PRIMARY KEY REFERENCES user,
    reason TEXT NOT NULL,
    until INTEGER,
    at INTEGER NOT NULL
  ) STRICT;
  CREATE INDEX usersByName ON user (nickName)`,
  `-- Faces on the servers of other platforms told those who looks at whom.
  UPDATE user SET avatar = '/avatar/' || id || '.png' WHERE avatar LIKE 'http%'`,
  `-- Numbers that have passed to somebody else, as digests. Their former owners still log in with them and a password.
  CREATE TABLE formerNumber (
    number TEXT NOT NULL,
    userId INTEGER NOT NULL REFERENCES user,
    PRIMARY KEY (number, userId)
  ) STRICT, WITHOUT ROWID;
  CREATE INDEX formerNumbersOfUser ON formerNumber (userId);
  -- When somebody was last here: a session that has ended says nothing any more.
  ALTER TABLE standing ADD COLUMN seenAt INTEGER NOT NULL DEFAULT 0;
  UPDATE standing SET seenAt = coalesce(
    (SELECT max(usedAt) FROM session WHERE session.userId = standing.userId),
    (SELECT createdAt FROM user WHERE id = standing.userId));
  CREATE TRIGGER userCame AFTER INSERT ON session BEGIN
    UPDATE standing SET seenAt = new.usedAt WHERE userId = new.userId;
  END;
  CREATE TRIGGER userIsHere AFTER UPDATE OF usedAt ON session BEGIN
    UPDATE standing SET seenAt = new.usedAt WHERE userId = new.userId;
  END`,
];
