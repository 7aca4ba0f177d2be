/*
 * Holds the SQL that creates the tables for what authors send in and then corrects rows that stand
 * there already. A course that was sent in has a row in contribution, and the files it still waits
 * for hang on that row in awaitedFile. An album is keyed by the id of its own course and lists
 * other courses in albumVideo. The audit statuses are written into the text as numbers when the
 * module loads.
 */
import {AuditStatus} from '../courses/index.ts';

/**
 * The first entry creates what the later ones change, so the order matters. Null keys don't clash
 * in SQLite, so an author can have several contributions without a key, but only one for each key.
 * In the third entry the places are copied out of withheld before the update strips them from it;
 * the other way round they would be lost. OR IGNORE leaves a place that is there already, and the
 * conditions pass over albums and courses that are gone.
 */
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

  `-- Films that were taken down had lost their places in albums, and came back to some that were gone.
  CREATE TEMP TABLE place AS
    SELECT row.value ->> 'albumId' AS albumId, row.value ->> 'courseId' AS courseId, row.value ->> 'place' AS place
    FROM withheld, json_each(taken) AS part, json_each(part.value, '$.rows') AS row
    WHERE name GLOB 'course [0-9]*' AND part.value ->> 'table' = 'albumVideo';
  INSERT OR IGNORE INTO albumVideo SELECT * FROM place
    WHERE albumId IN (SELECT courseId FROM album) AND courseId IN (SELECT id FROM course);
  INSERT OR IGNORE INTO job (kind, name, data, dueAt)
    SELECT 'albumChanges', CAST(albumId AS TEXT), json_object('albumId', albumId), 0 FROM place
    WHERE albumId IN (SELECT courseId FROM album);
  DROP TABLE place;
  UPDATE withheld SET taken = (SELECT json_group_array(json(value)) FROM json_each(taken) WHERE value ->> 'table' <> 'albumVideo')
    WHERE name GLOB 'course [0-9]*' AND taken <> '[]';
  -- Some of what was refused again was still to come out on its day.
  DELETE FROM job WHERE kind = 'publishCourse'
    AND name NOT IN (SELECT id FROM course WHERE auditStatus = ${AuditStatus.TIMED})`,
];
