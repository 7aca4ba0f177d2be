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
];
