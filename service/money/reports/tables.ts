export const reportTables = [
  `-- What its owner has done with the report on a question. While there is no row it is for sale, and nobody has looked at it.
  CREATE TABLE report (
    chartId INTEGER PRIMARY KEY REFERENCES chart,
    boughtAt INTEGER,
    -- As it was written after the purchase: what is known by then stays in it.
    content TEXT,
    isRead INTEGER NOT NULL DEFAULT 0,
    -- Out of the lists. Who has bought it finds it at the chart.
    isHidden INTEGER NOT NULL DEFAULT 0
  ) STRICT`,

  // Somebody who had looked at a written report had read it.
  `ALTER TABLE report ADD COLUMN openedAt INTEGER;
  UPDATE report SET openedAt = boughtAt WHERE isRead = 1 AND content IS NOT NULL`,
];
