export const campaignTables = [
  `CREATE TABLE campaign (
    id INTEGER PRIMARY KEY AUTOINCREMENT,
    name TEXT NOT NULL,
    image TEXT NOT NULL,
    type TEXT NOT NULL CHECK (type IN ('TOPIC', 'VIDEO')),
    -- 2 not started, 3 in progress, 4 ended
    state INTEGER NOT NULL,
    "group" INTEGER NOT NULL DEFAULT 0,
    range INTEGER NOT NULL DEFAULT 0,
    minDate INTEGER,
    maxDate INTEGER,
    minLength INTEGER NOT NULL DEFAULT 0,
    maxLength INTEGER NOT NULL DEFAULT 0,
    videoType INTEGER NOT NULL DEFAULT 0,
    forum TEXT NOT NULL DEFAULT '',
    startTime INTEGER NOT NULL,
    endTime INTEGER NOT NULL,
    content TEXT NOT NULL DEFAULT ''
  ) STRICT;
  CREATE INDEX campaignByType ON campaign (type, state, startTime);

  -- A contribution that takes part, as its author's statistics show it.
  CREATE TABLE campaignTopic (
    campaignId INTEGER NOT NULL REFERENCES campaign,
    topicId INTEGER NOT NULL,
    userId INTEGER NOT NULL REFERENCES user,
    topicTitle TEXT NOT NULL,
    forumName TEXT NOT NULL DEFAULT '',
    topicTime INTEGER NOT NULL,
    cover TEXT NOT NULL DEFAULT '',
    -- Tenths of a yuan
    price INTEGER NOT NULL DEFAULT 0,
    totalView INTEGER NOT NULL DEFAULT 0,
    totalUp INTEGER NOT NULL DEFAULT 0,
    totalShare INTEGER NOT NULL DEFAULT 0,
    totalCollect INTEGER NOT NULL DEFAULT 0,
    totalEffectiveView INTEGER NOT NULL DEFAULT 0,
    -- Hundredths of a 易币
    income INTEGER NOT NULL DEFAULT 0,
    PRIMARY KEY (campaignId, topicId)
  ) STRICT, WITHOUT ROWID;
  CREATE INDEX campaignTopicOfUser ON campaignTopic (userId, campaignId, topicTime);

  -- What a campaign pays for.
  CREATE TABLE campaignReward (
    id INTEGER PRIMARY KEY AUTOINCREMENT,
    campaignId INTEGER NOT NULL REFERENCES campaign,
    operationType TEXT NOT NULL CHECK (operationType IN ('UP', 'COLLECT', 'SHARE', 'EFFECTIVE_VIEW')),
    -- Hundredths of a 易币
    income INTEGER NOT NULL
  ) STRICT;

  -- Somebody counts once, however often they like, share or watch.
  CREATE TABLE campaignRewardCount (
    rewardId INTEGER NOT NULL REFERENCES campaignReward,
    topicId INTEGER NOT NULL,
    userId INTEGER NOT NULL REFERENCES user,
    at INTEGER NOT NULL,
    PRIMARY KEY (rewardId, topicId, userId)
  ) STRICT, WITHOUT ROWID;`,
  `-- Its dates say how far a campaign is. Once it runs, whatever was contributed before and fits takes part.
  DROP INDEX campaignByType;
  ALTER TABLE campaign DROP COLUMN state;
  ALTER TABLE campaign ADD COLUMN isOpened INTEGER NOT NULL DEFAULT 0;
  CREATE INDEX campaignByType ON campaign (type, startTime);

  -- Titles and figures are those of the contributions themselves. Earlier ones had none behind them.
  DELETE FROM campaignRewardCount;
  DROP TABLE campaignTopic;
  CREATE TABLE campaignTopic (
    campaignId INTEGER NOT NULL REFERENCES campaign,
    topicId INTEGER NOT NULL,
    userId INTEGER NOT NULL REFERENCES user,
    topicTime INTEGER NOT NULL,
    totalEffectiveView INTEGER NOT NULL DEFAULT 0,
    -- Hundredths of a 易币
    income INTEGER NOT NULL DEFAULT 0,
    PRIMARY KEY (campaignId, topicId)
  ) STRICT, WITHOUT ROWID;
  CREATE INDEX campaignTopicOfUser ON campaignTopic (userId, campaignId, topicTime);

  -- The part of somebody's income that is in their purse already.
  CREATE TABLE campaignPaid (
    campaignId INTEGER NOT NULL REFERENCES campaign,
    userId INTEGER NOT NULL REFERENCES user,
    income INTEGER NOT NULL,
    PRIMARY KEY (campaignId, userId)
  ) STRICT, WITHOUT ROWID`,
  `-- The last of the earlier contributions that has been looked at.
  ALTER TABLE campaign ADD COLUMN readUpTo INTEGER NOT NULL DEFAULT 0`,
];
