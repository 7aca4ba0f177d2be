import {z} from 'zod';
import {type MemberName, memberId} from '../../ground/account/index.ts';
import type {Database} from '../../ground/database.ts';
import {DAY, HOUR} from '../../ground/limits.ts';
import {castingShape, readCasting, saveChart} from './casting.ts';
import {PaipanType} from './chart.ts';

const COINS = 2;
const TIME = 5;
const NUMBER = 3;
const HANZI = 9;

type Seed = {
  by: MemberName;
  /** Days ago */
  ago: number;
  /** The lines depend on the month and the day: everything that is said of them holds at this time alone. */
  cast: string;
  desc: string;
  type1: number;
  type2: number;
  qigua?: number;
  data: string;
  sex?: number;
  age?: number;
  myDescribe?: string;
  /** Coins, and the days from the cast to the end of the reward */
  offer?: [amount: number, days: number];
};

const seeds: Seed[] = [
  {
    by: '林小满',
    ago: 0.1,
    cast: '2026-12-23 17:36',
    desc: '这次考研初试能过线吗？',
    type1: 6,
    type2: 602,
    data: '1,0,3,0,1,0',
    sex: 2,
    age: 22,
    myDescribe: '二战，专业课比去年有把握，英语心里没底。',
    offer: [30, 3],
  },
  {
    by: '许清川',
    ago: 0.3,
    cast: '2026-12-23 12:48',
    desc: '茶馆隔壁的铺面要不要一起租下来？',
    type1: 4,
    type2: 405,
    data: '0,1,1,2,0,1',
    sex: 1,
    age: 41,
    myDescribe: '房东只给三天考虑，租金比现在这间高两成。',
    offer: [50, 3],
  },
  {
    by: '苏晚晴',
    ago: 0.5,
    cast: '2026-12-23 08:00',
    desc: '面试完一周了，还会有消息吗？',
    type1: 15,
    type2: 1501,
    data: '1,1,0,0,3,1',
    sex: 2,
    age: 26,
    offer: [20, 2],
  },
  {
    by: '方大有',
    ago: 0.8,
    cast: '2026-12-23 00:48',
    desc: '钥匙丢在哪里了？',
    type1: 13,
    type2: 1302,
    qigua: HANZI,
    data: '钥匙',
    sex: 1,
    age: 33,
  },
  {
    by: '赵一鸣',
    ago: 1.2,
    cast: '2026-12-22 15:12',
    desc: '她是不是还在生我的气？',
    type1: 2,
    type2: 202,
    data: '0,3,1,0,1,1',
    sex: 1,
    age: 28,
    myDescribe: '上周为一件小事吵了，之后消息回得很慢。',
    offer: [30, 3],
  },
  {
    by: '何以宁',
    ago: 1.6,
    cast: '2026-12-22 05:36',
    desc: '下个月带爸妈去云南，路上顺利吗？',
    type1: 12,
    type2: 1201,
    data: '1,1,2,1,0,0',
    sex: 2,
    age: 35,
  },
  {
    by: '程砚秋',
    ago: 2.1,
    cast: '2026-12-21 17:36',
    desc: '转去新项目组是好是坏？',
    type1: 1,
    type2: 103,
    data: '1,0,0,1,3,0',
    sex: 1,
    age: 31,
  },
  {
    by: '林小满',
    ago: 2.6,
    cast: '2026-12-21 05:36',
    desc: '室友借的钱月底能还吗？',
    type1: 4,
    type2: 404,
    qigua: NUMBER,
    data: '382',
    sex: 2,
    age: 22,
  },
  {
    by: '温如许',
    ago: 3,
    cast: '2026-12-20 20:00',
    desc: '本周运势',
    type1: 10,
    type2: 1001,
    qigua: TIME,
    data: '',
    sex: 2,
  },
  {
    by: '许清川',
    ago: 3.4,
    cast: '2026-12-20 10:24',
    desc: '母亲的膝盖要不要做手术？',
    type1: 7,
    type2: 702,
    data: '0,0,1,3,1,0',
    sex: 2,
    age: 68,
    myDescribe: '两家医院意见不同，一家说可以先保守治疗。',
    offer: [50, 3],
  },
  {
    by: '苏晚晴',
    ago: 4.2,
    cast: '2026-12-19 15:12',
    desc: '看中的房子能谈下价来吗？',
    type1: 18,
    type2: 1802,
    data: '1,2,0,1,1,0',
    sex: 2,
    age: 26,
  },
  {
    by: '赵一鸣',
    ago: 4.9,
    cast: '2026-12-18 22:24',
    desc: '快递显示签收，东西还找得回来吗？',
    type1: 13,
    type2: 1301,
    data: '0,1,0,0,2,1',
    sex: 1,
    age: 28,
    offer: [10, 2],
  },
  {
    by: '何以宁',
    ago: 5.5,
    cast: '2026-12-18 08:00',
    desc: '弟弟三天没联系上，平安吗？',
    type1: 16,
    type2: 1602,
    data: '1,1,1,0,0,3',
    sex: 1,
    age: 24,
    offer: [30, 2],
  },
  {
    by: '方大有',
    ago: 6.2,
    cast: '2026-12-17 15:12',
    desc: '周六露营会不会下雨？',
    type1: 8,
    type2: 801,
    qigua: TIME,
    data: '',
    sex: 1,
  },
  {
    by: '顾南乔',
    ago: 7.3,
    cast: '2026-12-16 12:48',
    desc: '和老同学合开工作室，合得来吗？',
    type1: 4,
    type2: 403,
    data: '0,1,3,1,0,2',
    sex: 2,
    age: 38,
  },
  {
    by: '程砚秋',
    ago: 8.1,
    cast: '2026-12-15 17:36',
    desc: '今年能升职吗？',
    type1: 1,
    type2: 102,
    data: '1,3,0,0,1,1',
    sex: 1,
    age: 31,
    offer: [20, 3],
  },
  {
    by: '苏晚晴',
    ago: 9.4,
    cast: '2026-12-14 10:24',
    desc: '和前任还有可能复合吗？',
    type1: 3,
    type2: 303,
    data: '2,0,1,1,0,1',
    sex: 2,
    age: 26,
    offer: [30, 3],
  },
  {
    by: '许清川',
    ago: 10.6,
    cast: '2026-12-13 05:36',
    desc: '供货商拖着不退款，要不要起诉？',
    type1: 11,
    type2: 1101,
    data: '1,0,1,2,1,1',
    sex: 1,
    age: 41,
  },
  {
    by: '陆怀舟',
    ago: 12,
    cast: '2026-12-11 20:00',
    desc: '走失的猫会自己回来吗？',
    type1: 13,
    type2: 1303,
    qigua: HANZI,
    data: '归来',
    sex: 1,
  },
  {
    by: '何以宁',
    ago: 13.5,
    cast: '2026-12-10 08:00',
    desc: '备孕半年，今年有没有好消息？',
    type1: 5,
    type2: 501,
    data: '0,0,3,1,0,1',
    sex: 2,
    age: 35,
    offer: [20, 3],
  },
];

const casting = z.object(castingShape);

export function seedCharts(db: Database) {
  const now = Date.now();
  // The oldest first, so that ids grow with time as they do for real.
  for (const {by, ago, cast: inputTime, data, qigua = COINS, offer, ...asked} of seeds.toReversed()) {
    const at = Math.round(now - ago * DAY);
    const chart = readCasting(casting.parse({...asked, qigua, qiguaData: data, inputTime}));
    const id = saveChart(db, memberId(db, by), chart);
    db.update('chart', id, {saveTime: at});
    if (!offer) continue;
    const [offerAmount, days] = offer;
    const window = {offerStartTime: at + HOUR / 4, offerStopTime: at + days * DAY};
    // How masters can answer it is the offers' to say.
    db.update('chart', id, {...window, offerAmount, paipantype: PaipanType.PUBLISHED});
  }
}
