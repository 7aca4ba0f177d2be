import type {Subject} from '../Subject.ts';
import {others} from './others.ts';

const post = {name: '职位', line: '官鬼', isDealing: true} as const;

/** How those stand to the asker who have a say at work, or talk. */
export const atWork: Subject = {
  ...others,
  answers: ['对您没有恶意，处得来', '大体过得去，分寸要清楚', '对您有些看法，话要说在明处', '眼下对您不利，先避开争执'],
};

export const ofCareer: Subject[] = [
  {
    ...post,
    name: '事业',
    answers: ['事业在往上走，有发挥的位置', '有发展，要一步步来', '眼下发展慢，先把手上的做稳', '眼下难有起色'],
  },
  {
    ...post,
    companion: {liuqing: '父母', name: '任命文书'},
    answers: ['这次有希望', '有机会，还没有定下来', '这次不容易', '这次上不去'],
  },
  {
    ...post,
    companion: {liuqing: '父母', name: '调令'},
    answers: ['这次调动走得通，去了也站得住', '走得通，手续要等', '调动不顺，容易拖下来', '眼下动不了，留在原处更稳'],
  },
  {
    ...post,
    name: '现在的工作',
    isState: true,
    isUnion: true,
    answers: [
      '现在的工作还稳，值得留下',
      '可以留，有些条件要谈',
      '留着吃力，可以看看别处',
      '现在的工作留不久，早些准备退路',
    ],
  },
  atWork,
];

/** They would rather leave it. */
export const quitting: Subject = {
  ...ofCareer[3],
  answers: [
    '不必辞，现在的工作还稳',
    '不急着辞，有些条件还能谈',
    '留着吃力，想好下一步就可以辞',
    '这份工作留不久，找好退路再辞',
  ],
};

/** Others decide whether the asker may stay. */
export const staying: Subject = {
  ...ofCareer[3],
  answers: ['这份工作保得住', '保得住，有些条件要谈', '不太稳，早些准备退路', '很难保住，早些准备退路'],
};

const hiring = {...post, name: '录用', isQuick: true} as const;

export const ofJobs: Subject[] = [
  {
    ...hiring,
    companion: {liuqing: '父母', name: '录用通知'},
    answers: ['录用有望', '在考虑之列，还没有定', '有更合适的人在前面', '这一家希望不大'],
  },
  {...post, name: '工作', answers: ['会有合适的工作', '会有工作，要多投几处', '一时找不到合适的', '近期难有着落']},
  {
    ...post,
    name: '单位',
    isState: true,
    answers: ['这家单位靠得住', '单位尚可，待遇要问清楚', '单位不太稳', '这家单位不合适'],
  },
];

const exam = {name: '成绩', line: '父母', isDated: true} as const;
const place = {
  ...exam,
  name: '录取通知',
  companion: {liuqing: '官鬼', name: '名次'},
  answers: ['录取有望', '有机会，不算十拿九稳', '在线边上，志愿要留余地', '这次录取的把握不大'],
} as const;

export const ofStudy: Subject[] = [
  {...exam, answers: ['能考出好成绩', '够得着，不算十拿九稳', '在线边上，还差一口气', '这一次把握不大']},
  place,
  {
    ...post,
    isDated: true,
    isDealing: false,
    companion: {liuqing: '父母', name: '考卷'},
    answers: ['有望考上', '有机会，竞争不小', '名次偏后，还差一口气', '这次考上的把握不大'],
  },
  {...exam, answers: ['这次能通过', '能通过，分数不高', '在及格线边上', '这次不容易通过']},
  // Universities abroad answer when they like.
  {
    ...place,
    isDated: false,
    answers: ['申请有希望', '有机会，要等一阵', '不太容易，多申请几处', '这次申请的把握不大'],
  },
];

/** Who has been admitted wants to finish. */
export const studies: Subject = {
  ...exam,
  name: '学业',
  isDated: false,
  answers: ['学得下来，能顺利毕业', '学得下来，要多费些劲', '学得吃力，早点找人帮忙', '眼下很难学下去，先和学校商量'],
};
