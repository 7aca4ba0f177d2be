import {expect, test} from 'vitest';
import {linkTo} from '../app/entrance/links/handleUrl.ts';
import {memberId} from '../service/people/account/index.ts';
import {shot, startApp} from './phone.ts';

const app = startApp();

/** Logs in as the member whose contributions take part, and opens a page. */
async function openAs(email: string, name: string, pageData: object) {
  const {db} = app.service;
  db.update('user', memberId(db, '沈知微'), {email});
  const phone = await app.phone();
  await phone.goto(`${app.address()}/?${linkTo('loginPage')}`);
  await phone.tap('同意');
  await phone.logIn(email);
  // The login page leaves by a step back in the browser's history, which would undo the next address.
  await phone.waitForURL(({search}) => !search.includes('loginPage'));
  // Nor is the login kept as soon as the user is in.
  await phone.waitForFunction(keepsLogin);
  await phone.goto(`${app.address()}/?${linkTo(name, pageData)}`);
  return phone;
}

/** Runs in the page. */
const keepsLogin = () =>
  new Promise<boolean>(resolve => {
    const opening = indexedDB.open('vault');
    opening.onsuccess = () => {
      const found = opening.result.transaction('records').objectStore('records').count('login');
      found.onsuccess = () => {
        opening.result.close();
        resolve(found.result > 0);
      };
    };
  });

test('an author finds how each contribution does, and the rules lead on to the next campaign', async () => {
  const activity = app.service.db.get<{id: number; content: string}>(
    "SELECT id, content, type, state FROM campaign WHERE type = 'TOPIC' AND state = 3",
  );
  const phone = await openAs('shen@example.com', 'activityDetail', {activity, totalTopics: 12, totalIncome: 3.4});
  await phone.getByText('3.40 易币').waitFor();
  await shot(phone, 'campaign');
  await phone.tap('数据详情');
  await phone.getByText('应期到底怎么取？从二十个反馈说起').waitFor();
  await phone.tap('加载更多');
  await phone.getByText('已全部加载').scrollIntoViewIfNeeded();
  await phone.getByText('我的第一百条反馈').waitFor();

  await phone.tap('返回');
  await phone.tap('三分钟讲一个卦例');
  await phone.getByText('时长一到十分钟').waitFor();
  expect(await phone.getByText('活动数据').filter({visible: true}).count()).toBe(0);
});

test('of two documents with one name each can be chosen, which leaves the page', async () => {
  const phone = await openAs('zhi@example.com', 'pdfSelectPage', {});
  const asked = phone.waitForEvent('filechooser');
  await phone.tap('选择文件');
  const document = {name: '课件.pdf', mimeType: 'application/pdf', buffer: Buffer.alloc(2560)};
  await (await asked).setFiles([document, document]);
  await expect.poll(() => phone.getByText('课件.pdf').count()).toBe(2);
  await phone.getByText('2.5 KB').last().click();
  await phone.getByText('选择课件').waitFor({state: 'detached'});
});
