import {expect, onTestFinished, test, vi} from 'vitest';
import {prepareTables} from './server.ts';
import {testService} from './testing/service.ts';

test('a feature that comes later does without members who have left meanwhile, and says so', async () => {
  const {db, service} = await testService({seed: true});
  onTestFinished(service.stop);
  const rooms = () => db.all<{title: string}>('SELECT title FROM liveRoom ORDER BY id').map(({title}) => title);
  const [gone, ...others] = rooms();
  for (const table of ['liveViewer', 'liveRecord', 'liveRoom']) db.run(`DELETE FROM ${table}`);
  db.run("DELETE FROM seeded WHERE feature = 'live'");
  db.run("UPDATE user SET nickName = '晚来风' WHERE nickName = '沈知微'");
  const warn = vi.spyOn(console, 'warn').mockReturnValue();
  prepareTables(db, true);
  expect([gone, rooms()]).toEqual([expect.any(String), others]);
  expect(others.length).toBeGreaterThan(0);
  expect(warn.mock.calls).toEqual([[expect.stringContaining('沈知微')]]);
});

test('a community of one’s own stays so, also when it is started like any other later', async () => {
  const {db, service} = await testService({seed: false});
  onTestFinished(service.stop);
  prepareTables(db, true);
  for (const table of ['user', 'product', 'notice']) expect(db.get(`SELECT * FROM ${table}`)).toBeUndefined();
});
