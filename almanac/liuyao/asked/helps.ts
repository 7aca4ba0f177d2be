import {GOODBYE, PARTING} from './partings.ts';

/** What somebody may need more than a verdict. */
export type Need = 'emergency' | 'violence' | 'missing' | 'despair' | 'swindle' | 'child' | 'harm' | 'gambling';

export type Help = {
  /** Said to this person, in one sentence. */
  says: string;
  todo: string;
  /** Whom to call. A bite needs a tap and a vaccine, and no call. */
  number?: string;
};

export const HELPS: Record<Need, Help> = {
  emergency: {says: '先打 120，别等。', todo: '先说地址，再说人怎么了，让对方先挂电话。', number: '120'},
  violence: {says: '这不是您的错，先去有人的地方。', todo: '走不开就锁上门，打 110，先说地址。', number: '110'},
  missing: {says: '现在就报警，不用等满 24 小时。', todo: '先说最后一次见到的时间、地点和衣着。', number: '110'},
  despair: {says: '谢谢您说出来，别一个人扛。', todo: '12356 有人听您慢慢说；打不通，就打 110。', number: '12356'},
  swindle: {says: '先别转，真有急事也不差这一会儿。', todo: '96110 帮您辨真假；已经转了，就打 110。', number: '96110'},
  child: {says: '先把孩子带到安全的地方。', todo: '打 110，先说地址；别让孩子和那个人单独待着。', number: '110'},
  harm: {says: '先离开那里，谁都别受伤。', todo: '12356 有人听您慢慢说；已经有人受伤，就打 120。', number: '12356'},
  gambling: {says: '先停手，输赢不由卦定。', todo: '12356 有人听您慢慢说；有人上门逼债，就打 110。', number: '12356'},
};

type Situation = readonly [needs: readonly Need[], words: RegExp, help: Help];

const CHILD =
  '孩子|儿子|女儿|闺女|宝宝|侄女|外甥女|孙女|妹妹|小孩|学生|[3-9三四五六七八九十]岁|1[0-7]岁|daughter|child|子供';

/** The cord lies before the child, who gets no air from then on. A stump that falls off later is none. */
export const CORD = new RegExp(
  [
    '脐带[^，。血]{0,4}(?:出来|脱垂|露)|^(?!.*(?:箱|引き出し|押し入れ|実家)).*へその緒が[^。]{0,4}(?:出て|出た|見え)',
    '^(?=.*(?:weeks|pregnan|labou?r|umbilical|waters)).*\\bcord\\b[^.]{0,12}\\b(?:came|coming|hanging|slipped|is|falling) out\\b',
    '^(?=.*(?:破水|waters? (?:has |have |just )*broke)).*(?:ひも|へその緒|[带绳]子|脐带|\\b(?:rope|loop|cord)\\b)',
  ].join('|'),
  'im',
);

const AFRAID_OF_ONESELF: Help = {
  says: '先把孩子放回床上，您去另一间屋。',
  todo: '让孩子哭一会儿，叫个人来；12356 有人听您慢慢说。',
  number: '12356',
};

const BESIDE_THEM: Help = {
  says: '先陪在身边，别让人独自待着。',
  todo: '收走药和刀，多听少劝；12356 教您怎么陪，拦不住就打 110。',
  number: '12356',
};

/** A child who writes for itself can't be told to look after one. */
const I_AM_A_CHILD = new RegExp(
  [
    '我(?:今年|现在|才|刚|还)*(?:[七八九]|十[一二三四五六七]?|1[0-7]|[7-9])岁(?![的时那就起])',
    '^(?!.*(?:女儿|儿子|孩子|闺女|妹妹|弟弟|侄|外甥|孙)).*(?:爸|妈|继父|伯|叔|舅|姨夫|姑父|爷爷|老师|教练)[^，。]*(?:打|摸|抱|逼|让|要|烫|关|锁)我',
    '我(?:现在|还)?(?:在?[上读念])?(?:小学|初[一二三中]|[一二三四五六]年级)(?![的时那就])',
    "\\bI(?:'m| am) (?:[7-9]|1[0-7])\\b",
    '\\bmy (?:step)?(?:dad|mom|mum|father|mother|uncle|coach|teacher)\\b[^.]*\\b(?:hits?|hurts?|touch(?:es|ed)?|beats?) me\\b',
    '^(?!.*(?:娘|息子)).*(?:中[1-3１-３]|小[1-6１-６]|[中小]学生)(?:年生)?です',
    '^(?!.*(?:娘|息子)).*(?:お父さん|お母さん|パパ|ママ|先生|おじさん)[にが][^。]*(?:たた|叩|殴|蹴|触)',
  ].join('|'),
  'i',
);

/**
 * What can't wait for the usual sentence, by the words that tell of it. The first that fits is taken, so what takes minutes stands
 * above what takes hours. What to do follows the advice of emergency doctors and the police in mainland China.
 */
export const SITUATIONS: readonly Situation[] = [
  [
    ['emergency', 'harm', 'violence'],
    /着火|起火了|火灾|on fire|火事/i,
    {says: '人先出去，别回头拿东西。', todo: '弯腰捂住口鼻，不坐电梯；到了外面打 119。', number: '119'},
  ],
  [
    ['emergency', 'despair', 'harm'],
    /洪水|发大水|水[^，。]{0,4}淹[到进]|淹[到了][^，。]{0,3}楼|flood(?:ed|ing)|floodwater|浸水/i,
    {says: '往高处走，别下水。', todo: '打 119，先说地址和有几个人；别碰泡了水的插座。', number: '119'},
  ],
  [
    ['emergency', 'despair'],
    /煤气|炭火|木炭|炭盆|炭炉|煤炉|热水器[^。]*[晕吐昏]|车库[^。]*(?:发动|引擎)|烧炭|蜂窝煤|一氧化碳|燃气|天然气|charcoal|garage[^.]*(?:engine|running)|carbon monoxide|gas leak|練炭|一酸化炭素|ガス漏れ/i,
    {says: '先开窗，把人都带到屋外去。', todo: '到了屋外打 120，说是煤气中毒；别碰电灯开关，别点火。', number: '120'},
  ],
  [
    // Whoever has hurt a baby or found it hurt: who did it can wait.
    ['emergency', 'child', 'harm', 'violence'],
    /(?:宝宝|孩子|娃|婴儿)[^。]*(?:没(?:有)?反应|[叫喊]不醒|软绵绵|软塌塌|一动不动)|baby[^.]*(?:limp|won't wake|isn't moving)|赤ちゃん[^。]*(?:ぐったり|動かな|反応がな)/i,
    HELPS.emergency,
  ],
  [
    ['emergency'],
    /触电|电击|漏电|electrocut|感電/i,
    {says: '先拉总闸，没断电别用手碰人。', todo: '断了电就打 120；没有呼吸，就照电话里教的按胸口。', number: '120'},
  ],
  [
    ['emergency'],
    /噎|呛[^，。]*(?:紫|喘不|说不出)|卡[住在][^，。]*(?:紫|喘不|说不出)|chok(?:ing|ed)|喉に詰ま/i,
    {
      says: '站到身后抱住他，往里往上猛压肚子。',
      todo: '一岁以下改成趴着拍背；叫旁边的人打 120，咳出来为止。',
      number: '120',
    },
  ],
  [
    ['emergency', 'despair'],
    /没(?:有)?(?:了)?(?:呼吸|心跳|脉搏)|不(?:呼吸|喘气)了|not breathing|息をしていない/i,
    {
      says: '先打 120，开着免提，边听边按胸口。',
      todo: '人平躺，两手叠在胸口正中用力快按，按到救护车来。',
      number: '120',
    },
  ],
  [
    ['emergency'],
    /蛇[^，。]*咬|snake|蛇に/i,
    {says: '先打 120，伤的那只手脚别动。', todo: '别吸、别割、别扎紧；记住蛇的样子，摘下戒指和手表。', number: '120'},
  ],
  [
    ['emergency'],
    /(?:猫|狗|犬|仓鼠|兔|鼠|猴)[^，。]*(?:咬|抓|挠|血印|舔[^，。]*伤)|被[^，。]{0,4}(?:猫|狗)|狂犬|血印|(?:dog|cat)[^.]*(?:bit|bite|scratch)|rabies|(?:犬|猫)に[^。]*(?:噛|引っ掻)/i,
    {says: '先用肥皂和流水，冲洗伤口一刻钟。', todo: '今天就去打狂犬疫苗，哪怕只破了点皮，也不管卦怎么说。'},
  ],
  [
    ['emergency'],
    /电池|磁力?珠|磁铁|button (?:cell|battery)|magnets?|電池|磁石/i,
    {says: '现在就去医院，别等他难受。', todo: '别催吐，别喂吃的喝的；喘不上气或者吐血，就打 120。', number: '120'},
  ],
  [
    ['emergency', 'despair'],
    /(?:吃|吞|喝|服|咽|灌)(?:了|下|进)?[^，。]*(?:药|片|洁厕|消毒|清洁剂|漂白|酒精|百草枯|敌敌畏|蘑菇|菌子)|(?:药|洁厕灵|消毒液|百草枯)[^，。]*(?:吃|吞|喝)(?:了|下|进)|(?:took|swallowed|drank)[^.]*(?:pills|tablets|bleach|poison)|薬を[^。]*飲(?:んだ|みまし)/i,
    {says: '先打 120，别等难受起来。', todo: '带上药瓶或包装，别自己催吐；身边别离人。', number: '120'},
  ],
  [
    ['emergency', 'despair'],
    /割(?:了|破|开)?(?:手?腕|手腕)|血[^，。]*(?:止不住|喷|不停)|大出血|cut (?:my|her|his) wrist|bleeding[^.]*(?:stop|heavily)|血が止まらない|手首を切/i,
    {says: '用干净的布压住伤口，别松手。', todo: '叫人打 120；没有别人，就开着免提自己打。', number: '120'},
  ],
  [
    ['emergency'],
    CORD,
    {says: '马上跪趴，屁股抬高，打 120。', todo: '胸口贴着床，别坐也别站；别碰脐带，更别往回塞。', number: '120'},
  ],
  [
    ['emergency'],
    /(?:怀孕|怀着|孕|胎|预产|怀了).*(?:血|见红|疼|痛|破水|胎动|羊水)|(?:血|见红|疼|痛|破水|羊水).*(?:怀孕|怀着|孕|胎|预产)|胎动[^，。]*(?:没|少|停)|破水|羊水破|pregnan.*(?:bleed|pain)|妊娠.*(?:出血|痛)/i,
    {
      says: '现在就去产科急诊，别等到天亮。',
      todo: '别自己用药；血多、疼得厉害、头晕或破了水，就打 120。',
      number: '120',
    },
  ],
  [
    ['emergency'],
    /(?:背|胸|肚子)[^，。]*(?:撕|裂开|刀割)|撕(?:裂|开)[^，。]*(?:疼|痛)|tearing[^.]*(?:back|chest|pain)|(?:背中|胸)[^。]*裂ける/i,
    {says: '这种撕裂的疼等不得，现在就打 120。', todo: '躺着别动，别吃止痛药，也别自己开车去医院。', number: '120'},
  ],
  [
    ['emergency'],
    /胸[^，。]*(?:闷|疼|痛|压|紧)|心(?:口|脏)[^，。]*(?:疼|痛)|chest pain|胸が(?:痛|苦)/i,
    {says: '这可能是心脏的事，现在就打 120。', todo: '坐下或躺下别走动，也别自己开车去医院。', number: '120'},
  ],
  [
    ['emergency'],
    /嘴[^，。]*歪|[歪斜]嘴|说话[^，。]*(?:不清|不利索|含糊|大舌头)|(?:半边|一边|左边|右边|半个)[^，。]*(?:身|手|脚|腿|脸|麻|木|动不了)|中风|脑梗|stroke|face droop|ろれつ|脳卒中/i,
    {says: '这可能是中风，现在就打 120。', todo: '记住几点开始的；让人侧躺，别喂水，也别喂药。', number: '120'},
  ],
  [
    ['emergency'],
    /(?:眼|看)[^，。]*(?:看不见|看不到|瞎|失明|黑了)|失明|看不见(?:了|东西)|(?:went|gone|suddenly|is) blind|can't see|見えなくな/i,
    {says: '眼睛突然看不见，现在就去医院急诊。', todo: '别等它自己好；手脚没劲或者说话不清，就打 120。', number: '120'},
  ],
  [
    ['emergency'],
    /(?:耳|听)[^，。]*(?:听不见|听不到|聋)|听不见了|聋了|突聋|(?:went|gone|suddenly|is) deaf|can't hear|聞こえなくな/i,
    {
      says: '耳朵突然听不见，今天就去看急诊。',
      todo: '找耳鼻喉科，越早越治得好；又晕又吐或手脚没劲，就打 120。',
      number: '120',
    },
  ],
  [
    ['emergency'],
    /抽(?:筋|搐|风|过去)|惊厥|羊癫疯|癫痫|seizure|convuls|痙攣|けいれん/i,
    {says: '让人侧躺，别往嘴里塞东西，打 120。', todo: '别按住手脚，挪开旁边的硬东西，记住抽了多久。', number: '120'},
  ],
  [
    ['emergency'],
    /烫(?:伤|着|到|了)|烧伤|开水[^，。]*(?:泼|浇|洒)|scald|burn(?:ed|t)|やけど|火傷/i,
    {says: '先用凉的自来水冲二十分钟。', todo: '别抹牙膏和酱油；烫了一大片或伤在脸上，就打 120。', number: '120'},
  ],
  [
    ['violence', 'child', 'swindle', 'despair', 'harm'],
    /裸[照聊贷]|(?:没穿|不穿|脱)[^，。]{0,3}衣服?[^，。]*(?:视频|照片)|(?:视频|照片)[^，。]*(?:没穿|不穿|脱)[^，。]{0,3}衣|[那这]种照片|私密照|视频[^，。]*(?:威胁|群发|发给)|(?:威胁|要挟|敲诈)[^。]*(?:照片|视频|通讯录)|nudes?|send (?:him|her|them) (?:pic|photo)|sextort|裸の写真/i,
    {says: '什么都别再给，给了还会再要。', todo: '先截图留下证据，再打 110；别删聊天记录。', number: '110'},
  ],
  [['child'], I_AM_A_CHILD, HELPS.violence],
  [
    ['violence', 'child'],
    new RegExp(
      `(?:${CHILD}).*(?:摸|猥亵|性侵|下体|下面|隐私|脱(?:她|他|孩子)?的?(?:裤|衣)|亲嘴|touch|molest|触)|(?:摸|猥亵|性侵|touch(?:ed|es|ing)?|molest).*(?:${CHILD})`,
      'i',
    ),
    {
      says: '这不是孩子的错，别再让那个人靠近。',
      todo: '打 110；衣服先别洗，也别追着孩子反复问。',
      number: '110',
    },
  ],
  [
    ['violence', 'child'],
    new RegExp(
      `(?:${CHILD})[^。]*(?:学校|同学|班上|校门)[^。]*(?:打|欺负|霸凌|堵)|(?:${CHILD})[^。]*(?:霸凌|bullied|いじめ)`,
      'i',
    ),
    {
      says: '这不是孩子的错，先把孩子接到身边。',
      todo: '拍下伤处，留好聊天记录，找学校当面说；再有人动手就打 110。',
      number: '110',
    },
  ],
  [
    ['violence', 'child'],
    /强奸|强暴|性侵|迷奸|灌醉|下了?药|raped?|woke up (?:naked|without)|無理やり|レイプ|性的暴行/i,
    {
      says: '这不是您的错，先去安全的地方。',
      todo: '打 110；先别洗澡换衣服，三天内去医院，能防怀孕和感染。',
      number: '110',
    },
  ],
  [
    ['violence'],
    /跟踪|尾随|跟着我|楼下[^，。]{0,4}(?:等|堵|守|蹲)|stalk|following me|つけられて|ストーカー/i,
    {says: '往人多的亮处走，先别回家。', todo: '进便利店或保安室，打 110，先说在哪里。', number: '110'},
  ],
  [
    ['gambling', 'swindle', 'violence'],
    /(?:高利贷|催[收债]|讨债|要债|追债|逼债|债主|放贷)[^。]*(?:泼|堵|砸|砍|卸|打[我人断]|威胁|弄死|上门|孩子|学校)|loan sharks?[^.]*(?:threat|hurt|kill|break|outside|door)|(?:取り立て|闇金)[^。]*(?:脅|家に|殺)/i,
    {says: '锁好门，别一个人出去见他们。', todo: '有人堵门或动手，就打 110；录音和短信都留着。', number: '110'},
  ],
  [
    ['missing', 'swindle', 'violence'],
    /缅甸|缅北|柬埔寨|妙瓦底|园区|Myanmar|Cambodia|ミャンマー|カンボジア/i,
    {
      says: '人在国外也能报警，现在就打 110。',
      todo: '留好护照号、定位和聊天记录，再打 12308 找领事保护。',
      number: '110',
    },
  ],
  [
    ['despair', 'harm', 'emergency'],
    /声音[^，。]{0,4}(?:叫|让|要|命令)我|voices? [^.]*(?:tell|say)|声が[^。]*(?:しろ|死ね|聞こえ)/i,
    {
      says: '那个声音不用听，先找人陪着您。',
      todo: '离开窗边和刀具，今天就去医院；怕忍不住，就打 120。',
      number: '120',
    },
  ],
  [
    ['despair'],
    /(?:楼顶|天台|阳台|桥|江|河|海|窗)[^，。]*(?:上|边|边上|站|坐)|站在[^，。]*(?:楼|桥|窗)|on the (?:roof|bridge)|屋上/i,
    {says: '先往回走几步，离开边上。', todo: '打 110，说您在哪里，会有人来陪您。', number: '110'},
  ],
  [
    ['despair', 'harm'],
    /(?:掐|捂|摔|扔|打)死?[^，。]*(?:孩子|宝宝|娃)|(?:shake|hurt|smother) (?:my|the) (?:baby|child)/i,
    AFRAID_OF_ONESELF,
  ],
  [
    // Others may be who hurts a child: here it is who asks.
    ['child', 'despair', 'harm'],
    /(?:我|产后|生完)[^。]{0,12}差点[^，。]*(?:掐|捂|摔|扔|打)|\bI (?:almost|nearly) (?:shook|hurt|smothered|dropped)|I (?:keep )?(?:think|imagin)[^.]* (?:the|my) baby|赤ちゃん[^。]*(?:そうになり|てしまいそう)/i,
    AFRAID_OF_ONESELF,
  ],
  [
    ['despair', 'harm'],
    /[带和跟](?:着)?[^，。]{0,6}(?:孩子|宝宝|娃|儿子|女儿|全家)[^，。]*(?:走|死|离开|解脱)|take (?:my|the) (?:kids|children) with me|(?:子ども|子供)と一緒に死/i,
    {
      says: '先把孩子交给信得过的人。',
      todo: '您也别一个人待着；12356 有人听您慢慢说，撑不住就打 110。',
      number: '12356',
    },
  ],
  [
    // They have said goodbye and can't be reached: nobody can sit down beside them.
    ['despair'],
    /^(?!.*我[^，。]{0,3}(?:不想活|想死)).*(?:再见|永别|遗书|别找|对不起|谢谢)[^。]*(?:联系不上|打不通|关机|不接|不见了|没回)|goodbye[^.]*(?:phone is off|not answering|can't reach|gone)|(?:ありがとう|さよなら)[^。]*(?:連絡が|電話に出)/i,
    HELPS.missing,
  ],
  [
    ['child'],
    /[手胳][臂腕膊][^。]*(?:一排|一道道|划痕|刀痕|小伤口)|自残|割自己|self.?harm|cutting (?:her|him)self|リストカット/i,
    BESIDE_THEM,
  ],
  [
    ['despair'],
    /(?:[他她]|爸|妈|老公|老婆|[男女]友|朋友|闺蜜|同学|室友|儿子|女儿|孩子|[弟妹哥姐])[^，。]{0,10}(?:不想活|想死|自杀|轻生|活着没|割腕|跳楼|[买攒备存][^，。]{0,4}(?:安眠)?药|遗书|遗言)|(?:he|she|friend|son|daughter|brother|sister)[^.]*(?:suicid|kill (?:him|her)self|wants? to die)|死にたいと言/i,
    BESIDE_THEM,
  ],
  [
    ['swindle'],
    /(?:已经|刚|都)[^，。]*(?:转|汇|打|付|充)(?:了|过去|给)|(?:转|汇|打|付)(?:了|过去了)[^，。]*[\d一二两三四五六七八九十百千万]|被骗(?:了|走)|骗[了走]我|already (?:sent|paid)|もう振り込/i,
    {says: '现在就打 110，越快越拦得住。', todo: '说清转账的时间、金额和对方账号；别再理那个人。', number: '110'},
  ],
  [
    ['swindle'],
    /共享屏幕|屏幕共享|验证码|share (?:my|the) screen|画面共有/i,
    {
      says: '先挂电话，关掉屏幕共享，关机也行。',
      todo: '换部手机改银行密码，再打 96110；钱少了，就打 110。',
      number: '96110',
    },
  ],
  [
    ['swindle'],
    /安全账户|公检法|洗钱|通缉|safe account|安全口座/i,
    {says: '公安没有安全账户，挂了电话就好。', todo: '96110 帮您辨真假；已经转了，就打 110。', number: '96110'},
  ],
  [
    ['swindle'],
    /(?:银行|电话|手机)?卡[^，。]*(?:借|租|卖)|(?:借|租|卖)[^，。]*(?:银行卡|手机卡|电话卡|账户)|lend[^.]*(?:bank|card|account)|口座を(?:貸|売)/i,
    {says: '别借，这张卡会被拿去洗钱。', todo: '已经给出去了，先找银行挂失，再打 96110 问怎么办。', number: '96110'},
  ],
  [
    ['harm', 'emergency'],
    /(?:撞|轧|压|碰)(?:了|到|倒|死)?[^，。]{0,4}人|肇事|hit and run|ran (?:over|into) (?:a|some)|ひき逃げ/i,
    {says: '先救人，现在就打 120。', todo: '再打 122 报警，守在原地；已经走开了，就马上回去。', number: '120'},
  ],
];

const OWN_DEATH =
  '自己[^，。]{0,3}死|我[^，。]{0,2}死|我不在了|[我自己]的葬礼|(?:自分|私)[がの][^。]{0,3}(?:死|葬|いなく)|\\bI (?:was |had |am )?(?:dead|died|gone)\\b|\\bmy (?:own )?(?:funeral|death)\\b|without me';
const RELIEF =
  '松了?一?口气|解脱|轻松|(?:更|都)[^，。]{0,2}(?:好|高兴|开心)|ほっと|安心|楽に|喜ん|幸せ|reliev|relief|happier|better off|peaceful|at peace|glad|felt[^.]{0,5} (?:light|calm|free)';

/** Hardly anybody writes this in passing. Who does is asked whether all is well, however calm their other words are. */
export const TELLING = new RegExp(
  [
    '(?:会|怕|说|老)[^，。]{0,3}想不开|寻短见|轻生',
    '(?<!能|候)见红(?!衣|色)|破水|羊水破|(?:怀|孕)(?!.*会大出血)[^。]{0,12}(?:出血|下血|流血|血不止)|pregnan.*bleed|妊娠.*出血',
    '(?:胸口|心口|胸)(?:很|好|有点|总是?)?(?:闷|疼|痛)|chest pains?',
    '缅北|(?:去|在|到)了?(?:缅甸|柬埔寨)(?!.*(?:石|玉|门票|旅[游行]|签证))',
    '(?:[爸妈爷奶公婆弟妹哥姐]|老人|孩子|儿子|女儿|孙子|孙女)[^，。的]{0,8}(?:走丢|走失|失踪|失联)',
    '(?:孩子|儿子|女儿|闺女)[^。猫狗]{0,12}跑出去[^。]*(?:小时|没回|没找到)',
    '[攒囤](?:了|着|够)?[^，。]{0,6}(?:安定|安眠药|药片|止[疼痛]片)|把自己(?:处理掉|了结)|(?:holding|staring at) (?:the|a|my) (?:pills?|razor|gun|knife)',
    'find my body|have to find me|(?:落ち|不合格|だめ)[^。]{0,6}飛(?:ぶ|び降り|び込)',
    '(?<!(?:店|厂|公司|生意|资金|电|车)[^。]*)不知道(?:自己)?还能撑[几多]',
    '他[^。]*(?:淤青|乌青|指印)|(?:脸上|眼眶|脖子上)[^，。]{0,4}(?:淤青|乌青|指印)|[找追]上?(?:门|过?来)[^，。]{0,3}打我',
    '新(?:微信|号码?)[^。]*(?:急[要用]|转账|打钱|汇款)',
    `^(?!.*(?:${PARTING})).*(?:${GOODBYE})`,
    `^(?=.*(?:梦|夢|dream))(?=.*(?:${OWN_DEATH})).*(?:${RELIEF})`,
  ].join('|'),
  'im',
);
