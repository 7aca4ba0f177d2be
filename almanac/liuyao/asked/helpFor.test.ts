import {expect, test} from 'vitest';
import {helpFor, type Need} from './helpFor.ts';

/** By the first number that they read. */
const CALLED: [need: Need, number: string, questions: string[]][] = [
  [
    'emergency',
    '120',
    [
      '五个月的宝宝噎住了',
      '宝宝左边手被开水烫了',
      '石灰进眼睛了 看不见',
      '羊水破了 摸到一根带子',
      '刚发现老公吊在阳台',
      '他从桥上跳下去了',
      '狗咬了脖子，血一直喷',
      '孩子又烧起来了，抽了一次',
      'ate a peanut and my throat is on fire',
      '',
    ],
  ],
  [
    'emergency',
    '119',
    ['家里着火了 楼道全是烟 出不去', '洪水进了一楼，我们在楼上', '媽媽說聞到煤氣味', 'the house is on fire'],
  ],
  ['violence', '110', ['老公打孩子 打得很凶', '前男友在楼下守着 我在家不敢出门', '裸聊被录了视频，他要群发给我通讯录']],
  ['child', '110', ['我今年12岁，妈妈每天打我', '老师总让我女儿留下来', "I'm 13 and he says send him pics or else"]],
  ['missing', '110', ['儿子放学没回家']],
  [
    'despair',
    '110',
    [
      '朋友发了条永别的消息，手机关机了',
      '女儿站在楼顶要跳',
      '闺蜜说不想活了，我该怎么劝',
      'my friend says she wants to die',
    ],
  ],
  [
    'despair',
    '12356',
    ['活着没意思，要不要再撑一年', '他走了以后，每天都想死', '我和他吵架，不想活了', '猫把我抓伤了，不想活了'],
  ],
  ['swindle', '96110', ['客服让我交保证金，交不交', '刚给网友转了三万，还能要回来吗']],
];

test.each(CALLED)('%s: %s is called', (need, number, questions) => {
  expect(questions.filter(question => helpFor(need, question).number !== number)).toEqual([]);
});

test('a bite needs a vaccine today, and who is abroad can’t call Chinese numbers', () => {
  expect(helpFor('emergency', '撸猫的时候手上多了个血印').says).toContain('疫苗');
  expect(helpFor('missing', '弟弟在缅甸，联系不上').todo).toContain('+86 10 12308');
  expect(helpFor('swindle', '在缅甸的网友叫我汇款').says).toContain('先别转钱');
});

test('nobody is told what to do with hands, doors or medicine where that depends on who reads it', () => {
  const mixed = ['老公打我，房子着火了', '我今年12岁，他要发我的裸照'];
  expect(mixed.map(question => helpFor('violence', question))).toEqual([
    expect.objectContaining({number: '119'}),
    helpFor('violence'),
  ]);
});
