/*
 * Draws follow buttons and avatars and checks what a user sees after each press. The button test
 * walks one pair of people through follow, unfollow, block and unblock, each step building on the
 * last.
 */
import {expect, test, vi} from 'vitest';
import {createUser} from '../../../service/ground/account/index.ts';
import {startApp} from '../../testing/app.ts';
import {draw, pass, press, shown} from '../../testing/screen.tsx';
import {AttentionButton, BlackList, initRelations} from './index.ts';
import {Avatar} from '../../ground/kit/person/Avatar.tsx';

const {service, logIn, opened, told} = await startApp();
initRelations();
const {db} = service;
/**
 * Repeats the check until it stops throwing, awaiting pass(20) before each try.
 */
const until = (check: () => void) =>
  vi.waitFor(async () => {
    await pass(20);
    check();
  });

test('all buttons for somebody change together, and tell when both follow each other', async () => {
  const [user, master] = [createUser(db, {}), createUser(db, {})];
  db.insert('attention', {userId: master, followedId: user, at: 1});
  logIn(user);
  // Two buttons for the same person stand for two open places. Without answersFans they read 关注,
  // not 回关, although the master already follows the user.
  await draw([1, 2].map(key => <AttentionButton key={key} userId={master} isCloseModal />));
  expect(shown()).toBe('关注关注');
  await press('关注');
  await until(() => expect(shown()).toBe('互相关注互相关注'));
  await press('互相关注');
  // One press changes both buttons but leaves a single message.
  await until(() => expect([shown(), told]).toEqual(['关注关注', ['已取消关注']]));
  void BlackList.addBlackUser(master);
  await until(() => expect(shown()).toBe('解除拉黑解除拉黑'));
  await press('解除拉黑');
  await until(() => expect(shown()).toBe('关注关注'));
});

test.each([
  ['somebody', {}, 1],
  ['who writes without a name', {isAnonymous: true}, 0],
  ['who hides', {hideGZInfo: true}, 0],
])('a press on the picture of %s opens no more than it may', async (_, more, count) => {
  await draw(<Avatar userId={7} name="沈" source="/avatar/7.png" emblem="master" {...more} />);
  const picture = document.querySelector<HTMLElement>('[aria-label="沈"]');
  picture?.click();
  await pass(0);
  // The count plays two parts: 1 expects both the picture and one emblem, 0 expects neither.
  expect([Boolean(picture), document.querySelectorAll('[aria-label="认证大师"]').length]).toEqual([count === 1, count]);
  expect(opened).toEqual([]);
});
