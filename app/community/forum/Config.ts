import {addSettings} from '../../ground/shell/Config.ts';

export const Config = addSettings({
  /** The boards of the circle, in their order. */
  simpleBbsTab: {
    bbsCn_ly: {name: '易学讲堂', gid: 106},
    news: {name: '专业交流', gid: 108},
    contributions: {name: '来稿', gid: 231914131},
  } as Record<string, {name: string; gid: number}>,
  /** The way to the tasks at the head of the circle. */
  task: {isShowUserTaskTab: true},
  advertise: {isShow: {zyCircle106Enable: true, zyCircle108Enable: true}},
  /** Those that one has to be let into. */
  closedBoards: [{gid: 125, name: '师友会', note: '给常年替人解卦的人'}],
  /** The board and part for articles. */
  toGao: {gid: 231914131, forumId: 6807},
});
