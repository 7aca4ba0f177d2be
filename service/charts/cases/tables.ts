/*
 * Lays down the tables for finished questions and the triggers that keep them up to date. A change
 * to a chart, an answer, a remark or a told outcome only puts the chart's id into chartToRead;
 * readCharts later takes it from there, and writes caseChart or caseBirth anew. The steps build on
 * one another, so their order matters.
 */
import {FEATURES} from '../../../almanac/liuyao/features.ts';
import {OF_THE_LEFT} from '../../ground/account/index.ts';
import {PaipanType} from '../paipan/index.ts';

/** Numbers hold whole values up to 53 bits. */
export const BITS = 50;
/** As many as the vocabulary needed when the table was made, with room for new words. */
export const COLUMNS = 16;
/**
 * None has a default, so an insert has to give all sixteen. keepCase does so by spreading its
 * zeros before the bits that are set.
 */
const columns = Array.from({length: COLUMNS}, (_, index) => `f${index} INTEGER NOT NULL`);

// There is room for 50 × 16 = 800 features. Place 799 is bit 49 of f15; place 800 would go to f16,
// which the table lacks. Throwing on load shows this at once, rather than when a chart with that
// feature is read.
if (FEATURES.length > BITS * COLUMNS) throw new Error('The case base needs another column for its features');

/**
 * Anything that decides whether a chart is a case, or what is stored of it, has to be among the
 * columns that chartChanged watches; otherwise the case stays as it was. That is why the last step
 * makes the trigger again with isRemoved and priceLevel, and queues all existing cases. Queueing a
 * chart twice does no harm: chartId is the primary key and the row is replaced. A remark inserted
 * with evaluation 0 queues nothing, but judging it later does, through chartJudgedAnew.
 */
export const caseTables = [
  `-- Charts whose words and features have to be worked out anew. The triggers miss none, whoever changes a chart or judges an
  -- answer; all that are there already come in with this step.
  CREATE TABLE chartToRead (chartId INTEGER PRIMARY KEY REFERENCES chart) STRICT;
  INSERT INTO chartToRead SELECT id FROM chart;
  CREATE TRIGGER chartSaved AFTER INSERT ON chart
    BEGIN INSERT OR REPLACE INTO chartToRead VALUES (new.id); END;
  CREATE TRIGGER chartChanged
    AFTER UPDATE OF desc, myDescribe, name, type1, type2, paipantype, paipanState, offerStopTime ON chart
    BEGIN INSERT OR REPLACE INTO chartToRead VALUES (new.id); END;
  CREATE TRIGGER chartAnswered AFTER INSERT ON answer
    BEGIN INSERT OR REPLACE INTO chartToRead VALUES (new.chartId); END;
  CREATE TRIGGER chartJudged AFTER INSERT ON remark WHEN new.evaluation > 0
    BEGIN INSERT OR REPLACE INTO chartToRead VALUES (new.chartId); END;
  CREATE TRIGGER chartJudgedAnew AFTER UPDATE OF evaluation ON remark
    BEGIN INSERT OR REPLACE INTO chartToRead VALUES (new.chartId); END;

  -- Published questions of which it is known how they turned out. A category lies together, since every search goes through one;
  -- each bit of f0 to f15 is a word of the vocabulary.
  CREATE TABLE caseChart (
    type1 INTEGER NOT NULL,
    chartId INTEGER NOT NULL REFERENCES chart,
    type2 INTEGER NOT NULL,
    -- Answers are for the asker alone until the reward is over.
    opensAt INTEGER NOT NULL,
    at INTEGER NOT NULL,
    answers INTEGER NOT NULL,
    main TEXT NOT NULL,
    changed TEXT NOT NULL,
    ${columns.join(', ')},
    PRIMARY KEY (type1, chartId)
  ) STRICT, WITHOUT ROWID;
  CREATE INDEX caseOfChart ON caseChart (chartId);
  CREATE INDEX remarksOfUser ON remark (userId, chartId)`,

  `-- Charts of births whose questions turned out known. A pillar is a place in the cycle of sixty.
  CREATE TABLE caseBirth (
    chartId INTEGER PRIMARY KEY REFERENCES chart,
    sex INTEGER NOT NULL,
    year INTEGER NOT NULL,
    month INTEGER NOT NULL,
    day INTEGER NOT NULL,
    hour INTEGER NOT NULL,
    opensAt INTEGER NOT NULL,
    at INTEGER NOT NULL,
    answers INTEGER NOT NULL
  ) STRICT`,

  `-- How a matter turned out is also told without a word on its answers.
  CREATE TRIGGER chartTold AFTER INSERT ON unifyFb
    BEGIN INSERT OR REPLACE INTO chartToRead VALUES (new.chartId); END;
  INSERT OR REPLACE INTO chartToRead SELECT DISTINCT chartId FROM unifyFb`,
  'CREATE INDEX casesByOpening ON caseChart (opensAt, answers)',

  // Earlier versions kept these when somebody deleted their account.
  `CREATE TEMP TABLE toldInPrivate AS
     SELECT unifyFb.id FROM unifyFb JOIN chart ON chart.id = chartId
     WHERE paipantype = ${PaipanType.PLAIN} AND ${OF_THE_LEFT};
   UPDATE file SET usedBy = NULL, at = 0 WHERE usedBy IN (SELECT 'feedback ' || id FROM toldInPrivate);
   DELETE FROM unifyFb WHERE id IN (SELECT id FROM toldInPrivate);
   DROP TABLE toldInPrivate`,
  `-- Questions whose category nobody has chosen, where their words tell it.
  INSERT OR REPLACE INTO chartToRead
    SELECT id FROM chart WHERE paipantype = ${PaipanType.PUBLISHED} AND paipanState = 0 AND type1 = 0`,

  `-- A reward that is raised may close its question to most people, and its removal to all.
  DROP TRIGGER chartChanged;
  CREATE TRIGGER chartChanged AFTER UPDATE OF
    desc, myDescribe, name, type1, type2, paipantype, paipanState, isRemoved, offerStopTime, priceLevel ON chart
    BEGIN INSERT OR REPLACE INTO chartToRead VALUES (new.id); END;
  INSERT OR REPLACE INTO chartToRead SELECT chartId FROM caseChart UNION SELECT chartId FROM caseBirth`,
];
