export const rewardTables = [
  `-- Thanks for something that somebody wrote: coins, or gifts that its author turns into coins.
  CREATE TABLE reward (
    id INTEGER PRIMARY KEY AUTOINCREMENT,
    -- Such as 'answer 5'.
    target TEXT NOT NULL,
    fromId INTEGER NOT NULL REFERENCES user,
    -- Nobody, where the service itself was thanked.
    toId INTEGER REFERENCES user,
    -- In tenths of a coin; of gifts their worth.
    money INTEGER NOT NULL,
    giftId INTEGER NOT NULL DEFAULT 0,
    giftNum INTEGER NOT NULL DEFAULT 0,
    reason TEXT NOT NULL DEFAULT '',
    at INTEGER NOT NULL,
    exchangedAt INTEGER
  ) STRICT;
  CREATE INDEX rewardsOfTarget ON reward (target, id);
  CREATE INDEX rewardsOfReceiver ON reward (toId, id);`,

  `-- Whom it reached doesn't know whom it came from.
  ALTER TABLE reward ADD COLUMN isSecret INTEGER NOT NULL DEFAULT 0`,

  `-- Somebody who is often thanked has a hundred thousand rows, most of them turned in long ago.
  CREATE INDEX giversTo ON reward (toId, fromId);
  CREATE INDEX giftsOfReceiver ON reward (toId, id) WHERE giftNum > 0;
  CREATE INDEX heldGifts ON reward (toId, giftId, giftNum) WHERE giftNum > 0 AND exchangedAt IS NULL`,

  `-- Nobody but its receiver learns whom it came from.
  ALTER TABLE reward ADD COLUMN isPrivate INTEGER NOT NULL DEFAULT 0`,

  `-- How many people have thanked somebody. Known masters have tens of thousands of them, and stand below many questions.
  CREATE TABLE givers (
    userId INTEGER PRIMARY KEY REFERENCES user,
    n INTEGER NOT NULL
  ) STRICT;
  INSERT INTO givers SELECT toId, count(DISTINCT fromId) FROM reward WHERE toId IS NOT NULL GROUP BY toId;
  CREATE TRIGGER giverCounts AFTER INSERT ON reward
    WHEN new.toId IS NOT NULL
      AND NOT EXISTS (SELECT 1 FROM reward WHERE toId = new.toId AND fromId = new.fromId AND id <> new.id)
    BEGIN INSERT INTO givers VALUES (new.toId, 1) ON CONFLICT DO UPDATE SET n = n + 1; END`,
];
