/*
 * Opens the person page in a started app and checks which texts it offers to a guest, to the owner
 * and on a beginner's page. Both tests share one app and one database, so each creates its own
 * user.
 */
import {expect, test} from 'vitest';
import {createUser} from '../../../service/ground/account/index.ts';
import {initProfiles} from '../../people/profiles/index.ts';
import {startApp} from '../../testing/app.ts';
import {openPage, press, see, shown} from '../../testing/screen.tsx';
import {initPerson} from './index.ts';

const {logIn, opened, service} = await startApp();
initProfiles();
initPerson();
const {db} = service;

test('a guest reads the page of a master, and finds nothing there to block or edit in the name of others', async () => {
  const master = createUser(db, {nickName: '听泉居士'}, {masterLevel: 3});
  await openPage('UserDataPage', {userId: master});
  await see('高级咨询师');
  expect(shown()).toContain('请 TA 解读');
  expect(shown()).not.toContain('编辑');
  // The same page is opened again, now by its owner, and has to show what the guest was denied.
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
  // The first field of an `opened` entry is compared with the page name.
  expect(opened[0][0]).toBe('masterRecommendPage');
  expect(shown()).not.toContain('请 TA 解读');
});
