import {memberId} from '../../ground/account/index.ts';
import type {Database} from '../../ground/database.ts';

const DAY = 86_400_000;

const articles: [title: string, forum: string, views: number][] = [
  ['一卦断出失物在灶台后面，附完整推演', '六爻', 4820],
  ['应期到底怎么取？从二十个反馈说起', '六爻', 12_630],
  ['日辰合住用神时，我先看这三处', '六爻', 3105],
  ['读《卜筮正宗》黄金策千金赋笔记', '古籍', 1980],
  ['从伏神看一桩迟迟不发的工资', '六爻', 2264],
  ['世应相冲的感情卦，未必是坏事', '感情', 5741],
  ['茶馆选址：同一问题为何不宜再占', '事业', 873],
  ['空亡不空：三个被填实的例子', '六爻', 1507],
  ['考研问卦的季节，先把问题问清楚', '学业', 6402],
  ['六冲变六合，离职以后又回去了', '事业', 1266],
  ['新手最容易看错的动变关系', '入门', 9038],
  ['我的第一百条反馈', '杂谈', 0],
];

/** The first community's campaigns: a running one for articles and one for videos, one to come and one that is over. */
export function seedCampaigns(db: Database) {
  const now = Date.now();
  const at = (days: number) => now + days * DAY;
  const video = db.insert('campaign', {
    name: '三分钟讲一个卦例',
    image: '/campaign/1.png',
    type: 'VIDEO',
    state: 3,
    minLength: 60,
    maxLength: 600,
    range: 1,
    startTime: at(-12),
    endTime: at(18),
    content:
      '<p>用一段视频讲清一个真实卦例：问了什么，卦象怎么看，后来应在哪里。</p><ol><li>时长一到十分钟，画面清晰。</li><li>每次有效播放得 0.2 易币。</li></ol>',
  });
  const writing = db.insert('campaign', {
    name: '秋日断卦征文',
    image: '/campaign/2.png',
    type: 'TOPIC',
    state: 3,
    minLength: 500,
    forum: '六爻',
    range: 1,
    startTime: at(-20),
    endTime: at(10),
    content: `<p>写下你断过的一卦，<b>有反馈</b>的优先。好文章会推荐到易圈首页。</p>
<ol><li>正文不少于 500 字，写明起卦时间和所问之事。</li><li>每次有效阅读得 0.1 易币，每个赞得 0.5 易币，收藏和分享各得 1 易币。</li><li>抄袭、重复投稿不计收益。</li></ol>
<p>更喜欢说，不喜欢写？点下面的图，看看视频活动。</p>
<p><img src="/campaign/1.png?page=activityDetail&activityId=${video}" alt="三分钟讲一个卦例"></p>`,
  });
  db.insert('campaign', {
    name: '新年第一卦',
    image: '/campaign/3.png',
    type: 'TOPIC',
    state: 2,
    startTime: at(25),
    endTime: at(55),
    content: '<p>新年的第一卦，想问什么？活动开始后投稿，计入收益。</p>',
  });
  db.insert('campaign', {
    name: '夏季反馈月',
    image: '/campaign/4.png',
    type: 'TOPIC',
    state: 4,
    range: 4,
    minDate: at(-120),
    maxDate: at(-90),
    startTime: at(-120),
    endTime: at(-90),
    content: '<p>感谢 326 位易友交回的反馈。收益已经结算。</p>',
  });

  const pays = (campaignId: number, rewards: Record<string, number>) => {
    for (const [operationType, income] of Object.entries(rewards))
      db.insert('campaignReward', {campaignId, operationType, income});
  };
  pays(writing, {EFFECTIVE_VIEW: 10, UP: 50, COLLECT: 100, SHARE: 100});
  pays(video, {EFFECTIVE_VIEW: 20, UP: 50});

  const userId = memberId(db, '沈知微');
  for (const [index, [topicTitle, forumName, totalView]] of articles.entries()) {
    const [totalUp, totalEffectiveView] = [Math.floor(totalView / 31), Math.floor(totalView / 3)];
    db.insert('campaignTopic', {
      campaignId: writing,
      topicId: 101 + index,
      userId,
      topicTitle,
      forumName,
      topicTime: at(-1 - index * 1.5),
      cover: index % 3 ? '' : `/campaign/${index + 10}.png`,
      totalView,
      totalUp,
      totalCollect: Math.floor(totalView / 90),
      totalShare: Math.floor(totalView / 400),
      totalEffectiveView,
      income: totalEffectiveView * 10 + totalUp * 50,
    });
  }
  const clips: [title: string, price: number, views: number][] = [
    ['钥匙丢在哪里了？三爻发动，就在门口', 0, 1840],
    ['官鬼持世也能考上：一个反转的功名卦，从头讲到尾', 125, 402],
  ];
  for (const [index, [topicTitle, price, totalView]] of clips.entries())
    db.insert('campaignTopic', {
      campaignId: video,
      topicId: 201 + index,
      userId,
      topicTitle,
      topicTime: at(-2 - index * 4),
      cover: `/campaign/${index + 21}.png`,
      price,
      totalView,
      totalUp: Math.floor(totalView / 20),
      totalEffectiveView: Math.floor(totalView / 2),
      income: Math.floor(totalView / 2) * 20,
    });
}
