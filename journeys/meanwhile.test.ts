/*
 * Checks that a page left open catches up with the time. `sleep` moves only the page's clock, so
 * the journey changes the database to match.
 */
import {expect, test} from 'vitest';
import {memberId} from '../service/ground/account/index.ts';
import {type Phone, startApp} from './phone.ts';

const app = await startApp();
const {db} = app.service;
const HOUR = 3_600_000;

/** The phone sleeps for so long on the open page. */
const sleep = (phone: Phone, time: number) =>
  phone.evaluate(time => {
    // Each call wraps the clock it finds, so sleeps on one page add up. `go` loads the page anew
    // and ends that: the 80 hours below don't follow on the 24.
    const now = Date.now;
    Date.now = () => now() + time;
    document.dispatchEvent(new Event('visibilitychange', {bubbles: true}));
  }, time);

test('a page that stays open knows of the next day, and of a reward that has ended', async () => {
  const phone = await app.phoneOf('许清川');
  await phone.go('signPage');
  await phone.getByRole('button', {name: '签到', exact: true}).click();
  await phone.getByText('今天已签到').waitFor();
  // For the service it is still today, so the sign-in moves to yesterday instead.
  db.run("UPDATE signIn SET day = date(day, '-1 day')");
  await sleep(phone, 24 * HOUR);
  await phone.getByRole('button', {name: '签到', exact: true}).waitFor();

  const userId = memberId(db, '许清川');
  const {id} = db.get<{id: number}>('SELECT id FROM chart WHERE userId = ? AND offerStopTime > ?', userId, Date.now())!;
  await phone.go('publicResultPage', {paipan: {id}});
  await phone.getByText(/剩 /).first().waitFor();
  db.update('chart', id, {offerStopTime: Date.now()});
  await sleep(phone, 80 * HOUR);
  await expect.poll(() => phone.getByText(/剩 |邀请/).count()).toBe(0);
});
