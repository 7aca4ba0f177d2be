import type {Database} from '../../ground/database.ts';
import {pictureIdOf, type Thing} from './drawings.ts';

export const shopTables = [
  `CREATE TABLE product (
    id INTEGER PRIMARY KEY,
    typeId INTEGER NOT NULL,
    name TEXT NOT NULL,
    picture INTEGER NOT NULL,
    desc TEXT NOT NULL,
    -- In yuan.
    freight INTEGER NOT NULL
  ) STRICT;

  -- What one can choose of a product.
  CREATE TABLE goods (
    id INTEGER PRIMARY KEY,
    productId INTEGER NOT NULL REFERENCES product,
    desc TEXT NOT NULL,
    price INTEGER NOT NULL,
    nowPrice INTEGER NOT NULL,
    stock INTEGER NOT NULL CHECK (stock >= 0),
    sold INTEGER NOT NULL DEFAULT 0
  ) STRICT;
  CREATE INDEX goodsOfProduct ON goods (productId);

  CREATE TABLE cartItem (
    id INTEGER PRIMARY KEY,
    userId INTEGER NOT NULL REFERENCES user,
    goodsId INTEGER NOT NULL REFERENCES goods,
    count INTEGER NOT NULL,
    UNIQUE (userId, goodsId)
  ) STRICT;

  CREATE TABLE address (
    id INTEGER PRIMARY KEY,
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
];

export const productTypes = [
  {typeId: 1, typeName: '起卦用具'},
  {typeId: 2, typeName: '书籍'},
  {typeId: 3, typeName: '文房'},
  {typeId: 4, typeName: '香与茶'},
] as const;

type Seeded = [type: number, name: string, thing: Thing, desc: string, goods: [string, number, number, number][]];

const products: Seeded[] = [
  [
    1,
    '三枚仿古铜钱',
    'coins',
    '黄铜铸造，字背分明，直径 2.8 厘米。落在木桌上的声音很好听。',
    [
      ['素面', 18, 18, 200],
      ['做旧', 24, 20, 120],
    ],
  ],
  [
    1,
    '铜钱收纳木盒',
    'box',
    '胡桃木，内衬绒布，刚好放下三枚铜钱和一本小册子。',
    [
      ['小号', 58, 58, 40],
      ['大号', 86, 78, 25],
    ],
  ],
  [
    1,
    '起卦桌布',
    'cloth',
    '厚绒布，落钱无声。四边绣八卦方位。',
    [
      ['绛红', 45, 45, 60],
      ['墨绿', 45, 45, 0],
    ],
  ],
  [1, '六寸小罗盘', 'compass', '二十四山，天池灵敏，附说明和校准方法。', [['标准款', 168, 148, 18]]],
  [1, '五帝钱（仿）', 'coins', '现代仿制，练习和陈设用。', [['五枚一套', 36, 36, 80]]],
  [
    2,
    '六爻入门笔记本',
    'book',
    '每页一卦：问题、起卦时间、本卦变卦、判断、反馈。120 页。',
    [
      ['灰蓝', 28, 28, 300],
      ['米白', 28, 28, 260],
    ],
  ],
  [2, '卦例抄写册', 'book', '左页卦例，右页留白。抄一遍，比看十遍记得牢。', [['单册', 35, 32, 90]]],
  [2, '六十四卦速查卡', 'book', '64 张双面卡片，正面卦象，背面六亲纳甲。', [['一盒', 39, 39, 150]]],
  [
    3,
    '小楷毛笔',
    'brush',
    '兼毫，写卦头、做批注刚好。',
    [
      ['单支', 22, 22, 100],
      ['三支装', 60, 54, 50],
    ],
  ],
  [3, '朱砂印泥', 'box', '细腻不洇，附小印盒。', [['10 克', 48, 48, 35]]],
  [
    4,
    '静心线香',
    'incense',
    '檀香与艾草，一支约 25 分钟，够想清楚一个问题。',
    [
      ['40 支', 42, 42, 110],
      ['80 支', 78, 70, 60],
    ],
  ],
  [4, '青瓷香插', 'incense', '手工拉坯，每一只略有不同。', [['天青', 52, 52, 3]]],
  [
    4,
    '许清川茶馆的老白茶',
    'tea',
    '五年陈，先泡茶，再起卦。',
    [
      ['100 克', 88, 88, 30],
      ['250 克', 198, 180, 12],
    ],
  ],
  [4, '一人份盖碗', 'tea', '不烫手，120 毫升。', [['白瓷', 46, 39, 45]]],
];

export function seedShop(db: Database) {
  for (const [index, [typeId, name, thing, desc, goods]] of products.entries()) {
    const freight = typeId === 2 ? 0 : 8;
    const productId = db.insert('product', {typeId, name, desc, freight, picture: pictureIdOf(thing, index)});
    for (const [text, price, nowPrice, stock] of goods)
      db.insert('goods', {productId, desc: text, price, nowPrice, stock, sold: (index * 13 + stock) % 70});
  }
}
