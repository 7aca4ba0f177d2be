const figures = `
    userId INTEGER NOT NULL REFERENCES user,
    paiPanTypeId INTEGER NOT NULL,
    -- What was asked about.
    type1 INTEGER NOT NULL,
    charts INTEGER NOT NULL,
    answers INTEGER NOT NULL,
    words INTEGER NOT NULL,
    -- Answers of which the asker has said that they came true, or that they didn't.
    judged INTEGER NOT NULL,
    accurate INTEGER NOT NULL,
    thanks INTEGER NOT NULL,
    PRIMARY KEY (userId, paiPanTypeId, type1)`;

export const rankingTables = [
  `-- How everybody's answers have turned out. Counted from the answers; nothing else writes here.
  CREATE TABLE figures (${figures}) STRICT, WITHOUT ROWID;

  -- What people had done before the service kept their answers.
  CREATE TABLE earlierFigures (${figures}) STRICT, WITHOUT ROWID;

  -- How far the answers, and what is said below them, have been counted.
  CREATE TABLE counted (what TEXT PRIMARY KEY, upTo INTEGER NOT NULL) STRICT, WITHOUT ROWID;

  CREATE TABLE ranking (
    rankType INTEGER NOT NULL,
    -- The Monday on which it was drawn up.
    week INTEGER NOT NULL,
    place INTEGER NOT NULL,
    userId INTEGER NOT NULL REFERENCES user,
    value REAL NOT NULL,
    PRIMARY KEY (rankType, week, place)
  ) STRICT, WITHOUT ROWID;
  CREATE INDEX placesOfUser ON ranking (userId, week)`,
];
