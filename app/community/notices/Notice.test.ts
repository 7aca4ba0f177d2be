/*
 * Walks a notice from a database row to the dialog, once with the row deleted before the pop-up
 * and once with it still there.
 */
import {expect, test} from 'vitest';
import {startApp} from '../../testing/app.ts';
import {draw, press, see} from '../../testing/screen.tsx';
import {Notice, popUpNotice} from './Notice.tsx';

const {service} = await startApp();
const {db} = service;

test('a notice pops up at the next start, unless it was withdrawn by then', async () => {
  await draw();
  const publish = async (subject: string) => {
    db.insert('notice', {subject, content: '今晚两点停机', isPopup: 1, at: Date.now()});
    await Notice.showNoticeCheck();
    // Plays the next start: it reads the kept notice, which popUpNotice then awaits.
    Notice.initNotice();
  };
  await publish('维护通知');
  db.run('DELETE FROM notice');
  expect(await popUpNotice()).toBe(true);

  await publish('改到明晚');
  void popUpNotice();
  await see('改到明晚');
  await press('知道了');
});
