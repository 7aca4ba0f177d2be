/**
 * Gives a bought reading one row per order: chartId is null until a question is put, a chart
 * serves one order at most, and the index covers just the rows without a chart.
 */
export const consultationTables = [
  `-- A reading that somebody has bought from one master. Its money lies aside until it has a question, and then with that.
  CREATE TABLE consultation (
    orderId INTEGER PRIMARY KEY,
    userId INTEGER NOT NULL REFERENCES user,
    masterId INTEGER NOT NULL REFERENCES user,
    -- In tenths.
    price INTEGER NOT NULL,
    leastWords INTEGER NOT NULL,
    chartId INTEGER UNIQUE REFERENCES chart,
    -- Nobody has put a question, and the money has gone back.
    isLapsed INTEGER NOT NULL DEFAULT 0
  ) STRICT;
  CREATE INDEX consultationsOfUser ON consultation (userId) WHERE chartId IS NULL`,
];
