/**
 * Creates the article table and brings existing rows into line, in steps of SQL that depend on
 * their order: the second reads the table that the first creates, and the third adds the former
 * column before filling it. For states other than 3 and 5, that step packs the topic of the same
 * number into former, with state 3 where topic.gid is positive and 5 otherwise. An article without
 * such a topic keeps SQL NULL, which isn't the JSON text 'null'. Rows in state 2 can become 4 only
 * after this, since the test reads former. UNIQUE (userId, key) still allows several rows without
 * a key, as SQLite counts NULLs as distinct.
 */
export const articleTables = [
  `-- The latest text of what people contribute. Readers find none of it before the operator has let it through: then it becomes, or
  -- changes, the topic of this number.
  CREATE TABLE article (
    topicId INTEGER PRIMARY KEY,
    userId INTEGER NOT NULL REFERENCES user,
    -- By which the phone that sends it again finds the first one.
    key TEXT,
    state INTEGER NOT NULL,
    title TEXT NOT NULL,
    content TEXT NOT NULL,
    -- Ids of the pictures in it, with commas between them.
    attachIds TEXT NOT NULL,
    -- The picture that lists show, or 0.
    coverId INTEGER NOT NULL,
    gid INTEGER NOT NULL,
    forumId INTEGER NOT NULL,
    isOriginal INTEGER NOT NULL,
    -- When its author wants it to appear; as soon as it has passed unless they say so.
    publishAt INTEGER,
    changedAt INTEGER NOT NULL,
    -- Why it was refused, or taken out of the circle.
    reason TEXT NOT NULL DEFAULT '',
    UNIQUE (userId, key)
  ) STRICT;
  CREATE INDEX articlesOfUser ON article (userId, state, changedAt);
  CREATE INDEX articlesByState ON article (state, changedAt)`,
  `-- Readers and authors of removed articles opened the same pictures.
  INSERT INTO job (kind, name, data, dueAt)
    SELECT 'ownPictures', topicId, json_object('topicId', topicId), 0 FROM article WHERE state = 5`,
  `-- What the text has taken the place of, as JSON, while it waits or is a draft. It is null for a topic that stands in its board
  -- without having been handed in here, and missing for the first text.
  ALTER TABLE article ADD COLUMN former TEXT;
  -- Topics of that kind, which were removed. Those that are back can be changed where they stand.
  UPDATE file SET usedBy = NULL, at = 0
    WHERE usedBy IN (SELECT 'article ' || topicId FROM article WHERE gid = 0 AND state = 3);
  DELETE FROM article WHERE gid = 0 AND state = 3;
  UPDATE article SET former = 'null', gid = abs(topic.gid), forumId = abs(topic.forumId)
    FROM forumTopic AS topic WHERE id = topicId AND article.gid = 0 AND state = 5;
  UPDATE article SET former = json_object('topicId', article.topicId, 'userId', article.userId, 'key', key, 'state', iif(topic.gid > 0, 3, 5),
      'title', subject, 'content', post.text,
      'attachIds', coalesce((SELECT group_concat(id ORDER BY id) FROM file WHERE usedBy = 'post ' || topic.id), ''),
      'coverId', coalesce((SELECT id FROM file WHERE usedBy IN ('post ' || topic.id, 'cover ' || topic.id) AND instr(cover, name)), 0),
      'gid', abs(topic.gid), 'forumId', abs(topic.forumId), 'isOriginal', isOriginal, 'publishAt', NULL,
      'changedAt', topic.at, 'reason', '', 'former', NULL)
    FROM forumTopic AS topic JOIN forumPost AS post ON post.id = topic.id WHERE topic.id = article.topicId AND state NOT IN (3, 5);
  -- What was to replace a removed text waits until that is restored.
  UPDATE article SET state = 4 WHERE state = 2 AND former ->> 'state' = 5;
  -- A text never leaves a board that takes no articles.
  UPDATE article SET gid = abs(topic.gid), forumId = abs(topic.forumId)
    FROM forumTopic AS topic WHERE topic.id = article.topicId AND topic.gid <> 0 AND abs(topic.gid) NOT IN (106, 108)`,
];
