/*
 * Tests the search among followed people and the length limit of the name field, through the
 * screens and against a service with its own database. The app is started once and the features
 * are set up on it before the tests, which share that database but each log in as a new user.
 */
import {expect, test} from 'vitest';
import {createUser} from '../../../service/ground/account/index.ts';
import {startApp} from '../../testing/app.ts';
import {openPage, press, see, shown, write} from '../../testing/screen.tsx';
import {initPerson} from '../../community/person/index.ts';
import {initRelations} from '../relations/index.ts';
import {initProfiles} from './index.ts';

const {service, logIn, opened} = await startApp();
initRelations();
initProfiles();
initPerson();
const {db} = service;

test('somebody among many whom the user follows is found by their name', async () => {
  const user = createUser(db, {});
  // A later follow gets a greater time, so 山人20号 is the newest and 山人2号 the last but one in order
  // of time.
  for (let number = 1; number <= 20; number++)
    db.insert('attention', {userId: user, followedId: createUser(db, {nickName: `山人${number}号`}), at: number});
  logIn(user);
  await openPage('AttentionPage');
  await see('山人20号');
  // 人2号 fits 山人2号 alone: in 山人12号 a 1 follows 人, and in 山人20号 a 0 follows the 2.
  await write('搜索关注的人', '人2号');
  // Too far down the list to have come before.
  await see('山人2号');
  expect(shown()).not.toContain('山人20号');
  await press('山人2号易友');
  expect(opened[0][0]).toBe('UserDataPage');
});

test('the last character of a name can be spelled in pinyin, and a seventh is not taken', async () => {
  logIn(createUser(db, {nickName: '沈知微'}));
  await openPage('changeEmailOrNickNamePage');
  await see('修改昵称');
  // Five characters and gen make eight signs, yet must stay, as they are still to become the sixth
  // character. Only a finished seventh is cut off.
  for (const [typed, shows] of [
    ['山火贲离下gen', '山火贲离下gen'],
    ['山火贲离下艮', '山火贲离下艮'],
    ['山火贲离下艮上', '山火贲离下艮'],
  ]) {
    await write('昵称', typed);
    expect(document.querySelector('input')!.value).toBe(shows);
  }
});
