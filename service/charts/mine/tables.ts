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
];
