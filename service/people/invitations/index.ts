import {createHash} from 'node:crypto';
import {action, openAction, refuse, text, type UserContext, whole} from '../../ground/action.ts';
import type {Database} from '../../ground/database.ts';
import type {Feature} from '../../ground/feature.ts';
import {HOUR} from '../../ground/limits.ts';
import {MessageKind, notify} from '../../ground/messages/index.ts';
import {BillKind, book, purseOf} from '../../ground/ledger/index.ts';
import {phoneNumber, userOf} from '../../ground/account/index.ts';
import {invitationPage, REWARD} from './page.ts';

/** So many friends earn somebody coins: more are no friends. */
const MOST = 50;

type Invitation = {phoneNum: string; inviterId: number; at: number; userId: number | null};

export const invitations: Feature = {
  tables: [
    `-- A phone number that somebody has accepted an invitation for, and who has come with it.
    CREATE TABLE invitation (
      phoneNum TEXT PRIMARY KEY,
      inviterId INTEGER NOT NULL REFERENCES user,
      at INTEGER NOT NULL,
      userId INTEGER REFERENCES user
    ) STRICT, WITHOUT ROWID;
    CREATE INDEX invitationsOfUser ON invitation (inviterId)`,

    // All phone numbers can be tried out on a digest without a key. Those are shorter than one.
    'UPDATE invitation SET phoneNum = keyedDigest(phoneNum) WHERE length(phoneNum) = 43',
  ],
  routes: (site, {db}) =>
    site.page('/invitation/receiveRewardPage/:group(^\\d+).html', (query, reader) => invitationPage(db, query, reader)),
  leave: forgetNumber,
};

/** A trace of a number whose user has left: otherwise it could be invited, paid for and deleted again and again. */
function traceOf(db: Database, phoneNum: string) {
  const digest = createHash('sha256').update(`invited ${phoneNum}`).digest('base64url');
  return db.get<{trace: string}>('SELECT keyedDigest(?) AS trace', digest)!.trace;
}

function forgetNumber({db, userId}: UserContext) {
  db.run('DELETE FROM invitation WHERE inviterId = ? AND userId IS NULL', userId);
  const own = db.get<Invitation>('SELECT * FROM invitation WHERE userId = ?', userId);
  if (own) db.run('UPDATE invitation SET phoneNum = ? WHERE phoneNum = ?', traceOf(db, own.phoneNum), own.phoneNum);
}

export const invitation = {
  getInvitationPageInfo: action({}, (_, {db, userId}) => {
    const {invited, joined} = db.get<{invited: number; joined: number}>(
      'SELECT count(*) AS invited, count(userId) AS joined FROM invitation WHERE inviterId = ?',
      userId,
    )!;
    const coins = Math.min(joined, MOST) * REWARD;
    return {rewardMoney: REWARD, rewardYpAmount: REWARD, inviteStatistics: {invited, joined, coins}};
  }),

  /** Notes the phone number with which somebody who has scanned an invitation will come. The latest invitation counts. */
  accept: openAction(
    {uid: whole(), phoneNum: text(30)},
    ({uid, phoneNum: written}, {db}) => {
      const {data: phoneNum} = phoneNumber.safeParse(written);
      if (!phoneNum) refuse('请输入正确的手机号');
      if (!userOf(db, uid)?.userName) refuse('邀请您的人已经不在了');
      // Nobody finds out here who is a member: it simply earns nothing.
      const sql = `INSERT INTO invitation (phoneNum, inviterId, at) VALUES (?, ?, ?)
        ON CONFLICT DO UPDATE SET inviterId = excluded.inviterId, at = excluded.at WHERE userId IS NULL`;
      db.run(sql, phoneNum, uid, Date.now());
      return {succText: '已领取'};
    },
    {most: 20, span: HOUR},
  ),

  /** Asked after each login. It counts the account's own number, and not the one that the phone sends. */
  receiveInviterReward: action({phone: text(20)}, (_, context) => {
    const {db, userId} = context;
    const {phoneNum, createdAt, nickName} = userOf(db, userId)!;
    const row = db.get<Invitation>('SELECT * FROM invitation WHERE phoneNum = ? AND userId IS NULL', phoneNum);
    if (!row || row.at > createdAt || row.inviterId === userId) return {};
    // Neither for another number of the same user, nor for another account with the same number.
    if (db.get('SELECT 1 FROM invitation WHERE userId = ? OR phoneNum = ?', userId, traceOf(db, row.phoneNum)))
      return {};
    db.run('UPDATE invitation SET userId = ? WHERE phoneNum = ?', userId, phoneNum);
    const pay = (to: number, key: string, desc: string) =>
      book(db, {
        key,
        from: 'house',
        to: purseOf(to),
        amount: REWARD * 10,
        kind: {to: BillKind.INTIVATION},
        about: {desc},
      });
    pay(userId, `invited ${userId}`, '受邀加入');
    notify(context, {to: userId, subject: '欢迎加入', text: `朋友请您来的 ${REWARD} 易币已到账。`});
    const {joined} = db.get<{joined: number}>(
      'SELECT count(userId) AS joined FROM invitation WHERE inviterId = ?',
      row.inviterId,
    )!;
    if (joined > MOST) return {};
    pay(row.inviterId, `inviter of ${userId}`, '邀请朋友');
    notify(context, {
      to: row.inviterId,
      from: userId,
      kind: MessageKind.SYSTEM,
      subject: '您邀请的朋友来了',
      text: `${nickName}加入了，${REWARD} 易币已到账。`,
    });
    return {};
  }),
};
