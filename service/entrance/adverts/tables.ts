export const advertTables = [
  `CREATE TABLE advert (
    id INTEGER PRIMARY KEY AUTOINCREMENT,
    name TEXT NOT NULL,
    placeCode INTEGER NOT NULL,
    weight INTEGER NOT NULL DEFAULT 1,
    -- 0 everybody, 1 masters, 2 everybody else
    userType INTEGER NOT NULL DEFAULT 0,
    pageName TEXT NOT NULL DEFAULT '',
    pageData TEXT NOT NULL DEFAULT '{}',
    picture BLOB NOT NULL,
    ext TEXT NOT NULL,
    md5 TEXT NOT NULL,
    at INTEGER NOT NULL
  ) STRICT;

  -- How often an advert (0) or a notice that popped up (1) was shown and pressed, and what came of it.
  CREATE TABLE advertCount (
    advType INTEGER NOT NULL,
    businessUniqueKey INTEGER NOT NULL,
    shown INTEGER NOT NULL DEFAULT 0,
    clicked INTEGER NOT NULL DEFAULT 0,
    cast INTEGER NOT NULL DEFAULT 0,
    offered INTEGER NOT NULL DEFAULT 0,
    PRIMARY KEY (advType, businessUniqueKey)
  ) STRICT, WITHOUT ROWID`,
];
