import {findOrigins} from './origins.ts';

export const orderTables = [
  `CREATE TABLE payOrder (
    id INTEGER PRIMARY KEY AUTOINCREMENT,
    userId INTEGER NOT NULL REFERENCES user,
    busType TEXT NOT NULL,
    productType TEXT NOT NULL,
    payType TEXT NOT NULL,
    name TEXT NOT NULL,
    -- In tenths of a coin or of a yuan, before any coupon.
    price INTEGER NOT NULL,
    -- What is left to pay, in hundredths.
    cents INTEGER NOT NULL,
    -- What was asked for, and what the goods noted about it, as JSON.
    wanted TEXT NOT NULL,
    about TEXT NOT NULL,
    state TEXT NOT NULL DEFAULT 'open',
    -- What the buyer was told when it was paid, as JSON.
    reward TEXT,
    createdAt INTEGER NOT NULL,
    paidAt INTEGER,
    seenAt INTEGER,
    isHidden INTEGER NOT NULL DEFAULT 0
  ) STRICT;
  INSERT INTO sqlite_sequence VALUES ('payOrder', 260000);
  CREATE INDEX ordersOfUser ON payOrder (userId, id);`,

  `CREATE TABLE standInPayment (
    token TEXT PRIMARY KEY,
    orderId INTEGER NOT NULL,
    channel TEXT NOT NULL,
    subject TEXT NOT NULL,
    cents INTEGER NOT NULL,
    state TEXT NOT NULL DEFAULT 'open',
    answersAt INTEGER NOT NULL DEFAULT 0
  ) STRICT, WITHOUT ROWID;
  CREATE INDEX standInOfOrder ON standInPayment (orderId)`,

  'ALTER TABLE payOrder ADD COLUMN isBack INTEGER NOT NULL DEFAULT 0',

  // Sales of phones' stores, so that a receipt counts once.
  'CREATE TABLE storeSale (id TEXT PRIMARY KEY, orderId INTEGER NOT NULL REFERENCES payOrder) STRICT, WITHOUT ROWID',

  `CREATE TABLE refund (
    orderId INTEGER PRIMARY KEY REFERENCES payOrder,
    reason TEXT NOT NULL,
    state TEXT NOT NULL DEFAULT 'waiting',
    at INTEGER NOT NULL
  ) STRICT`,

  findOrigins,

  `-- Where the buyer has to send a parcel back to, and how they say that they have done it.
  ALTER TABLE refund ADD COLUMN returnTo TEXT NOT NULL DEFAULT '';
  ALTER TABLE refund ADD COLUMN sentBack TEXT NOT NULL DEFAULT ''`,

  // The desk counts what waits every few minutes.
  "CREATE INDEX openRefunds ON refund (at) WHERE state = 'waiting'",

  `-- Names the removal that took away what was sold, for as long as that can be undone.
  ALTER TABLE refund ADD COLUMN cause TEXT;
  CREATE INDEX refundsByCause ON refund (cause) WHERE cause IS NOT NULL`,

  "CREATE INDEX openOrders ON payOrder (userId) WHERE state = 'open'",
];
