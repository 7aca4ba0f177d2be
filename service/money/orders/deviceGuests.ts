import {action, slowAction, text} from '../../ground/action.ts';
import {closeSession, openSession, sessionOf} from '../../ground/sessions.ts';
import {loginInfo} from '../../ground/account/index.ts';
import {BillKind, book, coinsOf, purseOf} from '../../ground/ledger/index.ts';

/** The group of those who have no account. */
const GUESTS = 111;

/**
 * Some phones' stores want to sell to people without an account, too. The coins belong to their device until they have one: its
 * session opens this purse and nothing else.
 */
export const deviceGuests = {
  /** The purse of this device, which gets one when it has none. Slow, since replies with secrets are kept sealed. */
  iosAutoLogin: slowAction(
    {},
    async (_, {db, session, device}) => {
      if (session?.isGuest && session.loginData) return {user: loginInfo(db, session.userId, session.loginData)};
      return db.transaction(() => {
        // Without a name to log in with, others can't meet this user.
        const userId = db.insert('user', {nickName: '游客用户', groupIds: `[${GUESTS}]`, createdAt: Date.now()});
        db.insert('standing', {userId});
        return {user: loginInfo(db, userId, openSession(db, userId, device, true))};
      });
    },
    {opensPurse: true},
  ),

  /** Gives all purchases of a device to the user who has logged in there, also those that have yet to be paid. */
  takeOverPurse: action({token: text(200)}, ({token}, {db, userId}) => {
    const guest = sessionOf(db, {autoLoginToken: token}, true);
    if (!guest) return {amount: 0};
    const from = purseOf(guest.userId);
    const amount = coinsOf(db, guest.userId);
    const about = {desc: '登录前充值的易币'};
    if (amount)
      book(db, {key: `purse ${guest.userId}`, from, to: purseOf(userId), amount, kind: {to: BillKind.RECHARGE}, about});
    db.run('UPDATE payOrder SET userId = ? WHERE userId = ?', userId, guest.userId);
    closeSession(db, guest.id);
    return {amount};
  }),
};
