export const judgementTables = [
  `-- What an answer says of one side of the asker's life.
  CREATE TABLE judgement (
    answerId INTEGER NOT NULL REFERENCES answer,
    aspect TEXT NOT NULL,
    assertion TEXT NOT NULL,
    inference TEXT NOT NULL,
    suggestion TEXT NOT NULL,
    PRIMARY KEY (answerId, aspect)
  ) STRICT, WITHOUT ROWID`,
];
