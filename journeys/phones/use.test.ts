/*
 * Uses the Android app by its visible texts, with a running service behind it: a chart is cast
 * online, another with the connection cut, and a photo is sent with feedback. The tests run in
 * order on one phone, so the first two go back to the tabs for the next, and the second also
 * restores the connection.
 */
import {setTimeout as pause} from 'node:timers/promises';
import {expect, test} from 'vitest';
import {startPhone} from './startPhone.ts';

const phone = await startPhone('android');
const {db, screen} = phone;

/** A sheet that has just opened takes no press: it may be the second tap of an unsteady finger. */
const UNSTEADY = 400;

async function press(...texts: string[]) {
  for (const text of texts) {
    // The pause goes before each press, as the press before it may have opened a sheet.
    await pause(UNSTEADY);
    screen.press(text);
    await phone.rest();
  }
}

test('a chart is cast and kept', async () => {
  screen.write('想问什么事？可以不写', '明天面试能不能过');
  await press('在线起卦', '电脑自动', '开始起卦');
  // The result may come after `press` has returned, so its words are polled for.
  await expect.poll(() => screen.words()).toContain('保存，看推演');
  await press('保存，看推演');
  await expect.poll(() => screen.words()).toContain('找大师解读');
  expect(db.get('SELECT "desc" FROM chart ORDER BY id DESC LIMIT 1')).toEqual({desc: '明天面试能不能过'});
  expect(phone.faults).toEqual([]);
  await phone.backToTabs();
});

test('a chart is cast where nothing reaches the service', async () => {
  screen.write('想问什么事？可以不写', '末班车赶得上吗');
  phone.isCut = true;
  // The method is still the one of the last cast.
  await press('开始起卦');
  await expect.poll(() => screen.words()).toContain('保存，看推演');
  expect(screen.words()).toContain('末班车赶得上吗');
  phone.isCut = false;
  await phone.backToTabs();
});

test('a photo from the album reaches the service', async () => {
  await phone.open('feedbackPage');
  screen.write('哪里不好用，或者希望有什么', '这里的字看不清楚');
  await press('添加图片', '从相册选择', '提交');
  await expect.poll(() => screen.words()).toContain('已收到，谢谢您');
  expect(db.get('SELECT realName FROM file ORDER BY id DESC LIMIT 1')).toEqual({realName: 'photo.jpg'});
  expect(phone.faults).toEqual([]);
});
