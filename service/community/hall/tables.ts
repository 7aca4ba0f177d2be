export const hallTables = [
  `-- Masters who take appointments, and when they have read what holds for them.
  CREATE TABLE appointSwitch (
    userId INTEGER PRIMARY KEY REFERENCES user,
    isOpen INTEGER NOT NULL DEFAULT 0,
    rulesReadAt INTEGER
  ) STRICT;

  -- Places that a master took and left unused, or gave back.
  CREATE TABLE placeLeft (
    chartId INTEGER NOT NULL REFERENCES chart,
    masterId INTEGER NOT NULL REFERENCES user,
    at INTEGER NOT NULL,
    PRIMARY KEY (chartId, masterId)
  ) STRICT, WITHOUT ROWID`,

  `-- Masters whom an asker would like to have among those who answer.
  CREATE TABLE masterInvite (
    chartId INTEGER NOT NULL REFERENCES chart,
    masterId INTEGER NOT NULL REFERENCES user,
    at INTEGER NOT NULL,
    PRIMARY KEY (chartId, masterId)
  ) STRICT, WITHOUT ROWID`,

  `-- The answer was removed, and others could have the place. As long as this stands it can be given back.
  ALTER TABLE placeLeft ADD COLUMN lostAnswerAt INTEGER;
  ALTER TABLE placeLeft ADD COLUMN isAppointed INTEGER NOT NULL DEFAULT 0`,
];
