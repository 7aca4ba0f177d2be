import {BillKind} from '../../ground/ledger/index.ts';

export const shopTables = [
  `CREATE TABLE product (
    id INTEGER PRIMARY KEY AUTOINCREMENT,
    typeId INTEGER NOT NULL,
    name TEXT NOT NULL,
    picture INTEGER NOT NULL,
    desc TEXT NOT NULL,
    -- In yuan.
    freight INTEGER NOT NULL
  ) STRICT;

  -- What one can choose of a product.
  CREATE TABLE goods (
    id INTEGER PRIMARY KEY AUTOINCREMENT,
    productId INTEGER NOT NULL REFERENCES product,
    desc TEXT NOT NULL,
    price INTEGER NOT NULL,
    nowPrice INTEGER NOT NULL,
    stock INTEGER NOT NULL CHECK (stock >= 0),
    sold INTEGER NOT NULL DEFAULT 0
  ) STRICT;
  CREATE INDEX goodsOfProduct ON goods (productId);

  CREATE TABLE cartItem (
    id INTEGER PRIMARY KEY AUTOINCREMENT,
    userId INTEGER NOT NULL REFERENCES user,
    goodsId INTEGER NOT NULL REFERENCES goods,
    count INTEGER NOT NULL,
    UNIQUE (userId, goodsId)
  ) STRICT;

  CREATE TABLE address (
    id INTEGER PRIMARY KEY AUTOINCREMENT,
    userId INTEGER NOT NULL REFERENCES user,
    addressUserName TEXT NOT NULL,
    addressTel TEXT NOT NULL,
    province TEXT NOT NULL,
    city TEXT NOT NULL,
    street TEXT NOT NULL,
    isDefault INTEGER NOT NULL
  ) STRICT;
  CREATE INDEX addressesOfUser ON address (userId);

  -- What has been paid for, on its way to whoever bought it.
  CREATE TABLE parcel (
    orderId INTEGER PRIMARY KEY,
    userId INTEGER NOT NULL REFERENCES user,
    items TEXT NOT NULL,
    address TEXT NOT NULL,
    state TEXT NOT NULL DEFAULT 'paid',
    note TEXT NOT NULL DEFAULT '',
    at INTEGER NOT NULL
  ) STRICT;
  CREATE INDEX parcelsOfUser ON parcel (userId, orderId);
  CREATE INDEX parcelsByState ON parcel (state)`,

  `-- A second thing that one chooses beside \`desc\`, such as the size.
  ALTER TABLE goods ADD COLUMN model TEXT NOT NULL DEFAULT '';
  -- Where its video lies.
  ALTER TABLE product ADD COLUMN video TEXT NOT NULL DEFAULT '';
  -- What it is made of, and how large it is: a fact a line.
  ALTER TABLE product ADD COLUMN facts TEXT NOT NULL DEFAULT '';
  -- The district of a city.
  ALTER TABLE address ADD COLUMN area TEXT NOT NULL DEFAULT '';

  CREATE TABLE productTag (
    tagId INTEGER NOT NULL,
    productId INTEGER NOT NULL REFERENCES product,
    PRIMARY KEY (tagId, productId)
  ) STRICT, WITHOUT ROWID;
  CREATE INDEX tagsOfProduct ON productTag (productId);

  -- One line of an order that has been paid.
  CREATE TABLE sale (
    id INTEGER PRIMARY KEY AUTOINCREMENT,
    orderId INTEGER NOT NULL,
    userId INTEGER NOT NULL REFERENCES user,
    productId INTEGER NOT NULL REFERENCES product,
    goodsId INTEGER NOT NULL REFERENCES goods,
    count INTEGER NOT NULL,
    at INTEGER NOT NULL,
    UNIQUE (orderId, goodsId)
  ) STRICT;
  CREATE INDEX salesOfProduct ON sale (productId, id);
  INSERT INTO sale (orderId, userId, productId, goodsId, count, at)
    SELECT orderId, userId, item.value ->> 'productId', item.value ->> 'goodsId', item.value ->> 'count', at
    FROM parcel, json_each(items) AS item;

  CREATE TABLE productComment (
    saleId INTEGER PRIMARY KEY REFERENCES sale,
    productId INTEGER NOT NULL REFERENCES product,
    -- Stars, 1 to 5.
    grade INTEGER NOT NULL,
    text TEXT NOT NULL,
    at INTEGER NOT NULL
  ) STRICT;
  CREATE INDEX commentsOfProduct ON productComment (productId, at)`,

  `-- What masters recommend to those who read them.
  CREATE TABLE recommendation (
    id INTEGER PRIMARY KEY AUTOINCREMENT,
    userId INTEGER NOT NULL REFERENCES user,
    productId INTEGER NOT NULL REFERENCES product,
    goodsInfo TEXT NOT NULL,
    recommendReason TEXT NOT NULL,
    useWay TEXT NOT NULL,
    examineStatus INTEGER NOT NULL,
    UNIQUE (userId, productId)
  ) STRICT;

  -- To whom a share of a sale is owed, in tenths of a coin.
  CREATE TABLE recommendedSale (
    saleId INTEGER PRIMARY KEY REFERENCES sale,
    userId INTEGER NOT NULL REFERENCES user,
    share INTEGER NOT NULL,
    isSettled INTEGER NOT NULL DEFAULT 0
  ) STRICT;
  CREATE INDEX recommendedSalesOf ON recommendedSale (userId, saleId)`,

  'ALTER TABLE recommendation ADD COLUMN clicks INTEGER NOT NULL DEFAULT 0',

  `-- Orders that their buyers don't want any more. One whose payment was only broken off can still be paid.
  CREATE TABLE givenUpOrder (orderId INTEGER PRIMARY KEY) STRICT`,

  // Set by its master, who may take it down for a while.
  'ALTER TABLE recommendation ADD COLUMN status INTEGER NOT NULL DEFAULT 2',

  'ALTER TABLE productComment ADD COLUMN pictures INTEGER NOT NULL DEFAULT 0',

  `-- How often others have looked at a master's page (1), and at all that they recommend (2).
  CREATE TABLE masterVisit (
    userId INTEGER NOT NULL REFERENCES user,
    visitType INTEGER NOT NULL,
    -- In Beijing, as "2026-12-23".
    day TEXT NOT NULL,
    count INTEGER NOT NULL,
    PRIMARY KEY (userId, visitType, day)
  ) STRICT, WITHOUT ROWID`,

  // The recommendation by which it came into the cart; 0 for none.
  'ALTER TABLE cartItem ADD COLUMN recommendId INTEGER NOT NULL DEFAULT 0',

  // What else there is to tell of it, with pictures: [title], [p], [img] and [video].
  "ALTER TABLE product ADD COLUMN story TEXT NOT NULL DEFAULT ''",

  `-- What a master would have earned by a sale that was taken back. They have seen it among what they wait for.
  CREATE TABLE cancelledShare (
    saleId INTEGER PRIMARY KEY,
    userId INTEGER NOT NULL REFERENCES user,
    productId INTEGER NOT NULL REFERENCES product,
    buyerId INTEGER NOT NULL REFERENCES user,
    share INTEGER NOT NULL,
    at INTEGER NOT NULL
  ) STRICT;
  CREATE INDEX cancelledSharesOf ON cancelledShare (userId, saleId)`,

  // For a choice that looks different from its product.
  'ALTER TABLE goods ADD COLUMN picture INTEGER',

  `-- The answer whose advice has led to it; 0 for none.
  ALTER TABLE cartItem ADD COLUMN replyId INTEGER NOT NULL DEFAULT 0;
  ALTER TABLE sale ADD COLUMN replyId INTEGER NOT NULL DEFAULT 0;
  UPDATE sale SET replyId = coalesce((SELECT wanted ->> 'replyId' FROM payOrder WHERE payOrder.id = orderId), 0)
    WHERE EXISTS (SELECT 1 FROM payOrder WHERE payOrder.id = orderId AND busType = 'ShopBus');
  CREATE INDEX advisedSales ON sale (replyId) WHERE replyId > 0`,

  'CREATE INDEX visitsByDay ON masterVisit (day)',

  `-- With all that the counts and the stars of a product are made of.
  DROP INDEX commentsOfProduct;
  CREATE INDEX commentsOfProduct ON productComment (productId, at, grade, pictures)`,

  `-- Shares that wait for a parcel stand in the books with all others.
  INSERT OR IGNORE INTO account (name)
    SELECT 'order:' || orderId FROM recommendedSale JOIN sale ON sale.id = saleId WHERE NOT isSettled
    UNION SELECT 'user:' || userId FROM recommendedSale WHERE NOT isSettled;
  INSERT INTO owed SELECT 'recommended sale ' || saleId, 'order:' || orderId, 'user:' || recommendedSale.userId, share,
      ${BillKind.AWARD}, json_object('desc', '推荐' || name)
    FROM recommendedSale JOIN sale ON sale.id = saleId JOIN product ON product.id = productId WHERE NOT isSettled`,

  // Since when it waits for the operator.
  'ALTER TABLE recommendation ADD COLUMN sentInAt INTEGER',

  `-- Addresses of the operator's own pictures, as JSON. Without any, \`picture\` is drawn.
  ALTER TABLE product ADD COLUMN photos TEXT NOT NULL DEFAULT '[]';
  -- Nobody can buy it any more. What was sold of it stays in orders and comments.
  ALTER TABLE product ADD COLUMN isEnded INTEGER NOT NULL DEFAULT 0;
  CREATE VIEW onSale AS SELECT * FROM product WHERE NOT isEnded`,
];
