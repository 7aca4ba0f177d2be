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
  `-- Who has been right most often, by what was asked about.
  CREATE INDEX bestAt ON figures (paiPanTypeId, type1, (accurate + 1.0) / (judged + 2)) WHERE accurate > 0`,
  `-- Whose answers, or whose words on the answers that they got, have to be counted anew. The triggers miss none, whoever writes.
  CREATE TABLE toCount (
    userId INTEGER NOT NULL REFERENCES user,
    isAsker INTEGER NOT NULL,
    PRIMARY KEY (userId, isAsker)
  ) STRICT, WITHOUT ROWID;
  INSERT INTO toCount SELECT userId, 0 FROM answer UNION SELECT userId, 1 FROM chart WHERE paipantype = 0;
  DELETE FROM counted WHERE what <> 'week';
  CREATE TRIGGER answerCounts AFTER INSERT ON answer BEGIN
    INSERT OR IGNORE INTO toCount SELECT new.userId, 0 UNION SELECT userId, 1 FROM chart WHERE id = new.chartId;
  END;
  CREATE TRIGGER remarkCounts AFTER INSERT ON remark WHEN new.answerId IS NOT NULL BEGIN
    INSERT OR IGNORE INTO toCount SELECT new.userId, 1 UNION SELECT userId, 0 FROM answer WHERE id = new.answerId;
  END;
  CREATE TRIGGER thanksCount AFTER INSERT ON subRemark WHEN new.isThanks = 1 BEGIN
    INSERT OR IGNORE INTO toCount VALUES (new.toUserId, 0);
  END`,
  `-- What was removed doesn't count meanwhile.
  CREATE TRIGGER removalCounts AFTER UPDATE OF isRemoved ON answer BEGIN
    INSERT OR IGNORE INTO toCount SELECT new.userId, 0 UNION SELECT userId, 1 FROM chart WHERE id = new.chartId;
  END;
  CREATE TRIGGER removedQuestionCounts AFTER UPDATE OF isRemoved ON chart BEGIN
    INSERT OR IGNORE INTO toCount VALUES (new.userId, 1);
  END;
  INSERT OR IGNORE INTO toCount SELECT answer.userId, 0 FROM answer WHERE isRemoved = 1`,
];
