export const ledgerTables = [
  `CREATE TABLE account (
    name TEXT PRIMARY KEY,
    balance INTEGER NOT NULL DEFAULT 0,
    -- Only the house and those who bring people's money in may be below zero: that is what they owe the others.
    CHECK (balance >= 0 OR NOT (name GLOB 'user:*' OR name GLOB 'held:*'))
  ) STRICT, WITHOUT ROWID;

  CREATE TABLE transfer (
    id INTEGER PRIMARY KEY AUTOINCREMENT,
    key TEXT NOT NULL UNIQUE,
    fromAccount TEXT NOT NULL REFERENCES account,
    toAccount TEXT NOT NULL REFERENCES account,
    amount INTEGER NOT NULL CHECK (amount > 0),
    fromKind INTEGER NOT NULL,
    toKind INTEGER NOT NULL,
    about TEXT NOT NULL,
    at INTEGER NOT NULL
  ) STRICT;
  CREATE INDEX transferFrom ON transfer (fromAccount, id);
  CREATE INDEX transferTo ON transfer (toAccount, id);
  CREATE TRIGGER transferStays BEFORE UPDATE ON transfer BEGIN SELECT RAISE(ABORT, 'a transfer never changes'); END;
  CREATE TRIGGER transferIsKept BEFORE DELETE ON transfer BEGIN SELECT RAISE(ABORT, 'a transfer is never deleted'); END;

  CREATE TABLE held (
    name TEXT PRIMARY KEY,
    payer TEXT NOT NULL REFERENCES account,
    endsAt INTEGER NOT NULL,
    isEnded INTEGER NOT NULL DEFAULT 0
  ) STRICT, WITHOUT ROWID;`,

  `-- The part of a balance, and of a transfer, that was paid for. The rest was given by the house, and can't be paid out.
  ALTER TABLE account ADD COLUMN bought INTEGER NOT NULL DEFAULT 0
    CHECK (bought BETWEEN 0 AND balance OR NOT (name GLOB 'user:*' OR name GLOB 'held:*' OR name GLOB 'gifts:*'));
  ALTER TABLE transfer ADD COLUMN bought INTEGER NOT NULL DEFAULT 0 CHECK (bought BETWEEN 0 AND amount)`,

  `-- What somebody is to get out of a sale that can still be undone.
  CREATE TABLE owed (
    name TEXT PRIMARY KEY,
    fromAccount TEXT NOT NULL REFERENCES account,
    toAccount TEXT NOT NULL REFERENCES account,
    amount INTEGER NOT NULL CHECK (amount > 0),
    kind INTEGER NOT NULL,
    about TEXT NOT NULL
  ) STRICT, WITHOUT ROWID;
  CREATE INDEX owedFrom ON owed (fromAccount);
  CREATE INDEX owedTo ON owed (toAccount, amount)`,
];
