export const noticeTables = [
  `CREATE TABLE notice (
    id INTEGER PRIMARY KEY AUTOINCREMENT,
    subject TEXT NOT NULL,
    content TEXT NOT NULL,
    -- Where a press leads: 0 to the notice itself, 1 to a page of the app, 2 to a web page
    jumpType INTEGER NOT NULL DEFAULT 0,
    jumpPath TEXT NOT NULL DEFAULT '',
    isPopup INTEGER NOT NULL DEFAULT 0,
    at INTEGER NOT NULL,
    popups INTEGER NOT NULL DEFAULT 0,
    clicks INTEGER NOT NULL DEFAULT 0
  ) STRICT;

  CREATE TABLE noticeRead (
    userId INTEGER NOT NULL REFERENCES user,
    noticeId INTEGER NOT NULL REFERENCES notice ON DELETE CASCADE,
    PRIMARY KEY (userId, noticeId)
  ) STRICT, WITHOUT ROWID`,

  `-- Shown with its words, also where it pops up.
  ALTER TABLE notice ADD COLUMN picture BLOB;
  ALTER TABLE notice ADD COLUMN ext TEXT;
  ALTER TABLE notice ADD COLUMN md5 TEXT`,
];
