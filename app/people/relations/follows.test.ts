/*
 * Runs the follow and block logic against a test service with a database of its own. The tests
 * cover answers that arrive late, the effect of a block on both sides, and requests that name
 * somebody else as their sender. All share one app and one service, so each test creates fresh
 * users.
 */
import {expect, test, vi} from 'vitest';
import {createUser} from '../../../service/ground/account/index.ts';
import {ask} from '../../ground/network/ask.ts';
import {startApp} from '../../testing/app.ts';
import {goOffline, goOnline, holdReplies} from '../../testing/network.ts';
import {userZyDataStore} from '../../ground/account/index.ts';
import {
  ATTENTION,
  AttentionButtonController,
  attentionStatus,
  BlackList,
  initRelations,
  MUTUAL_CONCERN,
} from './index.ts';

const {service, logIn, logOut} = await startApp();
initRelations();
const {db} = service;

test('the next user has lists of their own, also when an answer to the former one comes late', async () => {
  const [user, master] = [createUser(db, {}), createUser(db, {})];
  logIn(user);
  await AttentionButtonController.attention(master);
  // Started but not awaited: the answer is to arrive after the logout, when loadUserAttentionId
  // must drop it because the current user is no longer the one it asked for.
  const late = AttentionButtonController.loadUserAttentionId();
  logOut();
  await late;
  expect(attentionStatus(master)).toBe(0);
});

test('who presses before the lists have come follows all the same', async () => {
  const [user, master] = [createUser(db, {}), createUser(db, {})];
  const arrive = holdReplies();
  logIn(user);
  const lists = AttentionButtonController.loadUserAttentionId();
  // Two requests are waiting: one from the login listener that initRelations has set up, one from
  // the explicit call above.
  await vi.waitFor(() => expect(arrive.held()).toBe(2));
  goOnline();
  // This raises the change counter while both older answers are held. Once released, they no
  // longer match it, so the lists are asked for again instead of overwriting the new follow.
  await AttentionButtonController.attention(master);
  arrive();
  await lists;
  expect(attentionStatus(master)).toBe(ATTENTION);
});

test('an unfollowed fan stays one, and a blocked one is none any more', async () => {
  const [user, fan] = [createUser(db, {}), createUser(db, {nickName: '钱'})];
  // The fan's own follow is written straight to the database, so the user starts with one fan and
  // follows nobody.
  db.insert('attention', {userId: fan, followedId: user, at: 1});
  logIn(user);
  await AttentionButtonController.attention(fan);
  await AttentionButtonController.cancelAttention(fan);
  await AttentionButtonController.attention(fan);
  expect(attentionStatus(fan)).toBe(MUTUAL_CONCERN);
  await BlackList.addBlackUser(fan);
  expect([attentionStatus(fan), userZyDataStore.isFans(fan), userZyDataStore.isBlack(fan)]).toEqual([0, false, true]);
  await expect(AttentionButtonController.attention(fan)).rejects.toThrow('您已拉黑对方');

  logIn(fan);
  expect(await BlackList.isBlackUser(user)).toBe(true);
  goOffline();
  // Offline the request fails without the code for a block, so the answer is false although the
  // block still stands in the database.
  expect(await BlackList.isBlackUser(user)).toBe(false);
  goOnline();
  await expect(AttentionButtonController.attention(user)).rejects.toThrow('对方已将您拉黑');
  logIn(user);
  await BlackList.cancelBlackUser(fan);
  logIn(fan);
  expect(await BlackList.isBlackUser(user)).toBe(false);
});

test('nobody follows, blocks or reads in the name of somebody else', async () => {
  const [user, victim, third] = [createUser(db, {}), createUser(db, {}), createUser(db, {})];
  logIn(user);
  // The user is logged in but names the victim as the sender. Had the service believed it, the
  // victim's lists below would contain the third person.
  await ask('attention', 'addAttention', {fromUserId: victim, toUserId: third});
  await ask('addBlack', 'addBlackUser', {userId: victim, blackUserId: third});
  logIn(victim);
  // The same in reverse: the victim asks with the user's id and still gets their own empty list.
  expect(await ask('attention', 'getAttetionIdList', {fromUserId: user})).toMatchObject({userIdList: []});
  expect(await ask('addBlack', 'getBlackList', {})).toMatchObject({blackListData: []});
});
