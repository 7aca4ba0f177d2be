export const fileTables = [
  `CREATE TABLE file (
    id INTEGER PRIMARY KEY AUTOINCREMENT,
    userId INTEGER NOT NULL,
    -- Random: whoever knows it may see the file.
    name TEXT NOT NULL UNIQUE,
    business TEXT NOT NULL,
    ext TEXT NOT NULL,
    realName TEXT NOT NULL,
    size INTEGER NOT NULL,
    -- Of the file as it arrived: the phone that brings it again knows no other.
    md5 TEXT NOT NULL,
    width INTEGER,
    height INTEGER,
    -- The record that shows it, such as "feedback 5". What nothing uses goes after a day.
    usedBy TEXT,
    at INTEGER NOT NULL
  ) STRICT;
  CREATE INDEX filesOfUser ON file (userId, at);
  CREATE INDEX knownFiles ON file (userId, md5, size);
  CREATE INDEX unusedFiles ON file (at) WHERE usedBy IS NULL`,
  `-- Earlier versions kept files as they came.
  INSERT INTO job (kind, name, data, dueAt)
    SELECT 'keepAnew', '', json_object('after', 0, 'upTo', max(id)), 0 FROM file HAVING count(*) > 0`,
  'CREATE INDEX usedFiles ON file (usedBy) WHERE usedBy IS NOT NULL',
  `-- What was wrong with files that nobody keeps, for a day.
  CREATE TABLE refusedFile (
    id INTEGER PRIMARY KEY,
    userId INTEGER NOT NULL,
    md5 TEXT NOT NULL,
    size INTEGER NOT NULL,
    words TEXT NOT NULL,
    at INTEGER NOT NULL
  ) STRICT;
  CREATE INDEX refusedFilesOfUser ON refusedFile (userId, at);
  CREATE INDEX oldRefusedFiles ON refusedFile (at)`,
  // Its address is known to readers from whom it was taken.
  'ALTER TABLE file ADD COLUMN isTakenBack INTEGER NOT NULL DEFAULT 0',
  `-- Files to which no address leads.
  CREATE TABLE closedFile (
    fileId INTEGER NOT NULL REFERENCES file ON DELETE CASCADE,
    -- What was removed, such as "post 5", whose return opens the file again. Empty where it is closed for good.
    cause TEXT NOT NULL,
    PRIMARY KEY (fileId, cause)
  ) STRICT, WITHOUT ROWID;
  CREATE INDEX closedFiles ON closedFile (cause);
  INSERT INTO closedFile SELECT id, '' FROM file WHERE isTakenBack OR (usedBy IS NULL AND at = 0);
  ALTER TABLE file DROP COLUMN isTakenBack;
  INSERT OR IGNORE INTO closedFile SELECT file.id, withheld.name FROM withheld JOIN file ON usedBy = withheld.name`,
];
