export const taskTables = [
  `-- What was got for doing a task; once a day or week, by the task's cycle.
  CREATE TABLE taskReward (
    userId INTEGER NOT NULL REFERENCES user,
    taskId INTEGER NOT NULL,
    -- The first day of the cycle, as "2026-12-23".
    period TEXT NOT NULL,
    points INTEGER NOT NULL,
    at INTEGER NOT NULL,
    PRIMARY KEY (userId, taskId, period)
  ) STRICT, WITHOUT ROWID;
  CREATE INDEX rewardsOfUser ON taskReward (userId, at);

  -- Who has none yet stands at the beginning of their level.
  CREATE TABLE circleExperience (
    userId INTEGER PRIMARY KEY REFERENCES user,
    points INTEGER NOT NULL
  ) STRICT;

  CREATE TABLE circleReading (
    userId INTEGER NOT NULL REFERENCES user,
    day TEXT NOT NULL,
    seconds INTEGER NOT NULL,
    -- When the phone told of it last.
    at INTEGER NOT NULL,
    PRIMARY KEY (userId, day)
  ) STRICT, WITHOUT ROWID`,
  `-- Topics that somebody has sent to others; each counts once.
  CREATE TABLE circleShare (
    userId INTEGER NOT NULL REFERENCES user,
    topicId INTEGER NOT NULL,
    at INTEGER NOT NULL,
    PRIMARY KEY (userId, topicId)
  ) STRICT, WITHOUT ROWID`,
  'CREATE INDEX circleReadingAge ON circleReading (at)',
];
