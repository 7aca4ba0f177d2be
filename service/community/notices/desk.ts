import {refuse} from '../../ground/action.ts';
import type {Decisions} from '../../ground/desk.ts';
import {readPicture} from '../../entrance/adverts/index.ts';

const PUBLISHED = 30;

/** Reads the operator's note behind the answer: title, text, where a press leads and a picture, with ｜ or | between them. */
function read(note: string) {
  const [subject = '', content = '', place = '', path = ''] = note.split(/[｜|]/).map(part => part.trim());
  if (!subject || !content) refuse('写法：标题｜正文，后面可以再加｜页面名或网址｜图片路径');
  const jumpType = !place ? 0 : /^https?:\/\//.test(place) ? 2 : 1;
  return {subject, content, jumpType, jumpPath: place, ...(path && readPicture(path))};
}

export const noticeDesk: Decisions = {
  notices: {
    title: '站内公告',
    answers: {
      publish: '标题｜正文：发布（编号写 new）',
      popup: '标题｜正文：发布，并在启动时弹出一次（编号写 new）',
      withdraw: '撤下',
    },
    waiting: ({db}) => [
      {id: 'new', text: '写一条新的公告'},
      ...db
        .all<{id: number; subject: string; at: number; popups: number; clicks: number}>(
          'SELECT id, subject, at, popups, clicks FROM notice ORDER BY id DESC LIMIT ?',
          PUBLISHED,
        )
        .map(({id, subject, at, popups, clicks}) => ({
          id,
          text: `${subject}（弹出 ${popups} 次，点开 ${clicks} 次）`,
          since: at,
        })),
    ],
    settle(id, answer, note, {db}) {
      if (answer !== 'withdraw') {
        if (id !== 'new') refuse('新公告的编号写 new');
        db.insert('notice', {...read(note), isPopup: Number(answer === 'popup'), at: Date.now()});
      } else if (!db.run('DELETE FROM notice WHERE id = ?', id)) refuse('没有这条公告');
    },
  },
};
