export const mineTables = [
  `-- What somebody has sorted their lists of charts into. Charts that stand in none of them are in the default group, which has
  -- no row.
  CREATE TABLE chartGroup (
    id INTEGER PRIMARY KEY AUTOINCREMENT,
    userId INTEGER NOT NULL REFERENCES user,
    groupType INTEGER NOT NULL,
    groupName TEXT NOT NULL
  ) STRICT;
  CREATE INDEX chartGroupsOfUser ON chartGroup (userId, groupType);

  CREATE TABLE chartInGroup (
    userId INTEGER NOT NULL REFERENCES user,
    groupType INTEGER NOT NULL,
    chartId INTEGER NOT NULL REFERENCES chart,
    groupId INTEGER NOT NULL REFERENCES chartGroup ON DELETE CASCADE,
    PRIMARY KEY (userId, groupType, chartId)
  ) STRICT, WITHOUT ROWID;
  CREATE INDEX chartsOfGroup ON chartInGroup (groupId)`,
  `-- On whose charts somebody has said something, and when last.
  CREATE TABLE tookPart (
    userId INTEGER NOT NULL REFERENCES user,
    chartId INTEGER NOT NULL REFERENCES chart,
    at INTEGER NOT NULL,
    PRIMARY KEY (userId, chartId)
  ) STRICT, WITHOUT ROWID;
  INSERT INTO tookPart
    SELECT word.userId, chartId, max(at) FROM (SELECT userId, chartId, at FROM answer UNION ALL SELECT userId, chartId, at FROM remark) AS word
    JOIN chart ON chart.id = chartId WHERE word.userId <> chart.userId GROUP BY word.userId, chartId;
  CREATE INDEX latestParts ON tookPart (userId, at);
  ${['answer', 'remark']
    .map(
      word => `CREATE TRIGGER ${word}TakesPart AFTER INSERT ON ${word} WHEN new.userId <> (SELECT userId FROM chart WHERE id = new.chartId)
    BEGIN
      INSERT INTO tookPart VALUES (new.userId, new.chartId, new.at) ON CONFLICT DO UPDATE SET at = max(at, excluded.at);
    END;`,
    )
    .join('\n')}`,
];
