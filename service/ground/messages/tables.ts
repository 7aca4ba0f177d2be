import {oneByOne, type Step} from '../migrate.ts';

/** What tells masters of a new question. An invitation says whom it is from. */
export const OF_NEW_OFFERS = 'kind = 2 AND subKind = 2 AND fromUserId = 0';

/** The record that a text quotes (`quoting.ts`). */
const quotedIn = (column: string) => {
  const rest = `substr(${column}, instr(${column}, char(65532)) + 1)`;
  return `iif(instr(${column}, char(65532)), substr(${rest}, 1, instr(${rest}, char(65532)) - 1), NULL)`;
};

/** For triggers: phones that keep messages ask what has changed, and these say something else now. */
export const sayAnew = (names: string) => `UPDATE message SET changedAt = unixepoch('subsec') * 1000
  WHERE NOT isDeleted AND (subjectOf IN (${names}) OR textOf IN (${names}))`;

export const messageTables: Step[] = [
  `CREATE TABLE message (
    id INTEGER PRIMARY KEY AUTOINCREMENT,
    toUserId INTEGER NOT NULL REFERENCES user,
    -- 0 for what the service itself says.
    fromUserId INTEGER NOT NULL,
    appId INTEGER NOT NULL,
    kind INTEGER NOT NULL,
    subKind INTEGER NOT NULL,
    -- The chart that it is about, or 0.
    paipanId INTEGER NOT NULL DEFAULT 0,
    subject TEXT NOT NULL,
    text TEXT NOT NULL,
    -- Ids of what it is about, and where it leads, as JSON.
    about TEXT NOT NULL,
    at INTEGER NOT NULL,
    isRead INTEGER NOT NULL DEFAULT 0,
    isDeleted INTEGER NOT NULL DEFAULT 0
  ) STRICT;
  CREATE INDEX messagesOfUser ON message (toUserId, kind, id);
  CREATE INDEX messagesOfTalk ON message (toUserId, fromUserId, paipanId, id)`,

  `-- When its user has read or deleted it: their other phones ask for what has changed since.
  ALTER TABLE message ADD COLUMN changedAt INTEGER NOT NULL DEFAULT 0;
  CREATE INDEX changedMessages ON message (toUserId, changedAt)`,
  'CREATE INDEX messagesByUser ON message (fromUserId)',
  `-- With all that is counted in it: conversations are summed up without reading them.
  DROP INDEX messagesOfUser;
  CREATE INDEX messagesOfUser ON message (toUserId, kind, id, subKind, isRead, isDeleted, fromUserId, paipanId);
  CREATE INDEX unreadMessages ON message (toUserId, kind) WHERE NOT isRead`,
  `-- What somebody has deleted is gone. Its row still tells their other phones.
  UPDATE message SET subject = '', text = '', about = '{}' WHERE isDeleted;
  CREATE INDEX deletedMessages ON message (changedAt) WHERE isDeleted`,
  `CREATE INDEX newOffers ON message (at) WHERE ${OF_NEW_OFFERS}`,
  `-- They quoted questions that were never public.
  UPDATE message SET text = '您现在没有接单，开启后 TA 就能请您'
    WHERE text LIKE '“%您现在没有接单，开启后 TA 就能请您' AND about ->> 'paipantype' <> 0`,
  // Each index reads millions of messages.
  oneByOne(
    `ALTER TABLE message ADD COLUMN subjectOf TEXT AS (${quotedIn('subject')})`,
    `ALTER TABLE message ADD COLUMN textOf TEXT AS (${quotedIn('text')})`,
    'CREATE INDEX messagesTitled ON message (subjectOf) WHERE subjectOf IS NOT NULL',
    'CREATE INDEX messagesQuoting ON message (textOf) WHERE textOf IS NOT NULL',
    `CREATE TRIGGER quotedIsRemoved AFTER INSERT ON withheld BEGIN ${sayAnew('new.name')}; END;
  CREATE TRIGGER quotedIsBack AFTER DELETE ON withheld BEGIN ${sayAnew('old.name')}; END`,
  ),
];
