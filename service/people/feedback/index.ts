import {flag, openAction, refuse, text} from '../../ground/action.ts';
import {heed, type Kinds, whoIs} from '../../ground/desk/index.ts';
import {type Feature, forgetRows} from '../../ground/feature.ts';
import {addressOf, isPicture} from '../../ground/files/index.ts';
import {HOUR} from '../../ground/limits.ts';
import {notify} from '../../ground/messages/index.ts';
import {publicAddress} from '../../ground/publicAddress.ts';

const MOST_PICTURES = 2;

type Opinion = {
  id: number;
  /** Missing for those who couldn't log in. */
  userId: number | null;
  title: string;
  opinion: string;
  contact: string;
  device: string;
  answer: string | null;
};

const recordOf = (id: number) => `opinion ${id}`;

/** Whether a reply can get there, by mail or SMS. */
const isReachable = (contact: string) => /^(\S+@\S+\.\S+|\+?[\d\s-]{7,20})$/.test(contact.trim());

export const userFeedback = {
  /**
   * What people say of the app itself, and what those write who can't log in. Older apps send more fields, of which some are
   * empty.
   */
  saveFeedback: openAction(
    {
      title: text(100),
      opinion: text(2000),
      contact: text(100),
      errorUrl: text(500),
      app: text(100),
      system: text(100),
      phone: text(100),
      user: text(40),
      web: flag(),
      imageIds: text(200),
    },
    ({title, opinion, contact, errorUrl, app, system, phone, imageIds}, context) => {
      const {db, files, userId} = context;
      if (!opinion.trim()) refuse('请写下您的意见');
      const pictures = imageIds.split(',').filter(Boolean).map(Number);
      if (pictures.length > MOST_PICTURES) refuse(`最多上传 ${MOST_PICTURES} 张图片`);
      if (userId === undefined && !isReachable(contact)) refuse('请写下能联系到您的手机号或邮箱');
      if (userId === undefined && pictures.length) refuse('登录后才能上传图片');
      const device = [app, system, phone, errorUrl].filter(Boolean).join('，');
      const id = db.insert('opinion', {userId, title, opinion: opinion.trim(), contact, device, at: Date.now()});
      if (userId !== undefined && !files.use(userId, pictures, recordOf(id)).every(({ext}) => isPicture(ext)))
        refuse('请选择图片');
      const found = heed(context, {kind: 'opinions', thing: id, words: opinion, userId, contact});
      return {result: true, need: found?.need, isInDanger: found?.isClear};
    },
    {most: 20, span: HOUR},
  ),
};

const desk: Kinds = {
  opinions: {
    title: '意见反馈',
    waiting: 'SELECT *, at AS since FROM opinion WHERE answer IS NULL ORDER BY id',
    done: 'SELECT *, at AS since FROM opinion WHERE answer IS NOT NULL ORDER BY id DESC',
    answers: {
      reply: {
        does: '回复，可以回复几次',
        note: '请更新到最新版本',
        when: () => true,
        undo: {never: '回复马上发出'},
      },
      done: {does: '不用回复', undo: 'reply'},
    },
    describe({id, userId, title, opinion, contact, device, answer}: Opinion, {db, files}) {
      const pictures = files.usedBy(recordOf(id)).map(file => publicAddress() + addressOf(file));
      const from = [contact, device].filter(Boolean).join('；');
      const who = userId ? whoIs(db, userId) : '没有登录的人';
      return [
        `${who}${from && `（${from}）`}${title && `：${title}`}`,
        opinion,
        ...pictures,
        answer ? `已处理：${answer}` : '',
      ].filter(Boolean);
    },
    settle({id, userId, contact}: Opinion, answer, note, context) {
      context.db.update('opinion', id, {answer: `${answer} ${note}`.trim()});
      if (!note) return;
      if (userId) return notify(context, {to: userId, subject: '您的意见有了回复', text: note});
      context.db.afterwards(() => context.outbox.send({to: contact.trim(), text: note}));
    },
  },
};

export const feedback: Feature = {
  tables: [
    `CREATE TABLE opinion (
      id INTEGER PRIMARY KEY AUTOINCREMENT,
      userId INTEGER NOT NULL REFERENCES user,
      title TEXT NOT NULL,
      opinion TEXT NOT NULL,
      contact TEXT NOT NULL,
      -- The app's and the system's versions, and the kind of phone.
      device TEXT NOT NULL,
      at INTEGER NOT NULL,
      answer TEXT
    ) STRICT;
    CREATE INDEX openOpinions ON opinion (id) WHERE answer IS NULL`,

    `-- Also those who can't log in have something to say.
    CREATE TABLE newOpinion (
      id INTEGER PRIMARY KEY AUTOINCREMENT,
      userId INTEGER REFERENCES user,
      title TEXT NOT NULL,
      opinion TEXT NOT NULL,
      contact TEXT NOT NULL,
      device TEXT NOT NULL,
      at INTEGER NOT NULL,
      answer TEXT
    ) STRICT;
    INSERT INTO newOpinion SELECT * FROM opinion;
    DROP TABLE opinion;
    ALTER TABLE newOpinion RENAME TO opinion;
    CREATE INDEX openOpinions ON opinion (id) WHERE answer IS NULL`,
  ],
  desk,
  leave(context) {
    const {db, files, userId} = context;
    for (const {id} of db.all<{id: number}>('SELECT id FROM opinion WHERE userId = ?', userId))
      files.release(recordOf(id));
    forgetRows('opinion')(context);
  },
};
