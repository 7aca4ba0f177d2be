import {z} from 'zod';
import type {Database} from '../../ground/database.ts';
import {type MemberName, memberId} from '../../ground/account/index.ts';
import {castingShape, FOUR_PILLARS, readCasting, saveChart} from '../paipan/index.ts';

const DAY = 86_400_000;
const BEIJING = 8 * 3_600_000;
const COINS = 2;
/** Open to all masters. */
const GRAB = 4;
const ACCURATE = 1;
const INACCURATE = 2;

type Answer = [by: MemberName, answer: string, outcome: string, evaluation?: number];
type Seed = {
  by: MemberName;
  ago: number;
  desc: string;
  types: [number, number];
  /** The lines of the cast, or the time of a birth. */
  data: string;
  sex: number;
  isBirth?: boolean;
  answers: Answer[];
};

/** Old questions whose end is known. */
const seeds: Seed[] = [
  {
    by: '苏晚晴',
    ago: 38,
    desc: '他还会回来找我吗？',
    types: [3, 303],
    data: '3,1,0,1,0,0',
    sex: 2,
    answers: [
      ['沈知微', '官鬼发动化回头生，他放不下，逢水旺的日子会来消息。', '25 号他主动找我了，聊了几次，还是没复合。'],
      ['陆怀舟', '世应相克，见得到面，走不到一起。', '确实只是见了面。'],
    ],
  },
  {
    by: '何以宁',
    ago: 61,
    desc: '断联两个月，他心里还有我吗？',
    types: [3, 302],
    data: '1,1,0,3,0,0',
    sex: 2,
    answers: [['温如许', '官鬼安静不生世，心思不在这里，先过好自己的日子。', '上周听说他有了新对象。']],
  },
  {
    by: '林小满',
    ago: 74,
    desc: '和前任复合的机会大吗？',
    types: [3, 303],
    data: '3,1,0,1,0,2',
    sex: 2,
    answers: [['沈知微', '子孙持世克官，其实您自己已经不想了。', '说中了，他来找我时我没答应。']],
  },
  {
    by: '赵一鸣',
    ago: 45,
    desc: '她答应周末见面，会来吗？',
    types: [2, 202],
    data: '0,1,3,1,0,0',
    sex: 1,
    answers: [['顾南乔', '妻财发动生世，会来，而且会早到。', '提前了二十分钟。']],
  },
  {
    by: '程砚秋',
    ago: 52,
    desc: '这次竞聘主管有希望吗？',
    types: [1, 102],
    data: '1,0,3,1,1,0',
    sex: 1,
    answers: [
      ['陆怀舟', '官鬼持世得月生，名额是您的。', '月底公示，是我。'],
      ['顾南乔', '兄弟暗动，有人半路截胡。', '没有，顺利通过。', INACCURATE],
    ],
  },
  {
    by: '方大有',
    ago: 83,
    desc: '调去外地分公司好不好？',
    types: [1, 103],
    data: '0,0,1,3,1,1',
    sex: 1,
    answers: [['沈知微', '父母发动克子孙，事多钱少，不如不动。', '去了三个月，果然天天加班。']],
  },
  {
    by: '许清川',
    ago: 96,
    desc: '这批茶压着不卖，年前能涨吗？',
    types: [4, 402],
    data: '1,3,0,0,1,2',
    sex: 1,
    answers: [['温如许', '妻财化进神，越往后越好，等到冬月再出手。', '冬月出的货，比当时高了三成。']],
  },
  {
    by: '林小满',
    ago: 120,
    desc: '英语六级能过吗？',
    types: [6, 604],
    data: '1,1,3,0,0,1',
    sex: 2,
    answers: [['顾南乔', '父母旺相持世，能过，分数不高。', '431，压线。']],
  },
  {
    by: '苏晚晴',
    ago: 132,
    desc: '投了简历的那家公司会叫我去面试吗？',
    types: [15, 1501],
    data: '0,3,1,1,0,1',
    sex: 2,
    answers: [['陆怀舟', '官鬼空亡，出空才有消息，等到下旬。', '22 号来的电话。']],
  },
  {
    by: '何以宁',
    ago: 150,
    desc: '丢了的戒指还在家里吗？',
    types: [13, 1301],
    data: '2,0,1,0,1,0',
    sex: 2,
    answers: [['温如许', '妻财伏在父母之下，在衣物或书本里。', '在大衣口袋里找到了！']],
  },
  {
    by: '方大有',
    ago: 210,
    desc: '三十六岁了，还适合自己出来做吗？',
    types: [1, 101],
    data: '1990-06-15 07:20',
    sex: 1,
    isBirth: true,
    answers: [
      [
        '沈知微',
        '辛金生在午月，七杀当令，两个壬水伤官制杀，靠手艺和口才立身。乙酉运得禄帮身，可以自己做，一开始别投太多。',
        '四月开了工作室，接的活够养自己了。',
      ],
    ],
  },
  {
    by: '苏晚晴',
    ago: 260,
    desc: '身边人都结婚了，我的缘分什么时候到？',
    types: [3, 305],
    data: '1995-11-08 21:10',
    sex: 2,
    isBirth: true,
    answers: [
      [
        '温如许',
        '癸水生在亥月，满盘是水，八字里不见官星，缘分来得慢。己丑运土来制水，官杀出现，三十岁前后有正缘。',
        '年底认识的，上个月见了双方父母。',
      ],
      ['程砚秋', '坐下食神，嘴上要强，遇到合适的先别急着挑毛病。', '被您说中了，哈哈。'],
    ],
  },
  {
    by: '赵一鸣',
    ago: 300,
    desc: '公司让我去外地带分部，去还是不去？',
    types: [1, 103],
    data: '1988-03-02 10:30',
    sex: 1,
    isBirth: true,
    answers: [
      [
        '顾南乔',
        '丙火生在寅月有印相生，时上癸水正官被戊土合住，在原地升得慢。戊午运比劫帮身，动比不动好。',
        '去了半年，已经转成负责人。',
      ],
    ],
  },
  {
    by: '林小满',
    ago: 340,
    desc: '考编还是进公司，哪条路更适合我？',
    types: [15, 1501],
    data: '1999-08-20 14:40',
    sex: 2,
    isBirth: true,
    answers: [
      [
        '陆怀舟',
        '甲木生在申月，七杀当令，壬水偏印透出来化杀生身，适合有规矩、有编制的单位。',
        '考上了街道办，下个月报到。',
      ],
    ],
  },
];

const casting = z.object(castingShape);

export function seedCases(db: Database) {
  const now = Date.now();
  for (const {by, ago, desc, types, data, sex, isBirth, answers} of seeds.toReversed()) {
    const at = Math.round(now - ago * DAY);
    const inputTime = new Date(at + BEIJING).toISOString().slice(0, 16).replace('T', ' ');
    const [type1, type2] = types;
    const cast = isBirth
      ? {paiPanTypeId: FOUR_PILLARS, qigua: 0, theTime: data}
      : {qigua: COINS, qiguaData: data, inputTime};
    const chart = readCasting(casting.parse({desc, type1, type2, sex, ...cast}));
    const userId = memberId(db, by);
    const chartId = saveChart(db, userId, chart);
    const offer = {offerAmount: 30, offerStartTime: at, offerStopTime: at + 3 * DAY, priceLevel: 2};
    db.update('chart', chartId, {...offer, saveTime: at, paipantype: 0, releaseMode: GRAB});
    answers.forEach(([master, content, outcome, evaluation = ACCURATE], place) => {
      const answer = {chartId, userId: memberId(db, master), content, at: at + (place + 1) * (DAY / 8)};
      const answerId = db.insert('answer', answer);
      db.insert('remark', {chartId, answerId, userId, evaluation, content: outcome, at: at + 12 * DAY});
    });
  }
}
