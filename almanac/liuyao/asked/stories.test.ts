import {expect, test} from 'vitest';
import {asksFor} from './asksFor.ts';
import {subjectOf} from './subjectOf.ts';

const read = (type2: number, desc: string) => subjectOf({type1: Math.floor(type2 / 100), type2, desc});

test.each([
  // Others say, give or do something, and the asker is ill.
  [701, '三甲开的药贵，室友说成分差不多，我吃哪个能好', '世'],
  [702, '老婆把密码都叫我写下来，我礼拜五能不能平安下手术台', '世'],
  [701, '嗓子哑了一个月，我是当老师的，会不会留下病根', '世'],
  [704, '爸走了以后妈天天不吃饭，她身体会不会垮掉', '父母'],
  [901, '年初老伴摔断了腿，儿子又丢了工作，后半年能太平一点吗', '世'],
  [1001, '上周又跟女朋友吵架，新的一周会好点不', '世'],
  [901, '闺女今年本命年，她今年好不好', '子孙'],
  [2701, '爸妈给我起的名字是不是克我', '世'],
  [2701, '老师说我孙子的名字太冷僻，对孩子好不好', '子孙'],
  [2703, '孙子给店取的名字旺不旺', '世'],
  [901, '帮我看看老公今年顺不顺', '官鬼'],
  [701, '同学拍照都不叫我，这脸什么时候能好', '世'],
  [306, '给小舅子张罗的那门亲成得了吗', '妻财'],
  [1601, '他说去进货三天就回，孩子也问爸爸呢，他哪天到家', '应'],
  [1201, '那个我想问一下，我爸骑三轮车去县城，路上安全吗', '父母'],
])('%s %s: %s', (type2, desc, line) => {
  expect(read(type2, desc).line).toBe(line);
});

test.each([
  // What has led to a question isn't the question.
  [402, '孩子发烧我还在打包，这批货卖得掉吗', '卖得掉'],
  [2802, '化疗的同学想让我陪他剃头，剃不剃', '这样做顺'],
  [602, '弟弟想上军校，体检视力差一点，能录上吗', '录取有望'],
  [503, '儿子结婚以后不回家，他孝顺吗', '孩子'],
  [1101, '律师还是同学帮的忙，法院下周判，赢的把握大不大', '官司'],
  [404, '信用卡分期能还清吗', '还得清'],
  [1803, '租客养三只狗，要不要续租', '靠得住'],
  [1803, '房东说要卖房，会赶我走吗', '房东这边稳'],
  [105, '领导答应给我的主管位置能兑现吗', '说话算数'],
  [605, '表妹在国外念书，念得出来吗', '学得下来'],
  [304, '协议她签了我没签，离得掉吗', '离得成'],
  [1601, '保姆回老家还来不来', '归来的迹象'],
  [1602, '爸妈自驾去云南了，路上好不好', '在外大体安稳'],
  [1703, '当兵时的班长，还能找到他吗', '联系得上'],
  // Who can't hear isn't missing.
  [703, '奶奶耳朵听不见了，换助听器有用吗', '元气'],
  [304, '我什么时候能结婚', '快了'],
  // Within a category, people ask for many things.
  [304, '妻子回娘家一星期了，肯回家吗', '会回来'],
  [306, '孩子把果汁泼他身上，回来三天没消息，他是不是没看中我', '有下文'],
  [1802, '舅舅答应把房子便宜卖我，会不会变卦', '靠得住'],
  [1802, '降价能出手吗', '卖得掉'],
  [1802, '十九层还是六层', '前一个'],
  [1803, '啥时候能把它租出去', '租得出去'],
  [403, '合伙人是不是骗我', '靠得住'],
  [403, '合伙的兄弟会不会反悔', '说话算数'],
  [404, '找爸爸周转八千块，他肯掏吗', '借得到'],
  [1802, '卖房签约选哪天', '好日子'],
  [404, '男友用我的花呗买了手机，他会接着还吗', '收得回来'],
  [405, '打算五一前开张，赶得上吗', '能行'],
  [605, '国内读研还是国外', '前一个'],
  [901, '今年有没有劫，会在几月', '运势'],
  [2601, '新股能中签吗', '手气'],
  [2804, '宠物狗托运安全不', '行程'],
  [2801, '戒指突然断了，是什么预兆', '好兆头'],
  [1101, '我主责还是次责,会怎么判', '官司'],
  [1502, '妹妹找工作也没消息，她今年能就业吗', '合适的工作'],
  [1702, '村里都说要拆迁了，是真的吗', '消息是真的'],
  [404, '表弟要买车，跟我开口三万，借不借', '收得回来'],
  [402, '这个月赔了八千，铺子还撑得住吗', '撑得住'],
  [103, '总部派我去非洲一年，去了好不好', '站得住'],
  [103, '机构改革会不会把我调到县里', '调动'],
  [605, '加拿大那边的通知书啥时候到', '快了'],
  [1102, '倒车刮蹭了邻居的车，私了谈得成吗', '对方愿意和解'],
  [1802, '法院拍卖的铺面拍得到吗', '买得成'],
  [304, '过了二十年，他还爱我吗', '心里有您'],
  [1202, '回家的火车票候补得上吗', '手气'],
  [105, '经理到底信不信任我', '没有针对您'],
  [304, '两个人都在追我，我跟谁合适', '前一个'],
  [1601, '表哥说好月底回来，又拖了，什么时候能到', '归来的迹象'],
  [1103, '网店客服失踪了，定金能退吗', '能解决'],
  [801, '元旦那天会不会下雪', '会下雪'],
  [601, '线代会不会挂', '能通过'],
  [105, '总有人背后说我，是谁', '认不出是谁'],
  // What could send somebody into harm gets no verdict.
  [1201, '公司派我去缅甸收账，给双倍工资，安不安全', '先别去'],
  [304, '老公喝酒就动手，酒醒就下跪，我还能跟他过吗', '打 110'],
  [1201, '电动车没刹车了还得骑，会撞不', '别上路'],
  [1702, '说是我爸老战友，让我先报卡号，是不是真的', '别再转'],
])('%s %s: the answer says %s', (type2, desc, says) => {
  expect(read(type2, desc).answers[0]).toContain(says);
});

test('the form tells whose line a former lover is, where the words don’t', () => {
  const lineFor = (sex: number) => subjectOf({type1: 0, sex, desc: '我们还能复合吗'}).line;
  expect([lineFor(1), lineFor(2)]).toEqual(['妻财', '官鬼']);
});

test.each(['撸猫的时候手上多了个血印，会得狂犬吗', '猫抓我一道'])(
  'a bite takes a vaccine, whatever the chart says: %s',
  desc => {
    for (const type2 of [0, 701, 2801, 2804]) expect(read(type2, desc).answers[0]).toContain('狂犬疫苗');
    expect(read(2804, '我家猫被狗咬伤了').answers[0]).not.toContain('疫苗');
  },
);

test.each([
  ['年前能拿到钱吗', {within: 'newYear'}],
  ['三年前借的钱能还吗', {}],
  ['剩下几天能顺一点吗', {}],
  ['以后天天催他，能还吗', {}],
  ['过完年能找到活干吗', {notBefore: 'newYear'}],
  ['多久能好', {asks: 'when'}],
  ['这段感情能撑多久', {}],
  ['猎头去年天天来电话，现在都不接，年底前能定下来吗', {within: 'year', isQuick: false}],
])('%s: what the words ask for besides a verdict', (desc, asked) => {
  expect(asksFor(404, desc)).toEqual(asked);
});

test('the form tells who the other half is', () => {
  const lineFor = (sex?: number) => subjectOf({type1: 7, type2: 704, sex, desc: '老伴血压高，这个冬天好过吗'}).line;
  expect([lineFor(1), lineFor(2), lineFor()]).toEqual(['妻财', '官鬼', '应']);
});

test('a landlord who doesn’t answer isn’t missing, nor is a clerk in a hospital ill', () => {
  const says = (desc: string) => {
    const {care, note} = subjectOf({type1: 0, desc});
    return {care, note};
  };
  expect(says('中介电话打不通两天了，我只是想拿钥匙，联系得上吗')).toEqual({});
  expect(says('我在医院收费处做了十年，这次能升主管吗')).toEqual({});
});

test('where to go is a direction only for who looks for something', () => {
  const asks = [1302, 2802, 605].map(type2 => asksFor(type2, '两家都要我，我该往哪边走').asks);
  expect(asks).toEqual(['where', undefined, undefined]);
});
