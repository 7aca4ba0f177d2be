/*
 * Produces a great many readings and checks that the books can translate them. A generator casts
 * charts from plain counters, so each run yields the same texts, and hands on every sentence of
 * the interpretations, reports and fortunes. The test joins these with what people in need are
 * told, drops duplicates and puts the rest through the English and Japanese books. Whatever is
 * still in Chinese ends up in the list that a failed check prints. Texts with a number to call
 * must also say which country it belongs to.
 */
import * as dictionaries from 'opencc-js';
import {expect, test} from 'vitest';
import {castBazi} from '../../../../almanac/bazi/index.ts';
import {birthFortune, nameFortune, phoneFortune, readBirth, yearFortune} from '../../../../almanac/fortune/index.ts';
import {elsewhere} from '../../../../almanac/liuyao/asked/elsewhere.ts';
import {HELPS, SITUATIONS} from '../../../../almanac/liuyao/asked/helps.ts';
import {numbersIn} from '../../../../almanac/liuyao/asked/numbersIn.ts';
import {castLiuyao} from '../../../../almanac/liuyao/castLiuyao.ts';
import {interpret} from '../../../../almanac/liuyao/interpretation/interpret.ts';
import {lyTypeData} from '../../../../almanac/liuyao/typeData.ts';
import {reportOn} from '../../../../almanac/liuyao/report/index.ts';
import {Phrasebook} from '../../../../markup/phrasebook/Phrasebook.ts';
import {traditionalBy} from '../../../../markup/traditional.ts';

/**
 * Matches Chinese characters but not kana, nor marks such as 。 and 、, which Unicode counts as
 * common to several scripts. Without the g flag it keeps no position between calls of test.
 */
const HAN = /\p{Script=Han}/u;
/** All that can be chosen, and what only the words of a question tell. */
const ASKED = [
  ...lyTypeData.flatMap(({value, values}) => values.map(second => ({type1: value, type2: second.value, desc: ''}))),
  ...[
    '妈妈的病',
    '弟弟失联了',
    '儿子病了',
    '老婆住院了',
    '丈夫住院了',
    '她不想活了',
    '钥匙在哪里',
    '什么时候有结果',
    '女儿今年怎么样',
    '爸爸住院了',
    '爸爸突然胸口闷，冒冷汗',
    '他动手打我',
    '奶奶在那边好不好',
    '怀的是男孩还是女孩',
    '葡萄为什么不结果',
    '门口的红薯是谁放的',
    '年会来多少人',
    '怎么把棋下好',
    '婆婆喜欢我买的围巾吗',
    '她会同意吗',
    '是谁拿的',
    '例假推迟了，是不是怀孕',
    '会不会判刑',
    '网友带我投资',
    '被骗了五万块',
    '我有高血压，吃得消吗',
    '我想弄死他',
    '我能活到几岁',
    '客服让我转账到安全账户',
    '输光了还能翻本吗',
    '孩子要不要打掉',
    '他昨晚脸色很差',
    '换个发型好看吗',
    '该不该跟他分手',
    '要不要辞职',
    '快递今天能到吗',
    '羊水穿刺哪天好',
    '新沙发要不要退',
    '同事和客户的官司能赢吗',
    '妹妹的男友心里有她吗',
    '读研还是工作',
    '最近过得怎么样',
    '想养一只猫',
    '今晚的球赛哪个队赢',
    '学游泳能学会吗',
    '二手车有没有毛病',
    '妈妈会同意吗',
    '我怀孕了，坐飞机行吗',
    '她会原谅我吗',
    '领导会有意见吗',
    '老板的承诺能兑现吗',
    '朋友会先找我吗',
    '同事老针对我',
    '他会喜欢这件礼物吗',
    '他会送我礼物吗',
    '他会不会迟到',
    '师傅会来吗',
    '满月酒哪天好',
    '公司年会能抽到奖吗',
    '能学会滑雪吗',
    '这个班适合谁呢',
    '泰迪学得会上厕所吗',
    '能交到朋友吗',
  ].map(desc => ({type1: 28, desc})),
  ...[
    [1601, '他出差哪天到家'],
    [1703, '客户联系不上'],
    [304, '要不要离婚'],
    [1101, '我朋友的官司能赢吗'],
    [1103, '我朋友的纠纷能解决吗'],
    [302, '闺蜜的男友爱她吗'],
    [302, '他是不是有别人'],
    [302, '他还在生我的气吗'],
    [202, '她周末会来吗'],
    [204, '她得了产后抑郁'],
    [401, '彩票能中吗'],
    [401, '今年能发财吗'],
    [501, '今年能怀上吗'],
    [101, '今年什么时候有起色'],
    [503, '儿子在学校被欺负'],
    [503, '孩子能适应吗'],
    [104, '公司会续约吗'],
    [301, '我们能领证吗'],
    [201, '跟她表白能成吗'],
    [302, '他会不会生气'],
    [302, '他会联系我吗'],
    [402, '店转让得出去吗'],
    [402, '今年收成好吗'],
    [404, '押金能退吗'],
    [801, '天气好吗'],
    [901, '今年财运怎么样'],
    [902, '明年事业怎么样'],
    [2602, '基金能回本吗'],
    [105, '办公室里合得来吗'],
    [304, '离得掉吗'],
    [304, '什么时候能结婚'],
    [305, '正缘在哪里出现'],
    [404, '信用卡还得清吗'],
    [605, '在国外念得出来吗'],
    [701, '被狗咬伤了'],
    [1602, '他在外面好不好'],
    [1801, '床头朝西好不好'],
    [1802, '房价会涨吗'],
    [1803, '租客靠得住吗'],
    [2801, '上台会不会忘词'],
    [2801, '镜子碎了是什么兆头'],
    [306, '这个人靠谱吗'],
    [503, '孩子恨我吗'],
    [1804, '新房甲醛超标能住吗'],
    [404, '朋友借钱，借不借'],
    [402, '店撑得住吗'],
    [103, '派我去国外，去了好不好'],
    [103, '会不会把我调到乡下'],
    [605, '通知书什么时候到'],
    [1102, '刮蹭了，私了谈得成吗'],
    [1802, '拍卖的房子拍得到吗'],
    [1302, '钥匙在家还是在公司'],
    [305, '正缘在本地还是外地'],
    [801, '会下雪吗'],
    [105, '谁在背后说我'],
    [105, '老板信不信任我'],
    [704, '老伴的身体好吗'],
    [903, '什么时候能享福'],
    [401, '年终奖能发多少'],
    [801, '台风会不会来'],
    [2801, '下棋能赢老张吗'],
    [102, '申请调薪老板会答应吗'],
    [101, '这个月的业绩能达标吗'],
    [1801, '对面盖了高楼，影响风水吗'],
    [704, '爸爸明年身体怎么样'],
    [702, '妈妈十八号开刀，平安吗'],
    [402, '橘子的价钱会涨吗'],
    [402, '庙会能卖几单'],
    [104, '公司会不会垮'],
    [302, '他有女朋友吗'],
    [404, '相机借给同学了，会还吗'],
    [2801, '这块旧表值钱吗'],
    [2803, '随多少份子合适'],
  ].map(([type2, desc]) => ({type1: Math.floor(Number(type2) / 100), type2: Number(type2), desc: String(desc)})),
  ...[
    '房子卖得掉吗',
    '贷款借得到吗',
    '钥匙在哪里',
    '房东要涨房租',
    '期房会不会烂尾',
    '这批货卖得掉吗',
    '这一单谈得拢吗',
    '房子租得出去吗',
  ].map((desc, place) => ({type1: [18, 4, 13, 18, 18, 4, 4, 18][place], desc})),
];
/**
 * Each report gets these same three. The first two name the day 酉, the last names no day, so both
 * kinds pass through the report.
 */
const ANSWERS = ['妻财辰土独发，应在酉日', '辰土持世，酉日有信', '午火'];

/** Most of them come back in many charts: each is read once. */
const sentencesOf = (...texts: string[]) => texts.flatMap(text => text.split(/(?<=。)\n?/));

/** What people in need are told. */
const TOLD = [...Object.values(HELPS), ...SITUATIONS.map(([, , help]) => help)]
  // With somebody who listens, and without.
  .flatMap(help => [help, ...['Asia/Tokyo', 'Europe/Rome'].map(zone => elsewhere(help, numbersIn(zone)!))])
  .flatMap(({says, todo}) => [says, todo]);

/** The service's readings of many charts, which together come to all of its conclusions but the rarest. */
function* readings() {
  // The number alone decides the lines, the time and the question. Changing the count or the
  // formulas below changes which conclusions come up, and with them what the test can notice.
  for (let number = 0; number < 1600; number++) {
    // Six values from 0 to 3. The remainder of 32 is cut to 0 to 7 by the shift and then to 0 to
    // 3, and the step between the places grows by one every 16 numbers. For number 17 the step is
    // 2 and the remainders are 23, 25, 27, 29, 31 and 1, which give 1, 2, 2, 3, 3, 0.
    const lines = Array.from({length: 6}, (_, place) => (((number * 7 + place * (1 + (number >> 4))) % 32) >> 2) % 4);
    // Days stop at 28, so each month has them: number 17 gives 2026-06-18 09:10.
    const theTime = `2026-${String(1 + (number % 12)).padStart(2, '0')}-${String(1 + (number % 28)).padStart(2, '0')} 09:10`;
    const asked = {...ASKED[number % ASKED.length], theTime};
    const {guaxiang} = castLiuyao({qigua: 2, qiguaData: lines.join(), inputTime: theTime, ...asked});
    // Cut after each 。, with a line break behind it dropped: "甲。\n乙。" gives 甲。 and 乙。 as two
    // texts. A sentence that returns in other charts then falls together with its twin in the set
    // below.
    for (const {text, yingQi, advice} of interpret(guaxiang, asked)) yield* sentencesOf(text, yingQi, advice);
    // Only every sixteenth chart gets a full report as well, which makes 100 of them.
    if (number % 16) continue;
    const {conclusion, findings, follows, viewPoints, change, improves, course} = reportOn(guaxiang, asked, ANSWERS, {
      year: 2026,
      month: 12,
      day: 23,
    });
    // The fixed ending is joined on first, so that the book is asked for the whole line and not
    // for its parts.
    yield* [conclusion, ...findings, `${follows}，向右得力，向左受制`, change, ...course.map(({says}) => says)];
    for (const {point, note} of viewPoints) yield* [point, note];
    // Location and time may be missing. They then count as empty texts, which the test filters
    // out.
    for (const {title, reason, location = '', useTime = ''} of improves) yield* [title, reason, location, useTime];
  }
  for (let year = 1950; year < 2020; year++) {
    const isMan = year % 2 === 0;
    // The year decides the rest of the birth: 1950 gives 1950-07-19 06:10, and a man, since the
    // year is even.
    const [month, day, hour] = [1 + (year % 12), 1 + (year % 28), year % 24].map(part => String(part).padStart(2, '0'));
    const chart = castBazi({inputTime: `${year}-${month}-${day} ${hour}:10`, isMan});
    for (const type1 of [0, 1, 2, 4, 5, 6, 7, 9])
      for (const {text, yingQi, advice} of readBirth(chart, {isMan, type1, year: 2026})) yield* [text, yingQi, advice];
    // The year asked about is fixed at 2026. The phone number comes to eleven digits throughout:
    // 1950 times 1,234,567 is 2407405650, with a 1 before it.
    const fortunes = [
      birthFortune(chart, isMan),
      yearFortune(chart, 2026),
      phoneFortune(chart, `1${year * 1_234_567}`),
    ];
    const named = nameFortune(chart, ['沈知微', '李白', '诸葛亮', '陈芳', '顾南乔'][year % 5]);
    // The name itself, and how its characters are counted, stay as they are.
    const ofName = {...named, title: '', sections: named.sections.slice(0, -1)};
    for (const {title, summary, sections} of [...fortunes, ofName]) {
      yield* [title, summary];
      for (const {title: head, texts, course = []} of sections)
        yield* [head, ...texts, ...course.map(({says}) => says)];
    }
  }
}

test('whatever the service reads from a chart can be read in English and in Japanese', async () => {
  const bookOf = async (language: string) => {
    // The places are not loaded here, although the app adds them to the same book. Exams, classics
    // and goods are left out, too.
    const kinds = ['phrases', 'signs', 'readings'].map(kind => import(`./${kind}/${language}.json`));
    const [phrases, signs, said] = await Promise.all(kinds);
    return new Phrasebook(phrases.default, signs.default, said.default);
  };
  const [english, japanese] = await Promise.all([bookOf('en_US'), bookOf('ja_JP')]);
  const texts = [...new Set([...readings(), ...TOLD])].filter(Boolean);
  // An empty or much shortened list would pass the checks below without proving anything, so its
  // size is checked first.
  expect(texts.length).toBeGreaterThan(2000);
  // Comparing the leftovers with an empty list, instead of counting them, makes a failure show the
  // very sentences that the book lacks. Japanese is written with Han characters itself, so it
  // needs the narrower pattern below.
  expect(texts.filter(text => HAN.test(english.say(text)))).toEqual([]);
  // Signs that only simplified Chinese has.
  expect(texts.filter(text => /[这们说对时过还为东动财开]/.test(japanese.say(text)))).toEqual([]);
  // Readers of other languages may live where other numbers are called for help.
  const calls = texts.filter(text => /(?<!\d)(?:11[09]|12[02]|12356|12338|12308|96110)(?!\d)/.test(text));
  // Traditional Chinese has no book of its own for readings, so these texts go through the
  // converter instead.
  const traditional = traditionalBy(dictionaries, 'twp');
  expect(calls.length).toBeGreaterThan(10);
  expect(calls.filter(text => !english.say(text).includes('China'))).toEqual([]);
  expect(calls.filter(text => !japanese.say(text).includes('中国'))).toEqual([]);
  expect(calls.filter(text => !traditional(text).includes('中國大陸'))).toEqual([]);
});
