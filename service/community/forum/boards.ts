import {isFate, fateBoard} from './fate.ts';
import type {Board} from './Board.ts';

/** Each topic here has a video. */
export const VIDEOS = 1065;

/** The circle's boards, with what each of them is divided into. */
export const boards: readonly Board[] = [
  {
    gid: 106,
    name: '易学讲堂',
    forums: [
      {id: 1061, name: '六爻'},
      {id: 1062, name: '八字'},
      {id: 1063, name: '梅花'},
      {id: 1064, name: '入门'},
      {id: VIDEOS, name: '短视频'},
    ],
  },
  {
    gid: 108,
    name: '专业交流',
    forums: [
      {id: 1081, name: '断卦心得'},
      {id: 1082, name: '古籍研读'},
      {id: 1083, name: '反馈故事'},
      {id: 1084, name: '闲谈'},
    ],
  },
  // Short readings of a few charts each. Everybody can send some in.
  {gid: 231914131, name: '来稿', forums: [{id: 6807, name: '来稿'}]},
  {
    gid: 125,
    name: '师友会',
    forums: [{id: 1251, name: '师友会'}],
    about: '给常年替人解卦的人。说说不便公开的案例，也说说难处。',
    isClosed: true,
  },
];

/** What writers mark their topics with. */
export const topicTags = [
  '新手必读',
  '求助',
  '一起断',
  '用神',
  '应期',
  '世应',
  '寻物',
  '感情',
  '考研',
  '工作',
  '健康',
  '财运',
  '古籍',
  '反馈',
  '接龙',
];

/** A board by its number. People who share a pillar of their birth have a board, too, and its number tells the pillar. */
export const boardOf = (gid: number): Board | undefined =>
  isFate(gid) ? fateBoard(gid) : boards.find(board => board.gid === gid);
