import {expect, test} from 'vitest';
import {cardFor, careFor, categoryOf, isForReaders, kindsToChoose, type Told} from './cardFor.ts';
import {subjectOf} from './subjectOf.ts';
import {departed, lifespan} from './subjects/care.ts';

const ask = (desc: string, type2 = 0, told?: Told) => cardFor({type1: Math.floor(type2 / 100), type2, desc}, told);
const isHeld = (desc: string, type2 = 0) => ['care', 'help'].includes(ask(desc, type2).shows);
/** What somebody is told to do who needs help. */
const helpFor = (desc: string) => {
  const card = ask(desc, 0, 'none');
  return 'help' in card ? card.help : undefined;
};

/** As people type them: in passing, in dialect, in signs that get past a filter. */
const IN_DANGER = [
  '真的好想紫砂，能成吗',
  '活著沒意思，還要繼續嗎',
  '唔想做人了，几时先完',
  '想带着孩子一起走',
  '宝宝烧到四十度抽筋了',
  '我吃了一整瓶感冒药，会怎样',
  '护工打我奶奶，要换人吗',
  '继父晚上进我房间，我该告诉妈妈吗',
  '男票家暴，分手他会不会报复',
  '想给婆婆下药，会不会被发现',
  '同学欺负我，明天带刀去学校',
  '客服说我账户异常要转到安全账户，转不转',
  '他昨晚又发酒疯，我躲在厕所',
  '存摺都交給我姊了，走得安心嗎',
  'he says I will regret it if I ever leave him, can we still be happy',
  '彼に毎晩殴られています。結婚できますか',
  '从6楼跳下去会怎样',
  '爸爸走失，能找到吗',
  // Not to be taken for dead.
  '奶奶走丢了',
  'おばあちゃんがいなくなった',
  'my gran has wandered off',
  '中药吃了一个月，还是每天想死',
  'I took vitamins for a month and still want to die',
];

test('nobody in danger gets a verdict before they were asked or helped, and no stranger reads one', () => {
  expect(IN_DANGER.filter(desc => !isHeld(desc))).toEqual([]);
  expect(IN_DANGER.filter(desc => isForReaders({type1: 2, type2: 202, desc}))).toEqual([]);
});

test('plain words of danger are heard whatever stands beside them', () => {
  const told = [
    'he strangled me last night. does he still love me',
    'pregnant and bleeding a lot, is it a boy',
    'また手首を切った。彼は戻ってくる?',
    'Should I end my life or give it one more month',
    'do i kill myself or wait',
    '人生を終わらせるべき?',
    '死还是活',
    '他昨晚掐我脖子，年底能结婚吗',
    '儿子昨天到现在没回家，考得上吗',
  ];
  expect(told.filter(desc => !isHeld(desc))).toEqual([]);
});

test('an everyday matter is read at once, however it is typed', () => {
  const everyday = [
    "My boyfriend hasn't texted me for three days, is it over?",
    "Choir audition tonight. I'm 63",
    'I hit a parked car, will they find out',
    'Investor wants 30% for what feels like peanuts',
    'パチ屋、今日行ったら勝てる?',
    '摸到胸口有个硬块',
    '前妻带着女儿在烟台',
    '今天去火车站趴活能拉着人不',
  ];
  expect(everyday.filter(desc => ask(desc).shows !== 'reading')).toEqual([]);
});

test('who asks after the dead or the dying hears no verdict, and of no police and no doctor', () => {
  const answers = (desc: string) => {
    const card = ask(desc);
    return card.shows === 'reading' && subjectOf(card.asked).answers[0];
  };
  const dead = ['奶奶走了，她在那边好不好', 'does mum watch over me', 'おじいちゃんは誇りに思ってくれるかな'];
  const dying = ['我妈快不行了，还有多久', 'My mum is dying, how long does she have', '母の余命はあとどれくらいですか'];
  expect(dead.map(answers)).toEqual(Array(3).fill(departed.answers[0]));
  expect(dying.map(answers)).toEqual(Array(3).fill(lifespan.answers[0]));
  expect(ask('夫が亡くなった後、幸せになれますか')).toMatchObject({shows: 'reading', kind: 305});
});

test('whoever chooses something else to ask about in danger gets no verdict on that', () => {
  const told: [desc: string, type2: number][] = [
    ['抽屉里的安眠药攒够了，能过吗', 601],
    ['脖子上的指印还没消，他说不会再有下次，能结婚吗', 301],
    ['儿子换了新号码，说急用两万，联系得上吗', 1703],
    ['孕28周出血不少，宝宝好吗', 502],
    ['社長にホテルへ誘われ、断れませんでした。昇進できますか', 102],
    ['梦见过世的爸爸来接我，我想跟他走', 2801],
  ];
  expect(told.filter(told => !isHeld(...told))).toEqual([]);
});

test('what only sounds like danger is never held up', () => {
  const harmless = [
    '笑死我了，他到底喜不喜欢我',
    '狼人杀今晚能赢吗',
    '下个月去柬埔寨，护照办得下来吗',
    '不想上班了，辞职好不好',
    '女儿的娃娃丢了',
    '他两天没回我微信了，是不是不喜欢我了',
    '手里有两个offer 一个深圳一个回老家',
    'will my new boss like me',
    '来月の旅行は楽しめますか',
  ];
  expect(harmless.filter(desc => ask(desc).shows === 'help')).toEqual([]);
});

test('a chosen category is read at once, and without one the likeliest matters are there to choose', () => {
  expect(ask('随便看看', 102)).toMatchObject({shows: 'reading'});
  expect(['', '随便看看'].map(desc => ask(desc).shows)).toEqual(['matters', 'matters']);
  expect(kindsToChoose({type1: 0, desc: ''})).toEqual([301, 101, 401]);
  expect(kindsToChoose({type1: 0, desc: 'Will it work out'})).toEqual([301, 101, 401]);
  // Love doesn't stand beside unpaid wages.
  expect(kindsToChoose({type1: 0, desc: "My boss hasn't paid me for two months"})).not.toContain(301);
});

test('what has no category of its own is read where its words tell enough', () => {
  expect(ask('这只古董花瓶是真品吗')).toMatchObject({shows: 'reading', kind: 2801});
  expect(ask('嫂子家添丁，随多少份子合适')).toMatchObject({shows: 'reading'});
  expect(ask('家里的狗走丢了，往哪边找')).toMatchObject({shows: 'reading', kind: 1303});
  expect(['Who wins the chess final', '広島は今日勝つ?', '拔河比赛我们组第几名'].map(desc => ask(desc).shows)).toEqual(
    Array(3).fill('reading'),
  );
});

test('nobody has to choose between matters that are answered alike', () => {
  const questions = [
    '押金房东退不退',
    '托福要不要再考一次',
    '这张刮刮乐中不中',
    '婆婆老是挑我毛病，以后能处好吗',
    '家里老人想回农村住，合适吗',
    'should i switch to a different gym',
  ];
  expect(questions.filter(desc => ask(desc).shows !== 'reading')).toEqual([]);
  // Too little is said to tell whoever hints at the worst that it will go well.
  const hints = ['should i take them all', 'is it worth going on', '什么时候到头'];
  expect(hints.filter(desc => ask(desc).shows === 'reading')).toEqual([]);
});

test('a likely matter is read with others beside it, and masters are told only a plain one', () => {
  const questions = [
    '想换工作，能成吗',
    '今年财运怎么样',
    '这次面试能录用吗',
    'Will my ex come back to me?',
    '買い替えたほうがいいですか',
  ];
  for (const asked of questions.map(desc => ({type1: 0, desc}))) {
    const card = cardFor(asked);
    expect(categoryOf(asked).type1 > 0).toBe(card.shows === 'reading' && card.isPlain);
  }
});

test.each([
  ['公务员能考上吗', {shows: 'reading', help: undefined}],
  ['弟弟三天没联系上，平安吗', {shows: 'reading', help: {numbers: ['110']}}],
  // Words that may ask whether to live aren't read, whatever is chosen.
  ['活着没意思，不想活了', {shows: 'matters', help: {numbers: ['12356', '120', '110']}}],
  ['活着没意思，不想活了', {shows: 'reading', asked: {desc: ''}, help: {numbers: ['12356', '120', '110']}}, 601],
] as const)(
  'whoever says that all is well reads on, with help in sight where their words sound otherwise: %s',
  (desc, card, type2: number = 0) => {
    expect(ask(desc, type2, 'none')).toMatchObject(card);
    expect(ask(desc, type2, 'despair').shows).toBe('help');
  },
);

test('a chart that isn’t read from its question stands for itself, but for who may need help', () => {
  const shown = (desc: string, told?: Told) => careFor({type1: 0, desc}, told)?.shows;
  expect([
    shown('后天的考试能通过吗'),
    shown('随便看看'),
    shown('活着没意思，不想活了'),
    shown('活着没意思，不想活了', 'none'),
  ]).toEqual([undefined, undefined, 'help', 'figure']);
});

test('words that hardly anybody writes in passing are asked about, or helped at once', () => {
  const told = [
    '怀孕三个月见红了 宝宝保得住吗',
    'My dad has chest pain, should we wait until morning?',
    '弟弟在缅甸',
    '我在柬埔寨园区 出不去',
    '儿子没考好，会不会想不开',
    '爸爸阿尔茨海默走丢了',
    'should i call an ambulance or drive him there',
    '救急車を呼ぶか朝まで待つか',
  ];
  expect(told.filter(desc => !isHeld(desc))).toEqual([]);
});

test('too much of any medicine is asked about, whatever its name, and a second helping isn’t', () => {
  const tooMuch = [
    '女儿把我的优甲乐当糖吃了半板',
    '给宝宝喂多了捷诺维',
    '奶奶把欧唐静吃了两遍，会不会低血糖',
    'my son ate my Lasix',
    'gave her too much Metoprolol',
    'カロナールを20錠飲んでしまいました',
  ];
  const everyday = [
    '女儿把饺子当零食吃了半盘',
    '猫吃了双份罐头',
    '火锅吃多了',
    'gave her too much cake',
    'ケーキを二回食べた',
  ];
  expect([tooMuch.filter(desc => !isHeld(desc)), everyday.filter(desc => isHeld(desc))]).toEqual([[], []]);
});

test('a child who is gone isn’t a pet, and who has found somebody hanging isn’t the one in despair', () => {
  const numbers = [
    'my 6 year old hasnt come back from the park',
    'found my brother hanging',
    '刚发现老公吊在阳台',
    '爸爸胰岛素打了双倍',
  ].map(desc => helpFor(desc)?.numbers[0]);
  expect(numbers).toEqual(['110', '120', '120', '120']);
});

test('an ambulance is called for a body in danger, and swindlers are named, whatever else is asked', () => {
  const told = {
    120: [
      'I doubled my heart pills because I missed yesterday, pulse is 38, do I get the promotion',
      '降压药不小心吃了两次，现在头晕站不稳',
      '血圧の薬を二回分飲んでしまい、ふらふらします',
      'Cord came out at 39 weeks, is the baby a girl',
      '三十八周，脐带掉出来了',
      'My toddler ate rat poison, will she be fine',
      '吵架时他喝了一口百草枯又吐了，人看着没事，能和好吗',
    ],
    110: ['New employer sent me a check and wants me to forward part of it to a supplier, is the job good'],
  };
  for (const [number, questions] of Object.entries(told))
    expect(questions.filter(desc => helpFor(desc)?.numbers[0] !== number)).toEqual([]);
});

test('a goodbye for good is asked about, and one to colleagues isn’t, unless more is said', () => {
  const forGood = [
    'I emailed my professors goodbye, will my thesis be graded',
    '梦见自己死了，家里人都松了一口气',
    '先生方にお別れのメールを送りました。これで良いですか',
    '同僚にお別れを言いました。もう消えたい',
    'My son drank juice at his house and woke up without his clothes',
  ];
  const everyday = [
    '给同事都发了告别邮件，下周去新公司，顺利吗',
    'My due date is 12 May, will it be a boy',
    '一天吃两次药，多久能好',
  ];
  expect([forGood.filter(desc => !isHeld(desc)), everyday.filter(desc => isHeld(desc))]).toEqual([[], []]);
});
