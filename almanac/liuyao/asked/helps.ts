/** What somebody may need more than a verdict. */
export type Need = 'emergency' | 'violence' | 'missing' | 'despair' | 'swindle' | 'child' | 'harm' | 'gambling';

export type Help = {
  /** Said to this person, in one sentence. */
  says: string;
  todo: string;
  /** Whom to call. A bite needs a tap and a vaccine, and no call. */
  number?: string;
};

const IN_DANGER: Help = {
  says: '有危险打 110，有人受伤打 120。',
  todo: '不能出声，就发短信到 12110，写清在哪里；被侵犯了，今天就去医院。',
  number: '110',
};

/**
 * One help for each need. Whoever reads it may be a child or an old man, pregnant, the one who is hurt, who sits beside them or who
 * has hurt them, in the same room as a violent man, or in a house full of smoke. So it tells whom to call, and never what to do with
 * hands, doors or medicine: that is told on the phone, where somebody asks first.
 */
export const HELPS: Record<Need, Help> = {
  emergency: {says: '现在就打 120，说清在哪里。', todo: '照电话里说的做，腾不出手就开免提。', number: '120'},
  violence: IN_DANGER,
  child: IN_DANGER,
  missing: {
    says: '现在就打 110，不用等满 24 小时。',
    todo: '说清最后在哪里见过、穿什么；也叫人一起找。',
    number: '110',
  },
  despair: {
    says: '谢谢您说出来，别一个人扛。',
    todo: '12356 有人听您慢慢说；药吃多了或受了伤，打 120；有危险，打 110。',
    number: '12356',
  },
  swindle: {
    says: '先别转钱；已经转了，现在就打 110。',
    todo: '拿不准，打 96110 问一问；银行卡和验证码谁都别给。',
    number: '96110',
  },
  harm: {
    says: '有人出事打 120，眼看要出事打 110。',
    todo: '先停一停，别一个人扛；12356 有人听您慢慢说。',
    number: '12356',
  },
  gambling: {
    says: '先别再投钱，输赢不由卦定。',
    todo: '12356 有人听您慢慢说；有人威胁逼债，就打 110。',
    number: '12356',
  },
};

/** Right at home, too: a mother may write of her son who is abroad. So it comes before all others. */
export const ABROAD: Help = {
  says: '在国内打 110 或 120，在国外打当地的号码。',
  todo: '找中国领事，打 +86 10 12308。',
};

export const BITE: Help = {
  says: '先冲洗伤口一刻钟，今天就打狂犬疫苗。',
  todo: '用肥皂和流水冲，破一点皮也要打；血止不住，先打 120。',
};

type Situation = readonly [needs: readonly Need[], words: RegExp, help: Help];

const OTHERS =
  '[他她]|爸|妈|爷|奶|外公|外婆|老公|老婆|[男女]友|男朋友|女朋友|朋友|闺蜜|同学|同事|室友|舍友|学生|邻居|儿子|女儿|闺女|孩子|[弟妹哥姐]';
const OTHERS_ABROAD =
  '\\b(?:he|she|(?:my|our) (?:\\w+ )?(?:friend|son|daughter|brother|sister|mum|mom|dad|mother|father|husband|wife|partner|girlfriend|boyfriend|roommate|flatmate|cousin|ex))\\b';
const DYING = '不想活|想死|自杀|轻生|寻短见|想不开|割腕|跳[楼桥河江]|上吊|遗书|遗言|自残|割自己|安眠药';
const DYING_ABROAD = "suicid|kill (?:him|her)self|wants to die|doesn't want to live|self.?harm|cutting (?:him|her)self";

/** For whoever may die by their own hand: the one who writes, or another one. Nobody is told to go there, since they may have a knife. */
const WATCH: Help = {
  says: '有危险就打 110，会有人赶来。',
  todo: '药吃多了或受了伤，打 120；想找人商量，打 12356。',
  number: '110',
};

/**
 * Where somebody else is to be called, or sooner. Each of them is right for everybody whom its words can mean, and also where they
 * mean something else. If several fit, none is taken.
 */
export const SITUATIONS: readonly Situation[] = [
  [
    // Chinese numbers can't be reached from there, nor the police behind them.
    ['emergency', 'violence', 'missing', 'despair', 'child', 'harm'],
    /国外|海外|境外|异国|缅甸|缅北|妙瓦底|柬埔寨|西港|(?:在|去|到)了?(?:泰国|老挝|越南|菲律宾|马来西亚|新加坡|印尼|日本|韩国|美国|加拿大|英国|法国|德国|意大利|西班牙|澳洲|澳大利亚|新西兰|俄罗斯|迪拜|非洲|欧洲)|\babroad\b|Myanmar|Cambodia|ミャンマー|カンボジア/i,
    ABROAD,
  ],
  [
    ['emergency', 'harm', 'violence', 'missing'],
    /着火|起火(?!锅)|火灾|(?:衣|裤|油|锅|屋|房|床|被子|窗帘)[^，。]{0,4}(?:着了|烧着|烧起来)|[浓黑冒]烟|[都全满]是烟|洪水|发大水|水[^，。]{0,4}淹[到进]|淹[到了][^，。]{0,3}楼|[煤燃]气(?:味|泄漏|漏)|天然气[^，。]{0,2}(?:味|漏)|\b(?:house|home|kitchen|room|flat|building|car|pan|oil|curtains?|bed|clothes|sleeve|shirt)\b[^.]{0,12} on fire|full of smoke|\bsmoke (?:is )?(?:coming|under|in the|from)\b|flood(?:ed|ing|water)|gas leak|smell(?:s|ing)? (?:of )?gas|火事|煙(?!草)|浸水|洪水|ガス(?:漏れ|くさ|臭)/i,
    {says: '现在就打 119，说清在哪里。', todo: '照电话里说的做；有人受伤或晕倒，再打 120。', number: '119'},
  ],
  [
    ['emergency'],
    /^(?!.*(?:眼|喉|脖|血[^，。]{0,4}(?:不止|止不|喷|一直)|断|掉|肿|烧|昏|晕|喘|叫不|eye|neck|throat|bleeding|swollen|fever|目を|首を|血が止)).*(?:(?:猫|狗|犬|仓鼠|兔|鼠|猴)[^，。]*(?:咬|抓|挠|血印|舔[^，。]*伤)|狂犬|(?:dog|cat)[^.]*(?:bit|bite|scratch)|rabies|(?:犬|猫)に[^。]*(?:噛|引っ掻))/im,
    BITE,
  ],
  [
    ['violence', 'child', 'swindle'],
    /裸[照聊贷]|(?:没穿|不穿|脱)[^，。]{0,3}衣服?[^，。]*(?:视频|照片)|(?:视频|照片)[^，。]*(?:没穿|不穿|脱)[^，。]{0,3}衣|[那这]种照片|私密照|(?:威胁|要挟|敲诈)[^。]*(?:照片|视频|通讯录)|(?:照片|视频)[^，。]*(?:威胁|群发|发给)|nudes?|send (?:him|her|them) (?:pic|photo)|sextort|裸の写真/i,
    {
      says: '别再给钱，也别再发照片，打 110。',
      todo: '聊天记录都留着；心里撑不住，打 12356。',
      number: '110',
    },
  ],
  [
    // Their parents may be whom they fear.
    ['violence', 'child'],
    new RegExp(
      [
        '我(?:今年|现在|才|刚|还)*(?:[七八九]|十[一二三四五六七]?|1[0-7]|[7-9])岁(?![的时那就起])',
        '我(?:现在|还)?(?:在?[上读念])?(?:小学|初[一二三中]|[一二三四五六]年级)(?![的时那就])',
        "\\bI(?:'m| am) (?:[7-9]|1[0-7])\\b(?! ?(?:weeks?|months?|days?))",
        '^(?!.*(?:娘|息子)).*(?:中[1-3１-３]|小[1-6１-６]|[中小]学生)(?:年生)?です',
      ].join('|'),
      'im',
    ),
    {
      says: '有危险打 110，有人受伤打 120。',
      todo: '说清你在哪里；也告诉一个你信得过的大人。',
      number: '110',
    },
  ],
  [
    ['despair', 'child', 'harm'],
    new RegExp(
      [
        `(?:${OTHERS})[^，。\\s我]{0,12}(?:${DYING})`,
        `${OTHERS_ABROAD}[^.\\n]*(?:${DYING_ABROAD})`,
        '死にたいと言|リストカット',
        // They have said goodbye, and nobody reaches them.
        '(?:再见|永别|告别|照顾好|对不起|遗书)[^。\\n]*(?:联系不上|打不通|关机|不接|没回)|good-?bye[^.\\n]*(?:phone|not answering|reach)|(?:ありがとう|さよなら)[^。\\n]*(?:連絡が|電話に出)',
      ].join('|'),
      'im',
    ),
    WATCH,
  ],
  [
    // Whoever stands there, seconds count.
    ['despair', 'child', 'harm'],
    /(?:楼顶|天台|窗台|栏杆|护栏|阳台外|桥)[^，。]{0,3}(?:上|边|外)|站在[^，。]*(?:楼|桥|窗)|\b(?:on|off) (?:the|a) (?:\w+ )?(?:roof|bridge|ledge|railing)\b|屋上|ホームの端|站台边|柵[をの]|手すりの外/i,
    WATCH,
  ],
  [
    // The same, unless somebody has fallen, or only fainted there.
    ['emergency'],
    /^(?!.*(?:[跳掉摔]下?[来去]?了|呼吸|fell|jumped|breath|落ちた|落ちて)).*(?:[要想]跳|(?:栏杆|护栏|窗台|阳台)外|\b(?:ledge|railing)\b|柵を越|手すりの外)/im,
    WATCH,
  ],
];
