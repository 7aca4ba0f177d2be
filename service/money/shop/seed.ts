import type {Database} from '../../ground/database.ts';
import {type MemberName, memberId, seedEach} from '../../ground/account/index.ts';
import {DAY} from '../../ground/limits.ts';
import {pictureIdOf, pictureOfChoice, type Thing} from './drawings.ts';

type Choice = [desc: string, model: string, price: number, nowPrice: number, stock: number];
type Seeded = {
  type: number;
  name: string;
  thing: Thing;
  tags: number[];
  desc: string;
  /** What else there is to tell of it. */
  story?: string;
  facts: string;
  video?: string;
  goods: Choice[];
  comments?: [MemberName, grade: number, text: string][];
};

const told = (title: string, text: string, ...picture: Parameters<typeof pictureIdOf>) =>
  `[title]${title}[/title][p]${text}[/p][img]/product/${pictureIdOf(...picture)}.webp[/img]`;

const products: Seeded[] = [
  {
    type: 1,
    name: '三枚仿古铜钱',
    thing: 'coins',
    tags: [1, 2],
    desc: '照清代制钱的样式铸造，字和背一眼分清。边缘磨圆，久摇不伤手，落在木桌上的声音很好听。',
    video: 'coins',
    story: [
      told(
        '怎么用',
        '三枚合在手心，想着要问的事，摇几下掷在桌上。有字的一面为字，另一面为背，数几个背，自下而上记六次。',
        'cloth',
        1,
      ),
      told('怎么收', '用完擦干手汗，放回棉布袋里。黄铜会慢慢变深，那是它的样子，不用打磨。', 'pouch', 3),
    ].join(''),
    facts: '材质 黄铜\n每份 三枚，附棉布袋\n重量 每枚约 6 克',
    goods: [
      ['素面', '24 毫米', 18, 18, 200],
      ['素面', '28 毫米', 24, 22, 120],
      ['做旧', '24 毫米', 24, 20, 90],
      ['做旧', '28 毫米', 30, 26, 0],
    ],
    comments: [
      ['林小满', 5, '手感沉，字口清楚，比之前用的硬币顺手多了。'],
      ['何以宁', 5, '28 毫米的大小正好，老人家也看得清哪面是字。'],
      ['赵一鸣', 4, '声音好听。袋子稍微薄了点。'],
    ],
  },
  {
    type: 1,
    name: '铜钱收纳木盒',
    thing: 'box',
    tags: [2, 3],
    desc: '盖内嵌一卦地天泰，底下衬绒布，三枚铜钱各有位置，合上不响。',
    facts: '材质 香樟木，铜扣\n内衬 墨绿绒布\n附 不含铜钱',
    goods: [
      ['香樟木', '小号', 58, 58, 40],
      ['香樟木', '大号', 86, 78, 25],
    ],
    comments: [['方大有', 5, '送朋友的，打开就有樟木香。']],
  },
  {
    type: 1,
    name: '起卦桌布',
    thing: 'cloth',
    tags: [1],
    desc: '厚绒布，落钱无声，铜钱也不会滚下桌。四周绣八卦方位，中间留白。',
    facts: '尺寸 45 × 45 厘米\n材质 棉绒，机绣\n洗涤 冷水手洗',
    goods: [
      ['绛红', '', 45, 45, 60],
      ['墨绿', '', 45, 45, 0],
    ],
  },
  {
    type: 1,
    name: '六寸小罗盘',
    thing: 'compass',
    tags: [6],
    desc: '二十四山与先天八卦两层，字大不挤。天池灵敏，附说明和校准方法。',
    facts: '尺寸 边长 20 厘米\n材质 电木，铜面\n附 红绳、布袋',
    goods: [['标准款', '', 168, 148, 18]],
    comments: [['沈知微', 4, '指针很稳，初学看二十四山够用了。']],
  },
  {
    type: 1,
    name: '五帝钱（仿）',
    thing: 'strung',
    tags: [3, 6],
    desc: '顺治、康熙、雍正、乾隆、嘉庆五式，红绳手编。现代仿制，练习和陈设用。',
    facts: '材质 黄铜\n长度 约 18 厘米',
    goods: [['五枚一串', '', 36, 36, 80]],
  },
  {
    type: 1,
    name: '棉麻钱袋',
    thing: 'pouch',
    tags: [2, 6],
    desc: '本色棉麻，双层缝制。装三枚铜钱加一本手账刚好，出门起卦不用翻包。',
    facts: '尺寸 12 × 15 厘米\n材质 棉麻',
    goods: [['本色', '', 19, 16, 150]],
  },
  {
    type: 1,
    name: '蓍草五十根',
    thing: 'stalks',
    tags: [2],
    desc: '按大衍之数备好五十根，长短粗细挑拣过，附一页《系辞》里的揲蓍步骤。',
    facts: '长度 约 30 厘米\n附 收纳布套',
    goods: [['一束', '', 66, 66, 22]],
    comments: [['何以宁', 5, '第一次用蓍草，慢下来之后问题自己也清楚了。']],
  },
  {
    type: 1,
    name: '竹制签筒',
    thing: 'lots',
    tags: [3],
    desc: '老竹打磨，签条一百支，两面光滑无毛刺。摇出一支，看一天心情。',
    facts: '高度 22 厘米\n签条 一百支',
    goods: [['原竹色', '', 78, 69, 30]],
  },
  {
    type: 1,
    name: '六爻木牌',
    thing: 'yao',
    tags: [1, 2],
    desc: '十二块木牌，六阳六阴，边起卦边摆在桌上，不用在纸上画。教学也合适。',
    facts: '每块 11 × 1.5 厘米\n材质 榉木',
    goods: [['一套十二块', '', 49, 45, 55]],
  },
  {
    type: 1,
    name: '龟形摇卦筒',
    thing: 'shell',
    tags: [2, 3],
    desc: '木胎雕成，不用真龟。腹中放三枚铜钱，从颈口倒出，开合都有轻响。',
    facts: '长度 13 厘米\n材质 桃花心木',
    goods: [['单个', '', 128, 118, 9]],
  },
  {
    type: 2,
    name: '丁未年通书',
    thing: 'almanac',
    tags: [3],
    desc: '大字本，线装。每日干支、节气时刻、宜忌各一栏，一眼看清；书末附全年月相。',
    story: told(
      '一日一栏',
      '干支、节气、宜忌从左到右排开，出门前看一眼就够。月初那页留了空白，可以记家里的生日。',
      'almanac',
      2,
    ),
    facts: '开本 16 开\n页数 196 页\n适用 2027 年 2 月至 2028 年 1 月',
    goods: [
      ['大字本', '线装', 45, 39, 320],
      ['大字本', '平装', 32, 32, 210],
    ],
    comments: [
      ['方大有', 5, '字够大，不用戴老花镜。'],
      ['林小满', 5, '节气精确到分，跟应用里的一致。'],
    ],
  },
  {
    type: 2,
    name: '六爻入门手账',
    thing: 'book',
    tags: [1, 5],
    desc: '每页一卦：问题、起卦时间、本卦变卦、判断、反馈。过三个月翻回来，最能看出长进。',
    story: told(
      '先写问题，再写断语',
      '当时怎么断的写下来，不改。三个月后补上结果，对错都留着，这本子就成了您自己的卦例。',
      'brush',
      1,
    ),
    facts: '页数 192 页\n纸张 100 克道林纸，钢笔不洇',
    goods: [
      ['靛蓝布面', '', 45, 45, 300],
      ['靛蓝布面', '附钢笔', 98, 88, 40],
    ],
    comments: [['赵一鸣', 5, '已经写完一本，第二本。反馈那一栏是精华。']],
  },
  {
    type: 2,
    name: '周易注音大字本',
    thing: 'classic',
    tags: [1],
    desc: '经传全文，逐字注音，生僻字页下有解。不夹杂发挥，留给自己读。',
    facts: '开本 大 32 开\n页数 412 页\n装订 线装',
    goods: [['单册', '', 68, 58, 140]],
  },
  {
    type: 2,
    name: '卦例抄写册',
    thing: 'cases',
    tags: [5],
    desc: '左页是古书里的六十个卦例，右页留白。抄一遍，比看十遍记得牢。',
    facts: '页数 128 页\n纸张 竖格竹纸',
    goods: [['单册', '', 35, 32, 90]],
  },
  {
    type: 2,
    name: '六十四卦速查卡',
    thing: 'cards',
    tags: [1, 6],
    desc: '正面卦象卦名，背面六亲、纳甲、世应。放在手边，不用翻书。',
    facts: '张数 64 张，另附八宫总表\n尺寸 63 × 88 毫米',
    goods: [['一盒', '', 39, 39, 150]],
    comments: [['何以宁', 4, '纸很挺，洗牌抽着背挺好玩。']],
  },
  {
    type: 3,
    name: '小楷毛笔',
    thing: 'brush',
    tags: [5],
    desc: '兼毫，弹性适中，写卦头、做批注刚好。笔锋不易散，初学也能写出尖。',
    facts: '出锋 2.4 厘米\n笔杆 湘妃竹',
    goods: [
      ['单支', '', 22, 22, 100],
      ['三支装', '', 60, 54, 50],
    ],
  },
  {
    type: 3,
    name: '朱砂印泥',
    thing: 'seal',
    tags: [5, 3],
    desc: '色正不洇，冬天不硬。给自己的卦书盖一方章。',
    facts: '净重 30 克\n附 白瓷印盒',
    goods: [
      ['30 克', '', 48, 48, 35],
      ['30 克', '附空白石章', 66, 60, 20],
    ],
  },
  {
    type: 3,
    name: '端石小砚',
    thing: 'inkstone',
    tags: [5, 2],
    desc: '手掌大小，发墨快，附一锭油烟墨。每方石纹不同，以收到的为准。',
    facts: '尺寸 约 12 × 9 厘米\n附 油烟墨一锭',
    goods: [['一方', '', 198, 178, 0]],
  },
  {
    type: 3,
    name: '朱丝栏竹纸笺',
    thing: 'paper',
    tags: [5],
    desc: '手工竹纸，印浅红竖格。写信、抄卦辞都好看。',
    facts: '尺寸 21 × 28 厘米\n每份 六十张',
    goods: [['六十张', '', 32, 29, 85]],
  },
  {
    type: 4,
    name: '静心线香',
    thing: 'sticks',
    tags: [4],
    desc: '檀香与艾草，不加香精。一支约二十五分钟，够想清楚一个问题。',
    story: told('配什么用', '插在细沙里最稳，灰落在盘中。窗开一条缝，烟往上走，人不呛。', 'incense', 0),
    facts: '长度 21 厘米\n成分 檀香、艾草、粘粉',
    goods: [
      ['檀香', '40 支', 42, 42, 110],
      ['檀香', '80 支', 78, 70, 60],
      ['沉香', '40 支', 96, 88, 24],
    ],
    comments: [
      ['沈知微', 5, '烟少，不呛。起卦前点一支，心先静下来。'],
      ['林小满', 4, '艾草味比想象的淡，挺好。'],
    ],
  },
  {
    type: 4,
    name: '远山香插',
    thing: 'incense',
    tags: [2, 4],
    desc: '手工拉坯，山影浮在一盘细沙上，每一只略有不同。',
    facts: '直径 14 厘米\n附 白沙一袋，线香一筒',
    goods: [['粉青', '', 59, 59, 3]],
  },
  {
    type: 4,
    name: '小铜香炉',
    thing: 'censer',
    tags: [3, 4],
    desc: '炉身厚实，不烫桌面。线香、盘香、香粉都能用，盖子可以取下。',
    facts: '口径 9 厘米\n材质 黄铜',
    goods: [['冲耳炉', '', 158, 138, 14]],
  },
  {
    type: 4,
    name: '许清川茶馆的老白茶',
    thing: 'tea',
    tags: [3, 4],
    desc: '五年陈，枣香，先泡茶，再起卦。',
    facts: '产地 福鼎\n储存 常温避光',
    goods: [
      ['一饼', '100 克', 88, 88, 30],
      ['一饼', '250 克', 198, 180, 12],
    ],
    comments: [['方大有', 5, '枣香很足，九十五度的水，坐杯十秒就出味。']],
  },
  {
    type: 4,
    name: '桂花乌龙',
    thing: 'caddy',
    tags: [4],
    desc: '秋天的桂花窨了三遍，冷泡也香。',
    facts: '净重 75 克\n产地 安溪',
    goods: [['陶瓷罐装', '', 72, 65, 48]],
  },
  {
    type: 4,
    name: '一人份盖碗',
    thing: 'gaiwan',
    tags: [4],
    desc: '碗沿外翻，不烫手。一个人喝茶，一百二十毫升刚好三口。',
    facts: '容量 120 毫升\n材质 白瓷，釉下青花',
    goods: [['白瓷', '', 46, 39, 45]],
  },
  {
    type: 5,
    name: '艾草香囊',
    thing: 'sachet',
    tags: [2, 6],
    desc: '陈艾、丁香、薄荷，缝在墨绿的缎子里。挂在车上或床头，气味能留三个月。',
    facts: '尺寸 8 × 10 厘米\n内芯 可以更换',
    goods: [
      ['单只', '', 26, 26, 130],
      ['附两份内芯', '', 38, 34, 60],
    ],
  },
  {
    type: 5,
    name: '黄铜葫芦',
    thing: 'gourd',
    tags: [3],
    desc: '可以打开，里面放一张写好的字条。摆在玄关或书桌上。',
    facts: '高度 11 厘米\n材质 黄铜，手工抛光',
    goods: [
      ['亮面', '', 88, 79, 26],
      ['拉丝', '', 88, 88, 11],
    ],
  },
  {
    type: 5,
    name: '木盒铜钱礼盒',
    thing: 'box',
    tags: [1, 3],
    desc: '香樟木盒、三枚铜钱和一本入门手账。送给刚开始学卦的朋友，什么都不缺。',
    story: [
      told('盒子', '香樟木，小号，盖内嵌着一卦地天泰。', 'box', 1),
      told('铜钱', '28 毫米，三枚，字口清楚。', 'coins', 3),
      told('手账', '192 页，够写一整年。', 'book', 0),
    ].join(''),
    facts: '内含 小号木盒、28 毫米铜钱三枚、手账一本\n附 贺卡',
    goods: [['一盒', '', 138, 118, 33]],
    comments: [['赵一鸣', 5, '比单买划算，包装也体面。']],
  },
  {
    type: 5,
    name: '茶席一人组',
    thing: 'gaiwan',
    tags: [3, 4],
    desc: '盖碗、茶则、一罐桂花乌龙，收在棉布袋里，办公室也能坐下来喝一口。',
    facts: '内含 盖碗一套、桂花乌龙 30 克\n附 棉布袋',
    goods: [['一组', '', 98, 89, 17]],
  },
  {
    type: 5,
    name: '桌上静物：小签筒',
    thing: 'lots',
    tags: [2],
    desc: '手掌高的签筒，插笔也行。二十八支签，写的都是好话。',
    facts: '高度 11 厘米\n签条 二十八支',
    goods: [['小号', '', 39, 35, 64]],
  },
  {
    type: 2,
    name: '断卦练习册',
    thing: 'cases',
    tags: [1, 5],
    desc: '一百道真实占问，先自己断，再翻到书末看应验。',
    facts: '页数 240 页\n难度 入门到进阶',
    goods: [['单册', '', 52, 46, 120]],
    comments: [['沈知微', 5, '难度排得好，前二十题不会劝退人。']],
  },
];

const recommended: [MemberName, product: string, title: string, reason: string, useWay: string][] = [
  [
    '沈知微',
    '六爻入门手账',
    '记卦比背书有用',
    '我自己学卦的头三年，全靠一本本子：当时怎么断的，后来怎么应的，隔几个月再看，错在哪里清清楚楚。',
    '每卦一页，反馈那一栏一定要补上。',
  ],
  [
    '沈知微',
    '静心线香',
    '起卦前先点一支',
    '心乱的时候起的卦往往看不清。点一支香，等它烧过一寸，问题自己就短了，这时候再摇钱不迟。',
    '',
  ],
];

/** Books travel free. */
const freightOf = (type: number) => (type === 2 ? 0 : 8);

export function seedShop(db: Database) {
  let orderId = 0;
  for (const [
    index,
    {type: typeId, name, thing, tags, desc, story = '', facts, goods, comments = [], ...product},
  ] of products.entries()) {
    const picture = pictureIdOf(thing, index);
    const video = product.video && `/product/${product.video}.mp4`;
    const productId = db.insert('product', {
      typeId,
      name,
      desc,
      story,
      facts,
      picture,
      video,
      freight: freightOf(typeId),
    });
    for (const tagId of tags) db.insert('productTag', {tagId, productId});
    const goodsIds = goods.map(([text, model, price, nowPrice, stock]) => {
      const sold = (index * 13 + stock) % 70;
      return db.insert('goods', {
        productId,
        desc: text,
        model,
        picture: pictureOfChoice(picture, text),
        price,
        nowPrice,
        stock,
        sold,
      });
    });
    seedEach(db, comments.entries(), ([at, [member, grade, text]]) => {
      const bought = Date.now() - (comments.length - at) * 9 * DAY - index * DAY;
      const sale = {productId, goodsId: goodsIds[at % goodsIds.length], userId: memberId(db, member), count: 1};
      const saleId = db.insert('sale', {...sale, orderId: ++orderId, at: bought});
      db.insert('productComment', {saleId, productId, grade, text, at: bought + 5 * DAY});
    });
  }
  seedEach(db, recommended, ([member, product, goodsInfo, recommendReason, useWay]) => {
    const {id: productId} = db.get<{id: number}>('SELECT id FROM product WHERE name = ?', product)!;
    const words = {goodsInfo, recommendReason, useWay};
    db.insert('recommendation', {...words, userId: memberId(db, member), productId, examineStatus: 3});
  });
}
