import {closeWithin} from '../../ground/desk/index.ts';
import {withinCourse} from './removing.ts';

export const courseTables = [
  `CREATE TABLE course (
    id INTEGER PRIMARY KEY AUTOINCREMENT,
    userId INTEGER NOT NULL REFERENCES user,
    forumId INTEGER NOT NULL,
    subject TEXT NOT NULL,
    about TEXT NOT NULL,
    cover TEXT NOT NULL,
    -- In tenths of a coin; 0 is free.
    price INTEGER NOT NULL DEFAULT 0,
    -- Only those with 0 stand in the gallery.
    auditStatus INTEGER NOT NULL DEFAULT 0,
    totalViews INTEGER NOT NULL DEFAULT 0,
    -- Those that count: of each viewer one a day.
    effectivePlays INTEGER NOT NULL DEFAULT 0,
    shareSum INTEGER NOT NULL DEFAULT 0,
    at INTEGER NOT NULL
  ) STRICT;
  INSERT INTO sqlite_sequence VALUES ('course', 70000);
  CREATE INDEX shownCourses ON course (auditStatus, effectivePlays, id);
  CREATE INDEX coursesOfForum ON course (forumId, auditStatus, at);
  CREATE INDEX coursesOfUser ON course (userId, at);

  CREATE TABLE lesson (
    id INTEGER PRIMARY KEY AUTOINCREMENT,
    courseId INTEGER NOT NULL REFERENCES course,
    place INTEGER NOT NULL,
    title TEXT NOT NULL,
    filmId INTEGER NOT NULL REFERENCES film,
    duration INTEGER NOT NULL,
    UNIQUE (courseId, place)
  ) STRICT;
  CREATE INDEX lessonOfFilm ON lesson (filmId);

  CREATE TABLE courseware (
    id INTEGER PRIMARY KEY AUTOINCREMENT,
    lessonId INTEGER NOT NULL REFERENCES lesson,
    name TEXT NOT NULL,
    size INTEGER NOT NULL,
    pages INTEGER NOT NULL,
    -- The upload, or the file that came with the service.
    fileId INTEGER REFERENCES file,
    seeded TEXT
  ) STRICT;
  CREATE INDEX coursewareOfLesson ON courseware (lessonId);

  CREATE TABLE courseSale (
    orderId INTEGER PRIMARY KEY REFERENCES payOrder,
    courseId INTEGER NOT NULL REFERENCES course,
    userId INTEGER NOT NULL REFERENCES user,
    -- What its author got, in tenths of a coin.
    share INTEGER NOT NULL,
    at INTEGER NOT NULL,
    -- When its buyer first had more than everybody may see.
    openedAt INTEGER,
    returnedAt INTEGER
  ) STRICT;
  CREATE UNIQUE INDEX courseOwned ON courseSale (userId, courseId) WHERE returnedAt IS NULL;
  CREATE INDEX salesOfCourse ON courseSale (courseId, at);

  -- How far somebody has come in a lesson.
  CREATE TABLE lessonWatched (
    userId INTEGER NOT NULL REFERENCES user,
    lessonId INTEGER NOT NULL REFERENCES lesson,
    position INTEGER NOT NULL DEFAULT 0,
    isDone INTEGER NOT NULL DEFAULT 0,
    -- When they began to watch it this time.
    startedAt INTEGER NOT NULL,
    PRIMARY KEY (userId, lessonId)
  ) STRICT, WITHOUT ROWID;

  CREATE TABLE courseWatched (
    userId INTEGER NOT NULL REFERENCES user,
    courseId INTEGER NOT NULL REFERENCES course,
    -- The lesson that they saw last.
    lessonId INTEGER NOT NULL REFERENCES lesson,
    at INTEGER NOT NULL,
    PRIMARY KEY (userId, courseId)
  ) STRICT, WITHOUT ROWID;
  CREATE INDEX watchedByUser ON courseWatched (userId, at);

  CREATE TABLE effectivePlay (
    courseId INTEGER NOT NULL REFERENCES course,
    day TEXT NOT NULL,
    userId INTEGER NOT NULL,
    PRIMARY KEY (courseId, day, userId)
  ) STRICT, WITHOUT ROWID;

  CREATE TABLE courseVote (
    courseId INTEGER NOT NULL REFERENCES course,
    userId INTEGER NOT NULL REFERENCES user,
    at INTEGER NOT NULL,
    PRIMARY KEY (courseId, userId)
  ) STRICT, WITHOUT ROWID;
  CREATE INDEX courseVotesOfUser ON courseVote (userId)`,
  'CREATE INDEX likedOfForum ON course (forumId, auditStatus, effectivePlays, id)',

  // Sales without it are older: their authors had their share at once, and the buyers were given all the time that they want.
  'ALTER TABLE courseSale ADD COLUMN returnableUntil INTEGER',
  'ALTER TABLE lesson ADD COLUMN withdrawnAt INTEGER',
  closeWithin('course', withinCourse),
  // Albums named the documents of their films without holding them.
  `INSERT INTO job (kind, name, data, dueAt)
     SELECT 'ownPaper', courseware.id, json_object('id', courseware.id), 0 FROM courseware JOIN file ON file.id = fileId
     WHERE usedBy IS NOT 'paper of lesson ' || lessonId`,
];
