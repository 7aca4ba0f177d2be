import {closeWithin} from '../../ground/desk/index.ts';
import {quoted} from '../../ground/messages/index.ts';
import {inParts, type Step} from '../../ground/migrate.ts';
import {withinTopic} from './removing.ts';

export const forumTables: Step[] = [
  `-- Whatever somebody writes in the circle: topics, floors below them, and words within a floor share one sequence of numbers.
  CREATE TABLE forumPost (
    id INTEGER PRIMARY KEY AUTOINCREMENT,
    -- Its own number where it opens a topic.
    topicId INTEGER NOT NULL,
    -- The floor in which it stands, or 0.
    floorId INTEGER NOT NULL DEFAULT 0,
    -- Whom it answers within a floor.
    toPostId INTEGER NOT NULL DEFAULT 0,
    userId INTEGER NOT NULL REFERENCES user,
    text TEXT NOT NULL,
    isAnonymous INTEGER NOT NULL DEFAULT 0,
    -- In tenths of a coin, for whoever wants to read it.
    price INTEGER NOT NULL DEFAULT 0,
    at INTEGER NOT NULL
  ) STRICT;
  CREATE INDEX floorsOfTopic ON forumPost (topicId, floorId, id);
  CREATE INDEX postsOfUser ON forumPost (userId, id);

  CREATE TABLE forumTopic (
    id INTEGER PRIMARY KEY REFERENCES forumPost,
    gid INTEGER NOT NULL,
    forumId INTEGER NOT NULL,
    subject TEXT NOT NULL,
    tags TEXT NOT NULL DEFAULT '',
    -- Ids of its charts, with commas between them.
    charts TEXT NOT NULL DEFAULT '',
    isDigesting INTEGER NOT NULL DEFAULT 0,
    isToping INTEGER NOT NULL DEFAULT 0,
    -- Until then one reads others' floors only when one writes none.
    writeReadEndTime INTEGER NOT NULL DEFAULT 0,
    totalViews INTEGER NOT NULL DEFAULT 0,
    at INTEGER NOT NULL
  ) STRICT;
  CREATE INDEX topicsOfBoard ON forumTopic (gid, at);
  CREATE INDEX topicsOfForum ON forumTopic (forumId, at);

  CREATE TABLE forumVote (
    postId INTEGER NOT NULL REFERENCES forumPost,
    userId INTEGER NOT NULL REFERENCES user,
    at INTEGER NOT NULL,
    PRIMARY KEY (postId, userId)
  ) STRICT, WITHOUT ROWID;

  CREATE TABLE forumBought (
    postId INTEGER NOT NULL REFERENCES forumPost,
    userId INTEGER NOT NULL REFERENCES user,
    PRIMARY KEY (postId, userId)
  ) STRICT, WITHOUT ROWID;

  CREATE TABLE topicOpened (
    topicId INTEGER NOT NULL REFERENCES forumTopic,
    userId INTEGER NOT NULL REFERENCES user,
    PRIMARY KEY (topicId, userId)
  ) STRICT, WITHOUT ROWID`,
  'CREATE INDEX votesOfUser ON forumVote (userId, at)',
  `-- Who may read and write in boards that are not open to everybody.
  CREATE TABLE boardMember (
    gid INTEGER NOT NULL,
    userId INTEGER NOT NULL REFERENCES user,
    -- 1 has applied, 2 is a member
    state INTEGER NOT NULL,
    -- The application, as JSON.
    reason TEXT NOT NULL DEFAULT '',
    at INTEGER NOT NULL,
    -- When they looked into it last.
    seenAt INTEGER NOT NULL DEFAULT 0,
    PRIMARY KEY (gid, userId)
  ) STRICT, WITHOUT ROWID;
  CREATE INDEX boardsOfUser ON boardMember (userId)`,
  'CREATE INDEX wordsOfFloor ON forumPost (floorId, id)',
  // The address of the picture that lists show; an article has one.
  "ALTER TABLE forumTopic ADD COLUMN cover TEXT NOT NULL DEFAULT ''",
  `CREATE INDEX pinnedTopics ON forumTopic (gid, at) WHERE isToping;
  CREATE INDEX pinnedInForum ON forumTopic (forumId, at) WHERE isToping;
  CREATE INDEX chosenTopics ON forumTopic (gid, at) WHERE isDigesting;
  DROP INDEX postsOfUser;
  CREATE INDEX postsOfUser ON forumPost (userId, at, topicId)`,
  // The writer's choice where people of one birth talk: 1 their own story, 2 the birth itself; 0 elsewhere.
  'ALTER TABLE forumTopic ADD COLUMN topicType INTEGER NOT NULL DEFAULT 0',
  `-- When its author last changed an article, and with which device.
  CREATE TABLE topicRevision (
    topicId INTEGER PRIMARY KEY,
    userId INTEGER NOT NULL REFERENCES user,
    at INTEGER NOT NULL,
    device TEXT NOT NULL
  ) STRICT;
  CREATE INDEX revisionsOfUser ON topicRevision (userId)`,
  `CREATE INDEX hiddenInTopic ON forumPost (topicId, userId) WHERE isAnonymous`,
  // The desk counts what waits every few minutes.
  'CREATE INDEX openMemberships ON boardMember (at) WHERE state = 1',
  // Notices had copies of what they tell of, and quote it from now on.
  inParts(
    'message',
    part => `UPDATE message SET text = ${quoted('post', "(about ->> 'postId')")}
    WHERE ${part} AND kind = 3 AND subKind IN (1, 2) AND about ->> 'postId' > 0 AND text NOT IN ('写了判断，公开后可以看到', '付费回复');
  UPDATE message SET subject = iif(ownId = ownTopicId, ${quoted('topic', 'ownId')}, ${quoted('post', 'ownId')}) FROM
    (SELECT message.id AS messageId, own.id AS ownId, own.topicId AS ownTopicId FROM message
       JOIN forumPost AS post ON post.id = about ->> 'postId'
       JOIN forumPost AS own ON own.id = iif(subKind > 2, post.id, coalesce(nullif(post.toPostId, 0), nullif(post.floorId, 0), post.topicId))
     WHERE ${part} AND kind = 3 AND subKind IN (1, 2, 3, 4) AND NOT isDeleted)
    WHERE id = messageId`,
  ),
  closeWithin('post', withinTopic),
  // Removed topics had lost the board that they belong to.
  `UPDATE forumTopic SET gid = -(taken ->> '$[0].rows[0].gid'), forumId = -(taken ->> '$[0].rows[0].forumId')
    FROM withheld WHERE name = 'post ' || id AND gid = 0 AND taken ->> '$[0].table' = 'forumTopic'`,
];
