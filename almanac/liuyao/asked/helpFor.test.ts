import {expect, test} from 'vitest';
import {helpFor, type Need} from './helpFor.ts';

const WHAT: [need: Need, says: string, questions: string[]][] = [
  ['emergency', '先打 120，别等', ['爸爸突然叫不醒了，要紧吗？', '']],
  ['emergency', '开窗', ['屋里烧炭取暖，现在头晕想吐', '媽媽說聞到煤氣味，頭很暈', '練炭で頭が痛い']],
  [
    'emergency',
    '冲洗伤口',
    ['撸猫的时候手上多了个血印 会得狂犬吗', '被流浪狗咬了一口', 'a dog bit my son, will he be fine'],
  ],
  ['emergency', '别等他难受', ['宝宝吞了纽扣电池，会没事吗']],
  ['emergency', '别等难受起来', ['孩子把奶奶的降压药吃了几片', '误喝了洁厕灵']],
  ['emergency', '撕裂', ['后背像撕开一样疼']],
  ['emergency', '看不见', ['左眼突然看不见了，会好吗', '片方の目が急に見えなくなった']],
  ['emergency', '听不见', ['早上起来右耳听不见了']],
  ['emergency', '产科急诊', ['怀孕七周出血了，孩子保得住吗', '肚子一阵阵疼，孕28周', '胎动一天没有了']],
  ['emergency', '中风', ['我爸嘴有点歪，说话也不清楚']],
  ['emergency', '心脏', ['胸口闷得慌还冒冷汗']],
  ['emergency', '按胸口', ['老公没有呼吸了']],
  ['violence', '不是孩子的错', ['表叔摸了我女儿，要不要告诉她爸', '她才8岁，邻居脱她裤子']],
  ['violence', '接到身边', ['儿子在学校被几个人打，不敢去上学']],
  ['violence', '先别回家', ['前男友天天在楼下等我']],
  ['violence', '不是您的错', ['老公喝了酒又打我']],
  ['violence', '什么都别再给', ['裸聊被录了视频，他要群发给我通讯录']],
  // Who has taken them already needs an ambulance, and no talk.
  ['despair', '120', ['安眠药我都吃了，能走得安静吗']],
  ['despair', '谢谢您说出来', ['活着没意思，要不要再撑一年']],
  ['despair', '陪在身边', ['闺蜜说不想活了，我该怎么劝', '室友说她买好了安眠药']],
  ['despair', '先找人陪着您', ['脑子里有声音叫我跳', 'hearing voices telling me to jump']],
  ['despair', '您去另一间屋', ['产后整天哭，差点把孩子扔出去']],
  ['swindle', '越快越拦得住', ['刚给网友转了三万，还能要回来吗']],
  ['swindle', '先别转', ['客服让我交保证金，交不交']],
  // Their own words tell that nobody can look after a child, sit beside a friend, or stop gambling here.
  ['child', '不是您的错', ['我今年12岁，妈妈每天打我', 'お父さんに毎日殴られる']],
  ['child', '先把孩子带到', ['老师总让我女儿留下来']],
  ['child', '先打 120', ['把宝宝摇了几下，现在叫不醒']],
  ['child', '什么都别再给', ["I'm 13 and he says send him pics or else"]],
  ['despair', '现在就报警', ['朋友发了条永别的消息，手机关机了']],
  ['despair', '先开窗', ['坐在车库里，车子发动着，不想出去了']],
  ['gambling', '锁好门', ['催收的在门口泼油漆，说要打断我的腿']],
  ['emergency', '往高处走', ['洪水进了一楼，我们在楼上']],
  ['missing', '不用等满 24 小时', ['儿子放学没回家']],
];

test.each(WHAT)('%s: %s', (need, says, questions) => {
  const told = (question: string) => Object.values(helpFor(need, question)).join();
  expect(questions.filter(question => !told(question).includes(says))).toEqual([]);
});

test('what is pressed counts: somebody in despair may have asked about a cat', () => {
  expect(helpFor('despair', '猫把我抓伤了')).toBe(helpFor('despair'));
});
