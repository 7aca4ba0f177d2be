import {action, flag, refuse, text} from '../../ground/action.ts';
import {type Kinds, whoIs} from '../../ground/desk/index.ts';
import {type Feature, forgetRows} from '../../ground/feature.ts';
import {addressOf, isPicture} from '../../ground/files/index.ts';
import {HOUR} from '../../ground/limits.ts';
import {notify} from '../../ground/messages/index.ts';

const MOST_PICTURES = 2;

type Opinion = {
  id: number;
  userId: number;
  title: string;
  opinion: string;
  contact: string;
  device: string;
  answer: string | null;
};

const recordOf = (id: number) => `opinion ${id}`;

export const userFeedback = {
  /** What people say of the app itself. Older apps send more fields, of which some are empty. */
  saveFeedback: action(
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
    ({title, opinion, contact, errorUrl, app, system, phone, imageIds}, {db, files, userId}) => {
      if (!opinion.trim()) refuse('请写下您的意见');
      const pictures = imageIds.split(',').filter(Boolean).map(Number);
      if (pictures.length > MOST_PICTURES) refuse(`最多上传 ${MOST_PICTURES} 张图片`);
      const device = [app, system, phone, errorUrl].filter(Boolean).join('，');
      const id = db.insert('opinion', {userId, title, opinion: opinion.trim(), contact, device, at: Date.now()});
      if (!files.use(userId, pictures, recordOf(id)).every(({ext}) => isPicture(ext))) refuse('请选择图片');
      return {result: true};
    },
    {most: 20, span: HOUR},
  ),
};

const desk: Kinds = {
  opinions: {
    title: '意见反馈',
    waiting: 'SELECT *, at AS since FROM opinion WHERE answer IS NULL ORDER BY id',
    done: 'SELECT *, at AS since FROM opinion WHERE answer IS NOT NULL ORDER BY id DESC',
    answers: {reply: '回复，后面写内容', done: '不用回复'},
    changes: {reply: '再回复一次'},
    describe({id, userId, title, opinion, contact, device, answer}: Opinion, {db, files}) {
      const pictures = files.usedBy(recordOf(id)).map(addressOf);
      const from = [contact, device].filter(Boolean).join('；');
      return [`${whoIs(db, userId)}${from && `（${from}）`}：${title}`, opinion, ...pictures, answer ?? ''].filter(
        Boolean,
      );
    },
    settle({id, userId}: Opinion, answer, note, context) {
      if (answer === 'reply' && !note) refuse('请写上回复的内容');
      context.db.update('opinion', id, {answer: `${answer} ${note}`.trim()});
      if (note) notify(context, {to: userId, subject: '您的意见有了回复', text: note});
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
  ],
  desk,
  leave(context) {
    const {db, files, userId} = context;
    for (const {id} of db.all<{id: number}>('SELECT id FROM opinion WHERE userId = ?', userId))
      files.release(recordOf(id));
    forgetRows('opinion')(context);
  },
};
