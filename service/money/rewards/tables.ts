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
];
