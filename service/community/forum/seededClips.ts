/*
 * Lists the sample topics of the video forum, with their answers. Each text ends in an image tag
 * that leads to a clip, and seed.ts stores it like any other post.
 */
import {addressOfClip} from './clips.ts';
import {VIDEOS} from './boards.ts';
import type {SeededTopic} from './seededTopics.ts';

/**
 * A clip travels as a picture in the text. postsOf finds its address there and, by isClip, puts it
 * among the attachments instead of the pictures within the text. An address that doesn't begin
 * with "/" would be dropped.
 */
const clip = (name: string) => `<img src="${addressOfClip(name)}">`;

/** Short films for those who begin. */
export const seededClips: SeededTopic[] = [
  {
    forum: VIDEOS,
    by: '温如许',
    days: 32,
    subject: '16 秒看懂五行生克',
    text: `先顺着圈走一遍，再隔一个走一遍。走三遍就不用背了。${clip('elements')}`,
    tags: '新手必读',
    isDigesting: 1,
    answers: [
      ['方大有', '原来是个五角星！'],
      ['苏晚晴', '截图当桌面了。'],
    ],
  },
  {
    forum: VIDEOS,
    by: '沈知微',
    days: 24,
    subject: '第一爻画在最下面',
    text: `新人最常画反的就是这里：第一次摇出来的是初爻，画在底下，一层一层往上盖，像盖房子。${clip('lines')}`,
    tags: '新手必读',
    answers: [['赵一鸣', '我画反了整整一个星期……', ['沈知微', '那一个星期的卦，翻过来再看一遍。']]],
  },
  {
    forum: VIDEOS,
    by: '温如许',
    days: 15,
    subject: '六冲，就是站在正对面',
    text: `十二地支围成一圈，面对面的就是冲。记住子在上、午在下，其他的自己会找到位置。${clip('clashes')}`,
    answers: [['林小满', '属兔的我和属鸡的室友，找到原因了。', ['顾南乔', '冲也可以是互相提醒，别急着搬家。']]],
  },
  {
    forum: VIDEOS,
    by: '温如许',
    days: 14,
    subject: '六合也是六对，换个方向连',
    text: `上一条讲冲，这一条讲合。同一个圈，从子丑中间划一刀，左右对过去就是。${clip('matches')}`,
  },
  {
    forum: VIDEOS,
    by: '陆怀舟',
    days: 6,
    subject: '十二时辰对表',
    text: `子时从夜里十一点开始，跨着两天。拿不准的，看一遍再排盘。${clip('hours')}`,
    answers: [['许清川', '夜里十一点算今天还是明天，这个坑我踩过。']],
  },
];
