/*
 * Follows one report from bought to opened to removed, checking the lists, both unread counts and
 * the database.
 */
import {expect, test, vi} from 'vitest';
import {ListenerManager} from '../../ground/shell/ListenerManager.ts';
import {startApp} from '../../testing/app.ts';
import {ReportLists} from './ReportLists.ts';
import {unreadReports} from './unreadReports.ts';

const {service, logIn} = await startApp({seed: true});
const {db} = service;

test('a report that was bought moves to its list, and is new until it is opened', async () => {
  const userId = logIn('许清川');
  const reports = new ReportLists();
  reports.listen();
  const [done, , buy] = reports.lists;
  await buy.refresh();
  const chartId = buy.rows[0].paiPanId;
  // Written straight into the database, so the app has to be told by the event below.
  db.run(`INSERT INTO report (chartId, boughtAt, content) VALUES (?, ?, '{}')`, chartId, Date.now());
  ListenerManager.sendListener(ListenerManager.NAME.buyExclusiveReport);
  // The listener doesn't wait for its requests, so their results are polled for.
  await vi.waitFor(() => {
    expect([done.rows.length, reports.unread[0]]).toEqual([1, 1]);
    expect(buy.rows.some(({paiPanId}) => paiPanId === chartId)).toBe(false);
  });

  await unreadReports.load();
  expect(unreadReports.value).toBe(1);

  // Twice, as a quick finger does it.
  for (const entry of [done.rows[0], done.rows[0]]) reports.open(entry);
  // The second `open` must not count down again, which would give -1.
  expect(reports.unread[0]).toBe(0);
  await reports.remove(done.rows[0]);
  expect(done.rows).toHaveLength(0);
  await vi.waitFor(() => expect(unreadReports.value).toBe(0));
  // Removing only hides the report; its row stays.
  expect(db.get('SELECT isHidden FROM report JOIN chart ON id = chartId WHERE userId = ?', userId)).toEqual({
    isHidden: 1,
  });
});
