import type {Database} from '../../ground/database.ts';
import {DAY} from '../../ground/limits.ts';
import {countDeed, payCampaigns} from './earning.ts';
import {openCampaigns} from './taking.ts';

/** The first community's campaigns: a running one for articles and one for videos, one to come and one that is over. */
export function seedCampaigns(db: Database) {
  const now = Date.now();
  const at = (days: number) => now + days * DAY;
  const video = db.insert('campaign', {
    name: '三分钟讲一个卦例',
    image: '/campaign/1.png',
    type: 'VIDEO',
    maxLength: 600,
    range: 1,
    startTime: at(-30),
    endTime: at(18),
    content:
      '<p>用一段视频讲清一个真实卦例：问了什么，卦象怎么看，后来应在哪里。</p><ol><li>时长不超过十分钟，画面清晰。</li><li>讲别人的卦，先得到对方的同意。</li><li>每位观众有效播放一次得 0.2 易币，每个赞得 0.5 易币。</li><li>收益每天到账一次。</li></ol>',
  });
  const writing = db.insert('campaign', {
    name: '断卦征文',
    image: '/campaign/2.png',
    type: 'TOPIC',
    minLength: 100,
    range: 1,
    startTime: at(-30),
    endTime: at(30),
    content: `<p>写下您断过的一卦，有反馈的优先。好文章会推荐到易圈首页。</p>
<ol><li>正文不少于 100 字，写明起卦时间和所问之事。写别人的卦，先得到对方的同意。</li><li>每位读者有效阅读一次得 0.1 易币，每个赞得 0.5 易币，收藏和分享各得 1 易币。</li><li>收益每天到账一次。自己的阅读和赞不计收益。</li></ol>
<p>更喜欢说，不喜欢写？点下面的图，看看视频活动。</p>
<p><img src="/campaign/1.png?page=activityDetail&activityId=${video}" alt="三分钟讲一个卦例"></p>`,
  });
  db.insert('campaign', {
    name: '我的第一卦',
    image: '/campaign/3.png',
    type: 'TOPIC',
    range: 1,
    startTime: at(35),
    endTime: at(65),
    content: '<p>第一次起卦，您问了什么？活动开始后投稿，计入收益。</p>',
  });
  db.insert('campaign', {
    name: '反馈月',
    image: '/campaign/4.png',
    type: 'TOPIC',
    range: 4,
    minDate: at(-120),
    maxDate: at(-90),
    startTime: at(-120),
    endTime: at(-90),
    content: '<p>感谢各位易友交回的反馈。收益已经结算。</p>',
  });

  const pays = (campaignId: number, rewards: Record<string, number>) => {
    for (const [operationType, income] of Object.entries(rewards))
      db.insert('campaignReward', {campaignId, operationType, income});
  };
  pays(writing, {EFFECTIVE_VIEW: 10, UP: 50, COLLECT: 100, SHARE: 100});
  pays(video, {EFFECTIVE_VIEW: 20, UP: 50});

  while (openCampaigns(db));
  const done = (campaignId: number, table: string, column: string) =>
    db.all<{topicId: number; userId: number}>(
      `SELECT topicId, deed.userId FROM ${table} AS deed JOIN campaignTopic ON topicId = ${column} WHERE campaignId = ?`,
      campaignId,
    );
  for (const {topicId, userId} of done(writing, 'forumVote', 'postId'))
    for (const deed of ['EFFECTIVE_VIEW', 'UP'] as const) countDeed(db, 'TOPIC', topicId, deed, userId);
  for (const {topicId, userId} of done(video, 'effectivePlay', 'courseId'))
    countDeed(db, 'VIDEO', topicId, 'EFFECTIVE_VIEW', userId);
  for (const {topicId, userId} of done(video, 'courseVote', 'courseId')) countDeed(db, 'VIDEO', topicId, 'UP', userId);
  while (payCampaigns(db));
}
