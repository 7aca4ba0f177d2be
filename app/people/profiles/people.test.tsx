import {expect, test} from 'vitest';
import {createUser} from '../../../service/ground/account/index.ts';
import {startApp} from '../../testing/app.ts';
import {openPage, press, see, shown, write} from '../../testing/screen.tsx';
import {initRelations} from '../relations/index.ts';
import {initProfiles} from './index.ts';

const {service, logIn, opened} = await startApp();
initRelations();
initProfiles();
const {db} = service;

test('somebody among many whom the user follows is found by their name', async () => {
  const user = createUser(db, {});
  for (let number = 1; number <= 14; number++)
    db.insert('attention', {userId: user, followedId: createUser(db, {nickName: `山人${number}号`}), at: number});
  logIn(user);
  await openPage('AttentionPage');
  await see('山人14号');
  await write('搜索关注的人', '人2');
  // Too far down the list to have been drawn before.
  await see('山人2号');
  expect(shown()).not.toContain('山人14号');
  await press('山人2号易友');
  expect(opened[0][0]).toBe('UserDataPage');
});

test('a guest reads the page of a master, and finds nothing there to block or edit in the name of others', async () => {
  const master = createUser(db, {nickName: '听泉居士'}, {masterLevel: 3});
  await openPage('UserDataPage', {userId: master});
  await see('高级咨询师');
  expect(shown()).toContain('请 TA 解读');
  expect(shown()).not.toContain('编辑');
  logIn(master);
  await openPage('UserDataPage', {userId: master});
  await see('我的主页');
  await see('编辑');
});

test('nobody is led to ask a beginner, who may take no orders', async () => {
  const beginner = createUser(db, {nickName: '初学'}, {masterLevel: 0});
  logIn();
  await openPage('UserDataPage', {userId: beginner});
  await press('看看可预约的大师');
  expect(opened[0][0]).toBe('masterRecommendPage');
  expect(shown()).not.toContain('请 TA 解读');
});

test('the last character of a name can be spelled in pinyin, and a seventh is not taken', async () => {
  logIn(createUser(db, {nickName: '沈知微'}));
  await openPage('changeEmailOrNickNamePage');
  await see('修改昵称');
  for (const [typed, shows] of [
    ['山火贲离下gen', '山火贲离下gen'],
    ['山火贲离下艮', '山火贲离下艮'],
    ['山火贲离下艮上', '山火贲离下艮'],
  ]) {
    await write('昵称', typed);
    expect(document.querySelector('input')!.value).toBe(shows);
  }
});
