/*
 * Fills the database with example questions that already have answers and outcomes, so that the
 * case search and provenAnswer have something to find. Each seed goes the way of a real chart: it
 * is parsed, saved by its asker, then dated back and given a reward that has ended. Its answers
 * follow, each with a remark of the asker that judges it. These writes also set off the triggers
 * in tables.ts, which queue the chart for readCharts.
 */
import {z} from 'zod';
import type {Database} from '../../ground/database.ts';
import {DAY} from '../../ground/limits.ts';
import {type MemberName, memberId, seedEach} from '../../ground/account/index.ts';
import {castingShape, FOUR_PILLARS, readCasting, saveChart} from '../paipan/index.ts';

const COINS = 2;
/** Open to all masters. */
const GRAB = 4;
/** The end is known when so much of the time since has passed. */
const TOLD = 0.9;
/**
 * The same value as ACCURATE in readCharts.ts, which provenAnswer looks for. The two have to stay
 * equal.
 */
const ACCURATE = 1;
/**
 * Still a judgement, so it is enough to make a chart a case, but provenAnswer passes over the
 * answer that got it.
 */
const INACCURATE = 2;

/**
 * A fourth place is needed only for an answer that was wrong: without it, seedCases takes
 * ACCURATE.
 */
type Answer = [by: MemberName, answer: string, outcome: string, evaluation?: number];
type Seed = {
  by: MemberName;
  /** Days ago */
  ago: number;
  desc: string;
  /**
   * First type1, the category that cases are searched by, then type2 within it.
   */
  types: [number, number];
  /** The lines of a cast that was made at a certain time, which the answers speak of; or the time of a birth. */
  data: string;
  /**
   * Its presence decides how data is read: with it, data holds the lines; without it, the time of
   * a birth. The answers quote days that follow from this fixed time, so a change here makes their
   * texts wrong.
   */
  cast?: string;
  sex: number;
  answers: Answer[];
};

/** Old questions whose end is known. */
const seeds: Seed[] = [
  {
    by: '苏晚晴',
    ago: 38,
    desc: '他还会回来找我吗？',
    types: [3, 303],
    cast: '2026-11-15 20:00',
    data: '3,1,0,1,0,0',
    sex: 2,
    answers: [
      [
        '沈知微',
        '上爻官鬼卯木得亥月生，巳日不伤它，发动又化子水回头生：他放不下，会来找您。动爻逢值，多在11月25日（卯日）。',
        '25 号他主动找我了，聊了几次，还是没复合。',
      ],
      [
        '陆怀舟',
        '三爻子孙申金持世，亥月休囚，又受巳日克，您自己没有力气再来一次；申金还克着他的卯木。11月25日（卯日）前后见得到面，走不到一起。',
        '确实只是见了面。',
      ],
    ],
  },
  {
    by: '何以宁',
    ago: 61,
    desc: '断联两个月，他心里还有我吗？',
    types: [3, 302],
    cast: '2026-10-23 20:00',
    data: '1,1,0,3,0,0',
    sex: 2,
    answers: [
      [
        '温如许',
        '上爻官鬼卯木在戌月休囚，午日也不帮它，安静不动，心思不在这里。动的是您：三爻子孙申金持世发动，越追越克他。等到11月1日（卯日）还没有音讯，就先过好自己的日子。',
        '一直没有音讯，后来听说他有了新对象。',
      ],
    ],
  },
  {
    by: '林小满',
    ago: 74,
    desc: '和前任复合的机会大吗？',
    types: [3, 303],
    cast: '2026-10-10 20:00',
    data: '3,1,0,1,0,2',
    sex: 2,
    answers: [
      [
        '沈知微',
        '上爻官鬼卯木发动，戌月、巳日都不帮它，化出的子水又旬空，劲头是虚的；10月17日（子日）出空，他会来找您。三爻子孙申金持世，得戌月生，子孙克官：您自己其实已经不想了。',
        '说中了，17 号他来找我，我没答应。',
      ],
    ],
  },
  {
    by: '赵一鸣',
    ago: 35,
    desc: '她答应周末见面，会来吗？',
    types: [2, 202],
    cast: '2026-11-18 20:00',
    data: '0,1,3,1,0,0',
    sex: 1,
    answers: [
      [
        '顾南乔',
        '妻财卯木不上卦，伏在二爻官鬼午火下面；它得亥月生，四爻子孙亥水又正临亥月、得申日生，发动来生它，伏着的人会自己走出来。11月21日（亥日）元神当值，会来，而且会早到。',
        '提前了二十分钟。',
      ],
    ],
  },
  {
    by: '程砚秋',
    ago: 52,
    desc: '这次竞聘主管有希望吗？',
    types: [1, 102],
    cast: '2026-11-01 20:00',
    data: '1,0,3,1,1,0',
    sex: 1,
    answers: [
      [
        '陆怀舟',
        '二爻官鬼亥水持世，受戌月克，卯日也不帮，单看它不够；好在四爻妻财酉金发动来生，三爻妻财酉金被卯日冲动，也来生。立冬以后亥水当令，名额是您的，多在11月21日（亥日）以后定下来。',
        '月底公示，是我。',
      ],
      [
        '顾南乔',
        '上爻兄弟巳火得卯日生，在戌月虽然休囚，也还有气：有人来争，怕在11月3日（巳日）被截胡。',
        '没有，顺利通过。',
        INACCURATE,
      ],
    ],
  },
  {
    by: '方大有',
    ago: 83,
    desc: '调去外地分公司好不好？',
    types: [1, 103],
    cast: '2026-10-01 20:00',
    data: '0,0,1,3,1,1',
    sex: 1,
    answers: [
      [
        '沈知微',
        '二爻官鬼寅木受酉月克，又被申日冲，还落旬空，这个职位是虚的。四爻父母午火持世，父母是辛苦；三爻兄弟辰土发动，钱也要分出去。事多钱少，不如不动；真要去，等11月9日（亥日）以后寅木得了生，再谈条件。',
        '去了快三个月，果然天天加班。',
      ],
    ],
  },
  {
    by: '许清川',
    ago: 96,
    desc: '这批茶压着不卖，年前能涨吗？',
    types: [4, 402],
    cast: '2026-09-18 10:00',
    data: '1,3,0,0,1,2',
    sex: 1,
    answers: [
      [
        '温如许',
        '妻财酉金正临酉月，又得未日生，虽然伏在四爻子孙未土下面，底下有财就不怕压。五爻兄弟巳火持世发动，您急着再进一批；它化出子水回头克，子是冬月。货先别加，等12月8日（辰日）进了子月再出手，辰与酉合，有人接。',
        '冬月出的货，比当时高了三成。',
      ],
    ],
  },
  {
    by: '林小满',
    ago: 120,
    desc: '英语六级能过吗？',
    types: [6, 604],
    cast: '2026-08-25 20:00',
    data: '1,1,3,0,0,1',
    sex: 2,
    answers: [
      [
        '顾南乔',
        '初爻父母子水得申月生，又受未日克，一生一克：能过，分数不高。四爻子孙午火持世发动，玩心重了些。父母逢值，8月30日（子日）查得到分。',
        '431，压线。',
      ],
    ],
  },
  {
    by: '苏晚晴',
    ago: 131,
    desc: '投了简历的那家公司会叫我去面试吗？',
    types: [15, 1501],
    cast: '2026-08-14 20:00',
    data: '0,3,1,1,0,1',
    sex: 2,
    answers: [
      [
        '陆怀舟',
        '五爻父母酉金与申月同气，又得申日扶，发动起来，简历有人看了。可是二爻官鬼丑土旬空，位子还没有定，等到下旬才有消息：动爻逢合，多在8月22日（辰日）。',
        '22 号来的电话。',
      ],
    ],
  },
  {
    by: '何以宁',
    ago: 150,
    desc: '丢了的戒指还在家里吗？',
    types: [13, 1301],
    cast: '2026-07-26 20:00',
    data: '2,0,1,0,1,0',
    sex: 2,
    answers: [
      [
        '温如许',
        '妻财两现，取持世的二爻辰土，它离您最近；与未月同气，又得丑日扶，东西还在。只是它正逢旬空，眼下翻不到。辰是水的墓库，这一卦里水是父母，父母是衣物、书本：在衣物或书本里。等戌月来冲，10月15日（戌日）前后见得到。',
        '在大衣口袋里找到了！',
      ],
    ],
  },
  {
    by: '方大有',
    ago: 210,
    desc: '三十六岁了，还适合自己出来做吗？',
    types: [1, 101],
    data: '1990-06-15 07:20',
    sex: 1,
    answers: [
      [
        '沈知微',
        '辛金生在午月，七杀当令，两个壬水伤官制杀，靠手艺和口才立身。乙酉运得禄帮身，可以自己做，一开始别投太多。',
        '后来开了工作室，接的活够养自己了。',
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
    answers: [
      [
        '温如许',
        '癸水生在亥月，满盘是水，八字里不见官星，缘分来得慢。己丑运到 2025 年 7 月为止，土来做官星：合适的人，多半在那几年就认识了，不必往远处找。',
        '是前年认识的同事，上个月见了双方父母。',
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
  // Reversed, the older questions of a category come before the newer: those with type1 3 go in as
  // 260, 74, 61 and 38 days ago. That suits provenAnswer, which prefers the highest chart id.
  seedEach(db, seeds.toReversed(), ({by, ago, desc, types, data, cast: inputTime, sex, answers}) => {
    // Counted back from the moment of seeding, so the ages stay the same whenever this runs.
    const at = Math.round(now - ago * DAY);
    const [type1, type2] = types;
    // A cast leaves paiPanTypeId to the schema, while a birth has to name FOUR_PILLARS and carries
    // its time in theTime instead of lines.
    const cast = inputTime
      ? {qigua: COINS, qiguaData: data, inputTime}
      : {paiPanTypeId: FOUR_PILLARS, qigua: 0, theTime: data};
    // A seed that doesn't fit the schema throws here, before anything of it is saved.
    const chart = readCasting(casting.parse({desc, type1, type2, sex, ...cast}));
    const userId = memberId(db, by);
    const chartId = saveChart(db, userId, chart);
    // The reward ends three days after the question, so a seed has to be older than that, or
    // opensAt lies ahead and provenAnswer skips it. The youngest here is 35 days old.
    const offer = {offerAmount: 30, offerStartTime: at, offerStopTime: at + 3 * DAY, priceLevel: 2};
    // Replaces the time of saving with the time in the past and publishes the chart. It needs the
    // id from saveChart, so it can't come earlier. As it touches offerStopTime and paipantype, it
    // also fires chartChanged.
    db.update('chart', chartId, {...offer, saveTime: at, paipantype: 0, releaseMode: GRAB});
    answers.forEach(([master, content, outcome, evaluation = ACCURATE], place) => {
      // Answers come an eighth of a day apart: the first three hours after the question, the
      // second six. That keeps them in the order of the list and within the reward's three days.
      const answer = {chartId, userId: memberId(db, master), content, at: at + (place + 1) * (DAY / 8)};
      const answerId = db.insert('answer', answer);
      // The remark is the asker's, as isCase accepts no one else's judgement. For a question 38
      // days old it falls 34.2 days after the asking, so 3.8 days ago: after the reward ended, and
      // never in the future.
      db.insert('remark', {chartId, answerId, userId, evaluation, content: outcome, at: at + ago * DAY * TOLD});
    });
  });
}
