export const filmTables = [
  `CREATE TABLE film (
    id INTEGER PRIMARY KEY AUTOINCREMENT,
    -- Random: whoever knows it may see the preview.
    name TEXT NOT NULL UNIQUE,
    -- The feature that says who may watch it, such as "course".
    kind TEXT NOT NULL,
    ext TEXT NOT NULL,
    -- The file of a film that came with the service; others lie in the data folder.
    seeded TEXT,
    duration INTEGER NOT NULL,
    width INTEGER NOT NULL,
    height INTEGER NOT NULL,
    at INTEGER NOT NULL
  ) STRICT`,
];
