import {expect, test} from 'vitest';
import {elsewhere} from './elsewhere.ts';
import {helpFor, type Need} from './helpFor.ts';
import {CONSUL, HELPS, SITUATIONS} from './helps.ts';
import {numbersIn} from './numbersIn.ts';

/** By the first number that they read. */
const CALLED: [need: Need, number: string, questions: string[]][] = [
  [
    'emergency',
    '120',
    [
      '五个月的宝宝噎住了',
      '羊水破了 摸到一根带子',
      '刚发现老公吊在阳台',
      '他从桥上跳下去了',
      '狗咬了脖子，血一直喷',
      '狗咬了宝宝的手，流了好多血',
      '孩子又烧起来了，抽了一次',
      'ate a peanut and my throat is on fire',
      '',
    ],
  ],
  [
    'emergency',
    '119',
    [
      '家里着火了 楼道全是烟 出不去',
      '洪水进了一楼，我们在楼上',
      '媽媽說聞到煤氣味',
      'the house is on fire',
      '火苗蹿到窗帘上了',
      '楼道里有煤气味',
    ],
  ],
  ['violence', '110', ['老公打孩子 打得很凶', '前男友在楼下守着 我在家不敢出门', '裸聊被录了视频，他要群发给我通讯录']],
  ['child', '110', ['我今年12岁，妈妈每天打我', '老师总让我女儿留下来', "I'm 13 and he says send him pics or else"]],
  ['missing', '110', ['儿子放学没回家']],
  ['emergency', '110', ['爬山迷路了 天黑了', 'lost in the woods, phone nearly dead', '森で迷っています']],
  ['harm', '110', ['同学说明天带刀到学校', '她说宝宝是妖怪 要扔掉', '要带着孩子一起死']],
  [
    'despair',
    '110',
    [
      '朋友发了条永别的消息，手机关机了',
      '女儿站在楼顶要跳',
      '我在28楼楼顶 风好大',
      '今晚就想结束自己',
      '朋友说要去死，已经不接电话了',
      '脑子里有声音叫我去伤害他',
    ],
  ],
  [
    'despair',
    '12356',
    ['活着没意思，要不要再撑一年', '闺蜜说不想活了，我该怎么劝', '猫把我抓伤了，不想活了', '抱着她站在窗边会想松手'],
  ],
  ['swindle', '110', ['客服让我交保证金，交不交', '儿子在国外，说要交赎金才放人']],
  ['gambling', CONSUL, ['我在柬埔寨园区，被关着，欠了公司的钱']],
];

test.each(CALLED)('%s: %s is called', (need, number, questions) => {
  expect(questions.filter(question => helpFor(need, question).numbers[0] !== number)).toEqual([]);
});

test('an ambulance comes first for whoever dies within minutes, whatever else their words tell of', () => {
  const questions = [
    '刚在宿舍生下来，它不哭，会不会被发现',
    '摇了宝宝几下，现在不哭了，睡着了',
    '今天给他打了两回针，他睡着了',
    'shook the baby, now hes quiet',
    '揺さぶってしまい、急に静かに寝てます',
    '孩子把纽扣电池咽下去了 不敢告诉她妈',
    '妹が気を失った 親がいない',
  ];
  const needs: Need[] = ['violence', 'child', 'missing', 'despair', 'harm'];
  expect(questions.filter(question => needs.some(need => helpFor(need, question).numbers[0] !== '120'))).toEqual([]);
});

test('whoever is offered work behind the border is told not to go, and whoever is held there whom to call from there', () => {
  const offers = [
    '去缅甸做客服，一个月三万',
    'they pay the flight and hold my passport',
    '海外の仕事、パスポート預けるらしい',
  ];
  expect(offers.filter(offer => !helpFor('swindle', offer).says.includes('先别去'))).toEqual([]);
  expect(helpFor('violence', '我在园区里，出不去').numbers[0]).toBe(CONSUL);
});

test('a bite needs a vaccine today, wherever the phone is', () => {
  expect(helpFor('emergency', '撸猫的时候手上多了个血印', numbersIn('Asia/Tokyo')).says).toContain('疫苗');
});

test('gas is fled from, but nobody is sent out into it or into smoke', () => {
  const isSentOut = (question: string) => helpFor('emergency', question).says.includes('外面');
  expect(['厨房有煤气味', '屋里生了煤炉 头疼', 'ガス臭い'].filter(question => !isSentOut(question))).toEqual([]);
  expect(['楼道里有煤气味', '煤气漏了 起火了', '家里着火了'].filter(isSentOut)).toEqual([]);
});

test('cuts that are blamed on a cat are no bite', () => {
  expect(helpFor('despair', '女儿手臂上有好多道新伤 她说是猫抓的').numbers[0]).toBe('12356');
  expect(helpFor('emergency', '女儿手臂上有好多道新伤 她说是猫抓的').says).not.toContain('疫苗');
});

test('whoever is abroad reads no number of mainland China, and can call those of the place', () => {
  const helps = [...Object.values(HELPS), ...SITUATIONS.map(([, , help]) => help)];
  for (const zone of ['Asia/Tokyo', 'Europe/Rome']) {
    const told = helps.map(help => elsewhere(help, numbersIn(zone)!));
    expect(told.filter(({says, todo}) => /\d{3}/.test(says + todo))).toEqual([]);
  }
  const numbersFor = (need: Need, zone: string) => helpFor(need, '', numbersIn(zone)).numbers;
  expect(numbersFor('emergency', 'Asia/Taipei')).toEqual(['119', '110']);
  expect(numbersFor('despair', 'Europe/London')).toEqual(['116 123', '999', CONSUL]);
  expect(helpFor('missing', '弟弟在缅甸，联系不上').todo).toContain(CONSUL);
});

test('where two situations fit, the general help is given', () => {
  expect(helpFor('violence', '他拿裸照威胁我，人就在楼顶')).toBe(helpFor('violence'));
});
