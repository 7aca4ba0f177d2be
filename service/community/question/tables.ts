import {OF_THE_LEFT} from '../../ground/account/index.ts';
import {mendTransfers} from '../../ground/ledger/index.ts';
import {inParts, type Step} from '../../ground/migrate.ts';
import {messagesQuote, quotesChange} from './quotes.ts';

const withoutQuestions = (part: string) => `UPDATE transfer SET about = json_remove(about, '$.desc')
  WHERE ${part} AND (key GLOB 'hold offer *' OR key GLOB 'share offer *' AND key NOT GLOB 'share offer * * *')`;

const FIRST_PASSAGE = "UPDATE reading SET label = '答案' WHERE label = '用神' AND ";

export const questionTables: Step[] = [
  `-- A master's answer: a floor below the chart.
  CREATE TABLE answer (
    id INTEGER PRIMARY KEY AUTOINCREMENT,
    chartId INTEGER NOT NULL REFERENCES chart,
    userId INTEGER NOT NULL REFERENCES user,
    content TEXT NOT NULL,
    at INTEGER NOT NULL,
    -- For its author alone.
    decrypt TEXT NOT NULL DEFAULT '',
    -- For whoever buys it, in whole coins.
    infer TEXT NOT NULL DEFAULT '',
    inferPrice INTEGER NOT NULL DEFAULT 0,
    -- The longest piece that came into the text at once: much of it may have been written elsewhere.
    pasted INTEGER NOT NULL DEFAULT 0,
    browseNumber INTEGER NOT NULL DEFAULT 0
  ) STRICT;
  CREATE INDEX answersOfChart ON answer (chartId, at);
  CREATE INDEX answersOfUser ON answer (userId, at);

  -- What the service has read from a chart.
  CREATE TABLE reading (
    id INTEGER PRIMARY KEY AUTOINCREMENT,
    chartId INTEGER NOT NULL REFERENCES chart,
    -- The rule that it follows. Charts that come to the same one share its judgements.
    exprId INTEGER NOT NULL,
    content TEXT NOT NULL,
    yingQi TEXT NOT NULL,
    resolve TEXT NOT NULL,
    level INTEGER NOT NULL,
    label TEXT NOT NULL,
    at INTEGER NOT NULL
  ) STRICT;
  CREATE INDEX readingsOfChart ON reading (chartId);
  CREATE INDEX readingsOfRule ON reading (exprId);

  -- The category that a chart's readings were made for: another one asks for another use god.
  CREATE TABLE readFor (
    chartId INTEGER PRIMARY KEY REFERENCES chart,
    type1 INTEGER NOT NULL
  ) STRICT;

  -- A judgement, a question or a comment right below an answer or a reading.
  CREATE TABLE remark (
    id INTEGER PRIMARY KEY AUTOINCREMENT,
    chartId INTEGER NOT NULL REFERENCES chart,
    answerId INTEGER REFERENCES answer,
    readingId INTEGER REFERENCES reading,
    userId INTEGER NOT NULL REFERENCES user,
    evaluation INTEGER NOT NULL DEFAULT 0,
    isask INTEGER NOT NULL DEFAULT 0,
    content TEXT NOT NULL,
    at INTEGER NOT NULL,
    CHECK ((answerId IS NULL) <> (readingId IS NULL))
  ) STRICT;
  CREATE INDEX remarksOfAnswer ON remark (answerId) WHERE answerId IS NOT NULL;
  CREATE INDEX remarksOfReading ON remark (readingId) WHERE readingId IS NOT NULL;

  -- What is said on a remark.
  CREATE TABLE subRemark (
    id INTEGER PRIMARY KEY AUTOINCREMENT,
    remarkId INTEGER NOT NULL REFERENCES remark,
    userId INTEGER NOT NULL REFERENCES user,
    toUserId INTEGER NOT NULL REFERENCES user,
    isask INTEGER NOT NULL,
    isReply INTEGER NOT NULL,
    isThanks INTEGER NOT NULL,
    content TEXT NOT NULL,
    at INTEGER NOT NULL
  ) STRICT;
  CREATE INDEX subRemarksOfRemark ON subRemark (remarkId);

  -- Who has had a look at all answers, and may therefore add none: a user's id, or a guest's device.
  CREATE TABLE answersOpened (
    chartId INTEGER NOT NULL REFERENCES chart,
    viewer TEXT NOT NULL,
    PRIMARY KEY (chartId, viewer)
  ) STRICT, WITHOUT ROWID;

  CREATE TABLE inferBought (
    answerId INTEGER NOT NULL REFERENCES answer,
    userId INTEGER NOT NULL REFERENCES user,
    PRIMARY KEY (answerId, userId)
  ) STRICT, WITHOUT ROWID`,

  `-- The rule of the reading that it stands below, so that the latest judgements of a rule are found among millions.
  ALTER TABLE remark ADD COLUMN exprId INTEGER;
  UPDATE remark SET exprId = (SELECT exprId FROM reading WHERE reading.id = readingId) WHERE readingId IS NOT NULL;
  CREATE INDEX judgementsOfRule ON remark (exprId, id) WHERE evaluation > 0;

  -- How many askers have judged the readings of a rule in which way; only the last judgement of each counts.
  CREATE TABLE ruleTally (
    exprId INTEGER NOT NULL,
    evaluation INTEGER NOT NULL,
    n INTEGER NOT NULL,
    PRIMARY KEY (exprId, evaluation)
  ) STRICT, WITHOUT ROWID;
  INSERT INTO ruleTally SELECT exprId, evaluation, count(*) FROM remark WHERE exprId IS NOT NULL AND evaluation > 0
    AND id = (SELECT max(id) FROM remark AS later WHERE later.readingId = remark.readingId AND evaluation > 0)
    GROUP BY exprId, evaluation;

  CREATE TABLE chartShare (
    chartId INTEGER NOT NULL REFERENCES chart,
    userId INTEGER NOT NULL REFERENCES user,
    at INTEGER NOT NULL,
    PRIMARY KEY (chartId, userId)
  ) STRICT, WITHOUT ROWID`,

  `-- Askers who would like to know from the author of an answer what they can do about their luck.
  CREATE TABLE fateSought (
    answerId INTEGER PRIMARY KEY REFERENCES answer,
    at INTEGER NOT NULL
  ) STRICT;

  CREATE TABLE fateAdvice (
    id INTEGER PRIMARY KEY AUTOINCREMENT,
    answerId INTEGER NOT NULL REFERENCES answer,
    -- Of the shop; 0 for none.
    productId INTEGER NOT NULL,
    adviceContent TEXT NOT NULL,
    direction TEXT NOT NULL,
    useTime TEXT NOT NULL,
    createTime INTEGER NOT NULL
  ) STRICT;
  CREATE INDEX fateAdviceOfAnswer ON fateAdvice (answerId)`,

  `-- Who has paid for what the service reads from a chart.
  CREATE TABLE readingsBought (
    chartId INTEGER NOT NULL REFERENCES chart,
    userId INTEGER NOT NULL REFERENCES user,
    -- The reward, in coins, with which its owner may still publish the chart for nothing.
    offerAmount INTEGER NOT NULL DEFAULT 0,
    PRIMARY KEY (chartId, userId)
  ) STRICT, WITHOUT ROWID;
  -- They were free until now: nobody loses what they have read.
  INSERT INTO readingsBought SELECT id, userId, 0 FROM readFor JOIN chart ON id = chartId`,
  `-- What somebody has said of the readings of their charts, for those who share their birth.
  CREATE INDEX judgementsOfUser ON remark (userId, id) WHERE readingId IS NOT NULL AND evaluation > 0`,
  `-- A birth is read otherwise for a man than for a woman.
  ALTER TABLE readFor ADD COLUMN sex INTEGER NOT NULL DEFAULT 0;
  UPDATE readFor SET sex = (SELECT sex FROM chart WHERE id = chartId)`,
  `-- What was paid for them also pays for that reward.
  ALTER TABLE readingsBought ADD COLUMN orderId INTEGER NOT NULL DEFAULT 0;
  UPDATE readingsBought SET orderId = coalesce((SELECT max(id) FROM payOrder WHERE payOrder.userId = readingsBought.userId
    AND busType = 'ReplyPayBus' AND state = 'paid' AND wanted ->> 'paipanId' = chartId), 0) WHERE offerAmount > 0`,
  `-- The question as a whole decides what is read: its words may name whose illness it is about.
  ALTER TABLE readFor ADD COLUMN question TEXT NOT NULL DEFAULT '';
  -- What has been talked about stays as it was read, unless it promised that somebody ill or missing is well.
  UPDATE reading SET yingQi = '', resolve = '', content = '这条旧的解读已经撤下。身体的事先听医生的，找人请先报警（110）。'
  WHERE chartId IN (SELECT id FROM chart WHERE paiPanTypeId = 0 AND type1 IN (7, 16))`,
  `-- What somebody has written here, and what stands below one chart, among millions of others.
  CREATE INDEX answersOfChartByUser ON answer (chartId, userId, at);
  CREATE INDEX remarksOfChart ON remark (chartId, evaluation);
  CREATE INDEX thanksOfUser ON subRemark (toUserId, at) WHERE isThanks = 1;
  CREATE INDEX latestAnswers ON answer (at)`,
  `-- How the answer turned out: the asker's last word on it (1 it came true, 2 it didn't, 0 none yet) and when that was said.
  -- Nothing for those who answered themselves. The triggers keep it, and so the thanks, whoever writes below an answer.
  ALTER TABLE answer ADD COLUMN verdict INTEGER;
  ALTER TABLE answer ADD COLUMN judgedAt INTEGER;
  ALTER TABLE answer ADD COLUMN thanks INTEGER NOT NULL DEFAULT 0;
  UPDATE answer SET verdict = 0 WHERE userId <> (SELECT userId FROM chart WHERE id = chartId);
  UPDATE answer SET verdict = evaluation, judgedAt = remark.at FROM remark
    WHERE verdict IS NOT NULL AND remark.id = (SELECT max(id) FROM remark WHERE answerId = answer.id AND evaluation IN (1, 2)
      AND userId = (SELECT userId FROM chart WHERE id = answer.chartId));
  UPDATE answer SET thanks = n FROM (SELECT answerId, toUserId, count(*) AS n FROM subRemark JOIN remark ON remark.id = remarkId
    WHERE isThanks = 1 AND answerId IS NOT NULL GROUP BY answerId, toUserId) WHERE answer.id = answerId AND userId = toUserId;
  -- With all that is counted, so that somebody's work is summed up without reading it.
  DROP INDEX answersOfUser;
  CREATE INDEX answersOfUser ON answer (userId, at, verdict, thanks, chartId, length(content));
  CREATE INDEX judgedOfUser ON answer (userId, judgedAt) WHERE verdict > 0;

  CREATE TRIGGER answerGiven AFTER INSERT ON answer WHEN new.userId <> (SELECT userId FROM chart WHERE id = new.chartId)
    BEGIN UPDATE answer SET verdict = 0 WHERE id = new.id; END;
  CREATE TRIGGER answerJudged AFTER INSERT ON remark
    WHEN new.answerId IS NOT NULL AND new.evaluation IN (1, 2) AND new.userId = (SELECT userId FROM chart WHERE id = new.chartId)
    BEGIN UPDATE answer SET verdict = new.evaluation, judgedAt = new.at WHERE id = new.answerId AND verdict IS NOT NULL; END;
  CREATE TRIGGER judgementGone AFTER DELETE ON remark WHEN old.answerId IS NOT NULL AND old.evaluation IN (1, 2)
    BEGIN UPDATE answer SET verdict = 0, judgedAt = NULL WHERE id = old.answerId AND verdict > 0; END;
  CREATE TRIGGER answerThanked AFTER INSERT ON subRemark WHEN new.isThanks = 1
    BEGIN UPDATE answer SET thanks = thanks + 1
      WHERE userId = new.toUserId AND id = (SELECT answerId FROM remark WHERE id = new.remarkId); END`,
  `-- What readers hold of a reading. Its asker's judgement stands among the remarks, and counts for the rule.
  CREATE TABLE readersVote (
    readingId INTEGER NOT NULL REFERENCES reading,
    userId INTEGER NOT NULL REFERENCES user,
    evaluation INTEGER NOT NULL,
    content TEXT NOT NULL,
    at INTEGER NOT NULL,
    PRIMARY KEY (readingId, userId)
  ) STRICT, WITHOUT ROWID;
  CREATE INDEX readersVotesOfUser ON readersVote (userId)`,
  `-- Questions of no kind got a verdict, even where somebody was in danger: they are read anew when somebody opens them.
  UPDATE readFor SET question = '' WHERE chartId IN (SELECT id FROM chart WHERE paiPanTypeId = 0 AND type1 IN (0, 28))`,
  `UPDATE answer SET inferPrice = 0 WHERE ${OF_THE_LEFT}`,
  `-- Thanks for readings that were for one person alone.
  UPDATE reward SET isPrivate = 1 WHERE target IN
    (SELECT 'answer ' || answer.id FROM chart JOIN answer ON answer.chartId = chart.id WHERE paipantype = 2)`,
  `-- Everyday questions were answered with numbers for emergencies, and others by nobody's line. They are read anew.
  UPDATE readFor SET question = '' WHERE chartId IN
    (SELECT id FROM chart WHERE paiPanTypeId = 0 AND type1 IN (0, 28)
     UNION SELECT chartId FROM reading WHERE content LIKE '%卦先不下断语%' OR content LIKE '%要是有人不舒服、难受或有危险%')`,

  // The books quoted questions that were for one master alone.
  db =>
    mendTransfers(db, () => {
      const shares = `SELECT 'share offer ' || id || ' 0' FROM chart WHERE paipantype = 2`;
      const holds = `SELECT 'hold offer ' || id FROM chart WHERE paipantype = 2`;
      db.run(`UPDATE transfer SET about = json_remove(about, '$.desc') WHERE key IN (${shares} UNION ALL ${holds})`);
    }),
  // Such questions stayed when their askers had left.
  `INSERT INTO job (kind, name, data, dueAt)
     SELECT DISTINCT 'askerHasLeft', CAST(userId AS TEXT), json_object('userId', userId), 0
     FROM chart WHERE paipantype = 2 AND ${OF_THE_LEFT}`,
  `INSERT INTO chartReader (chartId, userId, hasBought)
     SELECT chart.id, buyer.userId, 1 FROM
       (SELECT chartId, inferBought.userId FROM inferBought JOIN answer ON answer.id = answerId
        UNION SELECT chartId, userId FROM readingsBought) AS buyer
     JOIN chart ON chart.id = buyer.chartId AND chart.userId <> buyer.userId WHERE true
     ON CONFLICT DO UPDATE SET hasBought = 1`,
  inParts('message', messagesQuote),
  // The books still quoted public questions, which outlives their removal. What was undone later says so in words of our own.
  (db, from) => mendTransfers(db, () => inParts('transfer', withoutQuestions)(db, from)),
  `${quotesChange};
   UPDATE placeLeft SET lostAnswerAt = at WHERE EXISTS (SELECT 1 FROM answer JOIN withheld ON name = 'answer ' || answer.id
     WHERE answer.chartId = placeLeft.chartId AND answer.userId = masterId)`,
  `-- An answer that was removed keeps its verdict, and counts nowhere.
  ALTER TABLE answer ADD COLUMN isRemoved INTEGER NOT NULL DEFAULT 0;
  DROP INDEX answersOfUser;
  CREATE INDEX answersOfUser ON answer (userId, at, verdict, isRemoved, thanks, chartId, length(content));
  UPDATE answer SET isRemoved = 1 FROM withheld
    WHERE name GLOB 'answer [0-9]*' AND answer.id = CAST(substr(name, 8) AS INTEGER);
  UPDATE withheld SET taken = json_set(taken, '$[0].rows[0].isRemoved', 0)
    WHERE name GLOB 'answer [0-9]*' AND taken <> '[]'`,
  // The first passage of a reading is named after what it tells.
  inParts('reading', part => FIRST_PASSAGE + part),
];
