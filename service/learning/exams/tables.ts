export const examTables = [
  `CREATE TABLE examSheet (
    id INTEGER PRIMARY KEY AUTOINCREMENT,
    userId INTEGER NOT NULL REFERENCES user,
    species INTEGER NOT NULL,
    -- Which questions, and in which order their answers stood: [[question, [answers]], …]
    questions TEXT NOT NULL,
    -- What was chosen, by place; -1 for nothing.
    answers TEXT NOT NULL,
    startedAt INTEGER NOT NULL,
    deadline INTEGER NOT NULL,
    score INTEGER
  ) STRICT;
  CREATE INDEX sheetsOfUser ON examSheet (userId, species, id)`,

  `-- From now on a sheet has its own copy of the questions, and answers as texts. Marked ones of before keep their result.
  ALTER TABLE examSheet RENAME COLUMN species TO examId;
  ALTER TABLE examSheet ADD COLUMN state INTEGER NOT NULL DEFAULT 3;
  ALTER TABLE examSheet ADD COLUMN handedInAt INTEGER;
  DELETE FROM examSheet WHERE score IS NULL;
  UPDATE examSheet SET questions = '[]', answers = '[]', handedInAt = min(deadline, startedAt + 600000),
    state = iif(score >= iif(examId = 1, 80, 90), 2, 1);

  -- A paid try, by its order. It gives one sheet.
  CREATE TABLE examTicket (
    orderId INTEGER PRIMARY KEY REFERENCES payOrder,
    userId INTEGER NOT NULL REFERENCES user,
    examId INTEGER NOT NULL,
    isFree INTEGER NOT NULL,
    sheetId INTEGER REFERENCES examSheet
  ) STRICT;
  CREATE INDEX ticketsOfUser ON examTicket (userId);

  -- Masters who read somebody's paper, and what they have said of it.
  CREATE TABLE examJury (
    sheetId INTEGER NOT NULL REFERENCES examSheet,
    userId INTEGER NOT NULL REFERENCES user,
    comment TEXT,
    detailedScores TEXT,
    totalScore INTEGER,
    at INTEGER,
    PRIMARY KEY (sheetId, userId)
  ) STRICT, WITHOUT ROWID;
  CREATE INDEX papersOfJuror ON examJury (userId)`,

  // The desk counts what waits every few minutes.
  'CREATE INDEX papersToMark ON examSheet (handedInAt) WHERE state = 6',

  `-- When each answer was given, by place: a phone without a network sends them later, and another one may have gone on.
  ALTER TABLE examSheet ADD COLUMN answeredAt TEXT NOT NULL DEFAULT '[]'`,
  // Those kept their owners from all other exams.
  `INSERT OR IGNORE INTO job (kind, name, data, dueAt)
     SELECT 'returnTries', userId || ' ' || examId, json_object('userId', userId, 'examId', examId), 0
     FROM examTicket AS ticket WHERE sheetId IS NULL
       AND EXISTS (SELECT 1 FROM examSheet AS sheet WHERE sheet.userId = ticket.userId AND sheet.examId = ticket.examId AND state = 2)`,
];
