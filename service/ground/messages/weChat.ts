import {action, refuse, reading} from '../action.ts';
import type {Database} from '../database.ts';
import type {Feature} from '../feature.ts';
import {schedule} from '../jobs.ts';
import {officialAccount} from '../weChat.ts';
import {ThirdPlatform} from '../account/index.ts';
import {readMessages} from './quoting.ts';
import {addWeChatPages} from './weChatPages.ts';

type Notice = {messageId: number};
type Standing = {weChatId: string | undefined; isFollow: boolean; isOn: boolean; isNeverOpened: boolean};

export const weChat: Feature = {
  tables: [
    `-- Who follows our official account: WeChat tells of each who comes and goes.
    CREATE TABLE weChatFollower (weChatId TEXT PRIMARY KEY) STRICT, WITHOUT ROWID;
    -- Who has ever turned its notices on.
    CREATE TABLE weChatNotice (
      userId INTEGER PRIMARY KEY REFERENCES user,
      isOn INTEGER NOT NULL
    ) STRICT`,
  ],
  routes: (site, services) => addWeChatPages(site.open, services),
  jobs: {
    weChatNotice({messageId}: Notice, {db, outbox}) {
      const sql = 'SELECT toUserId, subject, text FROM message WHERE id = ? AND NOT isDeleted';
      const message = db.get<{toUserId: number; subject: string; text: string}>(sql, messageId);
      // They may have turned it off since, or have left.
      const to = message && receiverOf(db, message.toUserId);
      if (!to) return;
      const [{subject, text: said}] = readMessages(db, [message]);
      const text = `【Ruvazu】${[subject, said].filter(Boolean).join('：')}`;
      outbox.send({channel: 'weChat', to, text});
    },
  },
  // The list of followers stays, because it follows WeChat and not the account: WeChat tells when somebody leaves.
  leave: ({db, userId}) => void db.run('DELETE FROM weChatNotice WHERE userId = ?', userId),
};

function standingOf(db: Database, userId: number): Standing {
  const row = db.get<{weChatId: string | null; isFollow: number; isOn: number | null}>(
    `SELECT thirdId AS weChatId, isOn, thirdId IN (SELECT weChatId FROM weChatFollower) AS isFollow
     FROM user LEFT JOIN thirdAccount ON thirdAccount.userId = user.id AND platform = ?
     LEFT JOIN weChatNotice ON weChatNotice.userId = user.id WHERE user.id = ?`,
    ThirdPlatform.WECHAT,
    userId,
  )!;
  return {
    weChatId: row.weChatId ?? undefined,
    isFollow: row.isFollow === 1,
    isOn: row.isOn === 1,
    isNeverOpened: row.isOn === null,
  };
}

/** The WeChat to which somebody's notices go, if they want them and can be reached. */
function receiverOf(db: Database, userId: number) {
  if (!officialAccount()) return;
  const {weChatId, isFollow, isOn} = standingOf(db, userId);
  return isFollow && isOn ? weChatId : undefined;
}

/** Sends a message on to its receiver's WeChat, once the transaction under way has succeeded. */
export function passOn(db: Database, messageId: number, userId: number) {
  if (receiverOf(db, userId)) schedule(db, 'weChatNotice', messageId, Date.now(), {messageId});
}

export const weChatNotice = {
  noticeInfo: reading(
    action({}, (_, {db, userId}) => {
      const {isFollow, isNeverOpened} = standingOf(db, userId);
      // Somebody who has left the official account gets nothing, whatever they once chose.
      return {isOpenNotice: receiverOf(db, userId) !== undefined, isNeverOpened, isFollow};
    }),
  ),

  openNotice: action({}, (_, {db, userId}) => {
    if (!officialAccount()) refuse('微信通知暂未开放');
    const {weChatId, isFollow} = standingOf(db, userId);
    // The app leads them there when it gets this answer.
    if (!weChatId) return {isSucc: 2, succText: '请先绑定微信'};
    if (!isFollow) return {isSucc: 2, succText: '请先关注我们的公众号'};
    db.run('INSERT OR REPLACE INTO weChatNotice VALUES (?, 1)', userId);
    return {isSucc: 1};
  }),

  cancelNotice: action({}, (_, {db, userId}) => {
    db.run('UPDATE weChatNotice SET isOn = 0 WHERE userId = ?', userId);
    return {succText: '已关闭微信通知'};
  }),
};
