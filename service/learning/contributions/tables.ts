import {AuditStatus} from '../courses/index.ts';

export const contributionTables = [
  `-- How a course came in that its author has sent. Those of the first community have none.
  CREATE TABLE contribution (
    courseId INTEGER PRIMARY KEY REFERENCES course,
    userId INTEGER NOT NULL REFERENCES user,
    -- By which the phone that sends it again finds the first one.
    key TEXT,
    isOriginal INTEGER NOT NULL,
    -- When its author wants it to appear; as soon as it has passed unless they say so.
    publishAt INTEGER,
    -- Into which album it goes then.
    albumId INTEGER REFERENCES album,
    submittedAt INTEGER NOT NULL,
    settledAt INTEGER,
    -- Why it was refused.
    reason TEXT NOT NULL DEFAULT '',
    UNIQUE (userId, key)
  ) STRICT;

  -- Files that are still to come. One that has come stays here until it has been read.
  CREATE TABLE awaitedFile (
    id INTEGER PRIMARY KEY AUTOINCREMENT,
    courseId INTEGER NOT NULL REFERENCES contribution,
    place INTEGER NOT NULL,
    -- "video" or "pdf".
    type TEXT NOT NULL,
    -- What the lesson is called, or the document.
    name TEXT NOT NULL,
    size INTEGER NOT NULL,
    fileId INTEGER REFERENCES file,
    UNIQUE (courseId, place, type)
  ) STRICT;

  -- An album is a course whose lessons are those of other courses.
  CREATE TABLE album (
    courseId INTEGER PRIMARY KEY REFERENCES course,
    userId INTEGER NOT NULL REFERENCES user,
    payType INTEGER NOT NULL,
    -- Tenths of what its videos cost together.
    price INTEGER NOT NULL,
    auditStatus INTEGER NOT NULL,
    reason TEXT NOT NULL DEFAULT '',
    submittedAt INTEGER NOT NULL
  ) STRICT;
  CREATE INDEX albumsOfUser ON album (userId, auditStatus);

  CREATE TABLE albumVideo (
    albumId INTEGER NOT NULL REFERENCES album,
    courseId INTEGER NOT NULL REFERENCES course,
    place INTEGER NOT NULL,
    PRIMARY KEY (albumId, courseId)
  ) STRICT, WITHOUT ROWID;
  CREATE INDEX albumsOfVideo ON albumVideo (courseId)`,

  // Albums were still sold with films that their author had deleted.
  `INSERT INTO job (kind, name, data, dueAt)
     SELECT DISTINCT 'albumChanges', CAST(albumId AS TEXT), json_object('albumId', albumId), 0
     FROM albumVideo JOIN course ON course.id = courseId WHERE auditStatus = ${AuditStatus.WITHDRAWN}`,
];
