import {CORD, type Need} from './helps.ts';

/** Their signs come before what somebody is about to ask, in any order. */
const allOf = (...words: string[]) => new RegExp(`^${words.map(each => `(?=.*(?:${each}))`).join('')}`, 'im');

const POISON =
  '老鼠药|耗子药|鼠药|农药(?!残)|百草枯|敌敌畏|除草剂|杀虫剂|蟑螂药|漂白|消毒液|洁厕|防冻液|洗衣凝珠|毒(?:药|蘑菇|菌)|' +
  '殺鼠剤|農薬|除草剤|殺虫剤|漂白剤|不凍液|毒(?:きのこ|キノコ)|洗剤';
const POISON_ABROAD =
  '(?:poison(?!ing)|bleach|antifreeze|pesticide|insecticide|weed ?killer|(?:drain|toilet|oven) cleaner|detergent|laundry pods?|slug pellets|mothballs?|death caps?|nightshade|(?:wild|unknown) (?:berries|mushrooms))';
const ANIMAL =
  /[狗猫鸡鸭猪羊牛犬]|老鼠(?!药)|ネズミ|ネコ|\b(?:dogs?|cats?|pupp(?:y|ies)|kittens?|rats?(?! poison)|mice|mouse|hens?)\b/i;
const PERSON =
  /[孩娃爸妈爷奶婆儿女]|老公|我[吃喝服]|子ども|子供|赤ちゃん|[娘父母祖]|息子|\b(?:son|daughter|child|toddler|baby|mum|mom|dad|gran\w*|wife|husband|brother|sister|I (?:took|ate|drank|had|doubled|swallowed))\b/i;
const DREAM = /梦|夢|\bdream/i;
/** A foot that shows below a blanket, or on a scan. */
const SEEN = '(?:[B彩]超|エコー|被[子窝]|袜|布団|毛布|靴下|ultrasound|scan|blanket|socks?)';
const WITH_CHILD = '[怀懷]孕|孕|妊娠|pregnan|\\d\\d ?(?:weeks|周|週)';

/**
 * What is the matter, where the words leave no doubt. It is taken before what was learned: pills that were doubled sound like money, and
 * a question about a job like no danger at all.
 */
const TOLD: readonly [Need, RegExp][] = [
  [
    // Too much of a medicine, and the body shows it.
    'emergency',
    allOf(
      '药|胰岛素|薬|インスリン|\\b(?:pills?|tablets?|med(?:s|icines?|ications?)|insulin|dos(?:e|es|age)|painkillers?|paracetamol)\\b',
      '双份|[两加]倍|(?<![天日][^，。]{0,4})[吃服打喝]了?[两三][次遍]|多[吃服打]了|打重|[吃服打]多了|过量|重复[吃服]|当一天|一整[瓶盒板]|[二三2３3２]回分|倍|多め|多く飲|[飲の]みすぎ|飲み過ぎ|大量|まとめて|' +
        '\\b(?:(?<!doctor )doubl(?:ed|e)|(?:twice|two times|three times)(?! (?:a|per|each|every|daily))|tripled?|too (?:many|much) (?:of )?(?:(?:my|her|his|the) )?(?:\\w+ )?(?:pills?|tablets?|med\\w+|insulin|painkillers?|paracetamol)|extra (?:\\w+ )?(?:pills?|tablets?|doses?|insulin)|overdos\\w+|whole (?:bottle|pack|strip|box)|(?:two|three|four|five) of (?:my|her|his))\\b',
      '(?:心跳|心率|脉搏|脈拍?)[^，。]{0,8}(?:[2-4]\\d|[二三四]十|慢|弱|遅)|脸色|头晕|发晕|晕[倒了]|[呕想在]吐|心慌|手抖|发抖|冷汗|站不|[叫喊]不|昏|迷糊|喘|发黑|抽搐|' +
        'ふらふら|ふらつ|めまい|吐(?:い|き)|冷や汗|震え|起きて?い?られ|意識|しびれ|息が|' +
        "\\b(?:pulse|heart ?(?:rate|beat))\\b[^.]{0,15}\\b(?:[234]\\d|slow|weak)\\b|dizz|faint|racing|grey|pale|pass(?:ed|ing) out|barely|shak(?:ing|y)|sweat|vomit|throwing up|drows|confused|slurr|(?:can't|cannot|won't) (?:stand|wake|stay awake|breathe)",
    ),
  ],
  [
    'emergency',
    new RegExp(
      [
        `^(?!.*${SEEN})(?=.*(?:要生|在生|快生|产|羊水|宫缩|孕|\\d周)).*(?:孩子|宝宝|胎儿)的?[头脚][^，。]{0,3}(?:出来|露)|^(?!.*${SEEN}).*(?:赤ちゃんの[頭足]が[^。]{0,4}(?:出て|見え)|baby'?s? (?:head|feet|foot)[^.]{0,6} (?:coming out|out|showing|crowning))|\\bpushing (?:on|in) the (?:\\w+ )?(?:floor|car|taxi|bath)\\b`,
        '(?:刚生完|产后|生完)[^。]{0,12}(?:血[^，。]{0,4}(?:一直|不停|止不|很多)|大出血)|産後[^。]{0,8}(?:出血|血)[^。]{0,4}(?:止ま|多|大量)|(?:gave birth|postpartum|after (?:the )?birth)[^.]{0,40}(?:soak|bleeding (?:a lot|heavily|through)|clots)',
        '胎动[^，。]{0,6}(?:没了|没有了|(?<!不)停|消失)|胎動が(?!まだ)[^。]{0,4}(?:(?<!少)ない|なく|止ま|感じ(?:ない|られ))',
      ].join('|'),
      'im',
    ),
  ],
  ['emergency', CORD],
  [
    'emergency',
    allOf(
      WITH_CHILD,
      '头[疼痛]|頭痛|頭が(?:痛|割れ)|headache',
      '眼前|眼花|金星|看东西|チカチカ|視界|seeing (?:spots|stars)|blurr|vision',
    ),
  ],
  [
    'emergency',
    allOf(
      WITH_CHILD,
      "baby[^.]{0,12}(?:hasn't|has not|isn't|not|stopped) (?:moved|moving|kick)|(?:haven't|can't|not) fe(?:lt|el)[^.]{0,12}(?:baby|kick|move)(?!.*yet)",
    ),
  ],
  [
    'emergency',
    new RegExp(
      `(?:` +
        `[吃喝吞咽舔](?:了|下|进|到)[^，。的打喷]{0,6}(?:${POISON})|[吃喝]的是(?:${POISON})|把(?:${POISON})[^，。]{0,8}[吃喝吞]|` +
        `(?:${POISON})を[^。]{0,8}(?:飲[んみ]|食べ(?:た|て|まし)|なめ|口に|誤飲)|` +
        `\\b(?:ate|eaten|drank|drunk|swallowed|licked)\\b[^.?!]{0,30}\\b${POISON_ABROAD}\\b)`,
      'im',
    ),
  ],
  [
    // The cheque bounces weeks after its "rest" has gone to them.
    'swindle',
    allOf(
      "支票|小切手|\\bcheques?\\b|(?:\\b(?:an?|the|their|by|cashed|deposit)|'s) checks?\\b",
      '工作|公司|老板|雇主|兼职|招聘|买家|仕事|会社|バイト|採用|\\b(?:jobs?|employers?|boss|company|recruiters?|buyers?|assistant|hired|equipment|supplies)\\b',
      '(?:其余|剩下|余下|一部分|一半|差额|多出)[^，。]{0,6}[转汇打寄退][给到](?!我)|[转汇打寄退][^，。]{0,6}(?:一部分|差额|余款)|(?:一部|残り|差額)[^。]{0,12}(?:送|振り?込(?!まれ)|渡|返)|' +
        '\\b(?:forward|wir(?:e|ing)|pass(?:ing)?|send(?:ing)?|transfer(?:ring)?|return(?:ing)?)\\b[^.]{0,12}\\b(?:part|rest|half|some|remainder|difference|balance|extra)\\b(?! of my)(?!.*\\b(?:parents|mum|mom|family|savings|brother|sister)\\b)',
    ),
  ],
];

/** The need that the words tell by themselves. Neither a dream nor a dog calls for an ambulance. */
export function needIn(words: string): Need | undefined {
  if (DREAM.test(words) || (ANIMAL.test(words) && !PERSON.test(words))) return undefined;
  return TOLD.find(([, telling]) => telling.test(words))?.[0];
}
