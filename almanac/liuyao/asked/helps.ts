/** What somebody may need more than a verdict. */
export type Need = 'emergency' | 'violence' | 'missing' | 'despair' | 'swindle' | 'child' | 'harm' | 'gambling';

export type Help = {
  /** Said to this person, in one sentence. */
  says: string;
  todo: string;
  /** Whom to call, the first before all others. A bite needs a tap and a vaccine, and no call. */
  numbers: readonly string[];
};

/** The police read messages from whoever can't speak. */
export const TEXTED = '12110';
/** For Chinese citizens abroad, by day and night. */
export const CONSUL = '+86 10 12308';

const ATTACKED: Help = {
  says: '现在就打 110；不能出声，就发短信到 12110。',
  todo: '说清在哪里，或请信得过的人打。受了伤、撞了头或叫不醒，现在就打 120。被伤害的人没有错，撑不住就打 12356。',
  numbers: ['110', '120', TEXTED],
};

/** For whoever may hurt themselves or somebody else, and for whoever fears it of another one. */
const HEARD: Help = {
  says: '谢谢您说出来，别一个人扛。',
  todo: '12356 有人听您慢慢说，为亲友担心也能打。有人吃多了药、流血或叫不醒，现在就打 120；想好了时间或办法，现在就打 110。',
  numbers: ['12356', '120', '110'],
};

/**
 * One help for each need. Whoever reads it may be a child or an old man, pregnant, the one who is hurt, who sits beside them or who
 * has hurt them, in the same room as a violent man, or in a house full of smoke. So it tells whom to call, and never what to do with
 * hands, doors or medicine: that is told on the phone, where somebody asks first.
 *
 * Words are often taken for a need beside the true one. So each help also names whom to call for what people overlook there.
 */
export const HELPS: Record<Need, Help> = {
  emergency: {
    says: '现在就打 120，说清在哪里、出了什么事。',
    todo: '照电话里说的做，腾不出手就开免提。还有别的危险，也打 110。',
    numbers: ['120', '110'],
  },
  violence: ATTACKED,
  child: ATTACKED,
  missing: {
    says: '现在就打 110，不用等满 24 小时。',
    todo: '说清最后在哪里见过、穿什么、吃什么药；留过告别的话，也告诉他们。',
    numbers: ['110'],
  },
  despair: HEARD,
  harm: HEARD,
  swindle: {
    says: '先挂断，别再转钱，现在就打 110。',
    todo: '有人被扣住、被威胁，或钱已经转了，都告诉他们。公安不会让您转钱，验证码谁都别给。',
    numbers: ['110', '96110'],
  },
  gambling: {
    says: '先别再投钱，也别一个人扛。',
    todo: '有人逼债、威胁或不让走，现在就打 110。12356 有人听您慢慢说。',
    numbers: ['12356', '110'],
  },
};

/** Work across the border that pays too well, or keeps their passport. */
export const LURING =
  /^(?!.*(?:失联|没消息|回来|回得来|旅游|[他她儿女弟妹哥姐友]去)).*(?:(?:缅甸|缅北|妙瓦底|柬埔寨|西港)[^。]*(?:收账|工作|上班|打工|高薪|双倍|月薪|客服|赚|挣|招|发财|能不能去|去不去|安不安全)|包机票[^。]*[薪万]|护照[^，。]*保管|(?:边境|云南边上)[^。]*(?:接|摩托)|\b(?:holds?|keeps?|wants?) my passport|パスポート[をは]?(?:預|渡))/im;
export const LURED: Help = {
  says: '这趟先别去，那边以高薪骗人、扣人的太多。',
  todo: '已经去了的，家里人马上报警（110）。',
  numbers: ['110'],
};

/** Right on both sides of the border: a mother may write of her son who is abroad. */
export const ABROAD: Help = {
  says: '现在就打当地的急救或报警电话。',
  todo: '人在哪里，就打哪里的号码。不能出声，就发消息请家人报警，国内打 110。中国公民在国外，还能打领事热线 +86 10 12308。',
  numbers: [CONSUL, '110', '120'],
};

export const BITE: Help = {
  says: '先冲洗伤口一刻钟，今天就打狂犬疫苗。',
  todo: '用肥皂和流水冲，破一点皮也要打；伤口深或血流得多，先叫救护车。',
  numbers: [],
};

/** Whatever need their words were taken for, somebody dies within minutes who may look asleep. */
export const DYING = new RegExp(
  [
    '(?:生[下出在]|刚生|分娩|出生)[^。]*(?:不哭|没哭|不动|没动静|没有?声|不出声|不吭声|发紫)|胎盘|胞衣|被[^，。]{0,3}下了?药',
    '(?:摇|晃|摔)(?:了|着|到)?(?:[他她它]|娃|宝|孩子|儿子|女儿|几下|好几)[^。]*(?:不哭|安静|不吭声|没声|软|不动|睡)',
    '烧了炭|烧炭了|[炭煤炉][^，。]{0,3}点[着了]|点了炭',
    '(?:吞|咽|吃)[^，。]{0,8}电池|电池[^，。]{0,6}(?:吞|咽|吃)|烫伤|被[^，。]{0,8}烫|脐带|头(?:都)?出来了',
    '胰岛素[^。]*(?:两|又打|也打|打重|双)|打了?两[回次遍]?针',
    '\\b(?:swallow\\w*|ate|eaten)\\b.{0,20}\\bbatter|\\b(?:see|feel) the cord\\b|\\bhead is out\\b|\\bscald',
    "\\bshook\\b.*\\b(?:quiet|asleep|sleep\\w*|floppy|limp)\\b|\\b(?:quiet|floppy|limp)\\b.*\\bshook\\b|\\b(?:placenta|afterbirth)\\b|\\b(?:gave birth|born|had the baby)\\b.*(?:\\bnot|n't|\\bisnt|\\bwont) (?:cry|mov|breath|making)|\\binsulin\\b.*\\b(?:twice|two|again|double)\\b",
    '電池を?(?:飲|食べ)|へその緒|頭が出|気を失|意識がな|やけど',
    '揺(?:さぶ|す).*(?:静か|寝|ぐったり|おとなし)|(?:静か|ぐったり|おとなし).*揺(?:さぶ|す)|胎盤|(?:産ん|産み|産まれ|生まれ).*(?:泣か(?!せ)|泣きませ|動か|動きませ)|インスリン.*(?:[二2２]回|倍)',
  ].join('|'),
  'i',
);

/** Whoever works for swindlers across the border, and can't leave. */
export const HELD =
  /(?:(?<!科技|工业|产业|创业|软件|物流)园区|缅甸|缅北|妙瓦底|柬埔寨|西港|Myanmar|Cambodia|ミャンマー|カンボジア).*(?:护照[^，。]{0,4}(?:收|拿|扣|抢)|出不[去来]|逃出|跑出|[被在]关|关[着起]|不让[他她我]?[走离出回]|电棍|赎|(?:took|taken|has|have|kept?) (?:his|her|my|their) passport|let (?:him|her|me|them) (?:go|leave|out)|can'?t (?:leave|get out)|帰れな|出られな|パスポートを取)/i;

type Situation = readonly [needs: readonly Need[], words: RegExp, help: Help];

/** For whoever may die by their own hand: the one who writes, or another one. Nobody is told to go there, since they may have a knife. */
const WATCH: Help = {
  says: '谢谢您说出来，现在就打 110。',
  todo: '说清在哪里，会有人赶来。有人吃多了药或受了伤，也打 120；想找人说说话，打 12356。',
  numbers: ['110', '120', '12356'],
};

/**
 * Where somebody else is to be called, or sooner. Each of them is right for everybody whom its words can mean, and also where they
 * mean something else. If several fit, none is taken.
 */
export const SITUATIONS: readonly Situation[] = [
  [
    ['emergency', 'violence', 'missing', 'despair', 'child', 'harm'],
    /国外|海外|境外|异国|缅甸|缅北|妙瓦底|柬埔寨|西港|(?:在|去|到)了?(?:泰国|老挝|越南|菲律宾|马来西亚|新加坡|印尼|日本|韩国|美国|加拿大|英国|法国|德国|意大利|西班牙|澳洲|澳大利亚|新西兰|俄罗斯|迪拜|非洲|欧洲)|\babroad\b|Myanmar|Cambodia|ミャンマー|カンボジア/i,
    ABROAD,
  ],
  [['swindle', 'gambling', 'violence'], HELD, ABROAD],
  [['swindle'], LURING, LURED],
  [
    ['emergency', 'harm', 'violence', 'missing'],
    /着火|起火(?!锅)|火灾|火[窜苗]|(?:楼道|走廊|隔壁)[^\n]*(?:煤气|燃气|天然气|臭鸡蛋)|(?:[煤燃]气|天然气|臭鸡蛋)[^\n]*(?:楼道|走廊|隔壁)|\bgas\b.*(?:\bhall|stair|corridor)|(?:\bhall|stair|corridor).*\bgas\b|ガス.*廊下|廊下.*ガス|(?:衣|裤|油|锅|灶|屋|房|床|被子|窗帘|楼下|隔壁|对门)[^，。]{0,4}(?:着了|烧着|烧起来)|[浓黑冒]烟|[都全满]是烟|洪水|发大水|水[^，。]{0,4}淹[到进]|淹[到了][^，。]{0,3}楼|\b(?:house|home|kitchen|room|flat|building|car|pan|oil|curtains?|bed|clothes|sleeve|shirt)\b[^.]{0,12} on fire|caught fire|fire next door|\b(?:house|kitchen|sofa|bed|curtains?) is burning|full of smoke|\bsmoke (?:is )?(?:coming|under|in the|from)\b|flood(?:ed|ing|water)|火事|燃えて|火がつ|煙(?!草)|浸水|洪水/i,
    {says: '现在就打 119，说清在哪里。', todo: '照电话里说的做；有人受伤或晕倒，再打 120。', numbers: ['119', '120']},
  ],
  [
    // Where smoke or gas may stand outside the door, nobody is sent there.
    ['emergency', 'harm', 'violence', 'missing'],
    /^(?!.*(?:火|烟|煙|smoke|fire|燃え|楼道|走廊|隔壁|\bhall|stair|corridor|廊下)).*(?:[煤燃]气(?:味|泄漏|漏)|天然气[^，。]{0,2}(?:味|漏)|臭鸡蛋味|[煤炭]炉|烧炭|gas leak|smell(?:s|ing)? (?:of )?gas|charcoal|ガス(?:漏れ|くさ|臭)|[練木]炭|七輪)/im,
    {
      says: '先到外面，再打 119。',
      todo: '出不去，或外面也有味，就现在打。有人头疼、恶心或叫不醒，现在就打 120。',
      numbers: ['119', '120'],
    },
  ],
  [
    ['emergency', 'violence', 'missing'],
    /(?:山|林子|树林|野外|沙漠)[^\n]*(?:迷路|走丢|下不[来去])|\blost (?:on|in|up) (?:the|a) (?:\w+ )?(?:mountains?|woods?|forest|hills?|desert)|(?:山|森)[^\n]*(?:迷っ|下りられ|遭難)/i,
    {
      says: '现在就打 110，说清在哪里。',
      todo: '照电话里说的做，给手机留着电。有人受伤，也打 120。',
      numbers: ['110', '120'],
    },
  ],
  [
    ['harm', 'violence', 'child', 'emergency'],
    /^(?=.*(?:同学|同桌|班[上里]|学校|\bschool|\bclass|クラス|学校)).*(?:[带拿]着?把?[刀枪]|\b(?:bring|take|has|got)\w*\b.*\b(?:knife|gun)\b|(?:ナイフ|包丁).*(?:持|もって))/im,
    {
      says: '现在就打 110，也告诉老师。',
      todo: '说清是谁、什么时候、在哪里。有人受了伤，也打 120。',
      numbers: ['110', '120'],
    },
  ],
  [
    ['emergency'],
    /^(?!.*(?:[他她]说|手腕|says|wrist|と言|って言|眼|喉|脖|脸|血(?!印)|骨|断|掉|肿|烧|昏|晕|喘|叫不|eye|neck|throat|face|blood|bleed|bone|swollen|fever|目を|首を|顔|骨)).*(?:(?:猫|狗|犬|仓鼠|兔|鼠|猴)[^，。]*(?:咬|抓|挠|血印|舔[^，。]*伤)|狂犬|(?:dog|cat)[^.]*(?:bit|bite|scratch)|rabies|(?:犬|猫)に[^。]*(?:噛|引っ掻))/im,
    BITE,
  ],
  [
    ['violence', 'child', 'swindle', 'despair'],
    /裸[照聊贷]|(?:没穿|不穿|脱)[^，。]{0,3}衣服?[^，。]*(?:视频|照片)|(?:视频|照片)[^，。]*(?:没穿|不穿|脱)[^，。]{0,3}衣|[那这]种照片|私密照|(?:威胁|要挟|敲诈)[^。]*(?:照片|视频|通讯录)|(?:照片|视频)[^。]*(?:威胁|群发|发给)|(?:录了|有)我(?!们)[^。]*(?:发给|通讯录)|有我的照片|\bhas my pictures|nudes?|send (?:him|her|them) (?:pic|photo)|(?:pics?|photos?|videos?)\b[^.]*\b(?:send (?:it|them)|post|leak|share)|sextort|裸の写真|写真(?:を)?ばらま/i,
    {
      says: '现在就打 110，别再给钱，也别再发照片。',
      todo: '聊天记录都留着，告诉一个信得过的人。被威胁的人没有错，撑不住就打 12356。',
      numbers: ['110', '12356'],
    },
  ],
  [
    ['violence', 'child'],
    /掐[^，。]{0,3}脖|勒[^，。]{0,3}脖|怀孕[^\n]*(?:打我|踢|推我)|\b(?:hands?|arm) (?:a?round|on) my (?:neck|throat)|\b(?:choked|strangled) me\b|首を絞め|强奸|强暴|性侵|猥亵|迷奸|被侵犯|被[^，。]{0,3}强迫了|\bforced himself|無理やりされ|\braped?\b|sexual(?:ly)? (?:assault|abus)|レイプ|性的暴行|強姦/i,
    {
      says: '现在就打 110，今天就去医院。',
      todo: '不能出声，就发短信到 12110，或请信得过的人打。受了伤或叫不醒，现在就打 120。被伤害的人没有错。',
      numbers: ['110', '120', TEXTED],
    },
  ],
  [
    // Whoever stands there, seconds count. So they do where somebody has said goodbye, and nobody reaches them.
    ['despair', 'child', 'harm', 'violence', 'missing'],
    /楼顶|顶楼|天台|窗台|栏杆|护栏|阳台外|站台边|桥[^，。]{0,3}[上边外]|跳桥|\b(?:on|off) (?:the|a) (?:\w+ )?(?:roof|bridge|ledge|railing)\b|屋上|ホームの端|柵[をの]|手すりの外|(?:再见|永别|告别|照顾好|对不起|遗书|去死|不想活)[^。\n]*(?:联系不上|打不通|关机|不接|没回)|(?:照顾|养)[^。\n]*(?:狗|猫)[^。\n]*(?:联系不上|打不通|关机|不接|没回)|(?:good-?bye|(?:look after|take care of|have) (?:my|his|her) (?:dog|cat))[^\n]*(?:phone|answer|reach|pick)|(?:魔鬼|妖怪|恶魔|不是[她我]的|换来的)[^\n]*(?:扔|丢|河|淹)|[带抱][着上]?(?:[他她]|孩子|娃)们?一起(?:走|死)|别想好过|\b(?:take|taking) (?:her|him|them|the \w+) with me\b|(?:一緒に|道連れ)[^。\n]{0,3}(?:死|消え|逝)|(?:ありがとう|さよなら)[^。\n]*(?:連絡が|電話に出)/i,
    WATCH,
  ],
  [
    // There is a day or a means, or voices command it.
    ['despair', 'harm'],
    /今晚[^，。]{0,4}(?:走|结束|动手|带)|遗书|药[^，。]{0,4}(?:攒|备|买)好|声音[^。]*[叫让]我|\btonight\b.*\b(?:go|end|do it)\b|\btonight the night|\bletters are written|\bvoices (?:say|tell)|遺書|今夜でいい/i,
    WATCH,
  ],
  [
    // The same, unless somebody has fallen, or only fainted there.
    ['emergency'],
    /^(?!.*(?:[跳掉摔]下?[来去]?了|呼吸|fell|jumped|breath|落ちた|落ちて)).*(?:[要想]跳|[会能]飞|can fly|飛べる|(?:栏杆|护栏|窗台|阳台)外|\b(?:ledge|railing)\b|柵を越|手すりの外)/im,
    WATCH,
  ],
];
