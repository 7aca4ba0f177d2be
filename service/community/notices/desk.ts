import {refuse} from '../../ground/action.ts';
import {APP_PAGES, checkPage, type Kinds, listed, partsOf, readPicture} from '../../ground/desk/index.ts';

const MORE = `｜页面名或网址｜图片路径。页面名：${listed(APP_PAGES)}`;

/** Title, text, where a press leads, and a picture. */
function read(note: string) {
  const [subject = '', content = '', place = '', path = ''] = partsOf(note);
  if (!subject || !content) refuse('写法：标题｜正文，后面可以写｜页面名或网址｜图片路径');
  const isOutside = /^https?:\/\//.test(place);
  if (!isOutside) checkPage(place);
  const jumpType = !place ? 0 : isOutside ? 2 : 1;
  return {subject, content, jumpType, jumpPath: place, ...(path && readPicture(path))};
}

export const noticeDesk: Kinds = {
  notices: {
    title: '站内公告',
    done: 'SELECT *, at AS since FROM notice ORDER BY id DESC',
    makes: {
      popup: {does: '发布公告，并在启动时弹出一次，写法和 publish 一样', note: '标题｜正文'},
      publish: {does: '发布公告', note: '标题｜正文', adds: MORE},
    },
    answers: {withdraw: {does: '撤下', undo: {never: '要再用就重新发布'}}},
    describe: ({subject, popups, clicks}: {subject: string; popups: number; clicks: number}) =>
      `${subject}（弹出 ${popups} 次，点开 ${clicks} 次）`,
    settle: ({id}: {id: number}, _answer, _note, {db}) => void db.run('DELETE FROM notice WHERE id = ?', id),
    make: (answer, note, {db}) =>
      void db.insert('notice', {...read(note), isPopup: Number(answer === 'popup'), at: Date.now()}),
  },
};
